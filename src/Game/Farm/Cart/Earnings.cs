namespace Varnholt;

/// <summary>
/// What the farm really earns. Water, arms and hands tell what is picked; the part of it that arrives is measured. Whatever is
/// promised, given away or shown as income is counted in what arrives.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, ISerializeToEntity
{
    /// <summary>The part that arrived at the carts in the last minutes; more than 1 if the farm does better than it was thought to. It begins with what is usual, and nothing counts while the player picks: how busy he is says nothing about his farm.</summary>
    [SaveMember(0), Within(0)] public double part = .9;
    /// <summary>The same as it is told: it keeps still until a purchase hides what has changed, for no number may change without a reason.</summary>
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
    /// <summary>Seconds since the game began, since something was bought, and since the player last picked something himself, or did anything at all.</summary>
    public float watched, quiet, rested = float.MaxValue, idle;
    /// <summary>In the wallet at the last look.</summary>
    public double money, gems;
    /// <summary>What the farm earned in a second at the last look, as it is told.</summary>
    public double income;
    /// <summary>How many times that came to the carts while the player helped; and the same as it is shown.</summary>
    public double helped, shownHelped;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale still counts: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>Seconds until fruits of a better bed arrive.</summary>
    const float Harvest = 60;
    /// <summary>An income that is told may be so many times the one that is measured; beyond, it drifts there in some seconds.</summary>
    const double Least = 1 / 1.1, Most = 1.25, Drift = 60;
    /// <summary>Seconds after a purchase in which it does not: that would seem to come from what was bought.</summary>
    const float Quiet = 15;
    /// <summary>The part of a rise that may hide how far it was off.</summary>
    const double Hidden = .1;
    /// <summary>A change of so many seconds from one pair of hands to the next is told.</summary>
    const float Visit = 1.5f;
    /// <summary>Seconds after which a third of the player's own work still shows, and those in which what he picked is on its way to the cart.</summary>
    const float Help = 40, Way = 8;
    /// <summary>What is shown of it keeps still while so small a part changes, and then rises or sinks there in some seconds.</summary>
    const double Still = .05;
    const float Rise = 3, Sink = 10;
    /// <summary>It only sinks while the player picks, with pauses of so many seconds, or after so many in which he has done nothing at all.</summary>
    const float Pause = 1, Idle = 10;
    /// <summary>A card that lies open for longer has been read, and forgotten.</summary>
    const float Reading = 30;
    /// <summary>The part of the income that a slow hand brings: nobody is told that he earns nothing because he reads.</summary>
    const double SlowHand = .25;
    /// <summary>A gift is never empty.</summary>
    const double Smallest = .05;

    /// <summary>What a bed along the track drinks in a second; before it is known, what falls there.</summary>
    public static float GetDrinks(World world) => world.GetComponent<Earnings>() is { drinks: > 0 } earnings ? (float)(earnings.toldDrinks > 0 ? earnings.toldDrinks : earnings.drinks) : FarmBonus.TrainWater(world);

    /// <summary>What is picked in a second with the water that the beds drink.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    /// <param name="lasting">Without what little sprinklers add.</param>
    public static double GetBearable(this NumericalCalculationComponent self, World world, bool reached = false, bool lasting = false) =>
        self.GetPickedIncome(world, 1, world.GetComponent<RotaryStickComponent>().GetValuePreSecond(), reached, lasting)
        + self.GetPickedIncome(world, 2, GetDrinks(world), lasting: lasting)
        + self.GetPickedIncome(world, 3, 1, lasting: lasting);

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

    /// <summary>What the farm earns in a second while nobody helps it: nothing before it has an arm.</summary>
    public static double GetOwnIncome(World farm) => Arriving(farm, NumericalCalculationComponent.Instance.GetBearable(farm, reached: true));

    /// <summary>
    /// What the player is told that he earns: the farm's own income, or what comes while he helps it if that is more. Both follow a
    /// purchase at once.
    /// </summary>
    public static (double Income, bool Helped) Tell(this Earnings self)
    {
        self.Correct();
        double own = GetOwnIncome(self.GetParent<World>()), helped = Math.Max(self.shownHelped, own > 0 ? 0 : SlowHand) * self.income;
        return (Math.Max(own, helped), helped > own);
    }

    /// <summary>What of an income or a gain will arrive.</summary>
    public static double Arriving(World world, double income)
    {
        var self = world.GetComponent<Earnings>();
        return Math.Max(self.told > 0 ? self.told : self.part, Smallest) * income;
    }

    /// <summary>What something that lasts will add to it: doubled prices end soon, and so does the water of little sprinklers, which is left out before.</summary>
    public static double Lasting(World world, double gain) => Arriving(world, gain) / FarmBonus.DoubleIncome(world.DomainScene());

    /// <summary>What the farm earns when no boost doubles its prices and no little sprinkler runs.</summary>
    public static double GetLastingIncome(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Lasting(world, self.GetBearable(world, lasting: true));
    }

    /// <summary>
    /// Brings what is told closer to what was measured. That hides in a rise by a purchase or a boost; else it only keeps the income
    /// from being far off, and never jumps.
    /// </summary>
    /// <param name="seconds">That have passed.</param>
    static void Correct(this Earnings self, float seconds = 0)
    {
        var (farm, prices) = (self.GetParent<World>(), NumericalCalculationComponent.Instance);
        if (self.told == 0) self.told = self.part;
        if (self.toldDrinks == 0) self.toldDrinks = self.drinks;
        double bearable = prices.GetBearable(farm), told = Arriving(farm, bearable), measured = self.part * (bearable + self.GetUntold());
        double hidden = self.income > 0 ? Hidden * Math.Max(0, told - self.income) : 0;
        self.income = Math.Clamp(measured, told - hidden, told + hidden);
        if (self.quiet >= Quiet) self.income += (1 - Math.Exp(-seconds / Drift)) * (Math.Clamp(self.income, Least * measured, Most * measured) - self.income);
        if (self.income == told || measured == told) return;
        double way = Math.Log(self.income / told) / Math.Log(measured / told);
        self.told *= Math.Pow(self.part / self.told, way);
        if (self.drinks > 0) self.toldDrinks *= Math.Pow(self.drinks / self.toldDrinks, way);
    }

    /// <summary>What could be picked besides by what the beds along the track are measured to drink.</summary>
    static double GetUntold(this Earnings self)
    {
        var (farm, prices) = (self.GetParent<World>(), NumericalCalculationComponent.Instance);
        return self.drinks == self.toldDrinks ? 0 : prices.GetPickedIncome(farm, 2, (float)self.drinks) - prices.GetPickedIncome(farm, 2, GetDrinks(farm));
    }

    /// <summary>What an income that is counted with lasting prices brings in the next seconds: doubled ones may end before.</summary>
    public static double During(EntityScene scene, double seconds, double income)
    {
        double times = FarmBonus.DoubleIncome(scene), left = times > 1 ? scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.actionTimer!.restTime / 1000.0 : 0;
        return income * (seconds + (times - 1) * Math.Min(seconds, left));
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

    /// <summary>Some bed round the sprinkler ripens where neither a harvest arm nor a worker comes: what it earns is up to the player.</summary>
    public static bool WaitsForPlayer(World world)
    {
        foreach (var (_, plot) in world.GetComponent<ProductionLineComponent>().producerDic)
            if (plot.IsManualAvailable() && !Picking.IsReached(plot)) return true;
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

    /// <summary>A window or the card of a bed lies over the farm: nobody picks anything meanwhile, and that says nothing about what he earns.</summary>
    static bool IsBusy(this Earnings self) => self.DomainScene().GetComponent<UIComponent>() is var windows
        && (windows.IsFarmCovered() || windows.calm < Reading && self.DomainScene().UpgradePanel()?.esProducerUpgradeInfo.isShow == true);

    static void FollowHand(this Earnings self, float seconds)
    {
        self.rested += seconds;
        bool busy = self.IsBusy();
        self.idle = busy || Global.Instance.Stage.Pointer.Fingers.Count > 0 ? 0 : self.idle + seconds;
        if (busy) return;
        self.helped *= MathF.Exp(-seconds / Help);
        double shown = Math.Clamp(self.shownHelped, self.helped * (1 - Still), self.helped * (1 + Still));
        if (shown > self.shownHelped || self.rested < Pause || self.idle >= Idle) self.shownHelped += (1 - MathF.Exp(-seconds / (shown > self.shownHelped ? Rise : Sink))) * (shown - self.shownHelped);
    }

    [Event]
    public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>() is not { } earnings) return;
        if (earnings.rested >= Way) earnings.part += earnings.expected > 0 ? a.money / earnings.expected / Memory : 0;
        else if (earnings.income > 0 && !earnings.IsBusy()) earnings.helped += a.money / earnings.income / Help;
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.FollowHand(TimeScaleComponent.Instance.deltaTime);
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        var world = self.GetParent<World>();
        if (world.GetComponent<TrainComponent>().Sprinklers.list.Count > 0) self.drinks = self.thirst.Pass(self.drinks > 0 ? self.drinks : FarmBonus.TrainWater(world), self.seconds, CountBeds(world, self.seconds));
        var prices = NumericalCalculationComponent.Instance;
        double now = prices.GetBearable(world, reached: true) + self.GetUntold();
        if (self.expected > 0 && self.rested >= Way) self.part *= MathF.Exp(-self.seconds / Memory);
        self.expected = self.expected > 0 ? now + (self.expected - now) * MathF.Exp(-self.seconds / Harvest) : now;
        self.Watch();
        self.Correct(self.seconds);
        self.seconds = 0;
        NoviceGuide.TellOfOuterBeds(world);
    }
}
