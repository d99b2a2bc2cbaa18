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
    /// <summary>Of the middle, so that a tip at the upper edge comes out beside the tab with the stars.</summary>
    const float BesideTab = 130;
    /// <summary>As many beds count as much as the edge of what is wanted all the time: the harvester and the coins on the cart.</summary>
    const float Wanted = 8;
    /// <summary>More than anything that it could cover: it would lie on its own bed.</summary>
    const float NoRoom = 1000;

    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var bed = card.data.GetComponent<ProducerView>().templateObjTransform;
        var others = Global.Instance.Stage.Pointer.Pressable().Where(item => !item.Node.IsIn(card.View.uiTransform) && !item.Node.IsIn(bed))
            .Select(item => (item.Area, item.Node.Get<Button>() is null or { Pays: true })).ToList();
        return sides.MinBy(side => Covers(card, side, others));
    }

    static float Covers(ESProducerUpgradeInfo card, Vector2 side, List<(Area Area, bool Wanted)> others)
    {
        var area = Of(card, side);
        float sum = area.Overlaps(Bed(card)) ? NoRoom : 0;
        foreach (var (other, wanted) in others)
            if (other.Overlaps(area) && other.Cut(area) is var part) sum += wanted ? Wanted : part.Width * part.Height / (other.Width * other.Height);
        return sum;
    }

    /// <summary>What the card takes there with all that belongs to it, inside the window.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 side)
    {
        var (size, half, bed) = (card.View.Bg.Box!.Extent + new Vector2(0, card.Above), Global.Instance.Stage.View.CanvasSize / 2, Bed(card));
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        var wish = bed.Centre + side * ((bed.Size + size) / 2 + new Vector2(Gap)) - new Vector2(Aside(card, side), 0);
        var room = half - size / 2;
        return Area.Around(new(Math.Clamp(wish.X, Beside - room.X, room.X - Beside), Math.Max(Below - room.Y, Math.Min(room.Y - above, wish.Y))), size);
    }

    /// <summary>Where the tip leaves the card, and from there to the edge of the bed.</summary>
    public static (Vector2 From, Vector2 Way) TipOf(ESProducerUpgradeInfo card, in Area area, Vector2 side)
    {
        var (bed, inset) = (Bed(card), new Vector2(Corner));
        var to = bed.Centre + side * bed.Size / 2 * Reach;
        var root = Vector2.Clamp(to, new Vector2(Aside(card, side) > 0 ? area.Centre.X + BesideTab : area.Left + inset.X, area.Bottom + inset.Y), new Vector2(area.Right, area.Top - card.Above) - inset);
        root = side.X == 0 ? root with { Y = side.Y > 0 ? area.Bottom + Frame : area.Top - card.Above - Frame } : root with { X = side.X > 0 ? area.Left + Frame : area.Right - Frame };
        return (root, to - root);
    }

    static float Aside(ESProducerUpgradeInfo card, Vector2 side) => side == Under && card.Above > 0 ? BesideTab : 0;

    /// <summary>The bed with what grows there.</summary>
    static Area Bed(ESProducerUpgradeInfo card)
    {
        var (button, view) = (card.data.GetComponent<ProducerView>().openUpgradeUIButton.Node, Global.Instance.Stage.View);
        var area = button.Box!.Local.Through(button.World);
        Vector2 from = view.FarmToCanvas(new(area.Left, area.Bottom)), to = view.FarmToCanvas(new(area.Right, area.Top));
        return new(from.X, from.Y, to.X, to.Y);
    }
}
