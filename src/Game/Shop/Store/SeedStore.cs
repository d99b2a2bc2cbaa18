namespace Varnholt;

/// <summary>Seeds: one by one, by chance, and in bundles.</summary>
[SaveTag(7019), PartOf<InGameStoreComponent>(1), Holds(typeof(WrapFeatureComponent))]
sealed class SeedStoreComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>Seeds drawn for money so far: each makes all seeds for money dearer.</summary>
    [SaveMember(0)] public int commonBuyCount;
    public readonly List<SeedStoreItem> childList = [];
}

/// <summary>A seed on the shelf. Its level counts how often it was bought, from 1 on.</summary>
[SaveTag(7020), RefersTo<TbSeedStoreItem>, Holds(typeof(WrapLevelComponent))]
sealed class SeedStoreItem : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbSeedStoreItem>] public int configId;
    public DocSeedStoreItem DocData => Config.TbSeedStoreItem.Get(configId);
    public DocItem DocItem => Config.TbItem.Get(DocData.ItemId);
}

/// <summary>A seed was bought.</summary>
struct SeedStoreBuyEvent;

static class SeedStoreItemSystem
{
    [Awake]
    public static void SeedStoreItemAwakeSystem(SeedStoreItem self, int configId)
    {
        self.configId = configId;
        self.AddComponent<WrapLevelComponent>();
        self.SetMax();
    }

    [Deserialize] public static void SeedStoreItemDeserializeSystem(SeedStoreItem self) => self.SetMax();

    static void SetMax(this SeedStoreItem self) => self.GetComponent<WrapLevelComponent>().SetMaxLevel(self.DocData.MaxBuyTimes + 1);

    public static CurrencyInfo GetCostValue(this SeedStoreItem self)
    {
        var row = self.DocData;
        return row is { CurrencyType: CurrencyType.Money, CostValue: > 0 }
            ? CurrencyInfo.Money(self.GetParent<SeedStoreComponent>().GetMoneyCost(row.CostValue))
            : CurrencyInfo.Of(row.CurrencyType, row.CostValue);
    }

    public static bool CanLevelUp(this SeedStoreItem self) =>
        LevelHelper.CanLevelUp(self.GetComponent<WrapLevelComponent>(), self.GetCostValue());
    public static bool IsMax(this SeedStoreItem self) => self.GetComponent<WrapLevelComponent>().IsMax();

    /// <summary>Buys one.</summary>
    public static bool LevelUp(this SeedStoreItem self)
    {
        if (!LevelHelper.LevelUp(self.GetComponent<WrapLevelComponent>(), self.GetCostValue())) return false;
        if (self.DocItem.ItemType == ItemType.Common) self.GetParent<SeedStoreComponent>().commonBuyCount++;
        BagHelper.GetComponent(self.DomainScene()).AddItem(self.DocItem.Id, 1);
        self.Publish(new SeedStoreBuyEvent());
        return true;
    }
}

static class SeedStoreComponentSystem
{
    static TbSeedStoreConfig Rules => Config.TbSeedStoreConfig;

    [Awake]
    public static void SeedStoreComponentAwakeSystem(SeedStoreComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Rules.SeedStoreFeatureId);
        self.ListAll();
    }

    [Deserialize] public static void SeedStoreComponentDeserializeSystem(SeedStoreComponent self) => self.ListAll();

    static void ListAll(this SeedStoreComponent self)
    {
        var seeds = self.Children.Values.OfType<SeedStoreItem>().ToDictionary(seed => seed.configId);
        foreach (var row in Config.TbSeedStoreItem.DataList)
            self.childList.Add(seeds.GetValueOrDefault(row.Id) ?? self.AddChild<SeedStoreItem, int>(row.Id));
    }

    public static bool IsActive(this SeedStoreComponent self) => self.GetComponent<WrapFeatureComponent>().active;

    public static void Activate(this SeedStoreComponent self, int line, int level)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(line, level)) self.Publish(new SeedStoreFeatureActivateEvent());
    }

    public static List<SeedStoreItem> GetList(this SeedStoreComponent self, ItemType type) =>
        [.. self.childList.Where(seed => seed.DocItem.ItemType == type)];

    /// <summary>Seeds that could be bought now.</summary>
    public static int GetTotalRedDotCount(this SeedStoreComponent self) =>
        self.IsActive() ? self.childList.Count(static seed => seed.CanLevelUp()) : 0;

    // ---------- by chance

    /// <summary>Of a draw for money, of which the first is free, or of a seed with a price of its own. A rich farm pays by its income.</summary>
    public static double GetMoneyCost(this SeedStoreComponent self, double own = 0)
    {
        double price = own + (double)self.commonBuyCount * Rules.CommonSeedPriceAdd;
        if (price == 0) return 0;
        var farm = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Math.Max(price, Math.Round(Rules.MoneySeedIncome * NumericalCalculationComponentProducerSystem.GetLastingIncome(farm)));
    }
    public static CurrencyInfo GetBlindBoxCost(this SeedStoreComponent self) => CurrencyInfo.Gem(Rules.BlindBoxOneCost);
    public static CurrencyInfo GetTenBlindBoxCost(this SeedStoreComponent self) => CurrencyInfo.Gem(Rules.BlindBoxTenCost);

    /// <summary>A seed from the sack, for money. Null if that cannot be paid.</summary>
    public static List<ItemCount>? BuyForMoney(this SeedStoreComponent self)
    {
        if (!NumericHelper.CostCurrency(CurrencyInfo.Money(self.GetMoneyCost()))) return null;
        var got = self.Draw(1);
        self.commonBuyCount++;
        self.Publish(new SeedStoreBuyEvent());
        DailyQuestHelper.CurrentQuestAddProgress(self.DomainScene(), QuestType.BuyBlindBox, 1);
        return got;
    }

    /// <summary>Opens boxes for gems: one, or ten for less. Null if that cannot be paid.</summary>
    public static List<ItemCount>? BuyBoxes(this SeedStoreComponent self, bool ten)
    {
        if (!NumericHelper.CostCurrency(ten ? self.GetTenBlindBoxCost() : self.GetBlindBoxCost())) return null;
        var got = self.Draw(ten ? 10 : 1);
        DailyQuestHelper.CurrentQuestAddProgress(self.DomainScene(), QuestType.ShopBuy, 1);
        DailyQuestHelper.CurrentQuestAddProgress(self.DomainScene(), QuestType.BuyBlindBox, 1);
        return got;
    }

    static List<ItemCount> Draw(this SeedStoreComponent self, int count) =>
        [.. Enumerable.Range(0, count).Select(_ =>
            new ItemCount { itemId = self.DrawBlindBoxOnce(), count = 1, rewardType = ERewardType.Prop })];

    /// <summary>Puts a seed into the bag. The very first one of a player is a fine one.</summary>
    public static int DrawBlindBoxOnce(this SeedStoreComponent self)
    {
        bool first = !self.HasReached(GameStatsType.HasGetSeed);
        int seed = RandomGenerator.RandomArray(first ? Rules.BlindBoxAdvancedList : GetRandomList(RandomGenerator.RandFloat01()));
        BagHelper.GetComponent(self.DomainScene()).AddItem(seed, 1);
        return seed;
    }

    /// <param name="drawn">From 0 to 1.</param>
    internal static int[] GetRandomList(float drawn)
    {
        int[][] lists = [Rules.BlindBoxCommonList, Rules.BlindBoxAdvancedList, Rules.BlindBoxSpecialList];
        float sum = 0;
        for (int i = 0; i < lists.Length; i++) if (drawn <= (sum += Rules.BlindBoxRandomList[i])) return lists[i];
        return lists[0];
    }

    // ---------- bundles

    /// <summary>Two bundles, common and fine; each can be had once a day and holds one of its seeds.</summary>
    public static bool IsTaken(this SeedStoreComponent self, bool fine) =>
        (StoreHelper.GetGemStoreComponent(self.DomainScene()).buyAdCount & Bit(fine)) != 0;
    static int Bit(bool fine) => fine ? 2 : 1;

    static void BuyBundle(this SeedStoreComponent self, bool fine)
    {
        if (self.IsTaken(fine)) return;
        StoreHelper.GetGemStoreComponent(self.DomainScene()).buyAdCount |= Bit(fine);
        int seed = RandomGenerator.RandomArray(fine ? Rules.SeedGiftItemList : Rules.CommonSeedGiftItemList);
        BagHelper.GetComponent(self.DomainScene()).AddItem(seed, 1);
        ItemHelper.ShowUIGetItems(seed);
    }

    [Event(4)]
    public static void IAPPurchaseSuccessEventSeedPackage(EntityScene scene, IAPPurchaseSuccessEvent a)
    {
        var store = StoreHelper.GetSeedStoreComponent(scene);
        if (IAPDataHelper.Sells(Rules.CommonSeedGiftIapDataId, a.id)) store.BuyBundle(fine: false);
        else if (IAPDataHelper.Sells(Rules.SeedGiftIapDataId, a.id)) store.BuyBundle(fine: true);
        StoreHelper.RefreshWindow();
    }
}
