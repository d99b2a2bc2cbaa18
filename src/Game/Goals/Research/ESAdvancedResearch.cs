namespace Varnholt;

sealed class ESAdvancedResearchViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the map of advanced research. Its dot tells that something there can be paid.</summary>
sealed class ESAdvancedResearch : Widget<ESAdvancedResearchViewComponent>,
    IFollowsWallet { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESAdvancedResearchSystem
{
    [Bound] public static void RegisterUIEvent(this ESAdvancedResearch self) => self.View.E_Button.AddListener(self.OnClick);

    /// <summary>A finger leads to each step until there is a train; from then on the player knows the way.</summary>
    [Redraw]
    public static void Refresh(this ESAdvancedResearch self)
    {
        var map = AdvancedResearchHelper.GetComponent(self.DomainScene());
        self.SetActive(map.IsActive());
        self.View.E_RedDot.SetActive(map.IsActive() && map.HasRedDot(isMain: false));
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, map.IsActive() && map.LeadsOn(), EBeginnerGuideFingerType.UI,
            self.View.EG_Guide);
    }

    static void OnClick(this ESAdvancedResearch self)
    {
        AudioHelper.Click();
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickAdvancedResearch);
        self.Refresh();
        UIHelper.Show<UIAdvancedResearch>();
    }

    [Event]
    public static void AdvancedResearchFeatureActivateEventUIMainRefresh(EntityScene scene, AdvancedResearchFeatureActivateEvent a) =>
        MainScreen.Refresh<ESAdvancedResearch>();

    [Event]
    public static void AdvancedResearchUpgradeEventUIMainRefresh(EntityScene scene, AdvancedResearchUpgradeEvent a) =>
        MainScreen.Refresh<ESAdvancedResearch>();
    [Event]
    public static void AdvancedResearchCompleteEventUIMainRefresh(EntityScene scene, AdvancedResearchCompleteEvent a) =>
        MainScreen.Refresh<ESAdvancedResearch>();
}
