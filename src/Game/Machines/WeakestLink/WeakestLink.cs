namespace Varnholt;

/// <summary>What the beds beyond the sprinkler can lack.</summary>
enum FarmLack { None, TowerWater, TrainWater, Hands }

/// <summary>Finds out what costs the farm most of its income: a tower that runs dry, a train that does, or ripe beds that nobody reaches.</summary>
[PartOf<World>(27), ShownBy<WeakestLinkView>(19, "弱点")]
sealed class WeakestLink : Entity, IAwake
{
    /// <summary>The part of its income that each lack has cost the farm in the last minutes.</summary>
    public readonly double[] lost = new double[Enum.GetValues<FarmLack>().Length];
    public float seconds;
    /// <summary>The one that the player is told of. It stays until it has got better: signs must not jump about.</summary>
    public FarmLack told;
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

    static World Farm(this WeakestLink self) => self.GetParent<World>();
    public static WeakestLink? Of(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<WeakestLink>();

    [Update]
    public static void WeakestLinkUpdateSystem(WeakestLink self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        var bed = self.Weigh();
        self.seconds = 0;
        self.Tell(bed);
    }

    /// <summary>What was lost since the last look. Returns the dearest bed that waits for hands.</summary>
    static Producer? Weigh(this WeakestLink self)
    {
        var (prices, farm) = (NumericalCalculationComponent.Instance, self.Farm());
        float left = MathF.Exp(-self.seconds / Memory), water = FarmBonus.TrainWater(farm);
        for (int i = 0; i < self.lost.Length; i++) self.lost[i] *= left;
        double share = (1 - left) / Math.Max(1, prices.GetTotalIncomeInSecondPerWorld(farm));

        var (dry, most, dearest) = (self.Dry(), 0.0, (Producer?)null);
        foreach (var (region, lines) in farm.GetComponent<ProductionLineComponent>().worldProductionLines)
        {
            if (region == 1) continue;      // the sprinkler's own arms look after these
            foreach (var (_, line) in lines)
            {
                if (line.DocItem == null || line.IsUnlockBigFruit()) continue;
                foreach (var member in line.Plots().GetUnlockChildDict().list)
                {
                    var plot = (Producer)member;
                    double income = prices.GetIncomeInSecond(plot, water);
                    if (plot.IsManualAvailable() && plot.PlantIsMaxLevel())
                    {
                        self.lost[(int)FarmLack.Hands] += income * share;
                        if (income > most) (most, dearest) = (income, plot);
                    }
                    else if (region == 2 && dry != FarmLack.None) self.lost[(int)dry] += income * share;
                }
            }
        }
        return dearest;
    }

    /// <summary>Why the beds along the track get no water just now, if they get none: the tower gives too little, or is full while the train has too little room.</summary>
    static FarmLack Dry(this WeakestLink self)
    {
        var train = self.Farm().GetComponent<TrainComponent>();
        if (!train.CanStart() || train.Sprinklers.list.Count == 0 || train.IsSprinkleWork()) return FarmLack.None;
        var tower = train.Tower();
        if (train.IsRun()) return tower.IsMaxWater() ? FarmLack.TrainWater : FarmLack.TowerWater;
        return tower.water < tower.GetWaterMaxValue() / 4 ? FarmLack.TowerWater : FarmLack.None;
    }

    static void Tell(this WeakestLink self, Producer? bed)
    {
        var (lack, worst) = (self.told, self.Worst());
        if (self.lost[(int)lack] < Well || self.Remedy(lack) == null || self.lost[(int)worst] > 2 * self.lost[(int)lack]) lack = worst;
        if (lack == self.told || lack == FarmLack.Hands && bed == null) return;
        (self.told, self.bed) = (lack, bed);
        self.Publish(new WeakestLinkEvent { data = self });
    }

    static FarmLack Worst(this WeakestLink self)
    {
        var (worst, most) = (FarmLack.None, Told);
        for (var lack = FarmLack.TowerWater; lack <= FarmLack.Hands; lack++)
            if (self.lost[(int)lack] > most && self.Remedy(lack) != null) (worst, most) = (lack, self.lost[(int)lack]);
        return worst;
    }

    // ---------- what helps

    /// <summary>The upgrade that helps, and how many times as much there will be of what is lacking. Null if there is none.</summary>
    public static (Enum Upgrade, double Times)? Remedy(this WeakestLink self, FarmLack lack)
    {
        var farm = self.Farm();
        var (train, tower, workers) = (farm.GetComponent<TrainComponent>(), farm.GetComponent<BigWaterTankComponent>(), farm.GetComponent<EmployeeComponent>());
        int hands = Math.Max(1, workers.employees.Count + farm.GetComponent<DroneComponent>().drones.Count);
        switch (lack)
        {
            case FarmLack.TowerWater when !tower.IsMaxLevel(EBigWaterTankLevelType.AddWaterValue):
                return (EBigWaterTankLevelType.AddWaterValue, 1 + Config.TbBigWaterTankConfig.AddWaterValuePreLevel / (double)tower.GetAddWaterValue());
            case FarmLack.TrainWater when !train.IsMaxLevel(ETrainLevelType.WaterTank):
                return (ETrainLevelType.WaterTank, 1 + Config.TbTrainConfig.AddWaterMaxValuePreLevel / (double)train.GetWaterTankMaxValue());
            case FarmLack.Hands when workers.CanUnlock():
                return (FarmLack.Hands, 1 + 1.0 / hands);
            case FarmLack.Hands when AdvancedResearchHelper.GetComponent(self.DomainScene()).AllOf(AdvancedResearchItemType.Drone).Any(static drone => drone.CanUnlock()):
                return (AdvancedResearchItemType.Drone, 1 + 1.0 / hands);
            default: return null;
        }
    }

    /// <summary>Adds to the words for an upgrade how much more the farm will earn with it, if it helps where help is needed most.</summary>
    public static string WithGain(EntityScene scene, Enum upgrade, string words)
    {
        if (Of(scene) is not { } self || self.Remedy(self.told) is not { } remedy || !remedy.Upgrade.Equals(upgrade)) return words;
        double now = NumericalCalculationComponent.Instance.GetRealIncomeInSecond() / NumericalCalculationComponent.Instance.GetTotalIncomeInSecondPerWorld(self.Farm());
        double gain = self.lost[(int)self.told] * (1 - 1 / remedy.Times) / now;
        string more = $"{Math.Max(1, Math.Round(gain * 100))}%";
        return L10NHelper.Text("link/gain", words, more);
    }
}
