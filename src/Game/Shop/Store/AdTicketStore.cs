namespace Varnholt;

[SaveTag(7048), PartOf<InGameStoreComponent>(4)]
sealed class AdTicketStoreComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public readonly List<AdTicketStoreItem> list = [];
}

[SaveTag(7049), RefersTo<TbAdTicketStoreItem>]
sealed class AdTicketStoreItem : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbAdTicketStoreItem>] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
    public DocAdTicketStoreItem DocData => Config.TbAdTicketStoreItem.Get(configId);
}

static class AdTicketStoreItemSystem
{
    [Awake] public static void AdTicketStoreItemAwakeSystem(AdTicketStoreItem self, int configId) => self.configId = configId;

    public static CurrencyInfo GetCostValue(this AdTicketStoreItem self) => StoreHelper.Dollars(self.DocData.CostValue);
    public static int GetAdTicketCount(this AdTicketStoreItem self) => self.DocData.AdTicketCount;
    public static bool IsDayMax(this AdTicketStoreItem self) => self.dayBuyCount >= self.DocData.DayTimes;

    /// <summary>Hands the pack over, if there is one left today.</summary>
    public static void Buy(this AdTicketStoreItem self)
    {
        if (self.IsDayMax()) return;
        ItemHelper.ShowUIGetItems([new ItemCount { count = self.GetAdTicketCount(), rewardType = ERewardType.AdTicket }]).Forget();
        NumericHelper.AddCurrency(new CurrencyInfo(CurrencyType.Ad, self.GetAdTicketCount()));
        self.buyCount++;
        self.dayBuyCount++;
    }
}

static class AdTicketStoreComponentSystem
{
    [Awake] public static void AdTicketStoreComponentAwakeSystem(AdTicketStoreComponent self) => self.ListAll();
    [Deserialize] public static void AdTicketStoreComponentDeserializeSystem(AdTicketStoreComponent self) => self.ListAll();

    static void ListAll(this AdTicketStoreComponent self)
    {
        var packs = self.Children.Values.OfType<AdTicketStoreItem>().ToDictionary(pack => pack.configId);
        foreach (var row in Config.TbAdTicketStoreItem.DataList)
            self.list.Add(packs.GetValueOrDefault(row.Id) ?? self.AddChild<AdTicketStoreItem, int>(row.Id));
    }

    [Event(2)]
    public static void DailyMidnightCycleEventAdTicketStoreReset(EntityScene scene, DailyMidnightCycleEvent a)
    {
        foreach (var pack in StoreHelper.GetAdTicketStoreComponent(scene).list) pack.dayBuyCount = 0;
        StoreHelper.RefreshWindow();
    }

    [Event(1)]
    public static void IAPPurchaseSuccessEventAdTicketTrade(EntityScene scene, IAPPurchaseSuccessEvent a)
    {
        StoreHelper.GetAdTicketStoreComponent(scene).list.FirstOrDefault(pack => IAPDataHelper.Sells(pack.DocData.IapDataId, a.id))?.Buy();
        StoreHelper.RefreshWindow();
    }
}
