namespace Varnholt;

/// <summary>
/// Where the card of a bed lies: where it covers the fewest beds, and neither hub nor cart if that is possible. For the next bed it is the same place
/// unless the card would cover that bed, as long as the farm lies as it did and no part of the interface has come there: the button is found where it was the last time. The farm stands still for it.
/// A window that is wider than high has room on both sides: there each bed has its card beside it, on its own side of the hub, whichever card was open before.
/// All in units of the screen.
/// </summary>
static class CardPlace
{
    /// <summary>Of the card's edge that the tip leaves free at the ends.</summary>
    const float Corner = 64;
    /// <summary>The tip begins so far inside the card, which hides its foot also where it leans, and reaches so far towards the middle of the bed.</summary>
    const float Foot = 40, Reach = .6f;
    /// <summary>What the counters take at the top, or in the tutorial what Marta says; the quest and the shelf below; and what is left free at the sides.</summary>
    const float Above = 130, Speech = 520, Below = 224, Beside = 12;
    /// <summary>Between the middle of the tip and the end of the tab with the stars, out of which it comes.</summary>
    const float InTab = 44;

    /// <summary>Between two places that are compared.</summary>
    const float Step = 40;
    /// <summary>What it costs to cover that to which the card belongs, the cart with its coins, a bed that will have its card in the same place, the hub, the board on which the market calls, or anything else that can be pressed.</summary>
    const float Own = 1000, Cart = 100, Planted = 20, Hub = 5, Board = 100, Other = 1;
    /// <summary>What it costs to lie as far from the hub as half the window is high; and beside a wide farm to lie so far from the bed's height, where the eye finds it.</summary>
    const float Far = 2, Lost = 12;
    /// <summary>So much of its rim may lie over something.</summary>
    const float Rim = 12;
    /// <summary>What it costs to lie elsewhere than for the bed before, and than it lay before the farm moved.</summary>
    const float Moved = 60, MovedAnew = 3;
    /// <summary>What it costs to point across another bed.</summary>
    const float Across = .8f;
    /// <summary>What it costs there to lie on the other side of the hub, or over it and the way to the cart, and where a bed lies or the price of one hangs or will hang.</summary>
    const float OtherSide = 60, Planned = 3;

    /// <summary>The middle of its price, whatever else is on the card.</summary>
    public static Vector2 Choose(ESProducerUpgradeInfo card)
    {
        var stage = Global.Instance.Stage;
        if (card.view != stage.View.FarmToWindow) card.places.Clear();
        card.view = stage.View.FarmToWindow;
        return IsWide && card.places.TryGetValue(card.data, out var place) && !IsTaken(card, place, stage) ? place : card.places[card.data] = Find(card, stage);
    }

    static bool IsTaken(ESProducerUpgradeInfo card, Vector2 place, Stage stage) =>
        stage.Covered.Touches(Of(card, place).Grown(-Rim).Through(stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow));

    static Vector2 Find(ESProducerUpgradeInfo card, Stage stage)
    {
        var (half, toFarm) = (stage.View.CanvasSize / 2, stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow);
        bool wide = IsWide;
        var bed = wide ? Lasting(card.data) : Bed(card.data);
        var hub = HubOf(card);
        List<(Area Area, float Cost)> things = [(bed, Own), (hub, Hub)];
        if (CashierCounterViewHelper.GetCurCashierCountView(card.DomainScene()) is { } cart)
        {
            var stand = cart.lane.finalPoint.WorldPosition;
            if (wide) things.AddRange([(OnScreen(Area.Around(stand, counter)), Cart), (OnScreen(Area.Around(stand + cart.lane.sheds.Takings, counter)), Cart)]);
            else things.AddRange([(OnScreen(cart.cartButton.Node), Cart), (OnScreen(cart.collectButton.Node), Cart)]);
        }
        float side = bed.Centre.X < hub.Centre.X ? -1 : 1;
        if (wide) AddLasting(card.data.Lines, things);
        else
        {
            foreach (var plot in card.data.Lines.producerDic.Values) if (plot != card.data && plot.IsManualAvailable()) things.Add((Bed(plot), Planted));
            if (card.data.GetWorld.GetComponent<MarketComponent>() is { } market && market.IsUnlock()) things.Add((OnScreen(market.GetComponent<MarketComponentView>().deliverButton.Node), Board));
            foreach (var (node, area) in stage.Pointer.Pressable()) if (node.GetAbove<Canvas>() is { OnScreen: false }) things.Add((area, Other));
        }
        var (before, moved) = (card.place, wide ? 0 : card.places.Count > 0 ? Moved : MovedAnew);
        List<Vector2> places = wide ? [] : [before];
        for (float y = half.Y; y > -half.Y; y -= Step)
            for (float x = -half.X; x < half.X; x += Step) places.Add(new(x, y));
        return places.MinBy(place =>
        {
            var area = Of(card, place).Grown(-Rim);
            float cost = Vector2.Distance(area.Centre, hub.Centre) / half.Y * Far;
            if (wide) cost += (stage.Covered.Touches(area.Through(toFarm)) ? Own : 0) + MathF.Abs(area.Centre.Y - bed.Centre.Y) / half.Y * Lost;
            else cost += stage.Covered.Loss(area.Through(toFarm));
            if (place != before) cost += moved;
            if (wide && (area.Centre.X - hub.Centre.X) * side < (area.Size.X + hub.Size.X) / 2) cost += OtherSide;
            var (from, way) = TipOf(card, Of(card, place), bed);
            foreach (var thing in things)
                if (area.Overlaps(thing.Area) && (wide || !IsBesideTab(card, area, thing.Area))) cost += thing.Cost;
                else if (!thing.Area.Contains(from + way) && thing.Area.DistanceFrom(from, Vector2.Normalize(way)) < way.Length()) cost += Across;
            return cost;
        });
    }

    /// <summary>There the card is lower, and what rises behind it is seen. Beside a wide farm there is room for more.</summary>
    static bool IsBesideTab(ESProducerUpgradeInfo card, in Area area, in Area thing) => thing.Bottom >= area.Top - card.Above && thing.Left >= area.Left + card.TabEnd;

    /// <summary>Beds and the prices of those that are not bought yet, but nothing that comes and goes: the card would, too.</summary>
    static void AddLasting(ProductionLineComponent lines, List<(Area, float)> things)
    {
        foreach (var plot in lines.producerDic.Values)
        {
            if (!plot.IsInLap()) continue;
            things.Add((Lasting(plot), Planned));
            if (plot.IsUnlock()) continue;
            var (price, gain) = PriceOf(plot);
            things.AddRange([(price, Planned), (gain, Planned)]);
        }
    }

    /// <summary>A bed with a plant of middling size, in its own units.</summary>
    static readonly Area crop = Area.Around(new(0, .4f), new(1.3f, 1.5f));

    /// <summary>The cart, which may just drive away, or its takings; in units of the farm.</summary>
    static readonly Vector2 counter = new(3.4f, 2);

    /// <summary>Whatever grows there just now.</summary>
    static Area Lasting(Producer plot) => OnScreen(crop.Through(plot.GetComponent<ProducerView>().sprinklerTransform.Parent!.World));

    static bool IsWide => Global.Instance.Stage.View.CanvasSize is var size && size.X > size.Y;

    /// <summary>Where the cart's coins are taken, also before there are any.</summary>
    public static Area? CoinOf(EntityScene scene) => CashierCounterViewHelper.GetCurCashierCountView(scene) is { } cart ? OnScreen(cart.collectButton.Node) : null;

    /// <summary>What the card takes there with all that belongs to it, inside the window.</summary>
    public static Area Of(ESProducerUpgradeInfo card, Vector2 at)
    {
        var (size, half) = (card.View.Bg.Box!.Extent + new Vector2(0, card.Above), Global.Instance.Stage.View.CanvasSize / 2);
        float above = IsWide || card.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;      // beside the farm nobody speaks
        var room = half - size / 2;
        at -= card.Price;
        return Area.Around(new(Math.Clamp(at.X, Beside - room.X, room.X - Beside), Math.Max(Below - room.Y, Math.Min(room.Y - above, at.Y))), size);
    }

    /// <summary>Where the tip leaves the card, and from there to the edge of the bed.</summary>
    public static (Vector2 From, Vector2 Way) TipOf(ESProducerUpgradeInfo card, in Area area) => TipOf(card, area, Bed(card.data));

    /// <summary>It lies over another crop on its way, over the hub or over a price.</summary>
    public static bool IsAcross(ESProducerUpgradeInfo card, in Area area, Vector2 from, Vector2 way)
    {
        if (IsWide) return false;      // it comes from the side, and is thin where it is long
        if (IsOver(HubOf(card), area)) return true;
        foreach (var plot in card.data.Lines.producerDic.Values)
        {
            if (plot == card.data) continue;
            if (plot.IsUnlock() ? IsOver(Bed(plot), area) : SignOf(plot).sign.IsSeen && PriceOf(plot) is var (price, gain) && (IsOver(price, area) || IsOver(gain, area))) return true;
        }
        return false;

        bool IsOver(in Area other, in Area covered) => !other.Overlaps(covered) && !other.Contains(from + way) && other.DistanceFrom(from, Vector2.Normalize(way)) < way.Length();
    }

    static (Vector2 From, Vector2 Way) TipOf(ESProducerUpgradeInfo card, in Area area, in Area bed)
    {
        var inset = new Vector2(Corner);
        var away = area.Centre - bed.Centre;
        var between = Abs(away) - (area.Size + bed.Size) / 2;
        var side = between.Y > between.X ? new Vector2(0, MathF.Sign(away.Y)) : new(MathF.Sign(away.X), 0);
        var to = bed.Centre + side * bed.Size / 2 * Reach;
        var root = Vector2.Clamp(to, new Vector2(area.Left, area.Bottom) + inset, new Vector2(area.Right, area.Top - card.Above) - inset);
        float end = area.Left + card.TabEnd;
        if (side.Y > 0) root.Y = area.Bottom + Foot;
        else if (side.Y == 0) root.X = side.X > 0 ? area.Left + Foot : area.Right - Foot;
        else if (!card.View.Tab.Active || root.X > end + InTab) root.Y = area.Top - card.Above - Foot;
        else root = new(Math.Min(root.X, end - InTab), area.Top - Foot);
        return (root, to - root);
    }

    static Vector2 Abs(Vector2 way) => new(MathF.Abs(way.X), MathF.Abs(way.Y));

    /// <summary>The bed with what grows there.</summary>
    static Area Bed(Producer plot) => OnScreen(plot.GetComponent<ProducerView>().openUpgradeUIButton.Node);

    /// <summary>Of a bed that is not bought yet, with what stands below: how much it would add.</summary>
    static (Area Price, Area Gain) PriceOf(Producer plot) =>
        (OnScreen(SignOf(plot).View.uiTransform), OnScreen(SignOf(plot).View.E_Gain.Node));

    static ESProducerUnlockInfo SignOf(Producer plot) => plot.GetComponent<ProducerView>().esProducerUnlockInfo;

    static Area HubOf(ESProducerUpgradeInfo card) => OnScreen(card.data.GetWorld.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>().upgradeBtn.Node);

    static Area OnScreen(Node thing) => OnScreen(thing.Box!.Local.Through(thing.World));

    static Area OnScreen(in Area area)
    {
        var view = Global.Instance.Stage.View;
        Vector2 from = view.FarmToCanvas(new(area.Left, area.Bottom)), to = view.FarmToCanvas(new(area.Right, area.Top));
        return new(from.X, from.Y, to.X, to.Y);
    }
}
