namespace Varnholt;

sealed class UIMarketViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_Level")] public Label E_Level;
    [Bind("Panel/ES_LevelProgressBar")] public ESProgressBar ESLevelProgressBar;
    [Bind("Panel/E_Eep")] public Label E_Eep;
    [Bind("Panel/E_Random/E_Random1")] public Label E_Random1;
    [Bind("Panel/E_Random/E_Random2")] public Label E_Random2;
    [Bind("Panel/E_Random/E_Random3")] public Label E_Random3;
    [Bind("Panel/E_Random/E_Random4")] public Label E_Random4;
    [Bind("Panel/EG_Content/ES_MarketOrder1")] public ESMarketOrder ESMarketOrder1;
    [Bind("Panel/EG_Content/ES_MarketOrder2")] public ESMarketOrder ESMarketOrder2;
    [Bind("Panel/EG_Content/ES_MarketOrder3")] public ESMarketOrder ESMarketOrder3;
    [Bind("Panel/EG_Content/ES_MarketOrder4")] public ESMarketOrder ESMarketOrder4;
    /// <summary>Delivers all that is ready, and accepts all that waits: it costs nothing.</summary>
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    /// <summary>In the button's place while there is nothing to do.</summary>
    [Bind("Panel/E_Hint")] public Label E_Hint;
    [Bind("Panel/EG_Guide")] public Node EG_Guide;
}

/// <summary>The market's orders, how well known it is, and what orders that brings.</summary>
sealed class UIMarket : WindowModel<UIMarketViewComponent>
{
    /// <summary>Popularity: fills once for each level that is won.</summary>
    public WidgetLevelUpProgressImage popularity;
    /// <summary>What the cards show, from above.</summary>
    public readonly List<MarketOrder?> rows = [];
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

[AUIEvent(typeof(UIMarket), "UI_Market")]
sealed class UIMarketEventHandler : AUIEventHandler<UIMarket>
{
    protected override void RegisterUIEvent(UIMarket self)
    {
        var (market, bar) = (MarketHelper.GetComponent(self.DomainScene()), self.View.ESLevelProgressBar.View.E_Progress);
        self.popularity = self.AddChild<WidgetLevelUpProgressImage, Image, int, float>(bar, market.curLevelId, market.GetProgress());
        self.popularity.oneLevelUpAction = () =>
        {
            self.ShowLevel();
            UIUtil.Jump(self.View.E_Level.Node);
        };
        self.View.ESGetBtn.AddListener(() => self.OnPress(self.Ready()));
        foreach (var card in self.Cards()) card.View.E_Ready.AddListener(() => self.OnPress([card]));
    }

    protected override void Show(UIMarket self, Entity? contextData)
    {
        self.rows.Clear();
        self.Refresh();
    }
}

static class UIMarketSystem
{
    internal static ESMarketOrder[] Cards(this UIMarket self) => [self.View.ESMarketOrder1, self.View.ESMarketOrder2, self.View.ESMarketOrder3, self.View.ESMarketOrder4];

    internal static void ShowLevel(this UIMarket self) => self.View.E_Level.Text = $"{self.popularity.currentLevel}";

    public static void Refresh(this UIMarket self)
    {
        var (view, market) = (self.View, MarketHelper.GetComponent(self.DomainScene()));
        self.ShowLevel();
        self.popularity.RefreshProgress(market.curLevelId, market.GetProgress()).Forget();
        var level = market.GetCurPopularityLevel()!;
        view.E_Eep.Text = level.NeedExp == 0 ? L10NHelper.Text("market/top") : $"{market.exp}/{level.NeedExp}";
        Label[] chances = [view.E_Random1, view.E_Random2, view.E_Random3, view.E_Random4];
        for (int i = 0; i < chances.Length; i++) chances[i].Text = $"{level.ProbabilityList[i] * 100:G7}%";

        self.rows.KeepPlaces(market.list);
        var cards = self.Cards();
        for (int i = 0; i < cards.Length; i++)
        {
            var order = self.rows.ElementAtOrDefault(i);      // between a delivery and the next order there is one less
            cards[i].SetActive(order != null);
            if (order != null) cards[i].Load(order);
        }
        self.RefreshButton();
    }

    internal static List<ESMarketOrder> Ready(this UIMarket self) => [.. self.Cards().Where(static card => card.View.uiTransform.Active && card.data.CanComplete())];

    static void RefreshButton(this UIMarket self)
    {
        var (view, orders) = (self.View, MarketHelper.GetComponent(self.DomainScene()).list);
        int ready = orders.Count(MarketOrderSystem.CanComplete), waiting = orders.Count(static order => !order.accept);
        view.ESGetBtn.SetActive(ready + waiting > 0);
        view.ESGetBtn.View.E_GetText.SetTextByKey(ready > 1 ? "market/deliver-all" : ready == 1 ? "market/deliver" : waiting > 1 ? "market/accept-all" : "market/accept");
        view.E_Hint.SetActive(ready + waiting == 0);
        bool wanted = waiting > 0 && !self.HasReached(GameStatsType.HasAcceptOrder);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    /// <summary>Also accepts all that waits, and so what comes in the place of an order that was delivered.</summary>
    internal static void OnPress(this UIMarket self, List<ESMarketOrder> ready)
    {
        if (ready.Count > 0) self.Deliver(ready);
        else AudioHelper.Click();
        self.Reach(GameStatsType.HasAcceptOrder);
        foreach (var order in MarketHelper.GetComponent(self.DomainScene()).list) if (!order.accept) order.Accept();
    }

    static void Deliver(this UIMarket self, List<ESMarketOrder> ready)
    {
        AudioHelper.Money();
        var seeds = ready.Where(static card => card.data.rewardItemId != 0).CountBy(static card => card.data.rewardItemId)
            .Select(static seed => new ItemCount { itemId = seed.Key, count = seed.Value, rewardType = ERewardType.Prop }).ToList();
        if (seeds.Count > 0) ItemHelper.ShowUIGetItems(seeds, seen: true).Forget();      // the cards have shown them
        foreach (var card in ready) card.Deliver();
    }
}
