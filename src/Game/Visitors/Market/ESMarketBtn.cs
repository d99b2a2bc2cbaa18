namespace Varnholt;

sealed class ESMarketBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>The way to the market. Its dot tells that an order can be delivered.</summary>
sealed class ESMarketBtn : Widget<ESMarketBtnViewComponent>, IShortcut
{
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    public bool IsNeeded { get; set; }
    public Node? Place => MarketHelper.GetComponent(this.DomainScene()) is var market && market.IsUnlock() ? market.GetComponent<MarketComponentView>()?.openButton?.Node : null;
}

static class ESMarketBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESMarketBtn self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESMarketBtn self)
    {
        var market = MarketHelper.GetComponent(self.DomainScene());
        self.SetActive(market.IsUnlock() && self.IsNeeded);
        self.View.E_RedDot.SetActive(market.list.Exists(MarketOrderSystem.CanComplete));
        self.RefreshGuide();
    }

    static void RefreshGuide(this ESMarketBtn self)
    {
        var done = self.DomainScene().GetComponent<GameStatsComponent>();
        bool wanted = !done.GetBool(GameStatsType.HasAcceptOrder) && !done.GetBool(GameStatsType.HasGoMarket);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    /// <summary>Straight in: nobody would see the way to the hall, and the farm would lie elsewhere afterwards.</summary>
    static void OnClick(this ESMarketBtn self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIMarket>();
        self.Reach(GameStatsType.HasGoMarket);
        self.RefreshGuide();
    }
}
