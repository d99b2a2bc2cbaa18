namespace Varnholt.Player;

/// <summary>All money that comes in, and what of it was earned by playing. Looks on in every frame.</summary>
sealed class Takings
{
    /// <summary>Seconds of work that an advertisement is compared with.</summary>
    const double Recent = 120;

    readonly Queue<(double Time, double Money)> recent = [];
    double money, absencePay, inCarts, lostThrow;
    bool advertised;
    /// <summary>Full orders, with what their fruits are worth.</summary>
    readonly Dictionary<MarketOrder, double> full = [];
    /// <summary>Levels that an advertisement may give, with the price of the next.</summary>
    (int Level, double Price)[] levels = [];

    public double Total { get; private set; }
    public double FromAbsences { get; private set; }
    public double FromAdvertisements { get; private set; }
    /// <summary>What was collected at the carts, and what the fruits were worth that orders took.</summary>
    public double FromFarm { get; private set; }
    /// <summary>All the rest: what orders pay above that, parcels, guests, the wheel, what flies past, weeds and flowers.</summary>
    public double FromGifts => Total - FromAbsences - FromFarm;
    /// <summary>What was earned by playing in the last minutes.</summary>
    public double RecentWork { get; private set; }
    public double WorkInASecond => RecentWork / Recent;
    /// <summary>What each advertisement gave that counts in money, in minutes of the work just before it.</summary>
    public readonly List<(double Minute, string For, double Worth)> Advertisements = [];
    /// <summary>What the present advertisement is for.</summary>
    public string Advertised { get; set; } = "";

    /// <summary>The wallet is that of a game that has just begun.</summary>
    public void Begin(GameHost game)
    {
        money = Wallet(game).money;
        full.Clear();
        Remember(game);
    }

    static PlayerInfoComponent Wallet(GameHost game) => game.Scene.GetComponent<PlayerInfoComponent>();

    static (int Level, double Price)[] Levels(GameHost game)
    {
        var hub = WorldHelper.GetCurrentWorld(game.Scene).GetComponent<RotaryStickComponent>();
        return [(hub.sprinkleLevel, hub.GetCostAddSprinkleLevel()), (hub.harvestLevel, hub.GetCostAddHarvestLevel())];
    }

    void Remember(GameHost game)
    {
        // The world stands still behind an advertisement, so what changes with its end is its reward.
        advertised = !Sponsors.Instance.IsReady;
        levels = Levels(game);
        absencePay = game.Scene.GetComponent<OfflineRevenueComponent>().cacheRewardValue;
        inCarts = AtCarts(game);
        lostThrow = LostThrow(game);
        foreach (var order in MarketHelper.GetComponent(game.Scene).list)
            if (order.CanComplete() && !full.ContainsKey(order))
                full[order] = order.curCount * ProducerHelper.GetIncomeByItem(game.Scene, order.itemId);
    }

    static double LostThrow(GameHost game) => DiceHelper.GetComponent(game.Scene).back is { type: CurrencyType.Money } price ? price.doubleValue : 0;

    static double AtCarts(GameHost game) =>
        WorldHelper.GetCurrentWorld(game.Scene).GetComponent<CashierCounterComponent>().list
            .Sum(static cart => cart.saleMoney + cart.flyDurationMoney);

    public void Look(GameHost game, double time)
    {
        // A losing throw of the dice gives back what was the player's own.
        double gain = Math.Max(0, Wallet(game).money - money - (LostThrow(game) == lostThrow ? 0 : LostThrow(game)));
        money = Wallet(game).money;
        Total += gain;
        FromFarm += Math.Min(gain, Math.Max(0, inCarts - AtCarts(game)));
        foreach (var (order, worth) in full.ToList())
            if (!order.CanComplete() && full.Remove(order)) FromFarm += Math.Min(gain, worth);

        double pay = game.Scene.GetComponent<OfflineRevenueComponent>().cacheRewardValue == 0 ? Math.Min(gain, absencePay) : 0;
        FromAbsences += pay;
        gain -= pay;
        if (advertised && Sponsors.Instance.IsReady)
        {
            FromAdvertisements += gain;
            double worth = gain + levels.Zip(Levels(game)).Sum(level => level.Second.Level > level.First.Level ? level.First.Price : 0);
            if (worth > 0) Advertisements.Add((time / 60, Advertised, worth / WorkInASecond / 60));
        }
        else if (gain > 0)
        {
            recent.Enqueue((time, gain));
            RecentWork += gain;
        }
        while (recent.TryPeek(out var oldest) && oldest.Time < time - Recent) RecentWork -= recent.Dequeue().Money;
        Remember(game);
    }
}
