namespace Varnholt;

/// <summary>Something that coins or gems buy, and what it adds to the income.</summary>
/// <param name="Thing">A bed, a row that the bag holds a better seed for, the sprinkler, the gate of its harvest arms, the train, the water tower, or an idea of the research; null if there is nothing to gain.</param>
/// <param name="Part">Which of the train's or the tower's upgrades.</param>
/// <param name="Gems">Its price is in gems.</param>
readonly record struct Purchase(Entity? Thing, double Price, double Gain, int Part = 0, bool Gems = false)
{
    /// <summary>What it adds for each coin, and for the press: trifles are no bargain however cheap they are. Or for each gem.</summary>
    public double Worth => Thing != null && Gain > 0 ? Gain / (Price + (Gems ? 0 : BargainsSystem.GetEffort(Thing))) : 0;

    public bool IsSameAs(Purchase other) => Thing == other.Thing && Part == other.Part;

    public static Purchase Of(Producer plot)
    {
        if (plot.DocItem == null || plot.GetProductionLine.IsUnlockBigFruit()) return default;
        var prices = NumericalCalculationComponent.Instance;
        return plot.IsManualAvailable() ? plot.CanLevelUp() ? new(plot, plot.GetLevelUpCost().doubleValue, prices.GetLevelGain(plot)) : default
            : plot.IsForSale() ? new(plot, plot.GetUnlockCost().doubleValue, prices.GetBedGain(plot)) : default;
    }

    /// <summary>Another seed costs no coins, but perhaps an advertisement.</summary>
    public static Purchase Of(ProductionLine row) => row.GetSeedGain() is > 0 and var gain ? new(row, 0, gain) : default;

    public static Purchase Of(RotaryStickComponent hub) =>
        hub.isUnlock && !hub.IsMaxSprinkleLevel() ? new(hub, hub.GetCostAddSprinkleLevel(), hub.GetLevelGain()) : default;

    public static Purchase OfArms(RotaryStickComponent hub) => hub.CanAddHarvestLength() && !hub.IsMaxHarvestCount()
        ? new(hub.harvestFeature, hub.GetCostAddHarvestLevel(), NumericalCalculationComponent.Instance.GetHarvestGain(hub.GetParent<World>())) : default;

    public static Purchase Of(TrainUpgrade upgrade) =>
        !upgrade.IsOpen || upgrade.IsCheaperInLab ? default : upgrade.Price switch
        {
            { type: CurrencyType.Money } price => new(upgrade.Train, price.doubleValue, upgrade.Income, PartOf(upgrade)),
            { type: CurrencyType.Gem } price => new(upgrade.Train, price.value, upgrade.Income, PartOf(upgrade), Gems: true),
            _ => default,
        };

    public static Purchase Of(BigWaterTankComponent tower, EBigWaterTankLevelType type) =>
        tower.isUnlock && !tower.IsMaxLevel(type) ? new(tower, tower.GetLevelUpCost(type).value, tower.GetLevelGain(type), (int)type, Gems: true) : default;

    /// <summary>The cars' levels come last.</summary>
    public static int PartOf(TrainUpgrade upgrade) => (int)upgrade.Type + upgrade.Index;

    public static Purchase Of(ResearchItem idea) => idea.IsMax() ? default : new(idea, idea.GetCostValue(CurrencyType.Money).doubleValue, idea.GetGain());
}

/// <summary>Compares all that coins and gems can buy. The best of it bears the one mark that calls, wherever that is bought.</summary>
[PartOf<World>(28)]
sealed class Bargains : Entity, IAwake
{
    /// <summary>Bears the mark; nothing while it is better to save.</summary>
    public Purchase best;
    /// <summary>What the best that can be paid adds for each coin.</summary>
    public double worth;
    /// <summary>What the farm earned then, without doubled prices. With another income all gains are other ones, and whatever shows some draws them anew.</summary>
    public double income;
    public float seconds;
    /// <summary>In the wallet at the last look.</summary>
    public double money;
    /// <summary>The coins that a press is worth.</summary>
    public double effort;
}

/// <summary>Something else is best now.</summary>
struct BargainEvent { public Bargains data; }

static class BargainsSystem
{
    /// <summary>A press is worth as much as the farm earns in so many seconds.</summary>
    const double Effort = 1;
    /// <summary>So many presses are as tiresome as the advertisement that another seed costs.</summary>
    const double Advertisement = 60;
    /// <summary>For a better bargain one saves: seconds of income that it may lack.</summary>
    const double Saving = 60;
    /// <summary>So many times as good is worth waiting for, and worth moving the mark: signs must not jump about.</summary>
    const double Better = 3, Clearly = 1.5;
    /// <summary>Neither gems, which come slowly, nor another seed are called for if they add less than this part of the income.</summary>
    const double Worthwhile = .01;
    /// <summary>Who has so many times the gems that something costs hardly misses them.</summary>
    const double Plenty = 8;
    /// <summary>A part of the income: a boost that begins or ends changes it by more.</summary>
    const double Changed = .02;
    /// <summary>What is so many times worse than the best is no bargain at all.</summary>
    const double Poor = 3;

    static Bargains? Of(EntityScene scene) => scene.GetComponent<WorldComponent>()?.GetCurrent()?.GetComponent<Bargains>();

    internal static double GetEffort(Entity thing) =>
        (Of(thing.DomainScene())?.effort ?? 0) * (thing is ProductionLine && AdComponent.Instance.IsRewardAdEnable() ? Advertisement : 1);

    /// <summary>For the train and the tower: one of their upgrades is.</summary>
    public static bool IsBest(Entity thing) => Of(thing.DomainScene())?.best.Thing == thing;
    public static bool IsBest(TrainUpgrade upgrade) => IsBest(upgrade.Train) && Of(upgrade.Train.DomainScene())!.best.Part == Purchase.PartOf(upgrade);
    public static bool IsBest(BigWaterTankComponent tower, EBigWaterTankLevelType type) => IsBest(tower) && Of(tower.DomainScene())!.best.Part == (int)type;

    /// <summary>Another seed for its row is, whose first bed bears the mark.</summary>
    public static bool IsSeedBest(Producer plot) => IsBest(plot.GetProductionLine) && plot.GetProductionLine.UnlockedPlots().FirstOrDefault(ProducerSystem.IsManualAvailable) == plot;

    /// <summary>Some idea of the research is.</summary>
    public static bool IsResearchBest(EntityScene scene) => Of(scene)?.best.Thing is ResearchItem;

    /// <summary>It is not far worse than the best that coins buy.</summary>
    public static bool IsGood(TrainUpgrade upgrade) => Purchase.Of(upgrade) is { Gems: false } offer && IsGood(upgrade.Train, offer);
    public static bool IsGood(ResearchItem idea) => IsGood(idea, Purchase.Of(idea));
    /// <summary>The same for the lab, where some things have another use than income.</summary>
    public static bool IsGood(AdvancedResearchItem item) =>
        item.GetCostValue() is not { type: CurrencyType.Money } price || LabGain.Income(item) is not { } gain || IsGood(item, new(item, price.doubleValue, gain));
    static bool IsGood(Entity thing, Purchase offer) => Of(thing.DomainScene()) is not { worth: > 0 and var worth } || offer.Worth * Poor >= worth;

    [Update]
    public static void BargainsUpdateSystem(Bargains self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds >= 1) self.Look(keep: true);
    }

    /// <summary>After a purchase the next one is marked at once: the first time the player is told why.</summary>
    [Refresh]
    public static void MoneyRefreshEventBargainsLook(EntityScene scene, MoneyRefreshEvent a)
    {
        if (Of(scene) is not { } self || scene.GetComponent<PlayerInfoComponent>().Money >= self.money) return;
        self.Look(keep: false);
        self.TellOfArrow();
    }

    static void TellOfArrow(this Bargains self)
    {
        var stats = self.DomainScene().GetComponent<GameStatsComponent>();
        if (self.best.Thing is not Producer bed || !bed.IsManualAvailable() || stats.GetBool(GameStatsType.HasHeardOfArrow) || self.DomainScene().GetComponent<UIComponent>().IsFarmCovered()) return;
        stats.SetBool(GameStatsType.HasHeardOfArrow);
        self.DomainScene().Tell(new("mark_best", L10NHelper.Text("farm/arrow"), Holds: () => self.best.Thing is Producer));
    }

    [Refresh] public static void GemRefreshEventBargainsLook(EntityScene scene, GemRefreshEvent a) => Of(scene)?.Look(keep: true);

    /// <param name="keep">The mark stays where it is unless something is clearly better.</param>
    static void Look(this Bargains self, bool keep)
    {
        self.seconds = 0;
        if (!self.DomainScene().GetComponent<GuideComponent>().IsFinish()) return;      // a hand points at all that is to be done
        var purse = self.DomainScene().GetComponent<PlayerInfoComponent>();
        double money = self.money = purse.Money, income = NumericalCalculationComponent.Instance.GetLastingIncome(), reach = money + Saving * income, later = 0, most = 0;
        self.effort = Effort * income;
        Purchase best = default, marked = default, jewel = default, asked = default;
        var quest = QuestHelper.GetCurQuest(self.DomainScene());
        var farm = self.GetParent<World>();
        foreach (var plot in farm.GetComponent<ProductionLineComponent>().producerDic.Values) Weigh(Purchase.Of(plot));
        Weigh(Purchase.Of(farm.GetComponent<RotaryStickComponent>()));
        Weigh(Purchase.OfArms(farm.GetComponent<RotaryStickComponent>()));
        if (farm.GetComponent<TrainComponent>() is { isUnlockTrain: true } train)
        {
            foreach (var upgrade in TrainUpgrade.All(train)) Weigh(Purchase.Of(upgrade));
            foreach (var type in Enum.GetValues<EBigWaterTankLevelType>()) Weigh(Purchase.Of(train.Tower(), type));
        }
        if (farm.GetComponent<ResearchComponent>() is { featureComponent.active: true } research)
            foreach (var idea in research.GetPage(ResearchPageType.One)!.Offer()) Weigh(Purchase.Of(idea));

        double worth = best.Worth;
        if (keep && marked.Worth * Clearly > (marked.Gems ? jewel : best).Worth) (marked.Gems ? ref jewel : ref best) = marked;
        if (later > Better * worth) best = default;
        if (asked.Gain > 0) best = asked.Price <= money ? asked : default;      // its reward pays for it
        double rival = jewel.Price * Plenty <= purse.Gem ? best.Gain : most;      // gems are kept while coins buy something that adds more, be it dearer
        if (jewel.Gain > Worthwhile * income && jewel.Gain > rival * (marked.Gems ? 1 : Clearly)) best = jewel;
        var seed = farm.GetComponent<ProductionLineComponent>().UnlockedLines().Select(static row => Purchase.Of(row)).Append(default).MaxBy(Held);
        bool isCalledFor = !AdComponent.Instance.IsRewardAdEnable() || seed.Gain > most * (seed.IsSameAs(self.best) ? 1 : Clearly);      // an advertisement hides nothing that coins buy
        if (isCalledFor && seed.Gain > Worthwhile * income && (best.Gems ? seed.Gain > best.Gain : Held(seed) > Held(best))) best = seed;
        bool same = best.IsSameAs(self.best);
        self.best = best;
        if (same && worth < self.worth * Clearly && worth * Clearly > self.worth && Math.Abs(income - self.income) <= Changed * self.income) return;
        (self.worth, self.income) = (worth, income);
        self.Publish(new BargainEvent { data = self });

        double Held(Purchase offer) => offer.Worth * (keep && offer.Thing != null && offer.IsSameAs(self.best) ? Clearly : 1);

        void Weigh(Purchase offer)
        {
            if (offer.Gems && offer.Price > purse.Gem) return;
            if (!offer.Gems && offer.Price <= reach && quest?.IsDoneBy(offer.Thing) == true && quest.Pays(offer.Price)) asked = offer;
            if (!offer.Gems && offer.Price > money) { if (offer.Price <= reach) later = Math.Max(later, offer.Worth); return; }
            if (!offer.Gems) most = Math.Max(most, offer.Gain);
            ref var first = ref offer.Gems ? ref jewel : ref best;
            if (offer.Worth > first.Worth) first = offer;
            if (offer.Thing != null && offer.IsSameAs(self.best)) marked = offer;
        }
    }
}
