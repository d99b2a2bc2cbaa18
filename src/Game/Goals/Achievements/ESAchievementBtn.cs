namespace Varnholt;

sealed class ESAchievementBtnViewComponent : ViewComponent
{
    [Bind("E_AchievementButton")] public Button E_AchievementButton;
    [Bind("E_AchievementButton/E_RedDot")] public Image E_RedDot;
    [Bind("E_AchievementButton/EG_Guide")] public Node EG_Guide;
}

sealed class ESAchievementBtn : Widget<ESAchievementBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESAchievementBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESAchievementBtn self) => self.View.E_AchievementButton.AddListener(self.OnAchievement);

    /// <summary>A finger points to it until the player has pressed it once.</summary>
    [Redraw]
    public static void Refresh(this ESAchievementBtn self)
    {
        var achievements = AchievementHelper.GetComponent(self.DomainScene());
        self.SetActive(achievements.IsActivate());
        self.View.E_RedDot.SetActive(achievements.GetTotalRedDotCount() > 0);
        bool hint = achievements.IsActivate() && !self.HasReached(GameStatsType.HasClickAchievementBtn);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnAchievement(this ESAchievementBtn self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickAchievementBtn);
        self.Refresh();
        UIHelper.Show<UIAchievement>();
    }

    [Event]
    public static void AchievementActiveEventUIMainRefresh(EntityScene scene, AchievementActiveEvent a) =>
        MainScreen.Refresh<ESAchievementBtn>();
    [Event]
    public static void AchievementUnlockEventUIMainRefresh(EntityScene scene, AchievementUnlockEvent a) =>
        MainScreen.Refresh<ESAchievementBtn>();

    [Event]
    public static void AchievementLevelUpEventUIMainRefresh(EntityScene scene, AchievementLevelUpEvent a)
    {
        MainScreen.Refresh<ESAchievementBtn>();
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
    }
}
