using Varnholt.Player;

namespace Varnholt.Content;

readonly record struct PaceMoment(double Time, int Day, string What);

/// <summary>The state of the farm at a minute of play.</summary>
readonly record struct PacePoint(double Time, int Day, double Income, double StatedIncome, double Money, double Gems);

/// <summary>What came in and what went out of one currency, by the reason.</summary>
sealed class PacePurse
{
    public readonly SortedDictionary<string, double> In = [], Out = [];
    public double Holds { get; private set; }

    public void Earn(string reason, double amount) => Book(In, reason, amount, 1);
    public void Pay(string reason, double amount) => Book(Out, reason, amount, -1);

    void Book(SortedDictionary<string, double> side, string reason, double amount, int sign)
    {
        Holds += sign * amount;
        side[reason] = side.GetValueOrDefault(reason) + amount;
    }
}

/// <summary>
/// A newcomer plays the first hour of the real game. From there the tables are played forward, in four visits of ten minutes a
/// day: that knows prices and rates, not the game itself, and so gets through weeks in a moment.
/// </summary>
sealed class PaceRun
{
    const int FirstDay = 3600, Visit = 600;
    /// <summary>Seconds away before each visit of a day.</summary>
    static readonly int[] Breaks = [36000, 14400, 14400, 14400];
    public readonly PaceFarm Farm;
    public readonly PacePurse Money = new(), Gems = new();
    public readonly List<PaceMoment> Moments = [];
    public readonly List<PacePoint> Curve = [];
    /// <summary>Moments of play and how long before them nothing could be bought or claimed.</summary>
    public readonly List<(double Time, double Seconds)> Waits = [];

    readonly PaceShop shop;
    readonly PaceRewards rewards;
    readonly Dictionary<AdvancedResearchItemType, double> works = [];
    List<PaceOffer> offers = [];
    double lastAct;
    readonly HashSet<string> told = ["ring 1", "region 1", "0 beds won with the dice"];

    public double Time { get; private set; }
    public int Day { get; private set; } = 1;
    public double Income { get; private set; }

    public PaceRun(Playthrough hour, Tables tables, int days)
    {
        Farm = new(tables);
        shop = new(Farm);
        rewards = new(this);
        Play(hour);
        for (Day = 2; Day <= days; Day++)
        {
            rewards.NewDay();
            foreach (int away in Breaks)
            {
                var pay = tables.TbOfflineRevenueConfig;
                Money.Earn("absence", Farm.StatedIncome * pay.OfflineRevenueMul * (Math.Min(away, pay.OfflineRevenueMaxDuration) / pay.OfflineRevenueCalDuration));
                Play(Visit);
            }
        }
    }

    void Play(Playthrough hour)
    {
        double earned = 0;
        string? trouble = hour.Play(_ =>
        {
            for (; Time <= hour.Game.Stage.Seconds && Time < FirstDay; Time += 60)
            {
                Curve.Add(new(Time, Day, (hour.Takings.Total - earned) / 60, hour.StatedIncome, hour.Wallet.Money, hour.Wallet.Gem));
                earned = hour.Takings.Total;
            }
            return Time == FirstDay;
        }, FirstDay / 60 + 1);
        if (trouble != null) throw new InvalidOperationException($"the first hour cannot be played: {trouble}");
        Moments.AddRange(hour.Diary.Select(moment => new PaceMoment(moment.Minute * 60, 1, moment.What)));
        Waits.AddRange(hour.Waits.Select(wait => (wait.Minute * 60, wait.Seconds)));
        told.UnionWith(hour.Diary.Select(moment => moment.What));
        Money.Earn("first hour", hour.Wallet.Money);
        Gems.Earn("first hour", hour.Wallet.Gem);
        Farm.Take(hour.Farm);
        rewards.Take(hour.Quest);
        Changed();
    }

    void Play(int seconds)
    {
        lastAct = Time;
        for (int second = 0; second < seconds; second++, Time++)
        {
            if (Time % 60 == 0) Curve.Add(new(Time, Day, Income, Farm.StatedIncome, Money.Holds, Gems.Holds));
            Money.Earn("fruit", Income);
            rewards.Second();
            Work();
            // Finding and pressing a button takes its time.
            if (Time % 5 == 0) Buy();
        }
    }

    /// <summary>Something was bought or claimed.</summary>
    public void Act()
    {
        if (Time > lastAct) Waits.Add((Time, Time - lastAct));
        lastAct = Time;
    }

    public void Tell(string what) => Moments.Add(new(Time, Day, what));

    /// <summary>
    /// Takes what pays for itself soonest, but waits for it only if that is worth it; what the current quest asks for and what
    /// opens something new is dearer to a player than its income tells. A button under the finger is pressed up to five times.
    /// </summary>
    void Buy()
    {
        double Worth(PaceOffer offer) => Math.Max(0, offer.Cost - Money.Holds) / Income
            + offer.Cost / (Math.Max(0, offer.Gain) + Income * (rewards.Wants(offer.Name) ? 1e-2 : offer.Milestone ? 2e-3 : 1e-4));
        string? pressed = null;
        for (int times = 0; times < 5; times++)
        {
            var best = offers.Where(offer => offer.Currency == CurrencyType.Money).MinBy(Worth);
            if (best == null) return;
            var now = offers.Where(offer => offer.Currency == CurrencyType.Money && offer.Cost <= Money.Holds && Worth(offer) <= 3 * Worth(best)
                && (pressed == null || offer.Name == pressed)).MinBy(Worth) ?? (pressed == null ? NextForGems() : null);
            if (now == null) return;
            pressed = now.Name;
            (now.Currency == CurrencyType.Gem ? Gems : Money).Pay(now.Name.TrimEnd([.. " 0123456789"]), now.Cost);
            now.Buy();
            rewards.Bought(now);
            if (now.Milestone) Tell(now.Name);
            Act();
            Changed();
        }
    }

    /// <summary>Gems are kept for advanced research while one of its items waits for them.</summary>
    PaceOffer? NextForGems()
    {
        var wanted = offers.Where(offer => offer.Currency == CurrencyType.Gem)
            .OrderByDescending(offer => offer.Milestone).ThenByDescending(offer => offer.Gain > 0).ThenBy(offer => offer.Cost).FirstOrDefault();
        return wanted != null && wanted.Cost <= Gems.Holds ? wanted : null;
    }

    /// <summary>Tells what opened by itself since the last time.</summary>
    void TellOpened()
    {
        int won = Farm.Beds.Count(bed => bed.Row.InLap == 6 && bed.Bought);
        string[] open = [$"ring {Farm.Laps}", $"region {Farm.Region}", $"{won} beds won with the dice", .. Farm.Gates.Select(gate => $"gate {gate}")];
        foreach (string what in open) if (told.Add(what)) Tell(what);
    }

    void Changed()
    {
        offers = [.. shop.Offers()];
        Income = Farm.RealIncome;
        TellOpened();
    }

    /// <summary>Plow, track and power box go on while the farm is open, and end with something new.</summary>
    void Work()
    {
        foreach (var item in Farm.Tables.TbAdvancedResearchItem.DataList)
        {
            if (!Farm.Lab.TryGetValue(item.Id, out int level) || level == 0 || Farm.Done.Contains(item.Id) || Duration(item.Type) is not { } duration) continue;
            double done = works[item.Type] = works.GetValueOrDefault(item.Type) + 1;
            if (item.Type == AdvancedResearchItemType.PlantNewGround)
            {
                Farm.Region = Math.Max(Farm.Region, 2);
                int laps = Math.Max(Farm.Laps, done >= duration ? 5 : done >= duration / 2 ? 4 : 3);
                if (laps > Farm.Laps) { Farm.Laps = laps; Changed(); }
            }
            if (done < duration) continue;
            Farm.Done.Add(item.Id);
            Tell($"{item.Type} finished");
            Changed();
        }
    }

    double? Duration(AdvancedResearchItemType type) => type switch
    {
        AdvancedResearchItemType.PlantNewGround => 6 * Farm.Tables.TbWorldConfig.CultivatorsDuration / (1 + Farm.LabSum(AdvancedResearchItemType.CultivatorSpeed)),
        AdvancedResearchItemType.BuildRoil => Farm.Tables.TbAvailable[Farm.Tables.TbTrainConfig.AvailableId].CostTime / 1000,
        AdvancedResearchItemType.UnlockElectricity => Farm.Tables.TbAvailable[Farm.Tables.TbElectricityConfig.ElectricalBoxAvailableId].CostTime / 1000,
        _ => null
    };
}
