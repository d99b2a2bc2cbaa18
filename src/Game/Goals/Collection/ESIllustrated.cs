namespace Varnholt;

sealed class ESIllustratedViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the collection book. Its dot tells of discoveries that have not been claimed.</summary>
sealed class ESIllustrated : Widget<ESIllustratedViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESIllustratedSystem
{
    [Bound] public static void RegisterUIEvent(this ESIllustrated self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESIllustrated self)
    {
        var book = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<IllustratedComponent>();
        self.SetActive(book.IsActivate());
        self.View.E_RedDot.SetActive(book.HasRedDot());
        bool hint = book.IsActivate() && book.HasRedDot() && !self.HasReached(GameStatsType.HasClickIllusion);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESIllustrated self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickIllusion);
        self.Refresh();
        UIHelper.Show<UIIllustrated>();
    }

    [Event]
    public static void IllustratedFeatureActivateEventUIMainRefresh(EntityScene scene, IllustratedFeatureActivateEvent a) =>
        MainScreen.Refresh<ESIllustrated>();
    [Event]
    public static void IllustratedUnlockEventUIMainRefresh(EntityScene scene, IllustratedUnlockEvent a) =>
        MainScreen.Refresh<ESIllustrated>();
    [Event]
    public static void IllustratedGetRewardEventUIMainRefresh(EntityScene scene, IllustratedGetRewardEvent a) =>
        MainScreen.Refresh<ESIllustrated>();
}
