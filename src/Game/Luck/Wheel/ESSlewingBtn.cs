namespace Varnholt;

sealed class ESSlewingBtnViewComponent : ViewComponent
{
    [Bind("E_SlewingButton")] public Button E_SlewingButton;
    [Bind("E_SlewingButton/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the lucky wheel, as long as there are spins left today.</summary>
sealed class ESSlewingBtn : Widget<ESSlewingBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESSlewingBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESSlewingBtn self) => self.View.E_SlewingButton.AddListener(self.OnOpenLuckyTurntable);

    [Redraw]
    public static void Refresh(this ESSlewingBtn self)
    {
        var wheel = self.DomainScene().GetComponent<TurntableComponent>();
        self.SetActive(wheel.hasUnlock && wheel.HasTimes());
        bool hint = wheel.hasUnlock && !self.HasReached(GameStatsType.HasClickTurntableBtn);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnOpenLuckyTurntable(this ESSlewingBtn self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickTurntableBtn);
        self.Refresh();
        UIHelper.Show<UILuckyTurntable>();
    }

    [Event]
    public static void TurntableUnlockEventUIMainRefresh(EntityScene scene, TurntableUnlockEvent a) => MainScreen.Refresh<ESSlewingBtn>();
    [Event]
    public static void ResetDailyTimesEventUIMainRefresh(EntityScene scene, TurntableResetDailyTimesEvent a) =>
        MainScreen.Refresh<ESSlewingBtn>();
}
