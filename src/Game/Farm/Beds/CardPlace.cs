namespace Varnholt;

/// <summary>
/// Where the card of a bed lies: right beside it, on the side on which it covers least of what can be pressed. The farm stands still for it. All in
/// units of the screen.
/// </summary>
static class CardPlace
{
    public static readonly Vector2 Over = new(0, 1), Under = new(0, -1), Right = new(1, 0), Left = new(-1, 0);
    static readonly Vector2[] sides = [Over, Under, Right, Left];

    /// <summary>Between the bed and its card, for the tip; and of the card's edge that this leaves free at the ends.</summary>
    const float Gap = 26, Corner = 64;
    /// <summary>The tip begins so far inside the card, where its frame ends, and reaches so far towards the middle of the bed.</summary>
    const float Frame = 15, Reach = .6f;
    /// <summary>What the counters take at the top, or in the tutorial what Marta says; the quest and the shelf below; and the round buttons at the sides.</summary>
    const float Above = 130, Speech = 520, Below = 276, Beside = 118;
    /// <summary>Between the middle of the tip and the end of the tab with the stars, out of which it comes.</summary>
    const float InTab = 44;
    /// <summary>As many beds count as much as the edge of what is wanted all the time: the harvester, prices, and most of all the coins on the cart.</summary>
    const float Wanted = 8, Coin = 100;
    /// <summary>More than anything that it could cover: it would lie on its own bed.</summary>
    const float NoRoom = 1000;

    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var bed = card.data.GetComponent<ProducerView>().templateObjTransform;
        var others = Global.Instance.Stage.Pointer.Pressable().Where(item => !item.Node.IsIn(card.View.uiTransform) && !item.Node.IsIn(bed))
            .Select(item => (item.Area, item.Node.Get<Button>() is null or { Pays: true } ? Wanted : 0)).ToList();
        if (CashierCounterViewHelper.GetCurCashierCountView(card.DomainScene()) is { } cart) others.Add((OnScreen(cart.collectButton.Node), Coin));      // also before there are any
        return sides.MinBy(side => Covers(card, side, others));
    }

    static float Covers(ESProducerUpgradeInfo card, Vector2 side, List<(Area Area, float Weight)> others)
    {
        var area = Of(card, side);
        float sum = area.Overlaps(Bed(card)) ? NoRoom : 0;
        foreach (var (other, weight) in others)
            if (other.Overlaps(area) && other.Cut(area) is var part) sum += weight > 0 ? weight : part.Width * part.Height / (other.Width * other.Height);
        return sum;
    }

    /// <summary>What the card takes there with all that belongs to it, inside the window.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 side)
    {
        var (size, half, bed) = (card.View.Bg.Box!.Extent + new Vector2(0, card.Above), Global.Instance.Stage.View.CanvasSize / 2, Bed(card));
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        var wish = bed.Centre + side * ((bed.Size + size) / 2 + new Vector2(Gap));
        var room = half - size / 2;
        return Area.Around(new(Math.Clamp(wish.X, Beside - room.X, room.X - Beside), Math.Max(Below - room.Y, Math.Min(room.Y - above, wish.Y))), size);
    }

    /// <summary>Where the tip leaves the card, and from there to the edge of the bed.</summary>
    public static (Vector2 From, Vector2 Way) TipOf(ESProducerUpgradeInfo card, in Area area, Vector2 side)
    {
        var (bed, inset) = (Bed(card), new Vector2(Corner));
        var to = bed.Centre + side * bed.Size / 2 * Reach;
        var root = Vector2.Clamp(to, new Vector2(area.Left, area.Bottom) + inset, new Vector2(area.Right, area.Top - card.Above) - inset);
        if (side == Over) root.Y = area.Bottom + Frame;
        else if (side != Under) root.X = side == Right ? area.Left + Frame : area.Right - Frame;
        else if (area.Left + card.TabEnd is not { } end || root.X > end + InTab) root.Y = area.Top - card.Above - Frame;
        else root = new(Math.Min(root.X, end - InTab), area.Top - Frame);
        return (root, to - root);
    }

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
