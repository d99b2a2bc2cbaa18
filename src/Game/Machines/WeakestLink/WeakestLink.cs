namespace Varnholt;

/// <summary>What the beds can lack: those round the sprinkler only its harvest arms.</summary>
enum FarmLack { None, TowerWater, TowerRoom, TrainWater, Hands, Arms }

/// <summary>Finds out what costs the farm most of its income: a tower that runs dry or over, a train with too little room, or ripe beds that nobody reaches.</summary>
[PartOf<World>(27), ShownBy<WeakestLinkView>(19, "弱点")]
sealed class WeakestLink : Entity, IAwake
{
    /// <summary>The part of its income that each lack has cost the farm in the last minutes.</summary>
    public readonly double[] lost = new double[Enum.GetValues<FarmLack>().Length];
    /// <summary>The part of their time that the beds along the track wait for hands, the dearer the more it counts.</summary>
    public double waits;
    /// <summary>Workers and drones at the last look, and pieces of harvest arms.</summary>
    public int hands, arms;
    /// <summary>The tower gives just enough: that costs nothing yet, but makes all further water from the cars useless.</summary>
    public bool isTowerDry;
    public float seconds;
    /// <summary>The one that the player is told of. It stays until it has got better: signs must not jump about.</summary>
    public FarmLack told;
    /// <summary>For so many seconds.</summary>
    public float stands;
    /// <summary>The last one that a note told of.</summary>
    public FarmLack noted;
    /// <summary>The dearest of the beds that waited for hands when it was told.</summary>
    public Producer? bed;
}

/// <summary>Another lack is told, or none any more.</summary>
struct WeakestLinkEvent { public WeakestLink data; }

static class WeakestLinkSystem
{
    /// <summary>Seconds after which a third of a loss still counts.</summary>
    const float Memory = 150;
    /// <summary>Parts of the income: more than the first is told, less than the second is well enough.</summary>
    const double Told = .12, Well = .06;
    /// <summary>The player is told of it if what helps adds such a part to the income. A sign that was there stays for half of that.</summary>
    const double Much = .1;
    /// <summary>Seconds after which another lack is worth a note.</summary>
    const float Long = 60;
    /// <summary>Where hardly anybody comes, one more is still no miracle.</summary>
    const double MostLost = .6;

    static World Farm(this WeakestLink self) => self.GetParent<World>();
    public static WeakestLink? Of(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<WeakestLink>();

    [Update]
    public static void WeakestLinkUpdateSystem(WeakestLink self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        self.Relieve();
        var bed = self.Weigh();
        self.stands += self.seconds;
        self.seconds = 0;
        self.Tell(bed);
        if (self.stands < Long || self.told == self.noted || self.told == FarmLack.None) return;
        self.noted = self.told;
        self.Note();
    }

    /// <summary>With more hands less fruit waits from now on; how much still does with a longer arm has to be seen.</summary>
    static void Relieve(this WeakestLink self)
    {
        int arms = self.Farm().GetComponent<RotaryStickComponent>().harvestLevel;
        if (arms != self.arms) self.lost[(int)FarmLack.Arms] = 0;
        self.arms = arms;
        var (before, now, earnings) = (self.hands, self.CountHands(), self.Farm().GetComponent<Earnings>());
        self.hands = now;
        if (before == 0 || now <= before) return;
        earnings.Expect(self.EarnsTimes(now / (double)before));
        earnings.unpicked *= before / (double)now;
        self.lost[(int)FarmLack.Hands] *= before / (double)now;
    }

    /// <summary>How many times as much the farm earns with so many times as many hands.</summary>
    static double EarnsTimes(this WeakestLink self, double hands) =>
        Math.Min(self.Farm().GetComponent<Earnings>().unpicked, MostLost) is var lost && hands > 1 ? (1 - lost / hands) / (1 - lost) : 1;

    static int CountHands(this WeakestLink self) => self.Farm().GetComponent<EmployeeComponent>().employees.Count + self.Farm().GetComponent<DroneComponent>().drones.Count
        + Math.Min(1, self.Farm().GetComponent<TrainComponent>().Harvesters.list.Count);      // the second car finds what the first has just emptied

    /// <summary>What was lost since the last look. Returns the dearest bed that waits for hands.</summary>
    static Producer? Weigh(this WeakestLink self)
    {
        var (prices, farm) = (NumericalCalculationComponent.Instance, self.Farm());
        float left = MathF.Exp(-self.seconds / Memory), water = FarmBonus.TrainWater(farm);
        for (int i = 0; i < self.lost.Length; i++) self.lost[i] *= left;
        double share = (1 - left) / Math.Max(1, prices.GetTotalIncomeInSecondPerWorld(farm));

        self.lost[(int)FarmLack.Arms] += share * WaitsForArms(farm);
        var (dry, most, dearest) = (self.Dry(), 0.0, (Producer?)null);
        double ripe = 0, all = 0;
        foreach (var (region, lines) in farm.GetComponent<ProductionLineComponent>().worldProductionLines)
        {
            if (region == FarmRegion.Hub) continue;
            foreach (var (_, line) in lines)
            {
                if (line.DocItem == null || line.IsUnlockBigFruit()) continue;
                foreach (var member in line.Plots().GetUnlockChildDict().list)
                {
                    var plot = (Producer)member;
                    double income = prices.GetIncomeInSecond(plot, water), worth = prices.GetIncomeInSecond(plot, 1);      // beds are watered and wait also before the train
                    if (region == FarmRegion.Track) all += worth;
                    if (plot.IsManualAvailable() && plot.PlantIsMaxLevel())
                    {
                        if (region == FarmRegion.Track) ripe += worth;
                        self.lost[(int)FarmLack.Hands] += income * share;
                        if (income > most) (most, dearest) = (income, plot);
                    }
                    else if (region == FarmRegion.Track && dry != FarmLack.None) self.lost[(int)dry] += income * share;
                }
            }
        }
        if (all > 0) self.waits += (1 - left) * (ripe / all - self.waits);
        return dearest;
    }

    /// <summary>What the beds round the sprinkler would bring in a second if they were not ripe. Before the first harvest arm the player knows that all is left to his hand.</summary>
    static double WaitsForArms(World farm)
    {
        var hub = farm.GetComponent<RotaryStickComponent>();
        return hub.harvestLevel == 0 ? 0 : farm.GetComponent<ProductionLineComponent>().producerDic.Values
            .Where(static plot => plot.GetProductionLine.DocData.Region == FarmRegion.Hub && plot.IsManualAvailable() && !plot.GetProductionLine.IsUnlockBigFruit() && plot.PlantIsMaxLevel())
            .Sum(plot => NumericalCalculationComponent.Instance.GetIncomeInSecond(plot, hub.GetValuePreSecond()));
    }

    /// <summary>Why the beds along the track get no water just now, if they get none: the tower gives too little, or is full and runs over because it or the train has too little room.</summary>
    static FarmLack Dry(this WeakestLink self)
    {
        var train = self.Farm().GetComponent<TrainComponent>();
        if (!train.CanStart() || train.Sprinklers.list.Count == 0 || train.IsSprinkleWork()) return FarmLack.None;
        var tower = train.Tower();
        if (train.IsRun()) return !tower.IsMaxWater() ? FarmLack.TowerWater : tower.GetWaterMaxValue() < train.GetWaterTankMaxValue() ? FarmLack.TowerRoom : FarmLack.TrainWater;
        return tower.water < tower.GetWaterMaxValue() / 4 ? FarmLack.TowerWater : FarmLack.None;
    }

    static void Tell(this WeakestLink self, Producer? bed)
    {
        self.isTowerDry = self.IsTowerDry();
        var (lack, worst) = (self.told, self.Worst());
        if (self.lost[(int)lack] < Well && !(lack == FarmLack.TowerWater && self.isTowerDry) || !self.IsWorthTelling(lack) || self.lost[(int)worst] > 2 * self.lost[(int)lack]) lack = worst;
        if (lack == self.told || lack == FarmLack.Hands && bed == null) return;
        (self.told, self.bed, self.stands) = (lack, bed, 0);
        self.Publish(new WeakestLinkEvent { data = self });
    }

    static bool IsTowerDry(this WeakestLink self) => self.Remedy(FarmLack.TowerWater) != null && self.Farm().GetComponent<TrainComponent>() is var train
        && train.Tower().HasUse() && train.WaitsForTower(self.isTowerDry);

    static FarmLack Worst(this WeakestLink self)
    {
        var (worst, most) = (FarmLack.None, Told);
        for (var lack = FarmLack.TowerWater; lack <= FarmLack.Arms; lack++)
            if (self.lost[(int)lack] > most && self.IsWorthTelling(lack)) (worst, most) = (lack, self.lost[(int)lack]);
        return worst == FarmLack.None && self.isTowerDry && self.IsWorthTelling(FarmLack.TowerWater) ? FarmLack.TowerWater : worst;
    }

    static bool IsWorthTelling(this WeakestLink self, FarmLack lack)
    {
        if (self.Remedy(lack) is not { } upgrade) return false;
        var (farm, enough) = (self.Farm(), Much * (lack == self.told ? .5 : 1) * NumericalCalculationComponent.Instance.GetLastingIncome());
        var (train, tower) = (farm.GetComponent<TrainComponent>(), farm.GetComponent<BigWaterTankComponent>());
        return upgrade switch
        {
            EBigWaterTankLevelType => Enum.GetValues<EBigWaterTankLevelType>().Max(tower.GetLevelGain) >= enough,
            ETrainLevelType type => new TrainUpgrade(train, type).Income >= enough,
            FarmLack.Arms => true,      // the player's hand always helps
            _ => GetHandsGain(self.DomainScene(), upgrade) >= enough,
        };
    }

    // ---------- what helps

    /// <summary>What helps against each lack, the best first.</summary>
    static readonly (FarmLack Lack, Enum Upgrade)[] remedies =
    [
        (FarmLack.TowerWater, EBigWaterTankLevelType.AddWaterValue),
        (FarmLack.TowerWater, EBigWaterTankLevelType.ReduceWaterDuration),
        (FarmLack.TowerRoom, EBigWaterTankLevelType.AddWaterMaxValue),
        (FarmLack.TrainWater, ETrainLevelType.WaterTank),
        (FarmLack.Hands, FarmLack.Hands),
        (FarmLack.Hands, ETrainLevelType.UnlockHarvest),
        (FarmLack.Hands, AdvancedResearchItemType.Drone),
        (FarmLack.Arms, FarmLack.Arms),
    ];

    /// <summary>The upgrade that helps. Null if there is none.</summary>
    public static Enum? Remedy(this WeakestLink self, FarmLack lack)
    {
        foreach (var remedy in remedies) if (remedy.Lack == lack && self.Times(remedy.Upgrade) > 1 && self.IsOffered(remedy.Upgrade)) return remedy.Upgrade;
        return null;
    }

    /// <summary>The lab tells what its drones will bring long before it has them.</summary>
    static bool IsOffered(this WeakestLink self, Enum upgrade) =>
        upgrade is not AdvancedResearchItemType type || AdvancedResearchHelper.GetComponent(self.DomainScene()).AllOf(type).Any(static item => item.CanUnlock());

    /// <summary>The tower's best level while its lack is told; none for other lacks.</summary>
    public static Purchase GetTowerLevel(this WeakestLink self) => self.Remedy(self.told) is not EBigWaterTankLevelType ? default
        : Enum.GetValues<EBigWaterTankLevelType>().Select(level => Purchase.Of(self.Farm().GetComponent<BigWaterTankComponent>(), level)).MaxBy(static level => level.Worth);

    /// <summary>How many times as much there will be of what is lacking.</summary>
    static double Times(this WeakestLink self, Enum upgrade)
    {
        var farm = self.Farm();
        var (train, tower, workers) = (farm.GetComponent<TrainComponent>(), farm.GetComponent<BigWaterTankComponent>(), farm.GetComponent<EmployeeComponent>());
        double oneMore = 1 + 1.0 / Math.Max(1, self.CountHands());
        return upgrade switch
        {
            EBigWaterTankLevelType.AddWaterValue when !tower.IsMaxLevel(EBigWaterTankLevelType.AddWaterValue) => tower.GetAddWaterValue(ahead: 1) / (double)tower.GetAddWaterValue(),
            EBigWaterTankLevelType.ReduceWaterDuration when !tower.IsMaxLevel(EBigWaterTankLevelType.ReduceWaterDuration) => tower.GetUsualStep() / tower.GetUsualStep(ahead: 1),
            EBigWaterTankLevelType.AddWaterMaxValue when !tower.IsMaxLevel(EBigWaterTankLevelType.AddWaterMaxValue) => tower.GetWaterMaxValue(ahead: 1) / (double)tower.GetWaterMaxValue(),
            ETrainLevelType.WaterTank when !train.IsMaxLevel(ETrainLevelType.WaterTank) => train.GetWaterTankMaxValue(ahead: 1) / (double)train.GetWaterTankMaxValue(),
            FarmLack.Hands when workers.CanUnlock() => oneMore,
            FarmLack.Arms when !farm.GetComponent<RotaryStickComponent>().IsMaxHarvestCount() => oneMore,
            ETrainLevelType.UnlockHarvest when train.isUnlockTrain && train.Harvesters.list.Count == 0 => oneMore,
            AdvancedResearchItemType.Drone when AdvancedResearchHelper.GetComponent(self.DomainScene()).AllOf(AdvancedResearchItemType.Drone).Any(static drone => !drone.IsMax()) => oneMore,
            _ => 1,
        };
    }

    /// <summary>What the farm would earn more in a second with another pair of hands; 0 if it lacks none.</summary>
    public static double GetHandsGain(EntityScene scene, Enum hands) => Of(scene) is not { } self || self.Farm().GetComponent<Earnings>().unpicked < Well ? 0
        : (self.EarnsTimes(self.Times(hands)) - 1) * NumericalCalculationComponent.Instance.GetLastingIncome();
}
