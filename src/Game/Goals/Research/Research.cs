namespace Varnholt;

/// <summary>Small steps that make the farm better for good, each bought once. The player is offered a few of them: see <see cref="ResearchShelf"/>.</summary>
[SaveTag(4001), PartOf<World>(5)]
sealed class ResearchComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbResearch>] public int configId;
    // Saves hold both gates a second time in these places. After a load the ones among the children count.
    [SaveMember] public WrapFeatureComponent featureComponent;
    [SaveMember] public WrapFeatureComponent addOptionFeatureComponent;
    /// <summary>Runs until coins are offered for an advertisement again.</summary>
    public WrapRepeatedRestTimer reappearTimer;
    public readonly Dictionary<ResearchPageType, ResearchPage> researchPageDict = [];
}

[SaveTag(4003), RefersTo<TbResearchPage>]
sealed class ResearchPage : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    /// <summary>By price.</summary>
    public readonly List<ResearchItem> childList = [];
    /// <summary>The ideas that the player saw last, from above.</summary>
    [SaveMember, RefersTo<TbResearchItem>] public List<int>? seen;
    /// <summary>What is offered, from above, and the line that was planted last then.</summary>
    public readonly List<ResearchItem> childToUpgradeList = [];
    public int offeredLine;
    /// <summary>What the farm earned then, and what was in the purse.</summary>
    public double offeredIncome, offeredMoney;
    /// <summary>Seconds in which it has to have brought its price back.</summary>
    public double offeredBack;
    /// <summary>What the researched items add up to, by their type and condition. Formulas ask for it all the time.</summary>
    public readonly Dictionary<(ResearchItemType Type, int Condition), float> sumValue = [];

    public DocResearchPage DocData => Config.TbResearchPage.Get(configId);
}

[SaveTag(4002), RefersTo<TbResearchItem>]
sealed class ResearchItem : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    public DocResearchItem DocData => Config.TbResearchItem.Get(configId);
}

/// <summary>Something was researched.</summary>
struct ResearchUpgradeEvent { public ResearchItem data; }

/// <summary>There is research from now on.</summary>
struct ResearchFeatureActivateEvent;

static class ResearchHelper
{
    public static ResearchComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<ResearchComponent>();
    public static int GetFinishCount(EntityScene scene) => GetComponent(scene).GetMaxCount();
}

static class ResearchComponentSystem
{
    [Awake]
    public static void ResearchComponentAwakeSystem(ResearchComponent self)
    {
        self.configId = self.GetWorld().DocData.ResearchId;
        self.AddPage(self.AddChild<ResearchPage, int>(Config.TbResearch.Get(self.configId).Page1Id));
        self.featureComponent = WrapFeatureComponentFactory.NewChild(self, Config.TbResearchConfig.ResearchFeatureId);
        self.addOptionFeatureComponent = WrapFeatureComponentFactory.NewChild(self, Config.TbResearchConfig.ResearchAddOptionFeatureId);
        self.reappearTimer = WrapRepeatedRestTimerFactory.NewComponent(self);
    }

    [Deserialize]
    public static void ResearchComponentDeserializeSystem(ResearchComponent self)
    {
        foreach (var page in self.Children.Values.OfType<ResearchPage>()) self.AddPage(page);
        self.featureComponent = self.Gate(Config.TbResearchConfig.ResearchFeatureId);
        self.addOptionFeatureComponent = self.Gate(Config.TbResearchConfig.ResearchAddOptionFeatureId);
        self.reappearTimer = self.GetComponent<WrapRepeatedRestTimer>() ?? WrapRepeatedRestTimerFactory.NewComponent(self);
        self.reappearTimer.ContinueWithTarget(TimerInvokeType.ResearchAdReappear, self);
    }

    static void AddPage(this ResearchComponent self, ResearchPage page) => self.researchPageDict.Add(page.DocData.Type, page);

    static WrapFeatureComponent Gate(this ResearchComponent self, int feature) =>
        self.Children.Values.OfType<WrapFeatureComponent>().FirstOrDefault(gate => gate.configId == feature) ?? WrapFeatureComponentFactory.NewChild(self, feature);

    public static World GetWorld(this ResearchComponent self) => self.GetParent<World>();

    // ---------- gates

    [Gate(30)] public static void ResearchFeatureActivate(FeatureOffer offer) => offer.World.GetComponent<ResearchComponent>().Activate(offer.Line, offer.Level);
    [Gate(31)] public static void ResearchAddOptionFeatureActivate(FeatureOffer offer) => offer.World.GetComponent<ResearchComponent>().ActivateAddOption(offer.Line, offer.Level);

    public static void Activate(this ResearchComponent self, int line, int level)
    {
        if (self.featureComponent.Activate(line, level)) self.Publish(new ResearchFeatureActivateEvent());
    }

    public static void ActivateAddOption(this ResearchComponent self, int line, int level) => self.addOptionFeatureComponent.Activate(line, level);

    // ---------- coins for an advertisement

    public static bool OffersCoins(this ResearchComponent self) => self.addOptionFeatureComponent.active && !self.reappearTimer.HasTimer();

    /// <summary>They have been taken. They rest for much longer than they are worth: else nothing would earn as much as to look at advertisements.</summary>
    public static void RestCoins(this ResearchComponent self) => self.reappearTimer.Start(TimerInvokeType.ResearchAdReappear, Config.TbResearchConfig.ResearchAdCoolDown * 1000L, self);

    [Invoke(TimerInvokeType.ResearchAdReappear)] public static void ResearchAdReappearTimer(ResearchComponent self) => self.reappearTimer.Run();

    // ---------- over all pages

    public static ResearchPage? GetPage(this ResearchComponent self, ResearchPageType type) => self.researchPageDict.GetValueOrDefault(type);

    /// <param name="condition">The crop, for its price; 0 for all else.</param>
    public static float GetTotalOneTypeSum(this ResearchComponent self, ResearchItemType type, int condition)
    {
        float sum = 0;
        foreach (var page in self.researchPageDict.Values) sum += page.GetOneTypeSum(type, condition);
        return sum;
    }

    public static int GetMaxCount(this ResearchComponent self) => self.researchPageDict.Values.Sum(page => page.childList.Count(item => item.IsMax()));

    public static bool IsFinished(this ResearchComponent self) => self.researchPageDict.Values.All(ResearchShelf.IsFinished);

    /// <summary>There is nothing to research, at least until the next line is planted.</summary>
    public static bool IsAllResearchItemMax(this ResearchComponent self) => self.GetPage(ResearchPageType.One)!.Offer().Count == 0;
}

static class ResearchPageSystem
{
    [Awake]
    public static void ResearchPageAwakeSystem(ResearchPage self, int configId)
    {
        self.configId = configId;
        self.AddNew();
    }

    [Deserialize]
    public static void ResearchPageDeserializeSystem(ResearchPage self)
    {
        self.childList.AddRange(self.Children.Values.OfType<ResearchItem>().Where(item => Config.TbResearchItem.GetOrDefault(item.configId) != null));
        self.AddNew();
    }

    /// <summary>Also a farm begun long ago gets the ideas that have been written since.</summary>
    static void AddNew(this ResearchPage self)
    {
        var known = self.childList.Select(item => item.configId).ToHashSet();
        for (int id = self.DocData.ItemStartId; id <= self.DocData.ItemEndId; id++) if (!known.Contains(id)) self.childList.Add(self.AddChild<ResearchItem, int>(id));
        self.childList.Sort((a, b) => (a.DocData.Cost, a.configId).CompareTo((b.DocData.Cost, b.configId)));
    }

    public static World GetWorld(this ResearchPage self) => self.GetParent<ResearchComponent>().GetWorld();

    // ---------- what was researched

    public static float GetOneTypeSum(this ResearchPage self, ResearchItemType type, int condition) =>
        self.sumValue.TryGetValue((type, condition), out float sum) ? sum : self.RefreshSumValue(type, condition);

    public static float RefreshSumValue(this ResearchPage self, ResearchItemType type, int condition) => self.sumValue[(type, condition)] = self.GetTypeSum(type, condition);

    static float GetTypeSum(this ResearchPage self, ResearchItemType type, int condition) =>
        self.childList.Where(item => item.IsMax() && item.DocData.Type == type && item.DocData.Condition == condition).Sum(item => item.DocData.AddValue);
}

static class ResearchItemSystem
{
    /// <summary>Level 1 is open, level 2 researched.</summary>
    const int Researched = 2;

    [Awake]
    public static void ResearchItemAwakeSystem(ResearchItem self, int configId)
    {
        self.configId = configId;
        self.AddComponent<WrapLevelComponent>().SetMaxLevel(Researched);
    }

    [Deserialize] public static void ResearchItemDeserializeSystem(ResearchItem self) => self.Level().SetMaxLevel(Researched);

    static WrapLevelComponent Level(this ResearchItem self) => self.GetComponent<WrapLevelComponent>();
    static ResearchPage Page(this ResearchItem self) => self.GetParent<ResearchPage>();
    public static World GetWorld(this ResearchItem self) => self.Page().GetWorld();
    public static bool IsMax(this ResearchItem self) => self.Level().IsMax();

    /// <summary>Both are for the same crop, or the same part of the sprinkler.</summary>
    public static bool IsStepOf(this ResearchItem self, ResearchItem other) => (self.DocData.Type, self.DocData.Condition) == (other.DocData.Type, other.DocData.Condition);

    /// <summary>All steps for the same thing, from the cheapest.</summary>
    public static IEnumerable<ResearchItem> Steps(this ResearchItem self) => self.Page().childList.Where(self.IsStepOf);

    /// <param name="currency">Money or gems.</param>
    public static CurrencyInfo GetCostValue(this ResearchItem self, CurrencyType currency) =>
        currency == CurrencyType.Gem ? CurrencyInfo.Gem(self.DocData.CostGem) : CurrencyInfo.Money(self.DocData.Cost * self.GetWorld().GetMulValue());

    public static bool CanLevelUp(this ResearchItem self, CurrencyType currency) => LevelHelper.CanLevelUp(self.Level(), self.GetCostValue(currency));

    public static bool LevelUp(this ResearchItem self, CurrencyType currency)
    {
        if (!LevelHelper.LevelUp(self.Level(), self.GetCostValue(currency))) return false;
        self.AfterLevelUp();
        return true;
    }

    /// <summary>It adds to the income, or brings flowers, which are always welcome.</summary>
    public static bool IsOfUse(this ResearchItem self) => self.DocData.Type == ResearchItemType.GenFlowerPblAdd || self.GetGain() > 0;

    /// <summary>What the farm would earn more in a second if this were researched now; nothing where the crop does not grow.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetGain(this ResearchItem self, bool reached = false) => self.GetGain(self.DocData.AddValue, reached);

    /// <summary>What its row tells of that.</summary>
    public static (double Gain, bool ByHand) GetTold(this ResearchItem self) => Picking.GetTold(self.GetWorld(), self.GetGain(), self.GetGain(reached: true));

    /// <param name="more">What it adds, with cheaper steps that would be researched before.</param>
    public static double GetGain(this ResearchItem self, float more, bool reached = false) =>
        NumericalCalculationComponent.Instance.GetFarmGain(self.GetWorld(), income => self.Then(more, income), reached);

    /// <summary>The formulas themselves tell what it would be.</summary>
    static T Then<T>(this ResearchItem self, float more, Func<T> look)
    {
        var (key, sums) = ((self.DocData.Type, self.DocData.Condition), self.Page().sumValue);
        float known = self.Page().GetOneTypeSum(key.Type, key.Condition);
        sums[key] = known + more;
        try { return look(); }
        finally { sums[key] = known; }
    }

    /// <summary>Also with this the bag has better seeds for all beds of its crop, which will soon be gone from there.</summary>
    public static bool IsOutgrown(this ResearchItem self)
    {
        if (self.DocData.Condition == 0) return false;
        var rows = self.GetWorld().GetComponent<ProductionLineComponent>().UnlockedLines().Where(line => line.itemId == self.DocData.Condition).ToArray();
        return Array.TrueForAll(rows, static row => row.ChoosesSeed && !row.KeepsGift()) && self.Then(self.DocData.AddValue, () => BagHelper.GetComponent(self.DomainScene()).list
            .Where(packet => packet.DocItem is { } seed && Array.TrueForAll(rows, row => row.GetGain(seed) > 0 && !row.KeepsJewel(seed))).Sum(static packet => packet.count)) >= Math.Max(1, rows.Length);
    }

    /// <summary>One level more, for nothing.</summary>
    public static void DoLevelUp(this ResearchItem self)
    {
        if (self.Level().LevelUp()) self.AfterLevelUp();
    }

    static void AfterLevelUp(this ResearchItem self)
    {
        self.Page().RefreshSumValue(self.DocData.Type, self.DocData.Condition);
        self.Page().PopulateToUpgradeList();
        self.Publish(new ResearchUpgradeEvent { data = self });
    }
}
