namespace Varnholt;

/// <summary>The hall, the crates of its orders, and the board that tells how well known the market is.</summary>
[DrawnAs("FarmMarket")]
sealed class MarketComponentView : Entity, IAwake
{
    public MarketComponent data;
    public Node templateTransform;
    [Bind("TradeMarket")] public Node marketTransform;
    [Bind("3DCanvas")] public Node wrapCanvas;
    /// <summary>What is written on the board, until an order calls there.</summary>
    [Bind("3DCanvas/Fame")] public Node fame;
    [Bind("3DCanvas/Fame/Words/E_Level")] public Label levelText;
    [Bind("3DCanvas/Fame/Words/E_Exp")] public Label expText;
    [Bind("3DCanvas/E_Button")] public Button openButton;
    [Bind("3DCanvas/Orders")] public Node orderListContent;
    [Bind("3DCanvas/E_Deliver")] public Button deliverButton;
    /// <summary>An order can be accepted or delivered.</summary>
    [Bind("3DCanvas/E_RedDot")] public Node redDot;
    [Bind("3DCanvas/EG_Guild")] public Node openGuild;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

static class MarketComponentViewSystem
{
    /// <summary>The scenery that fills its place until it is built.</summary>
    public const string Yard = "market";

    [Load]
    public static async Task Load(this MarketComponentView self, Node place)
    {
        self.data = self.GetParent<MarketComponent>();
        self.templateTransform = place;
        self.openButton.AddListener(OnClick);
        self.deliverButton.AddListener(OnClick);
        foreach (var order in self.data.list) await self.AddOrder(order);
        self.Refresh();
    }

    public static async Task AddOrder(this MarketComponentView self, MarketOrder order) =>
        await Views.Add<MarketOrderView>(order,
        await self.DomainScene().GetComponent<TemplatePoolContainer>().FetchAsync(TemplateKey.市场订单, self.orderListContent));

    public static void Refresh(this MarketComponentView self)
    {
        self.marketTransform.Active = self.wrapCanvas.Active = self.data.IsUnlock();
        if (CurrentFarm.Filler(self.DomainScene(), Yard) is { } yard) yard.Active = !self.data.IsUnlock();
        self.levelText.Text = string.Format(TextFormat.levelFormat2, self.data.curLevelId);
        int need = self.data.GetCurPopularityLevel()?.NeedExp ?? 0;
        self.expText.SetActive(need > 0);
        self.expText.Text = $"{self.data.exp}/{need}";
        bool ready = self.data.list.Exists(MarketOrderSystem.CanComplete);
        self.deliverButton.SetActive(ready);
        self.fame.Active = !ready;
        self.redDot.Active = self.data.HasRedDot();
        bool accepted = self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasAcceptOrder);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, !accepted && self.data.IsUnlock() && self.data.HasRedDot(),
            EBeginnerGuideFingerType.UI3D, self.openGuild);
    }

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UIMarket>();
    }
}

/// <summary>An order in its crate.</summary>
[DrawnAs("市场订单")]
sealed class MarketOrderView : Entity, IAwake, IDestroy, IFruitPlace
{
    public MarketOrder data;
    public Node templateTransform;
    [Bind("E_Bg/E_OrderIcon")] public Image orderIcon;
    [Bind("E_Bg/E_Text")] public Label progressText;
    /// <summary>The same from afar.</summary>
    [Bind("E_Bg/E_Bar/E_Fill")] public Image progressBar;
    [Bind("E_Bg/E_Level")] public Label levelText;
    Node IFruitPlace.FruitPlace => orderIcon.Node;
}

static class MarketOrderViewSystem
{
    [Destroy]
    public static void MarketOrderViewDestroySystem(MarketOrderView self)
    {
        if (self.templateTransform.IsLive()) TemplatePool.Recycle(self.templateTransform);
    }

    [Load]
    public static void Load(this MarketOrderView self, Node card)
    {
        self.data = self.GetParent<MarketOrder>();
        self.templateTransform = card;
        self.Refresh();
    }

    public static void Refresh(this MarketOrderView self)
    {
        self.progressText.Text = $"{self.data.curCount}/{self.data.GetTotalCount()}";
        self.progressBar.Fill = self.data.curCount / (float)self.data.GetTotalCount();
        self.levelText.Text = string.Format(TextFormat.levelFormat2, self.data.levelId);
        self.orderIcon.Sprite = self.orderIcon.Stage.Assets.Sprite(self.data.GetPicture(), self);
    }
}

/// <summary>What is drawn anew when something happens at the market.</summary>
static class MarketEvents
{
    static void Refresh(MarketComponent market)
    {
        market.GetComponent<MarketComponentView>()?.Refresh();
        UIHelper.Visible<UIMarket>()?.Refresh();
        MainScreen.Refresh<ESMarketBtn>();
    }

    static void Refresh(MarketOrder order)
    {
        order.GetComponent<MarketOrderView>()?.Refresh();
        Refresh(order.Market);
    }

    /// <summary>A new order may be payable or not any more.</summary>
    [Refresh]
    public static void GemRefreshEventMarketViewRefresh(EntityScene scene, GemRefreshEvent a) =>
        UIHelper.Visible<UIMarket>()?.Refresh();

    [Event] public static void MarketComponentUnlockEventViewRefresh(EntityScene scene, MarketComponentUnlockEvent a) => Refresh(a.data);
    [Event] public static void MarketComponentAddExpEventViewRefresh(EntityScene scene, MarketComponentAddExpEvent a) => Refresh(a.data);
    [Event] public static void MarketComponentLevelUpEventViewRefresh(EntityScene scene, MarketComponentLevelUpEvent a) => Refresh(a.data);

    [Event]
    public static async Task MarketOrderSpawnEventViewRefresh(EntityScene scene, MarketOrderSpawnEvent a)
    {
        if (a.data.GetComponent<MarketComponentView>() is { } view) await view.AddOrder(a.child);
        Refresh(a.data);
    }

    [Event] public static void MarketOrderRefreshEventViewRefresh(EntityScene scene, MarketOrderRefreshEvent a) => Refresh(a.child);
    [Event] public static void MarketOrderAcceptEventViewRefresh(EntityScene scene, MarketOrderAcceptEvent a) => Refresh(a.data);
    [Event] public static void MarketOrderFinishEventViewRefresh(EntityScene scene, MarketOrderFinishEvent a) => Refresh(a.data);

    [Event]
    public static void MarketOrderAddProgressEventViewRefresh(EntityScene scene, MarketOrderAddProgressEvent a)
    {
        if (a.data.GetComponent<MarketOrderView>() is { } view)
        {
            view.Refresh();
            UIUtil.Jump(view.orderIcon.Node);
        }
        Refresh(a.data.Market);
    }
}
