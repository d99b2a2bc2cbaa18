namespace Varnholt;

/// <summary>Gems, and the golden sprinkler.</summary>
[SaveTag(7021), PartOf<InGameStoreComponent>(2)]
sealed class GemStoreComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>
    /// Which bundles of seeds were taken today, a bit for each. The name is that of older saves, which never counted here.
    /// </summary>
    [SaveMember(0)] public int buyAdCount;
    [SaveMember(1)] public bool hasBuyGoldSH;
    /// <summary>Cards of sponsors between two pieces of play, since the last offer to be rid of them.</summary>
    [SaveMember] public int adCount;
    public readonly List<GemStoreItem> list = [];
}

[SaveTag(7030), RefersTo<TbGemStoreItem>]
sealed class GemStoreItem : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbGemStoreItem>] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
    public DocGemStoreItem DocData => Config.TbGemStoreItem.Get(configId);
}

struct GemStoreResetEvent;
struct BuyGoldSHEvent;

static class GemStoreItemSystem
{
    [Awake] public static void GemStoreItemAwakeSystem(GemStoreItem self, int configId) => self.configId = configId;

    public static CurrencyInfo GetCostValue(this GemStoreItem self) => StoreHelper.Dollars(self.DocData.CostValue);
    /// <summary>The first one of a kind holds twice as many.</summary>
    public static bool CanDiscount(this GemStoreItem self) => self.buyCount == 0;
    public static int GetGemCount(this GemStoreItem self) => self.GetGemCount(self.CanDiscount());
    public static int GetGemCount(this GemStoreItem self, bool discount) => self.DocData.GemCount * (discount ? 2 : 1);
    public static int LeftToday(this GemStoreItem self) => Math.Max(0, self.DocData.DayTimes - self.dayBuyCount);
    public static bool IsDayMax(this GemStoreItem self) => self.LeftToday() == 0;

    /// <summary>Hands the pack over, if there is one left today.</summary>
    public static bool Buy(this GemStoreItem self)
    {
        if (self.IsDayMax()) return false;
        int gems = self.GetGemCount();
        ItemHelper.ShowUIGetItems([new ItemCount { count = gems, rewardType = ERewardType.Gem }]).Forget();
        NumericHelper.AddCurrency(CurrencyInfo.Gem(gems));
        self.buyCount++;
        self.dayBuyCount++;
        return true;
    }
}

static class GemStoreComponentSystem
{
    [Awake] public static void GemStoreComponentAwakeSystem(GemStoreComponent self) => self.ListAll();
    [Deserialize] public static void GemStoreComponentDeserializeSystem(GemStoreComponent self) => self.ListAll();

    static void ListAll(this GemStoreComponent self)
    {
        var packs = self.Children.Values.OfType<GemStoreItem>().ToDictionary(pack => pack.configId);
        foreach (var row in Config.TbGemStoreItem.DataList)
            self.list.Add(packs.GetValueOrDefault(row.Id) ?? self.AddChild<GemStoreItem, int>(row.Id));
    }

    public static void BuyGoldSH(this GemStoreComponent self)
    {
        if (self.hasBuyGoldSH) return;
        self.hasBuyGoldSH = true;
        self.Publish(new BuyGoldSHEvent());
    }

    public static void DailyTimesReset(this GemStoreComponent self)
    {
        foreach (var pack in self.list) pack.dayBuyCount = 0;
        self.buyAdCount = 0;
        self.Publish(new GemStoreResetEvent());
    }

    [Event(3)]
    public static void DailyMidnightCycleEventGemStoreReset(EntityScene scene, DailyMidnightCycleEvent a) =>
        StoreHelper.GetGemStoreComponent(scene).DailyTimesReset();

    [Event(2)]
    public static void IAPPurchaseSuccessEventGemTrade(EntityScene scene, IAPPurchaseSuccessEvent a)
    {
        var store = StoreHelper.GetGemStoreComponent(scene);
        if (IAPDataHelper.Sells(Config.TbStoreSpecialItemConfig.GoldSHIapDataId, a.id)) store.BuyGoldSH();
        else store.list.FirstOrDefault(pack => IAPDataHelper.Sells(pack.DocData.IapDataId, a.id))?.Buy();
        StoreHelper.RefreshWindow();
    }

    /// <summary>The small sprinklers of all lines turn golden.</summary>
    [Event] public static void BuyGoldSHEventRefreshView(EntityScene scene, BuyGoldSHEvent a) => CurrentFarm.View(scene)?.RefreshSH();
}
