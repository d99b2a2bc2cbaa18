namespace Varnholt;

/// <summary>Something that can be better about the train: a level, or a further car.</summary>
/// <param name="Index">Which sprinkler car, if it is one's level.</param>
readonly record struct TrainUpgrade(TrainComponent Train, ETrainLevelType Type, int Index = 0)
{
    TrainSprinkle Car => Train.Sprinklers.list[Index];

    /// <summary>In the order in which they are offered. A level brings the same in each car and costs more in each further one: only one car at a time offers its own.</summary>
    public static IEnumerable<TrainUpgrade> All(TrainComponent train)
    {
        for (var type = ETrainLevelType.Speed; type < ETrainLevelType.SprinkleLevel; type++) yield return new(train, type);
        if (train.Sprinklers.list.Count > 0) yield return new(train, ETrainLevelType.SprinkleLevel, Math.Max(0, train.Sprinklers.list.FindIndex(static car => !car.IsMaxLevel())));
    }

    /// <summary>There is more of it to be had.</summary>
    public bool IsOpen => Type switch
    {
        ETrainLevelType.UnlockSprinkle => Train.Sprinklers.CanUnlockSprinkle(),
        ETrainLevelType.UnlockHarvest => Train.Harvesters.CanUnlockHarvest(),
        ETrainLevelType.SprinkleLevel => !Car.IsMaxLevel(),
        _ => !Train.IsMaxLevel(Type),
    };

    /// <summary>The car that it is about, counted from 1. Each has a price of its own, the next one perhaps in another currency.</summary>
    public int CarNumber => Type switch
    {
        ETrainLevelType.UnlockSprinkle => Train.Sprinklers.list.Count + (IsOpen ? 1 : 0),
        ETrainLevelType.UnlockHarvest => Train.Harvesters.list.Count + (IsOpen ? 1 : 0),
        _ => Index + 1,
    };

    public string Name => L10NHelper.Text(Type switch
    {
        ETrainLevelType.Speed => "火车升级界面/火车速度升级描述",
        ETrainLevelType.WaterTank => "火车升级界面/火车水箱升级描述",
        ETrainLevelType.UnlockSprinkle => "火车升级界面/解锁洒水车厢描述",
        ETrainLevelType.UnlockHarvest => "火车升级界面/解锁收割车厢描述",
        _ => "火车升级界面/升级洒水车厢描述",
    }, CarNumber);

    public CurrencyInfo Price => Type switch
    {
        ETrainLevelType.UnlockSprinkle => Train.Sprinklers.GetCurUnlockCurrency(),
        ETrainLevelType.UnlockHarvest => Train.Harvesters.GetCurUnlockCurrency(),
        ETrainLevelType.SprinkleLevel => Car.GetLevelUpCost(),
        _ => Train.GetLevelUpCost(Type),
    };

    /// <summary>The lab still has such a car, for less.</summary>
    public bool IsCheaperInLab
    {
        get
        {
            var (there, here) = (AdvancedResearchHelper.GetComponent(Train.DomainScene()), Price);
            return there.AllOf(Research).Any(item => !item.IsMax() && item.GetCostValue() is var price && price.type == here.type && price.doubleValue < here.doubleValue);
        }
    }

    AdvancedResearchItemType Research => Type switch
    {
        ETrainLevelType.UnlockSprinkle => AdvancedResearchItemType.UnlockTrainSprinkle,
        ETrainLevelType.UnlockHarvest => AdvancedResearchItemType.UnlockTrainHarvest,
        _ => default,
    };

    /// <summary>What it is now and, unless it is at its top, what it will be; null for a further car.</summary>
    public string? Gain => Type switch
    {
        ETrainLevelType.Speed => RichTextHelper.Sooner(!IsOpen, Train.GetUsualLap(), Train.GetUsualLap(ahead: 1)),
        ETrainLevelType.WaterTank => RichTextHelper.Gain("drop", !IsOpen, NumberUnitConversion.ToUnit(Train.GetWaterTankMaxValue()), NumberUnitConversion.ToUnit(Train.GetWaterTankMaxValue(ahead: 1))),
        ETrainLevelType.SprinkleLevel => RichTextHelper.Gain("drop", !IsOpen, $"{Car.GetWaterCount()}", $"{Car.GetWaterCount(ahead: 1)}"),
        _ => null,
    };

    /// <summary>The way of the water with it.</summary>
    public WaterWay Then => WaterWay.Of(Train.GetParent<World>()) is var now && !IsOpen ? now : Type switch
    {
        ETrainLevelType.Speed => now with { Lap = Train.GetUsualLap(ahead: 1) },
        ETrainLevelType.WaterTank => now with { Tank = Train.GetWaterTankMaxValue(ahead: 1) },
        ETrainLevelType.SprinkleLevel => now with { Drain = now.Drain + Car.GetWaterCount(ahead: 1) - Car.GetWaterCount() },
        ETrainLevelType.UnlockSprinkle => now with { Drain = now.Drain + TrainSprinkleSystem.GetWaterCount(Train.DomainScene(), level: 1) },
        _ => now,
    };

    /// <summary>What the farm would earn more in a second with it.</summary>
    public double Income => Type == ETrainLevelType.UnlockHarvest ? WeakestLinkSystem.GetHandsGain(Train.DomainScene(), Type) : Then.Gain(Train.GetParent<World>());

    /// <summary>The way of the water when the train has all its levels, with this car and without it: next to a further car they cost next to nothing, and shed the same water.</summary>
    public (WaterWay Without, WaterWay With) Last
    {
        get
        {
            var now = WaterWay.Of(Train.GetParent<World>());
            var best = now with
            {
                Drain = Train.Sprinklers.list.Sum(static car => car.GetWaterCount(ahead: car.GetMaxLevel() - car.levelComponent.level)),
                Lap = Train.GetUsualLap(ahead: Train.maxLevels![ETrainLevelType.Speed] - Train.levels![ETrainLevelType.Speed]),
                Tank = Train.GetWaterTankMaxValue(ahead: Train.maxLevels[ETrainLevelType.WaterTank] - Train.levels[ETrainLevelType.WaterTank]),
            };
            return (best, best with { Drain = best.Drain + Then.Drain - now.Drain });
        }
    }

    /// <summary>What speaks for buying it now: nothing as long as those levels would leave a further car nothing. So no other purchase for the train takes back what one has promised.</summary>
    public double Promise => Type == ETrainLevelType.UnlockSprinkle && Train.Sprinklers.list.Count > 0 && !Train.Tower().Feeds(this) ? 0 : Income;

    /// <summary>It brings nothing as long as the tower gives so little.</summary>
    /// <param name="already">It was so before.</param>
    public bool WaitsForTower(bool already) => Type != ETrainLevelType.UnlockHarvest && IsOpen && Then.WaitsForTower(Train.GetParent<World>(), already);

    /// <summary>How much of it there is, from 0 to 1; null if it has no levels.</summary>
    public float? Progress => Type switch
    {
        ETrainLevelType.UnlockSprinkle or ETrainLevelType.UnlockHarvest => null,
        ETrainLevelType.SprinkleLevel => (Car.levelComponent.level - 1f) / (Car.GetMaxLevel() - 1),
        _ => Train.GetLevelProgress(Type),
    };

    /// <summary>The same in levels: those that were bought, and all there are.</summary>
    public string Levels => Type == ETrainLevelType.SprinkleLevel
        ? TextFormat.TwoVarSplash($"{Car.levelComponent.level - 1}", $"{Car.GetMaxLevel() - 1}")
        : TextFormat.TwoVarSplash($"{Train.levels![Type]}", $"{Train.maxLevels![Type]}");

    /// <summary>The player can have it now, without watching anything. Not what the lab has for less: nobody shall pay twice as much.</summary>
    public bool CanPay => IsOpen && !IsCheaperInLab && Price switch
    {
        { type: CurrencyType.Ad } => NumericHelper.HasAd() || !AdComponent.Instance.IsRewardAdEnable(),
        var price => NumericHelper.CanCurrencyCost(price),
    };

    /// <summary>Pays its price, and hands over only what was paid.</summary>
    public bool Buy()
    {
        if (!IsOpen || !NumericHelper.CostCurrency(Price)) return false;
        Take();
        return true;
    }

    /// <summary>For whoever has paid otherwise.</summary>
    public void Take()
    {
        Then.Expect(Train.GetParent<World>());
        switch (Type)
        {
            case ETrainLevelType.UnlockSprinkle: Train.Sprinklers.UnlockSprinkleSelf(); break;
            case ETrainLevelType.UnlockHarvest: Train.Harvesters.UnlockHarvestSelf(); break;
            case ETrainLevelType.SprinkleLevel: Car.LevelUp(); break;
            default: Train.LevelUp(Type); break;
        }
    }
}

static class TrainUpgradeSystem
{
    /// <summary>There is nothing left that could be better.</summary>
    public static bool IsMaxUpgrade(this TrainComponent self) => !TrainUpgrade.All(self).Any(static upgrade => upgrade.IsOpen);

    /// <summary>It has cars that could water more, were it not for the tower.</summary>
    public static bool WaitsForTower(this TrainComponent self, bool already) => self.Sprinklers.list.Count > 0 && TrainUpgrade.All(self).Any(upgrade => upgrade.WaitsForTower(already));

    /// <summary>The level that brings most for its coins: as long as one brings anything it comes before a further car. Null if none does.</summary>
    public static TrainUpgrade? FindCheaper(this TrainComponent self) =>
        TrainUpgrade.All(self).Where(static level => level is { IsOpen: true, Progress: not null, Income: > 0 }).Cast<TrainUpgrade?>().MaxBy(static level => level!.Value.Income / level.Value.Price.doubleValue);

    /// <summary>Levels of the train and its cars that the player has paid for.</summary>
    public static int GetBoughtLevels(this TrainComponent self) => self.levels!.Values.Sum() + self.Sprinklers.list.Sum(car => car.levelComponent.level - 1);

    /// <summary>Fingers lead to its first car: without one it is of no use to any bed.</summary>
    public static bool WantsFirstCar(this TrainComponent self) =>
        self.isUnlockTrain && self.Sprinklers.list.Count == 0 && new TrainUpgrade(self, ETrainLevelType.UnlockSprinkle).CanPay;
}
