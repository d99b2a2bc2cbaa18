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
    /// <summary>To wait a second is as bad as to have the price back so many seconds later: who can buy something good need not save. With much more the farm grows more slowly, for the best ideas are dear.</summary>
    const double Patience = 2.5;
    /// <summary>So many times as good is worth moving the mark: signs must not jump about. With much more it would stay where whoever compares the prices finds better ones.</summary>
    const double Better = 1.1;
    /// <summary>What brings the quest on as well bears the mark even if something else is so many times as good: two signs that send the player to two places are worse.</summary>
    const double Nearly = 1.25;
    /// <summary>So many times as good is worth another currency, or a sign of its own.</summary>
    const double Clearly = 1.5;
    /// <summary>Gems come slowly: they are not called for if they add less than this part of the income. Nor is an advertisement for less than the second.</summary>
    const double Worthwhile = .01, WorthWatching = .03;
    /// <summary>Who has so many times the gems or coins that something costs hardly misses them.</summary>
    const double Plenty = 8;
    /// <summary>Who has so many times the coins need not save them, if they come back within so many seconds.</summary>
    const double Rich = 3, Back = 7200;
    /// <summary>What the farm earns in so many seconds is no price at all: of such purchases the greatest step comes first.</summary>
    const double Trifle = 10;
    /// <summary>A part of the income: a boost that begins or ends changes it by more.</summary>
    const double Changed = .02;
    /// <summary>What adds such a part of the income is a great step. An idea that does is worth it to be saved for during so many seconds.</summary>
    const double Great = .1, Far = 1200;
    /// <summary>What adds less than this part of the income is a small step: who earns the rest of a great step's price within so many seconds had better save for that.</summary>
    const double Slight = .05, Soon = 600;
    /// <summary>What is so many times worse than the best is no bargain at all.</summary>
    const double Poor = 3;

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
    public static Purchase GetJewel(EntityScene scene) => Purchase.All(WorldHelper.GetCurrentWorld(scene))
        .Where(static offer => offer.Gems && offer.Gain > Worthwhile * NumericalCalculationComponent.Instance.GetLastingIncome()).DefaultIfEmpty().MaxBy(static offer => offer.Worth);

    /// <summary>The great idea to save for beside what bears the mark, the part of its price that is there, and the seconds in which the farm earns the rest; null if there is none.</summary>
    public static (ResearchItem Idea, float Part, double Seconds)? GetAim(EntityScene scene)
    {
        if (Of(scene) is not { aim: { Thing: ResearchItem idea, Price: var price }, income: var income } || IsBest(idea)) return null;
        double money = scene.GetComponent<PlayerInfoComponent>().Money;
        return (idea, (float)Math.Min(1, money / price), Math.Max(0, price - money) / Math.Max(income, double.Epsilon));
    }

    /// <summary>Something of this kind is: an idea of the research, an item of the lab.</summary>
    public static bool IsBest<T>(EntityScene scene) where T : Entity => Of(scene)?.best.Thing is T;

    /// <summary>The part of the best one's price that is there; null if it can be paid.</summary>
    public static float? GetSaved(EntityScene scene) =>
        Of(scene) is { best: { Thing: not null, Gems: false } best } && scene.GetComponent<PlayerInfoComponent>().Money is var money && money < best.Price ? (float)(money / best.Price) : null;

    /// <summary>It is not far worse than the best that coins buy, or has another use than income.</summary>
    public static bool IsGood(AdvancedResearchItem item) =>
        item.GetCostValue().type != CurrencyType.Money || LabGain.Income(item) == null || Of(item.DomainScene()) is not { worth: > 0 and var worth } || Purchase.Of(item).Worth * Poor >= worth;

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
        if (!self.DomainScene().GetComponent<GuideComponent>().IsFinish()) return;      // a hand points at all that is to be done
        var purse = self.DomainScene().GetComponent<PlayerInfoComponent>();
        double money = self.money = purse.Money, income = NumericalCalculationComponent.Instance.GetLastingIncome();
        self.effort = Effort * income;
        var farm = self.GetParent<World>();
        self.hasBought |= farm.GetComponent<ProductionLineComponent>().PlantedPlots().Skip(1).Any();      // on an earlier day
        var quest = QuestHelper.GetCurQuest(self.DomainScene());
        var star = quest?.DocData!.Type == QuestType.GetStar ? QuestWay.NextStar(farm) : null;
        var last = self.best;
        var offers = Purchase.All(farm).Where(static offer => offer.Worth > 0).ToList();
        var payable = offers.Where(offer => offer.Coins && offer.Price <= money).ToList();
        double worth = payable.Select(static offer => offer.Worth).DefaultIfEmpty().Max(), most = payable.Select(static offer => offer.Gain).DefaultIfEmpty().Max();

        bool changed = self.Aim(offers, money, income);
        var wanted = offers.Where(offer => offer.Coins || offer.Ad && offer.Gain >= WorthWatching * income).ToList();
        var best = wanted.Append(default).MaxBy(Held);
        if (payable.Find(offer => quest?.PaysFor(offer, money) == true) is { Thing: not null } gift) best = gift;
        else if (IsReached(self.aim)) best = self.aim;
        else if (IsEasy(best)) best = wanted.Where(IsEasy).MaxBy(Appeals);      // trifles have their price back soonest, but it no longer matters
        if (IsSlight(best)) best = wanted.Where(IsGreat).Where(IsBefore).DefaultIfEmpty(best).MaxBy(Held);
        var jewel = offers.Where(offer => offer.Gems && offer.Price <= purse.Gem).Append(default).MaxBy(Held);
        double rival = jewel.Price * Plenty <= purse.Gem && best.Price <= money ? best.Gain / 2 : most;      // gems are kept while coins buy something that adds more, be it dearer
        if (jewel.Gain > Worthwhile * income && jewel.Gain > rival * (jewel.IsSameAs(last) ? 1 : Clearly)) best = jewel;
        var slide = offers.Where(offer => offer.Thing is SprinkleSliderComponent && offer.Gain > Worthwhile * income).DefaultIfEmpty().MaxBy(offer => offer.Gain * (offer.IsSameAs(self.slide) ? Clearly : 1));
        changed |= !slide.IsSameAs(self.slide);
        self.slide = slide;

        self.best = best;
        self.Tell();
        bool same = best.IsSameAs(last) && best.Price == last.Price;
        if (!changed && same && worth < self.worth * Clearly && worth * Clearly > self.worth && Math.Abs(income - self.income) <= Changed * self.income) return;
        (self.worth, self.income) = (worth, income);
        self.Publish(new BargainEvent { data = self });

        bool IsReached(Purchase aim) => aim.Thing != null && aim.Price <= money && payable.All(offer => Clearly * Appeals(aim) >= GetAppeal(offer, income, money));
        bool IsEasy(Purchase offer) => offer.Thing != null && offer.Price * Rich <= money && offer.Price <= offer.Gain * Back;
        bool IsGreat(Purchase offer) => offer.Gain >= Great * income && offer.Price <= money + Soon * income && offer.Price <= offer.Gain * Back;
        // Whoever compares the prices finds it strange to be sent past what pays back far sooner.
        bool IsFair(Purchase offer) => offer.Worth * Poor >= best.Worth;
        bool IsBefore(Purchase offer) => offer.Price <= money ? Appeals(offer) > GetAppeal(best, income, money)
            : IsFair(offer) && (best.Price <= Trifle * income || offer.Worth > Better * best.Worth);
        bool IsSlight(Purchase offer) => offer.Gain < Slight * income && quest?.PaysFor(offer, money) != true && quest?.GetCoinsFor(offer.Thing) is null or 0;
        double Stay(Purchase offer) => keep && offer.Thing != null && offer.IsSameAs(last) ? Better : 1;
        double Serve(Purchase offer) => quest?.IsServedBy(offer, star) == true ? Nearly : 1;
        double Appeals(Purchase offer) => GetAppeal(offer, income, money) * Stay(offer) * Serve(offer);
        double Held(Purchase offer) => Value(offer) * Stay(offer) * Serve(offer);

        double Value(Purchase offer)
        {
            if (offer.Gems || offer.Worth <= 0) return offer.Worth;
            double reward = Math.Min(offer.Price, quest?.GetCoinsFor(offer.Thing) ?? 0);      // pays a part of the price back at once
            double back = 1 / offer.Worth - reward / offer.Gain, wait = Math.Max(0, offer.Price - money) / Math.Max(income, double.Epsilon);
            return 1 / (back + Patience * wait);
        }
    }

    /// <summary>How good it looks to somebody who has the coins and compares what they bring. Among prices that he hardly feels it is only the gain that counts.</summary>
    public static double GetAppeal(Purchase offer, double income, double money) => offer.Gain / (offer.Cost + Trifle * income + money / Plenty + double.Epsilon);

    /// <summary>Returns whether it is another one now.</summary>
    static bool Aim(this Bargains self, List<Purchase> offers, double money, double income)
    {
        var last = self.aim;
        self.aim = offers.Where(offer => offer.Thing is ResearchItem && offer.Gain >= Great * income && offer.Price <= Math.Min(money + Far * income, offer.Gain * Back))
            .DefaultIfEmpty().MaxBy(offer => offer.Gain * (offer.IsSameAs(last) ? Clearly : 1));
        return !self.aim.IsSameAs(last);
    }
}
