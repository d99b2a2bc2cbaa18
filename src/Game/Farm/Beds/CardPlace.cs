namespace Varnholt;

/// <summary>
/// Where the card of a bed lies: always in the same corner of the window, in which there are neither beds nor what is pressed all the time, as
/// long as the player has not moved them there. All in units of the screen.
/// </summary>
static class CardPlace
{
    public static readonly Vector2 Usual = new(-1, -1);
    static readonly Vector2[] corners = [Usual, new(1, -1), new(-1, 1), new(1, 1)];

    /// <summary>What the counters take at the top, or in the tutorial what Marta says; the quest and the shelf below; and the round buttons of the upper half at the sides.</summary>
    const float Above = 130, Speech = 520, Below = 276, Beside = 118;
    /// <summary>To the window's edge, to the middle in a wide window, so that farm and generator lie free between the corners, and to the bed.</summary>
    const float Edge = 12, Middle = 800, Free = 42;

    /// <summary>Farm and cards lie side by side.</summary>
    public static bool IsWide => Global.Instance.Stage.View.CanvasSize.X >= 2 * Middle;

    /// <summary>The hand knows where "Upgrade" is: only the bed itself sends it elsewhere.</summary>
    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var bed = Global.Instance.Stage.View.FarmToCanvas(card.data.GetComponent<ProducerView>().plant.WorldPosition);
        return corners.FirstOrDefault(corner => Of(card, corner) is var area && !Area.Around(area.Centre, area.Size + new Vector2(2 * Free)).Contains(bed), Usual);
    }

    static Vector2 Half => Global.Instance.Stage.View.CanvasSize / 2;

    /// <summary>How far from the middle of the screen that of a card so wide lies.</summary>
    public static float Aside(float width, float edge = Edge) => Math.Min(Half.X - edge, Middle + width) - width / 2;

    /// <summary>What the card takes there with all that belongs to it.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 corner)
    {
        var (size, half) = (card.View.Bg.Box!.Extent + new Vector2(0, card.Above), Half);
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        float side = Aside(size.X, corner.Y > 0 ? Beside : Edge);
        return Area.Around(new(corner.X * side, corner.Y > 0 ? half.Y - above - size.Y / 2 : Below - half.Y + size.Y / 2), size);
    }
}
