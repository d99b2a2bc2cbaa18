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
    /// <summary>Seconds from one pair of hands to the next at a bed along the track. It begins with what is usual, and keeps still as all that is told.</summary>
    public float visit = 7;
    /// <summary>Seconds since the game began, and since something was bought.</summary>
    public float watched, quiet;
    /// <summary>What came to the carts in a second lately, by whoever's hand; and the same as it is shown.</summary>
    public double lately, shownLately;
    /// <summary>In the wallet at the last look.</summary>
    public double money, gems;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale still counts: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>Seconds until fruits of a better bed arrive.</summary>
    const float Harvest = 60;
    /// <summary>It is told anew when it has grown or fallen to so many times as much.</summary>
    const double Grown = 1.1, Fallen = .93;
    /// <summary>Seconds after a purchase in which no fall is told: it would seem to come from that.</summary>
    const float Quiet = 15;
    /// <summary>A change of so many seconds from one pair of hands to the next is told.</summary>
    const float Visit = 1.5f;
    /// <summary>The same for what is shown of the player's own work.</summary>
    const float Lately = 15;
    /// <summary>A gift is never empty.</summary>
    const double Least = .05;

    /// <summary>What a bed along the track drinks in a second; before it is known, what falls there.</summary>
    public static float GetDrinks(World world) => world.GetComponent<Earnings>() is { drinks: > 0 } earnings ? (float)(earnings.toldDrinks > 0 ? earnings.toldDrinks : earnings.drinks) : FarmBonus.TrainWater(world);

    /// <summary>What is picked in a second with the water that the beds drink.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetBearable(this NumericalCalculationComponent self, World world, bool reached = false) =>
        self.GetPickedIncome(world, 1, world.GetComponent<RotaryStickComponent>().GetValuePreSecond(), reached)
        + self.GetPickedIncome(world, 2, GetDrinks(world))
        + self.GetPickedIncome(world, 3, 1);

    /// <summary>
    /// What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once:
    /// only the part that arrives is measured.
    /// </summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Arriving(world, self.GetBearable(world));
    }

    /// <summary>What does not as soon as the player's hand rests.</summary>
    public static double GetHandIncome(this NumericalCalculationComponent self, World world) => Arriving(world, self.GetBearable(world) - self.GetBearable(world, reached: true));

    /// <summary>
    /// What the player is told that he earns. As long as beds wait for his hand, its work shows: who sweeps without a rest earns several
    /// times as much as the farm by itself.
    /// </summary>
    public static double GetShownIncome(this NumericalCalculationComponent self)
    {
        var (farm, income) = (WorldHelper.GetCurrentWorld(self.DomainScene()), self.GetRealIncomeInSecond());
        return WaitsForPlayer(farm) ? Math.Max(income, farm.GetComponent<Earnings>().shownLately) : income;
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
        if (self.told > 0 && now < told * Grown && (now > told * Fallen || self.quiet < Quiet)) return;
        (self.told, self.toldDrinks) = (self.part, self.drinks);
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

    /// <summary>What a bed would bring more in a second while more water falls on it.</summary>
    public static double GetShowerGain(this NumericalCalculationComponent self, Producer plot, float more) => Arriving(plot.GetWorld, plot.GetProductionLine.DocData.Region == 3
        ? self.GetProducerIncome(plot) / NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(plot) * more      // besides its slides
        : self.GetPickedIncome(plot, NumericalCalculationComponentProducerSystem.GetWater(plot, more)) - self.GetPickedIncome(plot, NumericalCalculationComponentProducerSystem.GetWater(plot, 0)));

    /// <summary>What an income that is counted with the prices of this moment brings in so many seconds: doubled prices may end before.</summary>
    public static double During(EntityScene scene, double seconds, double income)
    {
        double times = FarmBonus.DoubleIncome(scene), left = times > 1 ? scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.actionTimer!.restTime / 1000.0 : 0;
        return income / times * (seconds + (times - 1) * Math.Min(seconds, left));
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

    /// <summary>Sees what each bed along the track has drunk, and returns how many there are. Those with a little sprinkler do not count: it comes and goes.</summary>
    static int CountBeds(World world, float seconds)
    {
        int sum = 0;
        if (!world.GetComponent<ProductionLineComponent>().worldProductionLines.TryGetValue(2, out var lines)) return sum;
        foreach (var (_, line) in lines)
        {
            if (line.DocItem == null || line.IsUnlockBigFruit() || line.HasSHWater()) continue;
            foreach (var child in line.Plots().GetUnlockChildDict().list)
            {
                var bed = (Producer)child;
                if (bed.drinks == 0) bed.drinks = GetDrinks(world);
                bed.drinks += (1 - MathF.Exp(-seconds / Memory)) * (bed.drunk / seconds - bed.drinks);
                bed.drunk = 0;
                sum++;
            }
        }
        return sum;
    }

    static void Watch(this Earnings self)
    {
        var purse = self.DomainScene().GetComponent<PlayerInfoComponent>();
        self.quiet = purse.Money < self.money || purse.Gem < self.gems ? 0 : self.quiet + self.seconds;
        (self.money, self.gems) = (purse.Money, purse.Gem);
        var farm = self.GetParent<World>();
        float visit = Picking.GetVisit(farm.GetComponent<WeakestLink>());
        if ((self.watched += self.seconds) < Memory || Math.Abs(visit - self.visit) < Visit) return;
        if (!farm.GetComponent<ProductionLineComponent>().AllLines().Any(static line => line.SHHasTimer())) self.visit = visit;      // it keeps all hands busy
    }

    [Event]
    public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>() is not { } earnings) return;
        earnings.lately += a.money / Lately;
        if (earnings.expected > 0) earnings.part = Math.Min(1, earnings.part + a.money / earnings.expected / Memory);
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        var world = self.GetParent<World>();
        if (world.GetComponent<TrainComponent>().Sprinklers.list.Count > 0) self.drinks = self.thirst.Pass(self.drinks > 0 ? self.drinks : FarmBonus.TrainWater(world), self.seconds, CountBeds(world, self.seconds));
        var prices = NumericalCalculationComponent.Instance;
        double untold = self.drinks > 0 ? prices.GetPickedIncome(world, 2, (float)self.drinks) - prices.GetPickedIncome(world, 2, GetDrinks(world)) : 0;
        double now = prices.GetBearable(world, reached: true) + untold;
        if (self.expected > 0) self.part *= MathF.Exp(-self.seconds / Memory);
        self.expected = self.expected > 0 ? now + (self.expected - now) * MathF.Exp(-self.seconds / Harvest) : now;
        self.lately *= MathF.Exp(-self.seconds / Lately);
        if (self.lately > self.shownLately * Grown || self.lately < self.shownLately / Grown) self.shownLately = self.lately;
        self.Watch();
        self.Tell(prices.GetBearable(world) + untold);
        self.seconds = 0;
    }
}
