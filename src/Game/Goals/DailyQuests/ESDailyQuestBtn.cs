namespace Varnholt;

sealed class ESDailyQuestBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the quests of the day and the week. Its dot tells that something can be claimed.</summary>
sealed class ESDailyQuestBtn : Widget<ESDailyQuestBtnViewComponent>;

static class ESDailyQuestBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESDailyQuestBtn self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESDailyQuestBtn self)
    {
        var quests = self.DomainScene().GetComponent<DailyQuestComponent>();
        self.SetActive(quests.IsActive());
        self.View.E_RedDot.SetActive(quests.HasCanFinish());
    }

    static void OnClick(this ESDailyQuestBtn self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIDailyQuest>();
    }

    [Event]
    public static void DailyQuestFeatureActivateEventUIMainRefresh(EntityScene scene, DailyQuestAvailableEvent a) =>
        MainScreen.Refresh<ESDailyQuestBtn>();
}
