namespace Varnholt.Player;

/// <summary>All money that comes in, and what of it was earned by playing. Looks on in every frame.</summary>
sealed class Takings
{
    /// <summary>Seconds of work that an advertisement is compared with.</summary>
    const double Recent = 120;

    readonly Queue<(double Time, double Money)> recent = [];
    double money, recentWork, absencePay, levelPrice;
    bool advertised;
    int levels;

    public double Total { get; private set; }
    public double FromAbsences { get; private set; }
    public double FromAdvertisements { get; private set; }
    /// <summary>What each advertisement gave that counts in money, in minutes of the work just before it.</summary>
    public readonly List<double> Advertisements = [];

    /// <summary>The wallet is that of a game that has just begun.</summary>
    public void Begin(GameHost game)
    {
        money = Wallet(game).money;
        Remember(game);
    }

    static PlayerInfoComponent Wallet(GameHost game) => game.Scene.GetComponent<PlayerInfoComponent>();
    static RotaryStickComponent Hub(GameHost game) => WorldHelper.GetCurrentWorld(game.Scene).GetComponent<RotaryStickComponent>();

    void Remember(GameHost game)
    {
        var hub = Hub(game);
        // The world stands still behind an advertisement, so what changes with its end is its reward.
        advertised = !Sponsors.Instance.IsReady;
        levels = hub.sprinkleLevel + hub.harvestLevel;
        levelPrice = hub.GetCostAddSprinkleLevel();
        absencePay = game.Scene.GetComponent<OfflineRevenueComponent>().cacheRewardValue;
    }

    public void Look(GameHost game, double time)
    {
        double gain = Math.Max(0, Wallet(game).money - money);
        money = Wallet(game).money;
        Total += gain;

        double pay = game.Scene.GetComponent<OfflineRevenueComponent>().cacheRewardValue == 0 ? Math.Min(gain, absencePay) : 0;
        FromAbsences += pay;
        gain -= pay;
        if (advertised && Sponsors.Instance.IsReady)
        {
            FromAdvertisements += gain;
            double worth = gain + (Hub(game).sprinkleLevel + Hub(game).harvestLevel > levels ? levelPrice : 0);
            Advertisements.Add(worth / recentWork * Recent / 60);
        }
        else if (gain > 0)
        {
            recent.Enqueue((time, gain));
            recentWork += gain;
        }
        while (recent.TryPeek(out var oldest) && oldest.Time < time - Recent) recentWork -= recent.Dequeue().Money;
        Remember(game);
    }
}
