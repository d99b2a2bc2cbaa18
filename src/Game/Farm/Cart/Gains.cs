using static Varnholt.EarningsSystem;

namespace Varnholt;

/// <summary>What purchases promise: how much more will arrive in a second, without boosts that end soon.</summary>
static class Gains
{
    /// <summary>What a bed adds, or would with its first seed.</summary>
    public static double GetBedGain(this NumericalCalculationComponent self, Producer plot, DocItem? seed = null) =>
        Lasting(plot.GetWorld, seed == null ? self.GetPickedIncome(plot, Water(plot)) : self.GetBorneIncome(plot, Water(plot), seed));

    /// <summary>What a bed that is for sale would add. Where seeds are chosen the best one comes with it, for its neighbour in the row, too; without any it adds nothing.</summary>
    public static double GetNewBedGain(this NumericalCalculationComponent self, Producer plot) =>
        plot.GetProductionLine is { ChoosesSeed: true } row ? row.FindProposed(plot) is { } seed ? row.GetIncomeChange(seed, plot) : 0 : self.GetBedGain(plot);

    static float Water(Producer plot, int stars = 0) => plot.GetProductionLine.DocData.Region == FarmRegion.Hub
        ? Picking.GetDrinks(plot, plot.GetWorld.GetComponent<RotaryStickComponent>().GetLastingWater(), more: 0, stars) : NumericalCalculationComponentProducerSystem.GetWater(plot, more: 0, stars);

    /// <summary>What something that changes prices or the sprinkler for good adds.</summary>
    /// <param name="then">Lets the formulas tell what it would be with it.</param>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetFarmGain(this NumericalCalculationComponent self, World world, Func<Func<double>, double> then, bool reached = false)
    {
        double Income() => self.GetBearable(world, reached, lasting: true);
        return Lasting(world, then(Income) - Income());
    }

    /// <summary>What a bed's next level would, with the star that it may bring.</summary>
    public static double GetLevelGain(this NumericalCalculationComponent self, Producer plot) => self.GetLevelsGain(plot, 1);

    /// <summary>What all levels up to its next star would, with that.</summary>
    public static double GetStarGain(this NumericalCalculationComponent self, Producer plot) => self.GetLevelsGain(plot, plot.GetNextStarLevel() - plot.GetLevel() ?? 0);

    static double GetLevelsGain(this NumericalCalculationComponent self, Producer plot, int levels)
    {
        double dearer = 1 + NumericalCalculationComponentProducerSystem.GetLevelStep(plot, levels);
        int stars = plot.GetNextStarLevel() == plot.GetLevel() + levels ? 1 : 0;
        return Lasting(plot.GetWorld, dearer * self.GetPickedIncome(plot, Water(plot, stars), stars: stars) - self.GetPickedIncome(plot, Water(plot)));
    }

    /// <summary>What a bed would bring more in a second while more water falls on it. One that does better than it was thought to, as with workers who water it, does not do so with that.</summary>
    /// <param name="besides">That falls there from elsewhere by then.</param>
    public static double GetShowerGain(this NumericalCalculationComponent self, Producer plot, float more, float besides = 0) => Lasting(plot.GetWorld, 1) / Math.Max(1, GetPart(plot)) * (plot.GetProductionLine.DocData.Region == FarmRegion.Dice
        ? self.GetBorneIncome(plot, water: 0, slides: more) - self.GetBorneIncome(plot, water: 0)
        : self.GetPickedIncome(plot, NumericalCalculationComponentProducerSystem.GetWater(plot, besides + more)) - self.GetPickedIncome(plot, NumericalCalculationComponentProducerSystem.GetWater(plot, besides)));

    /// <summary>What another amount of water a second would add to it, in one region.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetWaterGain(this NumericalCalculationComponent self, World world, int region, float now, float then, bool reached = false) =>
        Lasting(world, self.GetPickedIncome(world, region, then, reached, lasting: true) - self.GetPickedIncome(world, region, now, reached, lasting: true));

    /// <summary>What the next pieces of the harvest arms would pick by themselves, also where the player's hand has done it till now.</summary>
    public static double GetHarvestGain(this NumericalCalculationComponent self, World world, int pieces = 1)
    {
        var hub = world.GetComponent<RotaryStickComponent>();
        double gain = 0;
        foreach (var plot in world.GetComponent<ProductionLineComponent>().producerDic.Values)
            if (plot.GetProductionLine.DocData.Region == FarmRegion.Hub && plot.DocItem != null && plot.IsManualAvailable() && !plot.GetProductionLine.IsUnlockBigFruit() && hub.CountHarvestArms(plot.DocData.InLap, pieces) > 0)
                gain += self.GetPickedIncome(plot, Water(plot), arms: pieces) - (Picking.IsReached(plot) ? self.GetPickedIncome(plot, Water(plot)) : 0);
        return Lasting(world, gain);
    }
}
