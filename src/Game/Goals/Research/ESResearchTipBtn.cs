namespace Varnholt;

sealed class ESResearchTipBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchTipBtn")] public Button E_ResearchTipBtn;
}

/// <summary>Reminds of what could be researched, some minutes after the player was last busy with such things.</summary>
sealed class ESResearchTipBtn : Widget<ESResearchTipBtnViewComponent> { public WrapOnceTimer timer; }

static class ESResearchTipBtnSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESResearchTipBtn self)
    {
        self.timer = WrapOnceTimerFactory.NewChild(self);
        self.View.E_ResearchTipBtn.AddListener(self.OnBtn);
        self.Start();
    }

    /// <summary>
    /// The reminder is away and comes back after its interval. The windows of research, seeds, bag and water tower call
    /// this when they close.
    /// </summary>
    public static void Start(this ESResearchTipBtn self)
    {
        self.timer.Stop();
        if (self.CanStart())
            self.timer.Start(TimerInvokeType.ESResearchTipTimer, Config.TbSideBarInformationConfig.SideBarTipInformationInterval * 1000);
        self.Refresh();
    }

    [Invoke(TimerInvokeType.ESResearchTipTimer)] public static void ESResearchTipBtnTimer(ESResearchTipBtn self) => self.Refresh();

    static bool CanStart(this ESResearchTipBtn self) =>
        ResearchHelper.GetComponent(self.DomainScene()) is { featureComponent.active: true } research && !research.IsAllResearchItemMax();

    /// <summary>Whoever has never opened the research is led there by a finger instead.</summary>
    static void Refresh(this ESResearchTipBtn self) =>
        self.SetActive(!self.timer.HasTimer() && self.CanStart()
        && self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickResearchBtn));

    static void OnBtn(this ESResearchTipBtn self)
    {
        self.Start();
        AudioHelper.Click();
        UIHelper.Show<UIGuideResearch>();
    }
}

sealed class UIGuideResearchViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Invites to research.</summary>
sealed class UIGuideResearch : WindowModel<UIGuideResearchViewComponent>;

[AUIEvent(typeof(UIGuideResearch), "UI_GuideResearch")]
sealed class UIGuideResearchEventHandler : AUIEventHandler<UIGuideResearch>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIGuideResearch self) => self.View.ESGetBtn.AddListener(() =>
    {
        UIHelper.Show<UIResearch>();
        UIHelper.Hide<UIGuideResearch>();
    });
}
