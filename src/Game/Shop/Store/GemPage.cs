namespace Varnholt;

// The store's first page: gems, tickets and peace.

sealed class ESGoldenTicketItemViewComponent : ViewComponent
{
    [Bind("Panel/E_CountText")] public Label E_CountText;
    [Bind("Panel/E_DiscountOrigin")] public Node E_DiscountOrigin;
    [Bind("Panel/E_DiscountOrigin/E_DiscountOriginText")] public Label E_DiscountOriginText;
    [Bind("Panel/E_DiscountText")] public Label E_DiscountText;
    [Bind("Panel/ES_DollarBtn")] public ESDollarBtn ESDollarBtn;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/EG_SoldOut")] public Node EG_SoldOut;
}
/// <summary>A pack of gems.</summary>
sealed class ESGoldenTicketItem : Widget<ESGoldenTicketItemViewComponent> { public GemStoreItem data; }

static class ESGoldenTicketItemSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESGoldenTicketItem self)
    {
        self.View.ESDollarBtn.AddListener(self.OnBuy);
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnFree);
    }

    public static void Refresh(this ESGoldenTicketItem self, GemStoreItem pack)
    {
        self.data = pack;
        var (view, first, price) = (self.View, pack.CanDiscount(), pack.GetCostValue().type);
        bool dollars = price == CurrencyType.Dollar;
        view.E_CountText.SetActive(!first);
        view.E_DiscountText.SetActive(first);
        view.E_DiscountOrigin.SetActive(first);
        view.E_CountText.Text = $"{pack.GetGemCount()}";
        view.E_DiscountText.Text = $"{pack.GetGemCount(discount: true)}";
        view.E_DiscountOriginText.Text = $"{pack.GetGemCount(discount: false)}";
        view.ESDollarBtn.SetActive(dollars);
        view.ESAdBtn.SetActive(!dollars);
        view.ESAdBtn.View.E_AdText.Text = TextFormat.TwoVarSplash($"{pack.LeftToday()}", $"{pack.DocData.DayTimes}");
        view.ESGetBtn.SetActive(!dollars && !AdComponent.Instance.IsRewardAdEnable());
        view.EG_SoldOut.Active = pack.IsDayMax();
    }

    static void OnBuy(this ESGoldenTicketItem self)
    {
        if (self.data.IsDayMax()) return;
        AudioHelper.Click();
        PurchaseHelper.Purchase(IAPDataHelper.GetProductId(self.data.DocData.IapDataId));
    }

    static void OnAd(this ESGoldenTicketItem self)
    {
        if (self.data.IsDayMax()) return;
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.BuyGoldenTicketAdReward, Config.TbDesignEventConfig.BuyGoldenTicketAd, self.Take);
    }

    static void OnFree(this ESGoldenTicketItem self)
    {
        AudioHelper.Click();
        self.Take();
    }

    static void Take(this ESGoldenTicketItem self)
    {
        if (!self.data.Buy()) return;
        self.Refresh(self.data);
        DailyQuestHelper.CurrentQuestAddProgress(self.DomainScene(), QuestType.ShopBuy, 1);
    }
}

sealed class ESAdTicketItemDollarViewComponent : ViewComponent
{
    [Bind("Panel/ES_DollarBtn")] public ESDollarBtn ESDollarBtn;
    [Bind("Panel/E_CountText")] public Label E_CountText;
    [Bind("Panel/EG_SoldOut")] public Node EG_SoldOut;
}
/// <summary>A pack of tickets that stand for advertisements.</summary>
sealed class ESAdTicketItemDollar : Widget<ESAdTicketItemDollarViewComponent> { public AdTicketStoreItem data; }

static class ESAdTicketItemDollarSystem
{
    [Bound] public static void RegisterUIEvent(this ESAdTicketItemDollar self) => self.View.ESDollarBtn.AddListener(self.OnBuy);

    public static void Refresh(this ESAdTicketItemDollar self, AdTicketStoreItem pack)
    {
        self.data = pack;
        self.View.E_CountText.Text = $"{pack.GetAdTicketCount()}";
        self.View.EG_SoldOut.Active = pack.IsDayMax();
    }

    static void OnBuy(this ESAdTicketItemDollar self)
    {
        if (self.data.IsDayMax()) return;
        AudioHelper.Click();
        PurchaseHelper.Purchase(IAPDataHelper.GetProductId(self.data.DocData.IapDataId));
    }
}

sealed class ESGoldTicketViewComponent : ViewComponent
{
    [Bind("EG_Content/ES_GoldenTicketList/EG_Content")] public Node Gems;
    [Bind("EG_Content/ES_AdTicketList")] public Node TicketShelf;
    [Bind("EG_Content/ES_AdTicketList/EG_Content")] public Node Tickets;
    [Bind("EG_Content/ES_AdRemoveList")] public Node Peace;
    [Bind("EG_Content/ES_AdRemoveList/EG_Content/ES_AdRemoveItem1")] public ESAdRemoveItem ESAdRemoveItem1;
    [Bind("EG_Content/ES_AdRemoveList/EG_Content/ES_AdRemoveItem2")] public ESAdRemoveItem ESAdRemoveItem2;
}

sealed class ESGoldTicket : Widget<ESGoldTicketViewComponent>
{
    /// <summary>A card for each row of the tables, in their order.</summary>
    public ESGoldenTicketItem[] gems = [];
    public ESAdTicketItemDollar[] tickets = [];
}

static class ESGoldTicketSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESGoldTicket self)
    {
        self.gems = [.. self.View.Gems.Children.Select(card => Binder.Widget<ESGoldenTicketItem>(self, card))];
        self.tickets = [.. self.View.Tickets.Children.Select(card => Binder.Widget<ESAdTicketItemDollar>(self, card))];
    }

    public static void Refresh(this ESGoldTicket self)
    {
        var (scene, view, packs) = (self.DomainScene(), self.View, Config.TbRemoveAdStoreItem.DataList);
        foreach (var (card, pack) in self.gems.Zip(StoreHelper.GetGemStoreComponent(scene).list)) card.Refresh(pack);
        foreach (var (card, pack) in self.tickets.Zip(StoreHelper.GetAdTicketStoreComponent(scene).list)) card.Refresh(pack);
        view.ESAdRemoveItem1.Refresh(packs[0]);
        view.ESAdRemoveItem2.Refresh(packs[1]);
        view.TicketShelf.Active = AdComponent.Instance.IsRewardAdEnable();      // or there is nothing to pay with them
        view.Peace.Active = packs.Any(RemoveAdStoreComponentSystem.IsOffered);
    }
}
