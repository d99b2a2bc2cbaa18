namespace Varnholt;

/// <summary>
/// What the farm really earns. Water, arms and hands tell what is picked; the part of it that arrives is measured. Whatever is
/// promised, given away or shown as income is counted in what arrives.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, ISerializeToEntity
{
    /// <summary>The part that arrived at the carts in the last minutes. It begins with what is usual: how busy the player is says nothing about his farm, so beds that only he picks are not counted.</summary>
    [SaveMember(0), Within(0)] public double part = .9;
    /// <summary>The same as it is told: it keeps still while little changes, for numbers must not tremble, nor offers change before they are claimed.</summary>
    public double told;
    /// <summary>What a bed along the track drinks in a second.</summary>
    [SaveMember(0), Within(0)] public double drinks;
    public double toldDrinks;
    public readonly Thirst thirst = new();
    /// <summary>What should arrive in a second without the player. It follows slowly, as fruits need time to grow and to be carried.</summary>
    public double expected;
    public float seconds;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale still counts: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>Seconds until fruits of a better bed arrive.</summary>
    const float Harvest = 60;
    /// <summary>It is told anew when it has grown or fallen to so many times as much. A fall is told late: nobody likes to see one for no reason.</summary>
    const double Grown = 1.1, Fallen = .8;
    /// <summary>A gift is never empty.</summary>
    const double Least = .05;

    /// <summary>What a bed along the track drinks in a second; before it is known, what falls there.</summary>
    public static float GetDrinks(World world) => world.GetComponent<Earnings>() is { drinks: > 0 } earnings ? (float)(earnings.toldDrinks > 0 ? earnings.toldDrinks : earnings.drinks) : FarmBonus.TrainWater(world);

    /// <summary>What is picked in a second with the water that the beds drink.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetBearable(this NumericalCalculationComponent self, World world, bool reached = false) =>
        self.GetPickedIncome(world, 1, world.GetComponent<RotaryStickComponent>().GetValuePreSecond(), reached)
        + self.GetPickedIncome(world, 2, GetDrinks(world))
        + self.GetPickedIncome(world, 3, 1)
        + LittleSprinklerSystem.GetSHIncome(world);

    /// <summary>
    /// What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once:
    /// only the part that arrives is measured.
    /// </summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Arriving(world, self.GetBearable(world));
    }

    /// <summary>What of an income or a gain will arrive.</summary>
    public static double Arriving(World world, double income)
    {
        var self = world.GetComponent<Earnings>();
        return Math.Max(self.told > 0 ? self.told : self.part, Least) * income;
    }

    /// <summary>Tells anew what was measured if the whole income has clearly changed by it.</summary>
    static void Tell(this Earnings self, double bearable)
    {
        double told = Arriving(self.GetParent<World>(), NumericalCalculationComponent.Instance.GetBearable(self.GetParent<World>())), now = self.part * bearable;
        if (self.told == 0 || now > told * Grown || now < told * Fallen) (self.told, self.toldDrinks) = (self.part, self.drinks);
    }

    /// <summary>What a bed that is bought now would add to that, or one that gets its first seed.</summary>
    public static double GetBedGain(this NumericalCalculationComponent self, Producer plot, DocItem? seed = null) =>
        Arriving(plot.GetWorld, seed == null ? self.GetPickedIncome(plot, Water(plot)) : self.GetIncomeInSecond(plot, seed));

    static float Water(Producer plot) => NumericalCalculationComponentProducerSystem.GetWater(plot);

    /// <summary>What a bed's next level would, with the star that it may bring.</summary>
    public static double GetLevelGain(this NumericalCalculationComponent self, Producer plot)
    {
        double dearer = 1 + NumericalCalculationComponentProducerSystem.GetLevelStep(plot);
        int stars = plot.GetNextStarLevel() == plot.GetLevel() + 1 ? 1 : 0;
        return Arriving(plot.GetWorld, dearer * self.GetPickedIncome(plot, Water(plot), stars: stars) * (stars > 0 ? StarTimes(plot) : 1) - self.GetPickedIncome(plot, Water(plot)));
    }

    /// <summary>How many times as much a bed along the track bears with one more star: it goes on growing for a fruit longer while it waits for hands.</summary>
    /// <param name="stars">How many more it has before than now.</param>
    static double StarTimes(Producer plot, int stars = 0) =>
        plot.GetProductionLine.DocData.Region == 2 ? plot.GetMaxPlantLevel(stars) / (plot.GetMaxPlantLevel(stars) - Math.Min(1, plot.GetWorld.GetComponent<WeakestLink>().waits)) : 1;

    /// <summary>The bed has got another star. It is told at once, and measured later.</summary>
    public static void ExpectStar(this Earnings self, Producer plot)
    {
        var (prices, farm) = (NumericalCalculationComponent.Instance, plot.GetWorld);
        double all = prices.GetPickedIncome(farm, 2, GetDrinks(farm)), more = (StarTimes(plot, stars: -1) - 1) * prices.GetPickedIncome(plot, Water(plot));
        if (more > 0 && all > 0) self.ExpectDrinks(1 + more / all);
    }

    /// <summary>What another amount of water a second would add to it, in one region.</summary>
    public static double GetWaterGain(this NumericalCalculationComponent self, World world, int region, float now, float then) =>
        Arriving(world, self.GetPickedIncome(world, region, then) - self.GetPickedIncome(world, region, now));

    /// <summary>What it would add if the beds along the track drank so many times as much.</summary>
    public static double GetDrinkGain(this NumericalCalculationComponent self, World world, double times) =>
        self.GetWaterGain(world, 2, GetDrinks(world), (float)times * GetDrinks(world));

    /// <summary>What the next piece of a harvest arm would: it comes round more often than the player.</summary>
    public static double GetHarvestGain(this NumericalCalculationComponent self, World world)
    {
        double gain = 0;
        foreach (var plot in world.GetComponent<ProductionLineComponent>().producerDic.Values)
            if (plot.GetProductionLine.DocData.Region == 1 && plot.DocItem != null && plot.IsManualAvailable() && !plot.GetProductionLine.IsUnlockBigFruit())
                gain += self.GetPickedIncome(plot, Water(plot), arms: 1) - self.GetPickedIncome(plot, Water(plot));
        return Arriving(world, gain);
    }

    /// <summary>The beds along the track drink so many times as much from now on. It is told at once, and measured later.</summary>
    public static void ExpectDrinks(this Earnings self, double times)
    {
        self.drinks *= times;
        self.toldDrinks *= times;
    }

    /// <summary>The same for what arrives.</summary>
    public static void Expect(this Earnings self, double times)
    {
        self.part *= times;
        self.told *= times;
    }

    /// <summary>The farm has harvest arms of its own.</summary>
    public static bool IsPicked(World world) => world.GetComponent<RotaryStickComponent>().harvestLevel > 0;

    /// <summary>Some bed round the sprinkler ripens where neither a harvest arm nor a worker comes: what it earns is up to the player.</summary>
    public static bool WaitsForPlayer(World world)
    {
        if (world.GetComponent<EmployeeComponent>().employees.Count > 0) return false;
        int reach = 0;
        foreach (var arm in world.GetComponent<RotaryStickComponent>().rotaryStickHarvest) reach = Math.Max(reach, arm.length);
        foreach (var (_, plot) in world.GetComponent<ProductionLineComponent>().producerDic)
            if (plot.DocData.InLap > reach && plot.IsManualAvailable() && plot.GetProductionLine.DocData.Region == 1) return true;
        return false;
    }

    static int CountBeds(World world)
    {
        int sum = 0;
        if (!world.GetComponent<ProductionLineComponent>().worldProductionLines.TryGetValue(2, out var lines)) return sum;
        foreach (var (_, line) in lines) if (line.DocItem != null && !line.IsUnlockBigFruit()) sum += line.Plots().GetUnlockChildDict().list.Count;
        return sum;
    }

    [Event]
    public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>() is { expected: > 0 } earnings) earnings.part = Math.Min(1, earnings.part + a.money / earnings.expected / Memory);
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        var world = self.GetParent<World>();
        if (world.GetComponent<TrainComponent>().Sprinklers.list.Count > 0) self.drinks = self.thirst.Pass(self.drinks > 0 ? self.drinks : FarmBonus.TrainWater(world), self.seconds, CountBeds(world));
        var prices = NumericalCalculationComponent.Instance;
        double untold = self.drinks > 0 ? prices.GetPickedIncome(world, 2, (float)self.drinks) - prices.GetPickedIncome(world, 2, GetDrinks(world)) : 0;
        double now = prices.GetBearable(world, reached: true) + untold;
        if (self.expected > 0) self.part *= MathF.Exp(-self.seconds / Memory);
        self.expected = self.expected > 0 ? now + (self.expected - now) * MathF.Exp(-self.seconds / Harvest) : now;
        self.Tell(prices.GetBearable(world) + untold);
        self.seconds = 0;
    }
}
