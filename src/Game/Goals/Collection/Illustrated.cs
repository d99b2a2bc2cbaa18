namespace Varnholt;

/// <summary>
/// The collection book: an entry for each size that a crop can grow to, the giant one last. It fills from the first plant on,
/// also before the player may look into it.
/// </summary>
[SaveTag(5003), PartOf<World>(10), Holds(typeof(WrapFeatureComponent))]
sealed class IllustratedComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>Points towards the next gems.</summary>
    [SaveMember(0)] public int rewardCount;
    /// <summary>By crop and level.</summary>
    public readonly Dictionary<int, Dictionary<int, Illustrated>> dict = [];
    /// <summary>A page for each crop, in the order of their numbers.</summary>
    public readonly List<List<Illustrated>> typeList = [];
}

/// <summary>Hidden, found, or found and claimed.</summary>
[SaveTag(5004), Holds(typeof(ConfigIdComponent))]
sealed class Illustrated : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1)] public bool hasGetReward;
    [SaveMember] public bool isUnlock;

    public DocIllustrated DocData => Config.TbIllustrated.Get(this.GetConfigId());
    public DocItem DocItem => Config.TbItem.Get(DocData.ItemId);
}

/// <summary>Something was seen for the first time.</summary>
struct IllustratedUnlockEvent { public Illustrated data; }

/// <summary>The player has claimed the points for it.</summary>
struct IllustratedGetRewardEvent { public Illustrated data; }

/// <summary>The player may look into the book from now on.</summary>
struct IllustratedFeatureActivateEvent { public IllustratedComponent data; }

static class IllustratedComponentSystem
{
    /// <summary>The level that stands for the giant crop.</summary>
    const int Giant = 8;

    [Awake]
    public static void IllustratedComponentAwakeSystem(IllustratedComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Config.TbIllustratedConfig.IllustratedFeatureId);
        self.LoadData();
    }

    [Awake]
    public static void IllustratedAwakeSystem(Illustrated self, int configId) => self.AddComponent<ConfigIdComponent, int>(configId);

    [Deserialize] public static void IllustratedComponentDeserializeSystem(IllustratedComponent self) => self.LoadData();

    /// <summary>Opens the pages. What has been written since the farm was begun joins them.</summary>
    public static void LoadData(this IllustratedComponent self)
    {
        var known = self.Children.Values.OfType<Illustrated>().ToLookup(entry => entry.GetConfigId());
        foreach (var row in Config.TbIllustrated.DataList)
        {
            var entry = known[row.Id].FirstOrDefault() ?? self.AddChild<Illustrated, int>(row.Id);
            if (!self.dict.TryGetValue(row.ItemId, out var levels))
            {
                self.dict.Add(row.ItemId, levels = []);
                self.typeList.Add([]);
            }
            levels[row.Level] = entry;
            self.typeList[row.ItemId - 1].Add(entry);
        }
    }

    [Gate(12)]
    public static void IllustratedFeatureActivate(FeatureOffer offer) =>
        offer.World.GetComponent<IllustratedComponent>().Activate(offer.Line, offer.Level);

    public static void Activate(this IllustratedComponent self, int lineId, int level)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(lineId, level))
            self.Publish(new IllustratedFeatureActivateEvent { data = self });
    }

    public static bool IsActivate(this IllustratedComponent self) => self.GetComponent<WrapFeatureComponent>().active;

    public static bool UnlockChild(this IllustratedComponent self, int itemId, int level) => self.dict[itemId][level].Unlock();

    /// <summary>A plant has got so far, and so has seen all smaller sizes.</summary>
    public static void UnlockChild(this IllustratedComponent self, Producer plot) => self.UnlockUpTo(plot.DocItem, plot.plantLevel);

    /// <summary>
    /// The giant of a line counts for all sizes of its crop. Nothing else grows on that line, and once all lines bear giants, a new
    /// crop would never be found.
    /// </summary>
    static void UnlockGiant(this IllustratedComponent self, ProductionLine line)
    {
        if (line.IsUnlockBigFruit()) self.UnlockUpTo(line.DocItem, Giant);
    }

    static void UnlockUpTo(this IllustratedComponent self, DocItem? crop, int level)
    {
        for (; crop != null && level > 0; level--) self.UnlockChild(crop.Id, level);
    }

    [FarmShown(19)]
    public static void UnlockGiants(World farm)
    {
        foreach (var line in farm.GetComponent<ProductionLineComponent>().UnlockedLines())
            farm.GetComponent<IllustratedComponent>().UnlockGiant(line);
    }

    [Event(3)]
    public static void ProducerManualAvailableEventUnlockIllustrated(EntityScene scene, ProducerManualAvailableEvent a) =>
        a.data.GetWorld.GetComponent<IllustratedComponent>().UnlockChild(a.data);

    [Event(2)]
    public static void ProducerPlantLevelUpUnlockIllustrated(EntityScene scene, ProducerPlantLevelUp a) =>
        a.data.GetWorld.GetComponent<IllustratedComponent>().UnlockChild(a.data);

    [Event(3)]
    public static void BigFruitUnlockEventUnlockIllustrated(EntityScene scene, BigFruitUnlockEvent a) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<IllustratedComponent>().UnlockGiant(a.data.Line);

    [Event(1)]
    public static void ProductionLineItemChangeEventUnlockIllustrated(EntityScene scene, ProductionLineItemChangeEvent a) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<IllustratedComponent>().UnlockGiant(a.data);

    public static bool HasRedDot(this IllustratedComponent self) => self.typeList.Exists(HasReward);

    /// <summary>Something on the page waits to be claimed.</summary>
    public static bool HasReward(this List<Illustrated> page) => page.Exists(entry => entry.CanGetReward());

    /// <summary>All of the page has been found and claimed.</summary>
    public static bool IsComplete(this List<Illustrated> page) => page.TrueForAll(static entry => entry.hasGetReward);
    public static bool IsComplete(this IllustratedComponent self) => self.typeList.TrueForAll(IsComplete);

    /// <summary>Claims all that waits. Says how many gems that brought.</summary>
    public static int ClaimAll(this IllustratedComponent self) =>
        self.typeList.SelectMany(static page => page)
        .Count(static entry => entry.GetReward()) * Config.TbIllustratedConfig.IllustratedFinishProgressReward;

    // ---------- as an open book: two crops side by side

    public static int GetMaxPage(this IllustratedComponent self) => (self.typeList.Count + 1) / 2;

    /// <param name="page">From 1.</param>
    /// <param name="part">0 is the left side, 1 the right one. That of the last page may be empty.</param>
    public static List<Illustrated> GetPageList(this IllustratedComponent self, int page, int part) =>
        self.typeList.ElementAtOrDefault(2 * page - 2 + part) ?? [];

    public static int GetRewardProgressValue(this IllustratedComponent self) => Config.TbIllustratedConfig.IllustratedFinishProgressValue;

    /// <summary>
    /// True if that filled the bar: then it has paid its gems, and the rest counts for the next ones. The last discovery
    /// of all fills it, too: nothing else ever could.
    /// </summary>
    public static bool AddRewardCount(this IllustratedComponent self, int count)
    {
        self.rewardCount += count;
        if (self.rewardCount < self.GetRewardProgressValue() && !self.IsComplete()) return false;
        self.rewardCount = Math.Max(0, self.rewardCount - self.GetRewardProgressValue());
        NumericHelper.AddCurrency(CurrencyInfo.Gem(Config.TbIllustratedConfig.IllustratedFinishProgressReward));
        return true;
    }
}

static class IllustratedSystem
{
    public static bool Unlock(this Illustrated self)
    {
        if (self.isUnlock) return false;
        self.isUnlock = true;
        self.Publish(new IllustratedUnlockEvent { data = self });
        return true;
    }

    public static bool CanGetReward(this Illustrated self) => self.isUnlock && !self.hasGetReward;

    /// <summary>Claims its points, once. True if they brought gems.</summary>
    public static bool GetReward(this Illustrated self)
    {
        if (!self.CanGetReward()) return false;
        self.hasGetReward = true;
        bool gems = self.GetParent<IllustratedComponent>().AddRewardCount(self.DocData.RewardValue);
        self.Publish(new IllustratedGetRewardEvent { data = self });
        return gems;
    }
}
