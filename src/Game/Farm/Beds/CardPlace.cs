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

    /// <summary>The first that hides neither the bed nor, if that can be, the harvester and the cart's takings.</summary>
    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var bed = Global.Instance.Stage.View.FarmToCanvas(card.data.GetComponent<ProducerView>().plant.WorldPosition);
        var wanted = Harvester().Append(Takings(card)).ToList();
        var free = corners.Where(corner => Of(card, corner) is var area && !Area.Around(area.Centre, area.Size + new Vector2(2 * Free)).Contains(bed));
        return free.Concat(corners).MinBy(corner => wanted.Count(area => area.Overlaps(Of(card, corner))));
    }

    /// <summary>Of the coin, so that it can be read and pressed.</summary>
    const float Seen = .7f;

    static IEnumerable<Area> Harvester() =>
        Global.Instance.Stage.Pointer.Pressable().Where(item => item.Node.Get<Button>() == null && item.Node.GetAbove<Canvas>() is not { OnScreen: true }).Select(item => item.Area);

    /// <summary>Where the coin is while a cart is at the counter. It may just have left.</summary>
    static Area Takings(ESProducerUpgradeInfo card)
    {
        if (CashierCounterViewHelper.GetCurCashierCountView(card.DomainScene()) is not { } cart) return default;
        var (coin, view) = (cart.collectButton.Node, Global.Instance.Stage.View);
        var area = coin.Box!.Local.Through(coin.World);
        var way = cart.lane.finalPoint.WorldPosition - cart.templateObjTransform.WorldPosition;
        Vector2 from = view.FarmToCanvas(new Vector2(area.Left, area.Bottom) + way), to = view.FarmToCanvas(new Vector2(area.Right, area.Top) + way);
        return Area.Around((from + to) / 2, (to - from) * Seen);
    }

    /// <summary>What the card takes there with all that belongs to it.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 corner)
    {
        var (size, half) = (card.View.Bg.Box!.Extent + new Vector2(0, card.WordsHeight), Global.Instance.Stage.View.CanvasSize / 2);
        float above = card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        float side = Math.Min(half.X - (corner.Y > 0 ? Beside : Edge), Middle + size.X) - size.X / 2;
        return Area.Around(new(corner.X * side, corner.Y > 0 ? half.Y - above - size.Y / 2 : Below - half.Y + size.Y / 2), size);
    }
}
