namespace Varnholt;

sealed class ESTurnTableTipBtnViewComponent : ViewComponent
{
    [Bind("E_TurnTableTipBtn")] public Button E_TurnTableTipBtn;
}

/// <summary>Reminds of the lucky wheel some minutes after it was last thought of.</summary>
sealed class ESTurnTableTipBtn : Widget<ESTurnTableTipBtnViewComponent> { public WrapOnceTimer timer; }

static class ESTurnTableTipBtnSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESTurnTableTipBtn self)
    {
        self.timer = WrapOnceTimerFactory.NewChild(self);
        self.View.E_TurnTableTipBtn.AddListener(self.OnBtn);
        self.Start();
    }

    /// <summary>The reminder is away and comes back after its interval, if there are spins left.</summary>
    public static void Start(this ESTurnTableTipBtn self)
    {
        self.timer.Stop();
        if (self.CanStart())
            self.timer.Start(TimerInvokeType.ESTurntableTipTimer, Config.TbSideBarInformationConfig.SideBarTipInformationInterval * 1000);
        self.Refresh();
    }

    [Invoke(TimerInvokeType.ESTurntableTipTimer)] public static void ESTurnTableTipBtnTimer(ESTurnTableTipBtn self) => self.Refresh();

    static bool CanStart(this ESTurnTableTipBtn self) =>
        self.DomainScene().GetComponent<TurntableComponent>() is { hasUnlock: true } wheel && wheel.HasTimes();

    static void Refresh(this ESTurnTableTipBtn self) =>
        self.SetActive(self.CanStart() && !self.timer.HasTimer() && self.HasReached(GameStatsType.HasClickTurntableBtn));

    static void OnBtn(this ESTurnTableTipBtn self)
    {
        self.Start();
        AudioHelper.Click();
        UIHelper.Show<UIGuideSpin>();
    }
}

sealed class UIGuideSpinViewComponent : ViewComponent
{
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Invites to the wheel.</summary>
sealed class UIGuideSpin : WindowModel<UIGuideSpinViewComponent>;

[AUIEvent(typeof(UIGuideSpin), "UI_GuideSpin")]
sealed class UIGuideSpinEventHandler : AUIEventHandler<UIGuideSpin>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIGuideSpin self) => self.View.ESGetBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Show<UILuckyTurntable>();
        UIHelper.Hide<UIGuideSpin>();
    });
}
