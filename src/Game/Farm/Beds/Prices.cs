namespace Varnholt;

/// <summary>
/// Prices and incomes of a plot. What its floor and level alone make of them is in <see cref="PlotPrices"/>.
/// </summary>
static class NumericalCalculationComponentProducerSystem
{
    static float Floor(Producer plot) => Config.TbProducer.Get(plot.ConfigId).Floor;

    public static double GetProducerUnlockCost(Producer plot) => Config.TbCommonConfig.UnlockCost(Floor(plot), plot.GetWorld.GetMulValue());

    /// <param name="ahead">Levels between the present one and that from which it leads on.</param>
    public static double GetProducerLevelUpCost(Producer plot, int ahead = 0) =>
        Config.TbCommonConfig.LevelUpCost(Floor(plot), plot.GetLevel() + ahead, GetProducerResetMulValue(plot), plot.GetWorld.GetMulValue());

    public static double GetProducerResetMulValue(Producer plot) => Math.Pow(Config.TbCommonConfig.UnitResetBottomNumber, plot.GetReset());

    /// <summary>One fruit of a seed, before the factors of lap and of the seed itself.</summary>
    static double GetIncome(Producer plot, int seedId)
    {
        var scene = plot.DomainScene();
        double income = GetProducerResetMulValue(plot) * Config.TbCommonConfig.FruitIncome(Floor(plot), plot.GetLevel())
            * (1 + FarmBonus.Research(plot.GetWorld, ResearchItemType.ProductionLinePrice, seedId))
            * (1 + FarmBonus.Achievement(scene));
        return income * FarmBonus.DoubleIncome(scene) * plot.GetWorld.GetMulValue() * (1 + FarmBonus.AdvancedResearch(scene, AdvancedResearchItemType.TotalIncome));
    }

    /// <summary>What one fruit is sold for.</summary>
    public static double GetProducerIncome(this NumericalCalculationComponent _, Producer plot) => GetProducerIncome(plot, plot.DocItem);

    /// <summary>What one fruit of a seed would be sold for.</summary>
    public static double GetProducerIncome(Producer plot, DocItem? seed)
    {
        double income = GetIncome(plot, seed?.Id ?? 0) * Config.TbProductionLineConfig.LapUnlockProducerIncomeMul[plot.DocData.InLap - 1];
        return seed is { ItemEffectType: ItemEffectType.Income } ? income * (seed.ItemEffectValue + 1) : income;
    }

    /// <summary>The part by which its next levels make a fruit dearer.</summary>
    public static double GetLevelStep(Producer plot, int levels = 1) =>
        Config.TbCommonConfig.FruitIncome(Floor(plot), plot.GetLevel() + levels) / Config.TbCommonConfig.FruitIncome(Floor(plot), plot.GetLevel()) - 1;

    /// <summary>What it can bear in a second with the water that its region gives it, if somebody always takes the fruits.</summary>
    /// <param name="water">Units per second; plots of the third region have slides of their own instead.</param>
    /// <param name="seed">If another one grew there, or none does yet.</param>
    public static double GetIncomeInSecond(this NumericalCalculationComponent _, Producer plot, float water, DocItem? seed = null) =>
        GetProducerIncome(plot, seed ?? plot.DocItem) / ((seed == null ? NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(plot) : NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(plot, seed))
            / (plot.GetProductionLine.DocData.Region == FarmRegion.Dice ? plot.GetComponent<SprinkleSliderComponent>().GetValuePreSecond() : water));

    /// <summary>What reaches a bed in a second.</summary>
    public static float GetWater(Producer plot) => GetWater(plot, plot.GetProductionLine.GetSHWaterNow());

    /// <param name="more">Falls on it besides what is usual.</param>
    /// <param name="stars">So many stars more.</param>
    public static float GetWater(Producer plot, float more, int stars = 0) =>
        Picking.GetDrinks(plot, plot.GetProductionLine.DocData.Region == FarmRegion.Hub ? plot.GetWorld.GetComponent<RotaryStickComponent>().GetValuePreSecond() : EarningsSystem.GetDrinks(plot.GetWorld), more, stars);

    public static double GetRegionIncome(this NumericalCalculationComponent self, World world, int region, float water)
    {
        double sum = 0;
        if (!world.GetComponent<ProductionLineComponent>().worldProductionLines.TryGetValue(region, out var lines)) return sum;
        foreach (var (_, line) in lines)      // without helpers: the main screen asks all the time, and that must leave no garbage
        {
            if (line.DocItem == null) continue;
            foreach (var plot in line.Plots().GetUnlockChildDict().list) sum += self.GetIncomeInSecond((Producer)plot, water);
        }
        return sum;
    }

    /// <summary>What is planted and picked of it.</summary>
    /// <param name="reached">Leaves out what only the player picks.</param>
    /// <param name="lasting">Leaves out what little sprinklers shed: they soon run dry.</param>
    public static double GetPickedIncome(this NumericalCalculationComponent self, World world, int region, float water, bool reached = false, bool lasting = false)
    {
        double sum = 0;
        if (!world.GetComponent<ProductionLineComponent>().worldProductionLines.TryGetValue(region, out var lines)) return sum;
        foreach (var (_, line) in lines)
        {
            if (line.DocItem == null) continue;
            float more = lasting ? 0 : line.GetSHWaterNow();
            foreach (var child in line.Plots().GetUnlockChildDict().list)
                if ((Producer)child is var plot && plot.IsManualAvailable() && (!reached || Picking.IsReached(plot))) sum += self.GetPickedIncome(plot, Picking.GetDrinks(plot, water, more));
        }
        return sum;
    }

    public static double GetTotalIncomeInSecondPerWorld(this NumericalCalculationComponent self, World world) =>
        self.GetRegionIncome(world, FarmRegion.Hub, world.GetComponent<RotaryStickComponent>().GetValuePreSecond())
        + self.GetRegionIncome(world, FarmRegion.Track, FarmBonus.TrainWater(world))
        + self.GetRegionIncome(world, FarmRegion.Dice, 1);

    /// <summary>What the whole game would earn in a second if somebody always took the fruits. The pay for an absence is a part of it; other rewards go by what really arrives, see <see cref="Earnings"/>.</summary>
    public static double GetTotalIncomeInSecond(this NumericalCalculationComponent self)
    {
        double sum = 0;
        foreach (var world in self.DomainScene().GetComponent<WorldComponent>().GetUnlockChildDict().list) sum += self.GetTotalIncomeInSecondPerWorld((World)world);
        return sum;
    }

    /// <summary>Levels from the plot's present star to the next.</summary>
    public static int GetProducerStarInterval(Producer plot) => Config.TbProducerStar.Get(plot.GetStar()).StarInterval;
}

/// <summary>How much water plants need, and how often weeds flower.</summary>
static class NumericalCalculationComponentProducerOperatorSystem
{
    const int PlantLevels = 6;

    /// <summary>From the present plant level to the next.</summary>
    public static int WaterRequirements(Producer plot) => Need(plot, Math.Min(plot.plantLevel, PlantLevels) - 1);
    public static int GetNeedWaterToFruit(Producer plot) => Need(plot, 0);
    public static int GetNeedWaterToFruit(Producer plot, DocItem seed) => Need(plot, seed, 0);
    public static int WaterRequirementsMaxLevel(Producer plot) => Enumerable.Range(0, PlantLevels).Sum(i => Need(plot, i));

    /// <summary>At least 1: a plant that needs nothing would earn without end.</summary>
    static int Need(Producer plot, int index) =>
        Need(plot, plot.DocItem ?? throw new InvalidOperationException($"plot {plot.DocData.Id} needs no water: nothing is planted on its line"), index);

    static int Need(Producer plot, DocItem seed, int index)
    {
        int need = seed.WaterNeed[plot.DocData.InLap - 1] * Config.TbItemConfig.WaterNeedLevelMul[index];
        if (seed.ItemEffectType == ItemEffectType.NeedWater) need = (int)((1 - seed.ItemEffectValue) * need);
        return Math.Max(1, need);
    }

    public static float GenFlowerPbl(EntityScene scene) => Config.TbProducerConfig.WeedToFlowersPbl
        + FarmBonus.Research(scene.GetComponent<WorldComponent>().GetFirstChild()!, ResearchItemType.GenFlowerPblAdd, 0)
        + ProducerHelper.GetItemTypeValue(scene, ItemEffectType.Flower);
}
