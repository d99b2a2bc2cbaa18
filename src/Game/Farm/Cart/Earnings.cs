namespace Varnholt;

/// <summary>
/// What the farm really earns. Water, arms and hands tell what its beds could bring; how much of that is picked without the player is
/// seen at each bed. Whatever is promised, given away or shown as income is counted in that.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>What is usual on this farm, for beds of which nothing is known yet.</summary>
    [SaveMember(0), Within(0)] public double part = .9;
    /// <summary>The same as it is told: all that is told keeps still while it is about right, for no number may change without a reason.</summary>
    [SaveMember] public double told = .9;
    /// <summary>What a bed along the track that holds one fruit drinks in a second.</summary>
    [SaveMember(0), Within(0)] public double drinks;
    [SaveMember] public double toldDrinks;
    /// <summary>The income that is told is on its way to what was measured.</summary>
    public bool drifts;
    public readonly Thirst thirst = new();
    public float seconds;
    /// <summary>Seconds from one pair of hands to the next at a bed along the track. It begins with what is usual, and keeps still as all that is told.</summary>
    [SaveMember] public float visit = UsualVisit;
    public const float UsualVisit = 7;
    /// <summary>What promises about water and hands along the track are made with, as it was measured: the parts of the beds that would drink more, of their water that is drunk, of their time that they wait for hands, and of the income that this costs. They keep still, too, over all visits: what was not needed yesterday is not needed today unless something has changed.</summary>
    [SaveMember] public double wants = Thirst.Wanted, drunk = Thirst.Drunk, waits, unpicked;
    /// <summary>Seconds since the game began, and since something was bought.</summary>
    public double watched;      // for days it grows by a frame at a time
    public float quiet;
    /// <summary>Nothing needs these any more, but saves hold them.</summary>
    [SaveMember] public double ahead, aheadByHand;
    /// <summary>In the wallet at the last look.</summary>
    public double money, gems;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of what a bed drank or bore still counts: round the sprinkler and on the dice ground it bears every few seconds, along the track all have to wait for trains and batteries.</summary>
    const float Memory = 60, TrackMemory = 180;
    /// <summary>
    /// What arrives swings by itself, so that the income keeps still while the measured one is less than so many times higher or lower.
    /// Beyond, it drifts all the way there: left at the edge, it would creep on with each swing, and nobody could say why.
    /// </summary>
    const double Far = 1.12, Close = 1.03;
    /// <summary>Seconds that it takes, and downwards: a number that sinks before his eyes seems to be the player's fault.</summary>
    const double Drift = 60, Fall = 180;
    /// <summary>Seconds after a purchase in which it does not, least of all downwards: that would seem to come from what was bought.</summary>
    const float Quiet = 5, LongQuiet = 15;
    /// <summary>A change of so many seconds from one pair of hands to the next is told.</summary>
    const float Visit = 1.5f;
    /// <summary>So are changes of these parts.</summary>
    const double Much = .15, MuchUnpicked = .04;
    /// <summary>Seconds after a start before which nothing is known about them.</summary>
    const float Learning = 300;

    /// <summary>Older saves do not know it.</summary>
    [Deserialize]
    public static void EarningsDeserializeSystem(Earnings self)
    {
        if (self.told == 0) self.told = self.part;
        if (self.visit == 0) self.visit = Earnings.UsualVisit;
        if (self.drunk == 0) (self.wants, self.drunk) = (Thirst.Wanted, Thirst.Drunk);
    }

    /// <summary>What a bed along the track that holds one fruit drinks in a second; before it is known, what will come there.</summary>
    public static float GetDrinks(World world) => world.GetComponent<Earnings>() is { drinks: > 0 } earnings ? (float)(earnings.toldDrinks > 0 ? earnings.toldDrinks : earnings.drinks) : Foresee(world);

    static float Foresee(World world) => FarmBonus.TrainWater(world) is > 0 and var shed ? shed : CarriedWater.Of(world);

    // ---------- what is told

    /// <summary>What is picked in a second with the water that the beds drink.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    /// <param name="lasting">Without the water that little sprinklers and boosts add.</param>
    public static double GetBearable(this NumericalCalculationComponent self, World world, bool reached = false, bool lasting = false) =>
        self.GetPickedIncome(world, FarmRegion.Hub, world.GetComponent<RotaryStickComponent>().GetWater(lasting), reached, lasting)
        + self.GetPickedIncome(world, FarmRegion.Track, GetDrinks(world), lasting: lasting)
        + self.GetPickedIncome(world, FarmRegion.Dice, 1, lasting: lasting);

    /// <summary>What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once.</summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self) => self.GetBearable(WorldHelper.GetCurrentWorld(self.DomainScene()));

    /// <summary>What comes without the player's hand: nothing before the farm has an arm. Little sprinklers and boosts of the water are left out: an income that falls when one ends seems to have been spoilt by what was bought just then.</summary>
    public static double GetOwnIncome(World farm) => NumericalCalculationComponent.Instance.GetBearable(farm, reached: true, lasting: true);

    /// <summary>What only his hand brings, counted in the same way.</summary>
    public static double GetHandIncome(this NumericalCalculationComponent self, World world) => self.GetBearable(world, lasting: true) - GetOwnIncome(world);

    /// <summary>What something that lasts will add to it: doubled prices end soon, and so does the water of boosts and little sprinklers, which is left out before.</summary>
    public static double Lasting(World world, double gain) => gain / FarmBonus.DoubleIncome(world.DomainScene());

    /// <summary>What the farm earns when no boost acts and no little sprinkler runs.</summary>
    public static double GetLastingIncome(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Lasting(world, self.GetBearable(world, lasting: true));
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

    /// <summary>The same for all that is picked.</summary>
    public static void Expect(this Earnings self, double times)
    {
        self.ExpectDrinks(times);
        (self.part, self.told) = (self.part * times, self.told * times);
        foreach (var bed in self.GetParent<World>().GetComponent<ProductionLineComponent>().producerDic.Values) (bed.part, bed.told) = (bed.part * (float)times, bed.told * (float)times);
    }

    // ---------- what is measured

    /// <summary>Along the track it is seen what beds drink, elsewhere what they bear.</summary>
    static bool IsWatched(Producer bed) => bed.GetProductionLine.DocData.Region != FarmRegion.Track || bed.GetProductionLine.IsUnlockBigFruit();

    /// <summary>What is picked of a bed, as a part of what it could bring.</summary>
    public static double GetPart(Producer bed) => !IsWatched(bed) ? 1 : bed.told > 0 ? bed.told : bed.GetWorld.GetComponent<Earnings>().told;

    /// <summary>More water falls on it for some minutes.</summary>
    static bool IsShowered(this Producer bed) =>
        bed.GetProductionLine.HasSHWater() || bed.GetProductionLine.DocData.Region == FarmRegion.Hub && bed.GetWorld.GetComponent<RotaryStickComponent>().IsBoosted();

    /// <summary>So many fruits were picked of a bed. What the player takes, or what grew at once by a star, with fertiliser or a boost, says nothing about his farm: the bed is watched anew from then on.</summary>
    public static void CountFruits(this Producer bed, double fruits)
    {
        var self = bed.GetWorld.GetComponent<Earnings>();
        double seconds = self.watched - bed.emptied;
        if (bed.emptied > 0 && !bed.underHand && seconds > 0 && bed.part > 0 && IsWatched(bed) && !bed.IsShowered())
        {
            double income = NumericalCalculationComponent.Instance.GetPickedIncome(bed, NumericalCalculationComponentProducerSystem.GetWater(bed, more: 0)) / bed.told;
            double bore = fruits * NumericalCalculationComponent.Instance.GetProducerIncome(bed) / seconds;
            if (income > 0) bed.part += (1 - MathF.Exp((float)-seconds / Memory)) * (float)(bore / income - bed.part);
        }
        bed.emptied = self.watched;
    }

    /// <summary>Sees what the beds along the track have drunk, and returns what one with a single fruit drinks in a second: the dearer, the more it counts, for workers water those first. Those with a little sprinkler do not count: it comes and goes.</summary>
    static double MeasureDrinks(this Earnings self, World world)
    {
        double drunk = 0, beds = 0, before = self.drinks > 0 ? self.drinks : Foresee(world);
        float way = 1 - MathF.Exp(-self.seconds / TrackMemory);
        if (!world.GetComponent<ProductionLineComponent>().worldProductionLines.TryGetValue(FarmRegion.Track, out var lines)) return self.drinks;
        foreach (var (_, line) in lines)
        {
            if (line.DocItem == null || line.IsUnlockBigFruit() || line.HasSHWater()) continue;
            foreach (var child in line.Plots().GetUnlockChildDict().list)
            {
                var bed = (Producer)child;
                if (bed.drinks == 0) bed.drinks = NumericalCalculationComponentProducerSystem.GetWater(bed, more: 0);
                bed.drinks += way * (bed.drunk / self.seconds - bed.drinks);
                double worth = NumericalCalculationComponent.Instance.GetIncomeInSecond(bed, 1);
                drunk += worth * bed.drunk;
                beds += worth * Picking.GetThirst(bed);
                bed.drunk = 0;
            }
        }
        return beds > 0 ? before + way * (drunk / self.seconds / beds - before) : self.drinks;
    }

    /// <summary>
    /// Brings what is told, promised and given away slowly closer to what was measured while that is far off. It never jumps, least of
    /// all with a purchase: that adds what it has promised.
    /// </summary>
    static void Correct(this Earnings self, World farm)
    {
        double watered = 0, told = 0, measured = 0, could = 0;      // along the track, and elsewhere
        var beds = farm.GetComponent<ProductionLineComponent>().producerDic;
        foreach (var (_, bed) in beds)
        {
            if (!bed.IsManualAvailable() || bed.DocItem == null) continue;
            if (bed.told == 0 && IsWatched(bed)) bed.told = (float)self.told;      // also where only the player picks: a number that he earns may not drift with others
            if (!Picking.IsReached(bed)) continue;
            double income = NumericalCalculationComponent.Instance.GetPickedIncome(bed, NumericalCalculationComponentProducerSystem.GetWater(bed, more: 0));
            if (!IsWatched(bed)) { watered += income; continue; }
            if (bed.part == 0) bed.part = bed.told;
            told += income;
            measured += income * bed.part / bed.told;
            could += income / bed.told;
        }
        if (could > 0) self.part = measured / could;
        double drunk = self.toldDrinks > 0 ? watered * self.drinks / self.toldDrinks : watered;
        self.drifts = Math.Max(told, measured) + Math.Max(watered, drunk) > (self.drifts ? Close : Far) * (Math.Min(told, measured) + Math.Min(watered, drunk));
        bool falls = measured + drunk < told + watered;
        if (!self.drifts || self.quiet < (falls ? LongQuiet : Quiet)) return;
        double way = 1 - Math.Exp(-self.seconds / (falls ? Fall : Drift));
        self.told += way * (self.part - self.told);
        self.toldDrinks += way * (self.drinks - self.toldDrinks);
        foreach (var (_, bed) in beds) if (bed.part > 0) bed.told += (float)way * (bed.part - bed.told);
    }

    static void Watch(this Earnings self)
    {
        var purse = self.DomainScene().GetComponent<PlayerInfoComponent>();
        self.quiet = purse.Money < self.money || purse.Gem < self.gems ? 0 : self.quiet + self.seconds;
        (self.money, self.gems) = (purse.Money, purse.Gem);
        var farm = self.GetParent<World>();
        if (self.watched < Learning || farm.GetComponent<ProductionLineComponent>().AllLines().Any(static line => line.SHHasTimer())) return;      // little sprinklers keep all hands busy
        var link = farm.GetComponent<WeakestLink>();
        float visit = Picking.GetVisit(link);
        if (Math.Abs(visit - self.visit) >= Visit) self.visit = visit;
        Follow(ref self.wants, self.thirst.Wants, Much);
        Follow(ref self.drunk, self.thirst.Drinks, Much);
        Follow(ref self.waits, link.waits, Much);
        Follow(ref self.unpicked, link.lost[(int)FarmLack.Hands], MuchUnpicked);

        static void Follow(ref double told, double measured, double much) => told = Math.Abs(measured - told) < much ? told : measured;
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.watched += TimeScaleComponent.Instance.deltaTime;
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        var farm = self.GetParent<World>();
        if (self.toldDrinks == 0) self.toldDrinks = self.drinks;
        self.drinks = self.MeasureDrinks(farm);
        self.thirst.Pass(self.seconds);
        self.Watch();
        self.Correct(farm);
        self.seconds = 0;
    }
}
