namespace Varnholt;

sealed class ESAdvancedResearchViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/Best")] public BestMark best;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the map of advanced research.</summary>
sealed class ESAdvancedResearch : Widget<ESAdvancedResearchViewComponent>, IFollowsWallet
{
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    /// <summary>What the finger leads to, and for how many seconds it has done so.</summary>
    public AdvancedResearchItem? step;
    public float led;
}

static class ESAdvancedResearchSystem
{
    [Bound] public static void RegisterUIEvent(this ESAdvancedResearch self) => self.View.E_Button.AddListener(self.OnClick);

    /// <summary>Seconds after which the finger has been seen: who does not follow it has something better to buy.</summary>
    const float Seen = 45;

    [Update]
    public static void ESAdvancedResearchUpdateSystem(ESAdvancedResearch self)
    {
        if (self.beginnerGuideFingerView?.templateObj is not { IsDestroyed: false, Shown: true } hand) return;
        self.led += hand.Stage.RealFrameSeconds;
        if (self.led >= Seen) self.Refresh();
    }

    /// <summary>A finger leads to each step until the train has a car; from then on the player knows the way.</summary>
    [Redraw]
    public static void Refresh(this ESAdvancedResearch self)
    {
        var map = AdvancedResearchHelper.GetComponent(self.DomainScene());
        self.SetActive(map.IsActive());
        self.View.best.Show(BargainsSystem.IsBest<AdvancedResearchItem>(self.DomainScene()));
        var next = map.IsActive() && map.LeadsOn() ? map.GetDefaultSelect() : null;
        if (next != null && next != self.step) (self.step, self.led) = (next, 0);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, next != null && self.led < Seen, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESAdvancedResearch self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickAdvancedResearch);
        self.Refresh();
        UIHelper.Show<UIAdvancedResearch>();
    }

    [Event]
    public static void AdvancedResearchFeatureActivateEventUIMainRefresh(EntityScene scene, AdvancedResearchFeatureActivateEvent a) => MainScreen.Refresh<ESAdvancedResearch>();

    [Event] public static void AdvancedResearchUpgradeEventUIMainRefresh(EntityScene scene, AdvancedResearchUpgradeEvent a) => MainScreen.Refresh<ESAdvancedResearch>();
    [Event] public static void BargainEventLabButtonRefresh(EntityScene scene, BargainEvent a) => MainScreen.Refresh<ESAdvancedResearch>();
    [Event] public static void AdvancedResearchCompleteEventUIMainRefresh(EntityScene scene, AdvancedResearchCompleteEvent a) => MainScreen.Refresh<ESAdvancedResearch>();
}
