using static Varnholt.EarningsSystem;

namespace Varnholt;

/// <summary>What purchases promise: how much more will arrive in a second, without boosts that end soon.</summary>
static class Gains
{
    /// <summary>What a bed that is bought now would add, or one that gets its first seed.</summary>
    public static double GetBedGain(this NumericalCalculationComponent self, Producer plot, DocItem? seed = null) =>
        Lasting(plot.GetWorld, seed == null ? self.GetPickedIncome(plot, Water(plot)) : self.GetIncomeInSecond(plot, Water(plot), seed));

    static float Water(Producer plot) => NumericalCalculationComponentProducerSystem.GetWater(plot, more: 0);

    /// <summary>What a bed's next level would, with the star that it may bring.</summary>
    public static double GetLevelGain(this NumericalCalculationComponent self, Producer plot)
    {
        double dearer = 1 + NumericalCalculationComponentProducerSystem.GetLevelStep(plot);
        int stars = plot.GetNextStarLevel() == plot.GetLevel() + 1 ? 1 : 0;
        return Lasting(plot.GetWorld, dearer * self.GetPickedIncome(plot, Water(plot), stars: stars) * (stars > 0 ? StarTimes(plot) : 1) - self.GetPickedIncome(plot, Water(plot)));
    }

    /// <summary>How many times as much a bed along the track bears with one more star: it goes on growing for a fruit longer while it waits for hands.</summary>
    /// <param name="stars">How many more it has before than now.</param>
    static double StarTimes(Producer plot, int stars = 0) =>
        plot.GetProductionLine.DocData.Region == 2 ? plot.GetMaxPlantLevel(stars) / (plot.GetMaxPlantLevel(stars) - Math.Min(1, plot.GetWorld.GetComponent<WeakestLink>().waits)) : 1;

    /// <summary>The bed has got another star. It is told at once, and measured later.</summary>
    public static void ExpectStar(this Earnings self, Producer plot)
    {
        var (prices, farm) = (NumericalCalculationComponent.Instance, plot.GetWorld);
        double all = prices.GetPickedIncome(farm, 2, GetDrinks(farm), lasting: true), more = (StarTimes(plot, stars: -1) - 1) * prices.GetPickedIncome(plot, Water(plot));
        if (more > 0 && all > 0) self.ExpectDrinks(1 + more / all);
    }

    /// <summary>What a bed would bring more in a second while more water falls on it.</summary>
    public static double GetShowerGain(this NumericalCalculationComponent self, Producer plot, float more) => Lasting(plot.GetWorld, plot.GetProductionLine.DocData.Region == 3
        ? self.GetProducerIncome(plot) / NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(plot) * more      // besides its slides
        : self.GetPickedIncome(plot, NumericalCalculationComponentProducerSystem.GetWater(plot, more)) - self.GetPickedIncome(plot, NumericalCalculationComponentProducerSystem.GetWater(plot, 0)));

    /// <summary>What another amount of water a second would add to it, in one region.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetWaterGain(this NumericalCalculationComponent self, World world, int region, float now, float then, bool reached = false) =>
        Lasting(world, self.GetPickedIncome(world, region, then, reached, lasting: true) - self.GetPickedIncome(world, region, now, reached, lasting: true));

    /// <summary>What it would add if the beds along the track drank so many times as much.</summary>
    public static double GetDrinkGain(this NumericalCalculationComponent self, World world, double times) =>
        self.GetWaterGain(world, 2, GetDrinks(world), (float)times * GetDrinks(world));

    /// <summary>What the next piece of a harvest arm would pick by itself, also where the player's hand has done it till now.</summary>
    public static double GetHarvestGain(this NumericalCalculationComponent self, World world)
    {
        var hub = world.GetComponent<RotaryStickComponent>();
        double gain = 0;
        foreach (var plot in world.GetComponent<ProductionLineComponent>().producerDic.Values)
            if (plot.GetProductionLine.DocData.Region == 1 && plot.DocItem != null && plot.IsManualAvailable() && !plot.GetProductionLine.IsUnlockBigFruit() && hub.CountHarvestArms(plot.DocData.InLap, 1) > 0)
                gain += self.GetPickedIncome(plot, Water(plot), arms: 1) - (Picking.IsReached(plot) ? self.GetPickedIncome(plot, Water(plot)) : 0);
        return Lasting(world, gain);
    }
}
