namespace Varnholt;

sealed class ESProductionLineAvailableInfoViewComponent : ViewComponent
{
    [Bind("E_AvailableLayout")] public Image E_AvailableLayout;
    [Bind("E_AvailableLayout/ES_TimeText")] public ESTimeText ESTimeText;
    [Bind("E_AvailableLayout/ES_ProgressBarBuilding")] public ESProgressBar ESProgressBarBuilding;
    [Bind("E_AvailableLayout/ES_AdSkipBtn")] public ESAdSkipBtn ESAdSkipBtn;
    [Bind("E_AvailableLayout/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("E_AvailableLayout/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>
/// Tells how long a line is still being built, can shorten that, and at the end lets the player take it into use. For
/// lines that need time.
/// </summary>
sealed class ESProductionLineAvailableInfo : Widget<ESProductionLineAvailableInfoViewComponent>
{
    public ProductionLine data;
    /// <summary>The rest that it shows, in milliseconds.</summary>
    public long shown;
}

static class ESProductionLineAvailableInfoSystem
{
    const float Shrinking = .3f;

    [Bound]
    public static void RegisterUIEvent(this ESProductionLineAvailableInfo self)
    {
        self.View.ESAdSkipBtn.AddListener(self.OnAd);
        self.View.ESGemBtn.AddListener(self.OnGem);
        self.View.ESGetBtn.AddListener(() => self.OnGet().Forget());
    }

    public static void ShowWindow(this ESProductionLineAvailableInfo self, ProductionLine line)
    {
        self.data = line;
        self.Refresh();
    }

    [Update]
    public static void ESProductionLineAvailableInfoUpdateSystem(ESProductionLineAvailableInfo self)
    {
        if (self.data != null && self.Build().actionTimer.restTime != self.shown) self.Refresh();
    }

    static AvailableComponent Build(this ESProductionLineAvailableInfo self) => self.data.GetComponent<AvailableComponent>();

    public static void Refresh(this ESProductionLineAvailableInfo self)
    {
        var (view, build) = (self.View, self.Build());
        self.shown = build.actionTimer.restTime;
        self.SetActive(self.data.IsUnlock() && !self.data.IsManualAvailable());
        view.E_AvailableLayout.SetActive(build.HasTimer());
        view.ESGetBtn.SetActive(!build.HasTimer());
        if (!build.HasTimer()) return;
        view.ESTimeText.SetText(ETimeFormatType.Five, self.shown / 1000d);
        view.ESProgressBarBuilding.SetFillAmount(1 - build.actionTimer.GetProgress(), anim: true);
        view.ESAdSkipBtn.SetActive(AdComponent.Instance.IsRewardAdEnable());
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, AvailableHelper.CanAvailableByCurrency(build),
            build.currencyInfo.value);
    }

    static void OnAd(this ESProductionLineAvailableInfo self)
    {
        AudioHelper.Click();
        string name = Config.TbDesignEventConfig.ProductionLineAvailable;
        AdHelper.ShowRewarded(name, name, () => { self.data.OnAdAvailable(); self.Refresh(); });
    }

    static void OnGem(this ESProductionLineAvailableInfo self)
    {
        AudioHelper.Click();
        self.data.OnGemAvailable();
        self.Refresh();
    }

    /// <summary>The button is gone before the line comes to life.</summary>
    static async Task OnGet(this ESProductionLineAvailableInfo self)
    {
        AudioHelper.Click();
        var node = self.View.uiTransform;
        var going = node.ScaleTo(Vector2.Zero, Shrinking);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(Shrinking * 1000);
        self.data.ManualAvailable();
        if (self.IsDisposed) return;
        self.Refresh();
        going.Kill();
        node.Scale = Vector2.One;
    }
}
