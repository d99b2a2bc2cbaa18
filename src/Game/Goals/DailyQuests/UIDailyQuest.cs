namespace Varnholt;

sealed class UIDailyQuestViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;

    [Bind("Panel/E_DailyButton")] public Button E_DailyButton;
    [Bind("Panel/E_DailyButton/E_DailyActiveBg")] public Image E_DailyActiveBg;
    [Bind("Panel/E_DailyButton/E_DailyRedDot")] public Image E_DailyRedDot;
    [Bind("Panel/EG_Daily")] public Node EG_Daily;
    [Bind("Panel/EG_Daily/ES_DailyQuestRewardBar")] public ESDailyQuestRewardBar ESDailyQuestRewardBar;
    [Bind("Panel/EG_Daily/ES_DailyQuest")] public ESDailyQuest ESDailyQuest;

    [Bind("Panel/E_WeeklyButton")] public Button E_WeeklyButton;
    [Bind("Panel/E_WeeklyButton/E_WeeklyActiveBg")] public Image E_WeeklyActiveBg;
    [Bind("Panel/E_WeeklyButton/E_WeekRedDot")] public Image E_WeekRedDot;
    [Bind("Panel/EG_Week")] public Node EG_Week;
    [Bind("Panel/EG_Week/ES_WeeklyQuestRewardBar")] public ESDailyQuestRewardBar ESWeeklyQuestRewardBar;
    [Bind("Panel/EG_Week/ES_WeelQuest")] public ESDailyQuest ESWeelQuest;
}

/// <summary>The quests of the day and of the week, a page each. It opens where something waits, else on the page that was open last.</summary>
sealed class UIDailyQuest : WindowModel<UIDailyQuestViewComponent> { public DailyQuestType dailyQuestType; }

[AUIEvent(typeof(UIDailyQuest), "UI_DailyQuest")]
sealed class UIDailyQuestEventHandler : AUIEventHandler<UIDailyQuest>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIDailyQuest self)
    {
        var view = self.View;
        view.ESDailyQuestRewardBar.Show(DailyQuestType.Daily);
        view.ESDailyQuest.dailyQuestType = DailyQuestType.Daily;
        view.ESWeeklyQuestRewardBar.Show(DailyQuestType.Weekly);
        view.ESWeelQuest.dailyQuestType = DailyQuestType.Weekly;
        view.E_DailyButton.AddListener(() => self.Turn(DailyQuestType.Daily));
        view.E_WeeklyButton.AddListener(() => self.Turn(DailyQuestType.Weekly));
    }

    protected override void Show(UIDailyQuest self, Entity? contextData)
    {
        var quests = self.DomainScene().GetComponent<DailyQuestComponent>();
        var other = self.dailyQuestType == DailyQuestType.Daily ? DailyQuestType.Weekly : DailyQuestType.Daily;
        if (!quests.HasCanFinish(self.dailyQuestType) && quests.HasCanFinish(other)) self.dailyQuestType = other;
        self.Refresh();
    }
}

static class UIDailyQuestSystem
{
    /// <summary>How far the tabs stand above the panel's lower edge: the one of the open page is pulled out.</summary>
    const float Out = 70, In = 100;

    internal static void Turn(this UIDailyQuest self, DailyQuestType to)
    {
        self.dailyQuestType = to;
        self.Refresh();
    }

    public static void Refresh(this UIDailyQuest self)
    {
        var view = self.View;
        self.RefreshPage(DailyQuestType.Daily, view.E_DailyButton, view.E_DailyActiveBg, view.EG_Daily, view.ESDailyQuest,
            view.ESDailyQuestRewardBar);
        self.RefreshPage(DailyQuestType.Weekly, view.E_WeeklyButton, view.E_WeeklyActiveBg, view.EG_Week, view.ESWeelQuest,
            view.ESWeeklyQuestRewardBar);
        self.RefreshRedDot();
    }

    static void RefreshPage(this UIDailyQuest self, DailyQuestType type, Button tab, Image chosen, Node page, ESDailyQuest quests,
        ESDailyQuestRewardBar bar)
    {
        bool open = self.dailyQuestType == type;
        var place = tab.Node.Box!;
        place.Offset = place.Offset with { Y = open ? Out : In };
        chosen.SetActive(open);
        page.SetActive(open);
        if (!open) return;
        quests.Refresh();
        bar.Refresh();
    }

    public static ESDailyQuestRewardBar BarOf(this UIDailyQuest self, DailyQuestType type) =>
        type == DailyQuestType.Daily ? self.View.ESDailyQuestRewardBar : self.View.ESWeeklyQuestRewardBar;

    static void RefreshRedDot(this UIDailyQuest self)
    {
        var quests = self.DomainScene().GetComponent<DailyQuestComponent>();
        self.View.E_DailyRedDot.SetActive(quests.HasCanFinish(DailyQuestType.Daily));
        self.View.E_WeekRedDot.SetActive(quests.HasCanFinish(DailyQuestType.Weekly));
    }

    [Update]
    public static void UIDailyQuestUpdateSystem(UIDailyQuest self)
    {
        if (UIHelper.Visible<UIDailyQuest>() != null) self.View.ESDailyQuestRewardBar.RefreshTime();
    }

    [Event]
    public static void DailyQuestAddProgressEventUIDailyQuestRefresh(EntityScene scene, DailyQuestAddProgressEvent a)
    {
        if (a.data.IsMax()) MainScreen.Refresh<ESDailyQuestBtn>();
        if (UIHelper.Visible<UIDailyQuest>() is not { } self) return;
        self.View.ESDailyQuest.RefreshQuest(a.data);
        self.View.ESWeelQuest.RefreshQuest(a.data);
        if (a.data.IsMax()) self.RefreshRedDot();
    }

    [Event]
    public static void DailyQuestFinishEventUIDailyQuestRefresh(EntityScene scene, DailyQuestFinishEvent a)
    {
        MainScreen.Refresh<ESDailyQuestBtn>();
        if (UIHelper.Visible<UIDailyQuest>() is not { } self) return;
        self.View.ESDailyQuestRewardBar.Refresh();
        self.View.ESWeeklyQuestRewardBar.Refresh();
        self.RefreshRedDot();
        if (a.data == null) return;
        self.View.ESDailyQuest.RefreshQuest(a.data);
        self.View.ESWeelQuest.RefreshQuest(a.data);
    }

    [Event]
    public static void DailyQuestResetEventUIDailyQuestRefresh(EntityScene scene, DailyQuestResetEvent a)
    {
        MainScreen.Refresh<ESDailyQuestBtn>();
        UIHelper.Visible<UIDailyQuest>()?.Refresh();
    }
}
