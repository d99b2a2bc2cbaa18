namespace Varnholt;

/// <summary>
/// Where the card of a bed lies: always in the same corner of the window, in which there are neither beds nor the harvester, as long as the
/// player has not moved them there. All in units of the screen.
/// </summary>
static class CardPlace
{
    public static readonly Vector2 Usual = new(-1, -1);
    static readonly Vector2[] corners = [Usual, new(1, -1), new(-1, 1), new(1, 1)];

    /// <summary>Of the tip, beyond the card.</summary>
    const float Tip = 42;
    /// <summary>What the counters take at the top, or in the tutorial what Marta says; the quest and the shelf below; and the round buttons of the upper half at the sides.</summary>
    const float Above = 130, Speech = 520, Below = 276, Beside = 118;
    /// <summary>To the window's edge, and to the middle in a wide window, so that the farm lies free between the corners.</summary>
    const float Edge = 12, Middle = 560;
    /// <summary>Of the card's edge that its tip leaves free at the ends, and how far it leans at most.</summary>
    const float Corner = 60, Lean = .8f;

    /// <summary>The first that hides neither the bed nor the harvester, which is wanted all the time.</summary>
    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var harvester = Global.Instance.Stage.Pointer.Pressable().Where(item => item.Node.Get<Button>() == null && item.Node.GetAbove<Canvas>() is not { OnScreen: true }).Select(item => item.Area).ToList();
        var free = corners.Where(corner => Of(card, corner) is var area && !Area.Around(area.Centre, area.Size + new Vector2(2 * Tip)).Contains(Bed(card)));
        return free.Concat(corners).MinBy(corner => harvester.Any(area => area.Overlaps(Of(card, corner))));
    }

    /// <summary>What the card takes there with all that belongs to it.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 corner)
    {
        var (size, half) = (card.View.Bg.Box!.Extent + new Vector2(0, card.SeedHeight + card.WordsHeight), Global.Instance.Stage.View.CanvasSize / 2);
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        float side = Math.Min(half.X - (corner.Y > 0 ? Beside : Edge), Middle + size.X) - size.X / 2;
        return Area.Around(new(corner.X * side, corner.Y > 0 ? half.Y - above - size.Y / 2 : Below - half.Y + size.Y / 2), size);
    }

    /// <summary>Where the tip leaves the card, and from there to its end: it leans towards the bed.</summary>
    public static (Vector2 From, Vector2 Way) TipOf(ESProducerUpgradeInfo card, in Area area, Vector2 corner)
    {
        var bed = Bed(card);
        var from = new Vector2(Math.Clamp(bed.X, area.Left + Corner, area.Right - Corner), corner.Y < 0 ? area.Top : area.Bottom);
        float up = -corner.Y, rise = MathF.Max(1, (bed.Y - from.Y) * up);
        return (from, Vector2.Normalize(new(Math.Clamp((bed.X - from.X) / rise, -Lean, Lean), up)) * Tip);
    }

    static Vector2 Bed(ESProducerUpgradeInfo card) => Global.Instance.Stage.View.FarmToCanvas(card.data.GetComponent<ProducerView>().plant.WorldPosition);
}
