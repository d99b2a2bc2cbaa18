namespace Varnholt;

/// <summary>
/// What the farm really earns. Water, arms and hands tell what is picked; the part of it that arrives is measured. Whatever is
/// promised, given away or shown as income is counted in what arrives.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The part that arrived at the carts in the last minutes; more than 1 if the farm does better than it was thought to. It begins with what is usual, and nothing counts while the player picks: how busy he is says nothing about his farm.</summary>
    [SaveMember(0), Within(0)] public double part = .9;
    /// <summary>The same as it is told: it keeps still while it is about right, for no number may change without a reason.</summary>
    [SaveMember] public double told;
    /// <summary>What a bed along the track that holds one fruit drinks in a second.</summary>
    [SaveMember(0), Within(0)] public double drinks;
    [SaveMember] public double toldDrinks;
    /// <summary>The income that is told is on its way to what was measured.</summary>
    public bool drifts;
    public readonly Thirst thirst = new();
    /// <summary>What should arrive in a second without the player. It follows slowly, as fruits need time to grow and to be carried.</summary>
    public double expected;
    public float seconds;
    /// <summary>Seconds from one pair of hands to the next at a bed along the track. It begins with what is usual, and keeps still as all that is told.</summary>
    [SaveMember] public float visit = UsualVisit;
    public const float UsualVisit = 7;
    /// <summary>What promises about water and hands along the track are made with, as it was measured: the parts of the beds that would drink more, of their water that is drunk, of their time that they wait for hands, and of the income that this costs. They keep still, too, over all visits: what was not needed yesterday is not needed today unless something has changed.</summary>
    [SaveMember] public double wants = Thirst.Wanted, drunk = Thirst.Drunk, waits, unpicked;
    /// <summary>Seconds since the game began, since something was bought, and since the player last picked something himself.</summary>
    public float watched, quiet, rested = float.MaxValue;
    /// <summary>What the two incomes on the main screen are ahead of what is told otherwise, without boosts: less was measured, but nobody has done anything for which a number may fall.</summary>
    [SaveMember] public double ahead, aheadByHand;
    /// <summary>In the wallet at the last look.</summary>
    public double money, gems;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale still counts: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>Seconds until fruits of a better bed arrive.</summary>
    const float Harvest = 60;
    /// <summary>
    /// What arrives swings by itself, so that the income keeps still while the measured one is less than so many times higher or lower.
    /// Beyond, it drifts all the way there: left at the edge, it would creep on with each swing, and nobody could say why.
    /// </summary>
    const double Far = 1.2, Close = 1.02;
    /// <summary>Seconds that it takes.</summary>
    const double Drift = 60;
    /// <summary>Downwards it takes so many: new crops have yet to ripen, and the dearest beds are few. Within minutes most of such falls end by themselves, and each that is told seems to be somebody's fault.</summary>
    const double Fall = 300;
    /// <summary>Seconds after a purchase in which it does not: that would seem to come from what was bought.</summary>
    const float Quiet = 15;
    /// <summary>A change of so many seconds from one pair of hands to the next is told.</summary>
    const float Visit = 1.5f;
    /// <summary>So are changes of these parts.</summary>
    const double Much = .15, MuchUnpicked = .04;
    /// <summary>Seconds after a start, a purchase or a harvest by hand in which nothing is measured: what he has just planted or emptied has yet to ripen, and that says nothing about his farm.</summary>
    const float Settles = 120;
    /// <summary>The incomes on the main screen are ahead by at most such a part. Usually the next measurements make up for it.</summary>
    const double Ahead = .25;
    /// <summary>Seconds without the player after which less is believed: what he buys, picks and leaves behind hides for minutes what the farm earns.</summary>
    const float Sure = Settles + Memory;
    /// <summary>A gift is never empty.</summary>
    const double Smallest = .05;

    /// <summary>Older saves do not know it.</summary>
    [Deserialize]
    public static void EarningsDeserializeSystem(Earnings self)
    {
        if (self.visit == 0) self.visit = Earnings.UsualVisit;
        if (self.drunk == 0) (self.wants, self.drunk) = (Thirst.Wanted, Thirst.Drunk);
    }

    /// <summary>What a bed along the track that holds one fruit drinks in a second; before it is known, what falls there.</summary>
    public static float GetDrinks(World world) => world.GetComponent<Earnings>() is { drinks: > 0 } earnings ? (float)(earnings.toldDrinks > 0 ? earnings.toldDrinks : earnings.drinks) : FarmBonus.TrainWater(world);

    /// <summary>What is picked in a second with the water that the beds drink.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    /// <param name="lasting">Without what little sprinklers add.</param>
    public static double GetBearable(this NumericalCalculationComponent self, World world, bool reached = false, bool lasting = false) =>
        self.GetPickedIncome(world, FarmRegion.Hub, world.GetComponent<RotaryStickComponent>().GetValuePreSecond(), reached, lasting)
        + self.GetPickedIncome(world, FarmRegion.Track, GetDrinks(world), lasting: lasting)
        + self.GetPickedIncome(world, FarmRegion.Dice, 1, lasting: lasting);

    /// <summary>
    /// What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once:
    /// only the part that arrives is measured.
    /// </summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Arriving(world, self.GetBearable(world));
    }

    /// <summary>What only the player's hand brings. Little sprinklers are left out: an income that falls when one runs dry seems to have been spoilt by what was bought just then.</summary>
    public static double GetHandIncome(this NumericalCalculationComponent _, World world) => Shown(world, GetTold(world).Hand, world.GetComponent<Earnings>().aheadByHand);

    /// <summary>What comes without it, counted in the same way: nothing before the farm has an arm.</summary>
    public static double GetOwnIncome(World farm) => Shown(farm, GetTold(farm).Own, farm.GetComponent<Earnings>().ahead);

    static double Shown(World farm, double told, double ahead) => told + Math.Min(ahead * FarmBonus.DoubleIncome(farm.DomainScene()), Ahead * told);

    static (double Own, double Hand) GetTold(World farm)
    {
        var prices = NumericalCalculationComponent.Instance;
        double own = prices.GetBearable(farm, reached: true, lasting: true);
        return (Arriving(farm, own), Arriving(farm, prices.GetBearable(farm, lasting: true) - own));
    }

    /// <summary>What of an income or a gain will arrive.</summary>
    public static double Arriving(World world, double income)
    {
        var self = world.GetComponent<Earnings>();
        return Math.Max(self.told > 0 ? self.told : self.part, Smallest) * income;
    }

    /// <summary>What something that lasts will add to it: doubled prices end soon, and so does the water of little sprinklers, which is left out before.</summary>
    public static double Lasting(World world, double gain) => Arriving(world, gain) / FarmBonus.DoubleIncome(world.DomainScene());

    /// <summary>The same of more water. A farm that does better than it was thought to, as with workers who carry water before there is a train, does not do so with that.</summary>
    public static double LastingOfMore(World world, double gain) => Lasting(world, gain) / Math.Max(1, Arriving(world, 1));

    /// <summary>What the farm earns when no boost doubles its prices and no little sprinkler runs.</summary>
    public static double GetLastingIncome(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Lasting(world, self.GetBearable(world, lasting: true));
    }

    /// <summary>
    /// Brings what is promised and given away slowly closer to what was measured while that is far off. It never jumps, least of
    /// all with a purchase: that adds what it has promised. The incomes on the main screen follow upwards, and downwards only where they would be too far ahead.
    /// </summary>
    static void Correct(this Earnings self)
    {
        var farm = self.GetParent<World>();
        if (self.told == 0) self.told = self.part;
        if (self.toldDrinks == 0) self.toldDrinks = self.drinks;
        double told = Arriving(farm, NumericalCalculationComponent.Instance.GetBearable(farm, reached: true)), measured = self.part * self.GetBorne();
        double apart = told == measured ? 1 : Math.Max(told, measured) / Math.Min(told, measured);
        self.drifts = apart > (self.drifts ? Close : Far);
        if (!self.drifts || (measured < told ? Math.Min(self.quiet, self.rested) < Sure : self.quiet < Quiet)) return;
        double way = 1 - Math.Exp(-self.seconds / (measured < told ? Fall : Drift));
        var before = GetTold(farm);
        self.told += way * (self.part - self.told);
        self.toldDrinks += way * (self.drinks - self.toldDrinks);
        var (own, hand) = GetTold(farm);
        double times = FarmBonus.DoubleIncome(farm.DomainScene());
        self.ahead = KeepStill(self.ahead, before.Own / times, own / times);
        self.aheadByHand = KeepStill(self.aheadByHand, before.Hand / times, hand / times);

        static double KeepStill(double ahead, double before, double now) => Math.Clamp(ahead + before - now, 0, Ahead * now);
    }

    /// <summary>What is picked in a second without the player, by what the beds along the track are measured to drink.</summary>
    static double GetBorne(this Earnings self)
    {
        var (farm, prices) = (self.GetParent<World>(), NumericalCalculationComponent.Instance);
        double bearable = prices.GetBearable(farm, reached: true);
        return self.drinks == self.toldDrinks ? bearable
            : bearable + prices.GetPickedIncome(farm, FarmRegion.Track, (float)self.drinks) - prices.GetPickedIncome(farm, FarmRegion.Track, GetDrinks(farm));
    }

    /// <summary>What an income that is counted with lasting prices brings in the next seconds: doubled ones may end before.</summary>
    public static double During(EntityScene scene, double seconds, double income)
    {
        double times = FarmBonus.DoubleIncome(scene), left = times > 1 ? scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.actionTimer!.restTime / 1000.0 : 0;
        return income * (seconds + (times - 1) * Math.Min(seconds, left));
    }

    /// <summary>What part of more water along the track is picked as fruits: ripe beds that wait for hands want none, and the busier all hands are, the more is left lying.</summary>
    public static double GetTaken(this Earnings self) => (1 - self.waits) * Math.Pow(1 - Math.Min(1, self.unpicked), 3);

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

    /// <summary>Sees what each bed along the track has drunk, and returns as how many with one fruit they count. Those with a little sprinkler do not count: it comes and goes.</summary>
    static float CountBeds(World world, float seconds)
    {
        float sum = 0;
        if (!world.GetComponent<ProductionLineComponent>().worldProductionLines.TryGetValue(FarmRegion.Track, out var lines)) return sum;
        foreach (var (_, line) in lines)
        {
            if (line.DocItem == null || line.IsUnlockBigFruit() || line.HasSHWater()) continue;
            foreach (var child in line.Plots().GetUnlockChildDict().list)
            {
                var bed = (Producer)child;
                if (bed.drinks == 0) bed.drinks = NumericalCalculationComponentProducerSystem.GetWater(bed, more: 0);
                bed.drinks += (1 - MathF.Exp(-seconds / Memory)) * (bed.drunk / seconds - bed.drinks);
                bed.drunk = 0;
                sum += Picking.GetThirst(bed);
            }
        }
        return sum;
    }

    static bool IsSettled(this Earnings self) => self.expected > 0 && self.rested >= Settles && self.quiet >= Settles;

    static void Watch(this Earnings self)
    {
        var purse = self.DomainScene().GetComponent<PlayerInfoComponent>();
        self.quiet = purse.Money < self.money || purse.Gem < self.gems ? 0 : self.quiet + self.seconds;
        (self.money, self.gems) = (purse.Money, purse.Gem);
        var farm = self.GetParent<World>();
        if ((self.watched += self.seconds) < Memory || farm.GetComponent<ProductionLineComponent>().AllLines().Any(static line => line.SHHasTimer())) return;      // little sprinklers keep all hands busy
        var link = farm.GetComponent<WeakestLink>();
        float visit = Picking.GetVisit(link);
        if (Math.Abs(visit - self.visit) >= Visit) self.visit = visit;
        Follow(ref self.wants, self.thirst.Wants, Much);
        Follow(ref self.drunk, self.thirst.Drinks, Much);
        Follow(ref self.waits, link.waits, Much);
        Follow(ref self.unpicked, link.lost[(int)FarmLack.Hands], MuchUnpicked);

        static void Follow(ref double told, double measured, double much) => told = Math.Abs(measured - told) < much ? told : measured;
    }

    [Event]
    public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>() is { } earnings && earnings.IsSettled()) earnings.part += a.money / earnings.expected / Memory;
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.rested += TimeScaleComponent.Instance.deltaTime;
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        var world = self.GetParent<World>();
        double before = self.GetBorne();
        if (world.GetComponent<TrainComponent>().Sprinklers.list.Count > 0) self.drinks = self.thirst.Pass(self.drinks > 0 ? self.drinks : FarmBonus.TrainWater(world), self.seconds, CountBeds(world, self.seconds));
        double now = self.GetBorne();
        self.Watch();
        if (self.IsSettled()) self.part *= MathF.Exp(-self.seconds / Memory);
        else if (before > 0 && now > 0) self.part *= before / now;      // what beds drink is seen at all times, what arrives is not: the two only tell an income together
        self.expected = self.expected > 0 ? now + (self.expected - now) * MathF.Exp(-self.seconds / Harvest) : now;
        self.Correct();
        self.seconds = 0;
    }
}
