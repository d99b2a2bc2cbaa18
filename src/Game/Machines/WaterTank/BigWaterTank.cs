namespace Varnholt;

enum EBigWaterTankLevelType { AddWaterValue, ReduceWaterDuration, AddWaterMaxValue }

/// <summary>The water tower: fills itself step by step, and the train drinks from it.</summary>
[SaveTag(7011), PartOf<World>(11), ShownBy<BigWaterTankComponentView>(8, "洒水收割/大水箱")]
sealed class BigWaterTankComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    [SaveMember(1), Within(0)] public int water;
    [SaveMember] public Dictionary<EBigWaterTankLevelType, int>? levels;
    [SaveMember] public Dictionary<EBigWaterTankLevelType, int>? maxLevels;
    /// <summary>A step of its filling is under way.</summary>
    public bool isFilling;
    /// <summary>The sprinkler car for which levels have been paid: until the game ends the rest of them is asked for as before, however little it seems by now.</summary>
    public int prepares;
}

struct BigWaterTankUnlockEvent { public BigWaterTankComponent data; }
/// <summary>A step of the filling begins and lasts as long as somebody shows it: whoever publishes this waits.</summary>
struct BigWaterTankStartAddWaterEvent { public BigWaterTankComponent data; }
/// <summary>It holds more or less water than before.</summary>
struct BigWaterTankWaterEvent { public BigWaterTankComponent data; }

static class BigWaterTankHelper
{
    public static BigWaterTankComponent GetBigWaterTankComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<BigWaterTankComponent>();
}

static class BigWaterTankComponentSystem
{
    static TbBigWaterTankConfig Rules => Config.TbBigWaterTankConfig;

    [Awake]
    public static void BigWaterTankComponentAwakeSystem(BigWaterTankComponent self)
    {
        self.levels = Enum.GetValues<EBigWaterTankLevelType>().ToDictionary(type => type, _ => 0);
        self.maxLevels = new()
        {
            [EBigWaterTankLevelType.AddWaterValue] = Rules.AddWaterValueMaxLevel,
            [EBigWaterTankLevelType.ReduceWaterDuration] = Rules.ReduceAddWaterDurationMaxLevel,
            [EBigWaterTankLevelType.AddWaterMaxValue] = Rules.AddWaterMaxValueMaxLevel,
        };
    }

    [Event]
    public static void AdvancedResearchUpgradeEventUnlockBigWaterTank(EntityScene scene, AdvancedResearchUpgradeEvent a)
    {
        if (a.data.DocData.Type == AdvancedResearchItemType.UnlockWaterTank) BigWaterTankHelper.GetBigWaterTankComponent(scene).Unlock();
    }

    public static void Unlock(this BigWaterTankComponent self)
    {
        if (self.isUnlock) return;
        self.isUnlock = true;
        self.Publish(new BigWaterTankUnlockEvent { data = self });
        self.Start();
    }

    [FarmShown(7)] public static void GoOn(World farm) => farm.GetComponent<BigWaterTankComponent>().Start();

    /// <summary>Fills itself from now on, until it is full.</summary>
    public static void Start(this BigWaterTankComponent self)
    {
        if (!self.isUnlock || self.isFilling || self.IsMaxWater()) return;
        self.AddWater().Forget();
        ElectricityHelper.RefreshUseValue(self.DomainScene());
    }

    static async Task AddWater(this BigWaterTankComponent self)
    {
        self.isFilling = true;
        try
        {
            while (!self.IsDisposed && !self.IsMaxWater())
            {
                await self.PublishAsync(new BigWaterTankStartAddWaterEvent { data = self });
                if (self.IsDisposed) return;
                self.water = Math.Min(self.water + self.GetAddWaterValue(), self.GetWaterMaxValue());
                self.Publish(new BigWaterTankWaterEvent { data = self });
            }
        }
        finally { self.isFilling = false; }
    }

    /// <summary>Gives what it has, at most as much as is asked for.</summary>
    public static int RemoveWater(this BigWaterTankComponent self, int value)
    {
        int given = Math.Min(self.water, value);
        self.water -= given;
        self.Publish(new BigWaterTankWaterEvent { data = self });
        self.Start();
        return given;
    }

    [DrawsPower(2)]
    public static void Draw(PowerDemand demand)
    {
        var tank = demand.Farm.GetComponent<BigWaterTankComponent>();
        if (tank.isUnlock) demand.Add(PowerUse.WaterTank, 1, tank.IsMaxWater() ? 0 : 1, Config.TbElectricityConfig.BigWaterTankUsage);
    }

    // ---------- levels: what they make of it, now or with so many more

    public static int GetAddWaterValue(this BigWaterTankComponent self, int ahead = 0) => Rules.BaseAddWaterValue + Rules.AddWaterValuePreLevel * (self.levels![EBigWaterTankLevelType.AddWaterValue] + ahead);
    public static int GetWaterMaxValue(this BigWaterTankComponent self, int ahead = 0) => Rules.BaseWaterMaxValue + Rules.AddWaterMaxValuePreLevel * (self.levels![EBigWaterTankLevelType.AddWaterMaxValue] + ahead);
    public static bool IsMaxWater(this BigWaterTankComponent self) => self.water >= self.GetWaterMaxValue();

    /// <summary>Seconds of a step, longer when electricity is short.</summary>
    public static float GetAddWaterDuration(this BigWaterTankComponent self) => self.GetStep(0, FarmBonus.Electricity(self.DomainScene()));
    /// <summary>The same on the average, as it is told.</summary>
    public static float GetUsualStep(this BigWaterTankComponent self, int ahead = 0) => self.GetStep(ahead, FarmBonus.UsualElectricity(self.DomainScene()));

    static float GetStep(this BigWaterTankComponent self, int ahead, float power) =>
        Math.Max(1, Rules.BaseAddWaterDuration / (Rules.ReduceAddWaterDurationPreLevel * (self.levels![EBigWaterTankLevelType.ReduceWaterDuration] + ahead) + 1) / power);

    public static CurrencyInfo GetLevelUpCost(this BigWaterTankComponent self, EBigWaterTankLevelType type, int ahead = 0) => CurrencyInfo.Gem(Rules.BaseCost + Rules.PreLevelAddCost * (self.levels![type] + ahead));
    public static bool IsMaxLevel(this BigWaterTankComponent self, EBigWaterTankLevelType type) => self.levels![type] >= self.maxLevels![type];
    public static bool IsMaxLevel(this BigWaterTankComponent self) => self.levels!.Keys.All(self.IsMaxLevel);
    public static float GetLevelProgress(this BigWaterTankComponent self, EBigWaterTankLevelType type) => self.levels![type] / (float)self.maxLevels![type];

    /// <summary>The other level with which this one, too, would bring something; null if none does.</summary>
    public static EBigWaterTankLevelType? FindOpener(this BigWaterTankComponent self, EBigWaterTankLevelType type)
    {
        var (farm, now) = (self.GetParent<World>(), WaterWay.Of(self.GetParent<World>()));
        return Enum.GetValues<EBigWaterTankLevelType>().Where(other => other != type && self.GetLevelGain(other) > 0).Cast<EBigWaterTankLevelType?>()
            .FirstOrDefault(other => self.With(More(other, type), now).GetAhead(farm, self.With(More(other), now)) > 0);

        Dictionary<EBigWaterTankLevelType, int> More(params EBigWaterTankLevelType?[] levels) => self.levels!.Keys.ToDictionary(static level => level, level => levels.Count(more => more == level));
    }

    /// <summary>The way of the water with the next level.</summary>
    static WaterWay Then(this BigWaterTankComponent self, EBigWaterTankLevelType type) => WaterWay.Of(self.GetParent<World>()) is var now && self.IsMaxLevel(type) ? now : type switch
    {
        EBigWaterTankLevelType.AddWaterValue => now with { Fill = self.GetAddWaterValue(ahead: 1) / self.GetUsualStep() },
        EBigWaterTankLevelType.ReduceWaterDuration => now with { Fill = self.GetAddWaterValue() / self.GetUsualStep(ahead: 1) },
        _ => now with { Room = self.GetWaterMaxValue(ahead: 1) },
    };

    /// <summary>Of the income. Gems are too rare for less.</summary>
    const double Trifle = .005;

    /// <summary>What the farm would earn more in a second with it; nothing where that is a trifle.</summary>
    public static double GetLevelGain(this BigWaterTankComponent self, EBigWaterTankLevelType type) =>
        self.Then(type).Gain(self.GetParent<World>()) is var gain && gain > Trifle * NumericalCalculationComponent.Instance.GetLastingIncome() ? gain : 0;

    /// <summary>Of the income, for each gem: nobody is asked to prepare for a car that brings less.</summary>
    const double PerGem = .001;

    /// <summary>Of what the train's offer would bring with the best tower. Less would be gone with the next small change on the farm, and the player would be asked for another level.</summary>
    const double Enough = .5;

    /// <summary>
    /// The levels of the tower without which another way to shed its water brings next to nothing: the smallest room that will do, filled for as few gems as that takes;
    /// null if they are not what is lacking.
    /// </summary>
    /// <param name="then">With the tower as it is.</param>
    public static Dictionary<EBigWaterTankLevelType, int>? FindMissing(this BigWaterTankComponent self, WaterWay then) => self.FindMissing(then, WaterWay.Of(self.GetParent<World>()));

    static Dictionary<EBigWaterTankLevelType, int>? FindMissing(this BigWaterTankComponent self, WaterWay then, WaterWay now)
    {
        var missing = self.GetRest();
        double most = now.Drain > 0 ? Ahead() : 0;
        if (most <= 0) return null;
        for (missing[EBigWaterTankLevelType.AddWaterMaxValue] = 0; Ahead() < Enough * most;) missing[EBigWaterTankLevelType.AddWaterMaxValue]++;
        // More at a time and the same sooner fill it alike: the fewer there are of the one, the more it takes of the other.
        var (cheapest, sooner) = (missing, missing[EBigWaterTankLevelType.ReduceWaterDuration]);
        missing = new(missing) { [EBigWaterTankLevelType.ReduceWaterDuration] = 0 };
        while (missing[EBigWaterTankLevelType.ReduceWaterDuration] <= sooner && missing[EBigWaterTankLevelType.AddWaterValue] >= 0)
        {
            if (Ahead() < Enough * most) { missing[EBigWaterTankLevelType.ReduceWaterDuration]++; continue; }
            if (self.GetCost(missing) < self.GetCost(cheapest)) cheapest = new(missing);
            missing[EBigWaterTankLevelType.AddWaterValue]--;
        }
        return cheapest;

        double Ahead() => self.GetAhead(missing, then, now);
    }

    /// <summary>
    /// All that a further car needs here, with its price in gems and what the car brings then: also when every other level of the train is bought, as those cost next to nothing beside it.
    /// Null if the tower is not what it lacks, if it brings too little for them, or if the train has levels that come first. What has been begun is asked for to the end.
    /// </summary>
    public static (Dictionary<EBigWaterTankLevelType, int> Levels, int Gems, double Gain)? FindForCar(this BigWaterTankComponent self, TrainUpgrade car)
    {
        if (self.prepares != car.CarNumber && car.Train.FindCheaper() != null) return null;
        var (farm, last) = (self.GetParent<World>(), car.Last);
        if (self.FindMissing(last.With, last.Without) is not { } levels || self.GetCost(levels) is not (> 0 and var gems)) return null;
        double part = self.With(levels, last.With).GetAhead(farm, self.With(levels, last.Without));
        return part < PerGem * gems && self.prepares != car.CarNumber ? null : (levels, gems, part * NumericalCalculationComponent.Instance.GetLastingIncome());
    }

    /// <summary>The tower leaves such a car something, now and when it has all its room: that helps the other cars first.</summary>
    public static bool Feeds(this BigWaterTankComponent self, TrainUpgrade car) =>
        car.Last is var last && self.GetAhead(self.levels!.Keys.ToDictionary(static level => level, static _ => 0), last.With, last.Without, already: true) > 0;

    static double GetAhead(this BigWaterTankComponent self, Dictionary<EBigWaterTankLevelType, int> more, WaterWay then, WaterWay now, bool already = false)
    {
        var (farm, best) = (self.GetParent<World>(), new Dictionary<EBigWaterTankLevelType, int>(more) { [EBigWaterTankLevelType.AddWaterMaxValue] = self.GetRest()[EBigWaterTankLevelType.AddWaterMaxValue] });
        return Math.Min(self.With(more, then).GetAhead(farm, self.With(more, now), already), self.With(best, then).GetAhead(farm, self.With(best, now), already));
    }

    /// <summary>In gems, of so many more levels.</summary>
    static int GetCost(this BigWaterTankComponent self, Dictionary<EBigWaterTankLevelType, int> more) =>
        more.Sum(type => Enumerable.Range(0, type.Value).Sum(ahead => self.GetLevelUpCost(type.Key, ahead).value));

    /// <summary>All levels that can still be bought.</summary>
    static Dictionary<EBigWaterTankLevelType, int> GetRest(this BigWaterTankComponent self) => self.levels!.ToDictionary(static level => level.Key, level => self.maxLevels![level.Key] - level.Value);

    /// <summary>A way of the water with so many more levels of the tower.</summary>
    static WaterWay With(this BigWaterTankComponent self, Dictionary<EBigWaterTankLevelType, int> more, WaterWay way) => way with
    {
        Fill = self.GetAddWaterValue(more[EBigWaterTankLevelType.AddWaterValue]) / self.GetUsualStep(more[EBigWaterTankLevelType.ReduceWaterDuration]),
        Room = self.GetWaterMaxValue(more[EBigWaterTankLevelType.AddWaterMaxValue]),
    };

    public static WaterWay AtBest(this BigWaterTankComponent self, WaterWay way) => self.With(self.GetRest(), way);

    /// <summary>Some level of it would bring the farm something.</summary>
    public static bool HasUse(this BigWaterTankComponent self) => Enum.GetValues<EBigWaterTankLevelType>().Any(type => self.GetLevelGain(type) > 0);

    /// <summary>And there are gems for it.</summary>
    public static bool CanPayUse(this BigWaterTankComponent self) =>
        Enum.GetValues<EBigWaterTankLevelType>().Any(type => self.CanPay(type) && self.GetLevelGain(type) > 0);

    public static bool CanPay(this BigWaterTankComponent self, EBigWaterTankLevelType type) => NumericHelper.CanCurrencyCost(self.GetLevelUpCost(type));

    /// <summary>Buys a level with gems.</summary>
    public static bool LevelUp(this BigWaterTankComponent self, EBigWaterTankLevelType type)
    {
        if (self.IsMaxLevel(type)) return false;
        var car = new TrainUpgrade(self.GetParent<World>().GetComponent<TrainComponent>(), ETrainLevelType.UnlockSprinkle);
        int asks = car.IsOpen && self.FindForCar(car)?.Levels[type] > 0 ? car.CarNumber : self.prepares;
        if (!NumericHelper.CostCurrency(self.GetLevelUpCost(type))) return false;
        self.prepares = asks;
        self.Then(type).Expect(self.GetParent<World>());
        self.levels![type]++;
        self.Publish(new BigWaterTankWaterEvent { data = self });
        self.Start();
        return true;
    }
}
