namespace Varnholt;

/// <summary>
/// Compares all that coins and gems can buy. What raises the income most for its price bears the one mark, wherever it is bought:
/// an arrow, which fills with the coins that are saved for it. Another seed never does: it takes a packet, and what has grown there.
/// </summary>
[PartOf<World>(28)]
sealed class Bargains : Entity, IAwake
{
    /// <summary>Bears the mark.</summary>
    public Purchase best;
    /// <summary>The one great idea that is worth saving for, though others have their price back sooner. It bears the mark when it can be paid and nothing else appeals as much.</summary>
    public Purchase aim;
    /// <summary>What the mark last made the player save for.</summary>
    public Purchase goal;
    /// <summary>Where one more slide adds most, if that is worth a thought: that bed has a mark of its own, for slides are seldom the best of all.</summary>
    public Purchase slide;
    /// <summary>What the best that can be paid adds for each coin.</summary>
    public double worth;
    /// <summary>What the farm earned then, without doubled prices. With another income all gains are other ones, and whatever shows some draws them anew.</summary>
    public double income;
    public float seconds;
    /// <summary>In the wallet at the last look.</summary>
    public double money;
    /// <summary>The coins that a press is worth.</summary>
    public double effort;
    /// <summary>The player has bought something: now he wants to know what comes next.</summary>
    public bool hasBought;
}

/// <summary>Something else is best now.</summary>
struct BargainEvent { public Bargains data; }

static class BargainsSystem
{
    /// <summary>A press is worth as much as the farm earns in so many seconds, and an advertisement is as tiresome as so many presses.</summary>
    const double Effort = 1, Tedium = 60;
    /// <summary>A part of the income: a boost that begins or ends changes it by more.</summary>
    const double Changed = .02;

    static Bargains? Of(EntityScene scene) => scene.GetComponent<WorldComponent>()?.GetCurrent()?.GetComponent<Bargains>();

    internal static double GetEffort(Entity thing) => Of(thing.DomainScene())?.effort ?? 0;
    internal static double GetTedium(Entity thing) => GetEffort(thing) * Tedium;

    /// <summary>For the train and the tower: one of their upgrades is.</summary>
    public static bool IsBest(Entity thing) => Of(thing.DomainScene())?.best.Thing == thing;
    public static bool IsBest(TrainUpgrade upgrade) => IsBest(upgrade.Train) && Of(upgrade.Train.DomainScene())!.best.Part == Purchase.PartOf(upgrade);
    public static bool IsBest(BigWaterTankComponent tower, EBigWaterTankLevelType type) => IsBest(tower) && Of(tower.DomainScene())!.best.Part == (int)type;

    /// <param name="panels">The level whose panels get better; 0 for a new one.</param>
    public static bool IsBest(SolarEnergyComponent roof, int panels) => IsBest(roof) && Of(roof.DomainScene())!.best.Part == panels;

    /// <summary>No other bed gains as much by one more slide.</summary>
    public static bool IsBestSlide(SprinkleSliderComponent slides) => Of(slides.DomainScene())?.slide.Thing == slides;

    public static Purchase GetBest(EntityScene scene) => Of(scene)?.best ?? default;

    /// <summary>What gems buy best just now, also if a few are missing yet; nothing where they would add a trifle.</summary>
    /// <param name="hardlyMissed">Small steps as well, if there are plenty of gems for them.</param>
    public static Purchase GetJewel(EntityScene scene, bool hardlyMissed = false)
    {
        double income = NumericalCalculationComponent.Instance.GetLastingIncome();
        int gems = scene.GetComponent<PlayerInfoComponent>().Gem;
        return Purchase.All(WorldHelper.GetCurrentWorld(scene)).Where(offer => offer.Gems && offer.Gain > (hardlyMissed && Appraisal.IsTrifle(offer, gems) ? Appraisal.Welcome : Appraisal.Worthwhile) * income)
            .DefaultIfEmpty().MaxBy(static offer => offer.Worth);
    }

    /// <summary>The great idea to save for beside what bears the mark, and the part of its price that is there; null if there is none.</summary>
    public static (ResearchItem Idea, float Part)? GetAim(EntityScene scene) => Of(scene) is { aim: { Thing: ResearchItem idea, Price: var price } } && !IsBest(idea)
        ? (idea, (float)Math.Min(1, scene.GetComponent<PlayerInfoComponent>().Money / price)) : null;

    /// <summary>Seconds in which the farm earns what is missing of a price; 0 also as long as nobody can tell.</summary>
    public static double GetWait(EntityScene scene, double price) => Of(scene) is { income: > 0 and var income } ? Math.Max(0, price - GetCoins(scene)) / income : 0;

    /// <summary>What would bear the mark if the cart were empty and its coins in the purse.</summary>
    public static Purchase GetBestWithCart(EntityScene scene)
    {
        if (Of(scene) is not { } self) return default;
        var look = new Appraisal(self.GetParent<World>(), GetCoins(scene), self.income, self.best, keep: true);
        return look.FindBest(look.FindAim(self.aim), self.goal);
    }

    /// <summary>What the player can have at once: his coins, and those that wait in the cart.</summary>
    public static double GetCoins(EntityScene scene) =>
        scene.GetComponent<PlayerInfoComponent>().Money + (WorldHelper.GetCurrentWorld(scene).GetComponent<CashierCounterComponent>().curCashierCounter?.saleMoney ?? 0);

    /// <summary>Neither the purse nor the cart has the coins for it: only then may an advertisement stand in for them.</summary>
    public static bool IsTooDear(EntityScene scene, double price) => GetCoins(scene) < price;

    /// <summary>Something of this kind is: an idea of the research, an item of the lab.</summary>
    public static bool IsBest<T>(EntityScene scene) where T : Entity => Of(scene)?.best.Thing is T;

    /// <summary>The part of the best one's price that is there; null if it can be paid.</summary>
    public static float? GetSaved(EntityScene scene) =>
        Of(scene) is { best: { Thing: not null, Gems: false } best } && scene.GetComponent<PlayerInfoComponent>().Money is var money && money < best.Price ? (float)(money / best.Price) : null;

    /// <summary>It is not far worse than the best that coins buy, or has another use than income.</summary>
    public static bool IsGood(AdvancedResearchItem item) => item.GetCostValue().type != CurrencyType.Money || LabGain.Income(item) == null || IsGood(Purchase.Of(item));
    public static bool IsGood(Purchase offer) => offer.Thing == null || Of(offer.Thing.DomainScene()) is not { worth: > 0 and var worth } || offer.Worth * Appraisal.Poor >= worth;

    /// <summary>It takes most of the coins, though what bears the mark adds more and has its price back far sooner: habit presses that, not reason. Unless the quest asks for it.</summary>
    public static bool IsRash(Purchase offer) => offer is { Thing: { } thing, Coins: true } && Of(thing.DomainScene()) is { best: { Thing: not null, Coins: true } best }
        && !offer.IsSameAs(best) && offer.Price * 2 > thing.DomainScene().GetComponent<PlayerInfoComponent>().Money && best.Gain > offer.Gain && best.Worth > Appraisal.Poor * offer.Worth
        && QuestHelper.GetCurQuest(thing.DomainScene())?.IsServedBy(offer, star: null) != true;

    [Update]
    public static void BargainsUpdateSystem(Bargains self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds >= 1) self.Look(keep: true);
    }

    /// <summary>After a purchase the next one is marked at once.</summary>
    [Refresh]
    public static void MoneyRefreshEventBargainsLook(EntityScene scene, MoneyRefreshEvent a)
    {
        if (Of(scene) is not { } self || scene.GetComponent<PlayerInfoComponent>().Money >= self.money) return;
        self.hasBought = true;
        self.Look(keep: false);
    }

    [Refresh] public static void GemRefreshEventBargainsLook(EntityScene scene, GemRefreshEvent a) => Of(scene)?.Look(keep: true);

    /// <summary>What the mark says is told with the first one.</summary>
    static void Tell(this Bargains self)
    {
        var scene = self.DomainScene();
        var stats = scene.GetComponent<GameStatsComponent>();
        if (!self.hasBought || self.best.Thing == null || stats.GetBool(GameStatsType.HasHeardOfArrow) || scene.GetComponent<UIComponent>().IsFarmCovered()) return;
        stats.SetBool(GameStatsType.HasHeardOfArrow);
        scene.Tell(new("mark_best", L10NHelper.Text("farm/arrow"), Holds: () => self.best.Thing != null) { FromMarta = true });
    }

    /// <param name="keep">The mark stays where it is unless something is clearly better.</param>
    static void Look(this Bargains self, bool keep)
    {
        self.seconds = 0;
        var scene = self.DomainScene();
        if (!scene.GetComponent<GuideComponent>().IsFinish()) return;      // a hand points at all that is to be done
        var farm = self.GetParent<World>();
        double income = NumericalCalculationComponent.Instance.GetLastingIncome();
        (self.money, self.effort) = (scene.GetComponent<PlayerInfoComponent>().Money, Effort * income);
        self.hasBought |= farm.GetComponent<ProductionLineComponent>().PlantedPlots().Skip(1).Any();      // on an earlier day

        var look = new Appraisal(farm, self.money, income, self.best, keep);
        var (aim, slide, worth) = (look.FindAim(self.aim), look.FindSlide(self.slide), look.Worth);
        var best = look.FindBest(aim, self.goal);
        if (best.Coins && best.Price > self.money) self.goal = best;
        else if (best.Coins && self.goal.Price <= self.money && !best.IsSameAs(self.goal)) self.goal = default;      // there are coins for both
        bool same = best.IsSameAs(self.best) && best.Price == self.best.Price && aim.IsSameAs(self.aim) && slide.IsSameAs(self.slide);
        (self.best, self.aim, self.slide) = (best, aim, slide);
        self.Tell();
        if (same && worth < self.worth * Appraisal.Clearly && worth * Appraisal.Clearly > self.worth && Math.Abs(income - self.income) <= Changed * self.income) return;
        (self.worth, self.income) = (worth, income);
        self.Publish(new BargainEvent { data = self });
    }
}
