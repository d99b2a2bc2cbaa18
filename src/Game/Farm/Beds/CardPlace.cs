namespace Varnholt;

/// <summary>
/// Where the card of a bed lies: right beside it, towards the middle of the wheel. There it leaves the other beds of the ring free, and for each bed
/// the button is found where it was the last time. The farm stands still for it. All in units of the screen.
/// </summary>
static class CardPlace
{
    /// <summary>Between the bed and its card, for the tip; and of the card's edge that this leaves free at the ends.</summary>
    const float Gap = 26, Corner = 64;
    /// <summary>The tip begins so far inside the card, which hides its foot also where it leans, and reaches so far towards the middle of the bed.</summary>
    const float Foot = 40, Reach = .6f;
    /// <summary>What the counters take at the top, or in the tutorial what Marta says; the quest and the shelf below; and the round buttons at the sides.</summary>
    const float Above = 130, Speech = 520, Below = 276, Beside = 118;
    /// <summary>Between the middle of the tip and the end of the tab with the stars, out of which it comes.</summary>
    const float InTab = 44;

    /// <summary>The way from the bed to its card. Another one than inwards is taken only where the window ends there, or where the coins of the cart lie.</summary>
    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var hub = card.data.GetWorld.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>().templateTransform;
        var inwards = Vector2.Normalize(hub.WorldPosition - card.data.GetComponent<ProducerView>().templateObjTransform.WorldPosition);
        Vector2[] ways = [inwards, inwards * new Vector2(1, -1), inwards * new Vector2(-1, 1), -inwards];
        var coin = CoinOf(card.DomainScene());
        return ways.MinBy(way => (Of(card, way).Overlaps(Bed(card)) ? 2 : 0) + (coin is { } area && Of(card, way).Overlaps(area) ? 1 : 0));
    }

    /// <summary>Where the cart's coins are taken, also before there are any.</summary>
    public static Area? CoinOf(EntityScene scene) => CashierCounterViewHelper.GetCurCashierCountView(scene) is { } cart ? OnScreen(cart.collectButton.Node) : null;

    /// <summary>What the card takes there with all that belongs to it, inside the window.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 way)
    {
        var (size, half, bed) = (card.View.Bg.Box!.Extent + new Vector2(0, card.Above), Global.Instance.Stage.View.CanvasSize / 2, Bed(card));
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        var free = ((bed.Size + size) / 2 + new Vector2(Gap)) / Abs(way);      // beside it or above it: whichever comes first
        var wish = bed.Centre + way * Math.Min(free.X, free.Y);
        var room = half - size / 2;
        return Area.Around(new(Math.Clamp(wish.X, Beside - room.X, room.X - Beside), Math.Max(Below - room.Y, Math.Min(room.Y - above, wish.Y))), size);
    }

    /// <summary>Where the tip leaves the card, and from there to the edge of the bed.</summary>
    public static (Vector2 From, Vector2 Way) TipOf(ESProducerUpgradeInfo card, in Area area)
    {
        var (bed, inset) = (Bed(card), new Vector2(Corner));
        var away = area.Centre - bed.Centre;
        var between = Abs(away) - (area.Size + bed.Size) / 2;
        var side = between.Y > between.X ? new Vector2(0, MathF.Sign(away.Y)) : new(MathF.Sign(away.X), 0);
        var to = bed.Centre + side * bed.Size / 2 * Reach;
        var root = Vector2.Clamp(to, new Vector2(area.Left, area.Bottom) + inset, new Vector2(area.Right, area.Top - card.Above) - inset);
        if (side.Y > 0) root.Y = area.Bottom + Foot;
        else if (side.Y == 0) root.X = side.X > 0 ? area.Left + Foot : area.Right - Foot;
        else if (area.Left + card.TabEnd is not { } end || root.X > end + InTab) root.Y = area.Top - card.Above - Foot;
        else root = new(Math.Min(root.X, end - InTab), area.Top - Foot);
        return (root, to - root);
    }

    static Vector2 Abs(Vector2 way) => new(MathF.Abs(way.X), MathF.Abs(way.Y));

    /// <summary>The bed with what grows there.</summary>
    static Area Bed(ESProducerUpgradeInfo card) => OnScreen(card.data.GetComponent<ProducerView>().openUpgradeUIButton.Node);

    static Area OnScreen(Node thing)
    {
        var view = Global.Instance.Stage.View;
        var area = thing.Box!.Local.Through(thing.World);
        Vector2 from = view.FarmToCanvas(new(area.Left, area.Bottom)), to = view.FarmToCanvas(new(area.Right, area.Top));
        return new(from.X, from.Y, to.X, to.Y);
    }
}
