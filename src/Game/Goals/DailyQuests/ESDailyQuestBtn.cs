namespace Varnholt;

sealed class ESDailyQuestBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}

sealed class ESDailyQuestBtn : Widget<ESDailyQuestBtnViewComponent> { public BeginnerGuideFingerView? finger; }

static class ESDailyQuestBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESDailyQuestBtn self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESDailyQuestBtn self)
    {
        var quests = self.DomainScene().GetComponent<DailyQuestComponent>();
        self.SetActive(quests.IsActive());
        self.View.E_RedDot.SetActive(quests.HasCanFinish());
        self.RefreshGuide();
    }

    /// <summary>A finger shows the new quests, until the player has looked at them once.</summary>
    static void RefreshGuide(this ESDailyQuestBtn self)
    {
        var scene = self.DomainScene();
        bool wanted = scene.GetComponent<DailyQuestComponent>().IsActive() && !scene.HasReached(GameStatsType.HasClickDailyQuest);
        GuideFinger.Show(self, ref self.finger, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESDailyQuestBtn self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickDailyQuest);
        self.RefreshGuide();
        UIHelper.Show<UIDailyQuest>();
    }

    [Event] public static void DailyQuestFeatureActivateEventUIMainRefresh(EntityScene scene, DailyQuestAvailableEvent a) => MainScreen.Refresh<ESDailyQuestBtn>();
}
