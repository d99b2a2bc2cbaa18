namespace Varnholt;

/// <summary>The side of its plot on which a card covers least of what can be pressed: the farm itself stands still. All in units of the screen.</summary>
static class CardPlace
{
    public static readonly Vector2 Over = new(0, 1), Under = new(0, -1), Right = new(1, 0), Left = new(-1, 0);
    static readonly Vector2[] sides = [Over, Under, Right, Left];

    /// <summary>Between the plot and its card, for the tip.</summary>
    public const float Gap = 42;
    /// <summary>What the counters take at the top, or in the tutorial what Marta says; the quest and the shelf below; and the round buttons at the sides.</summary>
    const float Above = 130, Speech = 520, Below = 300, Beside = 118;
    /// <summary>Of the card's edge that its tip leaves free at the ends.</summary>
    const float Corner = 60;
    /// <summary>More than anything that it could cover: it would lie on its own plot.</summary>
    const float NoRoom = 100;
    /// <summary>As many other things count as much as the harvester, which is wanted all the time.</summary>
    const float Harvester = 15;

    public static Vector2 BestSide(ESProducerUpgradeInfo card)
    {
        var others = Global.Instance.Stage.Pointer.Pressable().Where(item => !item.Node.IsIn(card.View.uiTransform)).Select(item => (item.Area, item.Node.Get<Button>() == null ? Harvester : 1)).ToList();
        return sides.MinBy(side => Covers(card, side, others));
    }

    static float Covers(ESProducerUpgradeInfo card, Vector2 side, List<(Area Area, float Weight)> others)
    {
        var (area, wish) = (Of(card, side), Wish(card, side));
        float sum = Vector2.Dot(wish.Centre - area.Centre, side) > 1 ? NoRoom : 0;
        foreach (var (other, weight) in others)
            if (other.Overlaps(area) && other.Cut(area) is var part) sum += weight * part.Width * part.Height / (other.Width * other.Height);
        return sum;
    }

    /// <summary>What the card takes there with all that belongs to it, inside the window.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 side)
    {
        var (wish, half) = (Wish(card, side), Global.Instance.Stage.View.CanvasSize / 2);
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        var room = half - new Vector2(Beside) - wish.Size / 2;
        var middle = new Vector2(Math.Clamp(wish.Centre.X, Math.Min(0, -room.X), Math.Max(0, room.X)), wish.Centre.Y);
        middle.Y = Math.Max(Below - half.Y + wish.Height / 2, Math.Min(half.Y - above - wish.Height / 2, middle.Y));
        return Area.Around(middle, wish.Size);
    }

    /// <summary>From the plot to where the tip leaves the card: it leans if that had to give way.</summary>
    public static Vector2 Tip(in Area card, Vector2 plot, Vector2 side)
    {
        var inset = new Vector2(Corner);
        var nearest = Vector2.Clamp(plot, new Vector2(card.Left, card.Bottom) + inset, new Vector2(card.Right, card.Top) - inset);
        return (nearest - plot) * new Vector2(MathF.Abs(side.Y), MathF.Abs(side.X)) + side * Gap;
    }

    static Area Wish(ESProducerUpgradeInfo card, Vector2 side)
    {
        var size = card.View.Bg.Box!.Extent + new Vector2(0, card.SeedHeight + card.WordsHeight);
        return Area.Around(Anchor(card, side) + side * (new Vector2(Gap) + size / 2), size);
    }

    /// <summary>The point of the plot that the card's tip shows to.</summary>
    public static Vector2 Anchor(ESProducerUpgradeInfo card, Vector2 side)
    {
        var top = card.data.GetComponent<ProducerView>().upgradeInfoTransform;
        var way = side == Over ? side : side == Under ? side * .45f : new(side.X * .63f, .17f);      // in heights of the plant
        return Global.Instance.Stage.View.FarmToCanvas(top.Parent!.WorldPosition + way * top.Position.Y);
    }
}
