namespace Varnholt;

sealed class ESMarketBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>Leads to the market when there is something to do.</summary>
sealed class ESMarketBtn : Widget<ESMarketBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESMarketBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESMarketBtn self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESMarketBtn self)
    {
        self.SetActive(MarketHelper.GetComponent(self.DomainScene()).HasRedDot());
        self.RefreshGuide();
    }

    static void RefreshGuide(this ESMarketBtn self)
    {
        bool wanted = !self.HasReached(GameStatsType.HasAcceptOrder) && !self.HasReached(GameStatsType.HasGoMarket);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESMarketBtn self)
    {
        AudioHelper.Click();
        var scene = self.DomainScene();
        if (MarketHelper.GetComponent(scene).GetComponent<MarketComponentView>() is { } view)
            CameraHelper.MoveTo(scene, view.templateTransform);
        self.Reach(GameStatsType.HasGoMarket);
        self.RefreshGuide();
    }
}
