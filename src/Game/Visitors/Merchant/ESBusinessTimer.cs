namespace Varnholt;

sealed class ESBusinessTimerViewComponent : ViewComponent
{
    [Bind("E_Timer")] public Label E_Timer;
    [Bind("ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("ES_GetBtn")] public ESGetBtn ESGetBtn;
}
/// <summary>Tells when the merchant comes again, and calls him back at once.</summary>
sealed class ESBusinessTimer : Widget<ESBusinessTimerViewComponent>
{
    public BusinessComponent? data;
    /// <summary>It drives where the sign lies, which comes only when it has gone.</summary>
    public Node van;
    public long shownTime;
}

static class ESBusinessTimerSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESBusinessTimer self)
    {
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnGet);
    }

    public static void ShowWindow(this ESBusinessTimer self, BusinessComponent data, Node van)
    {
        (self.data, self.van) = (data, van);
        self.Refresh();
    }

    public static void Refresh(this ESBusinessTimer self)
    {
        if (self.data == null) return;
        self.SetActive(self.data.reappearTimer.HasTimer() && self.data.CanSpawn() && !self.van.Active);
        self.View.ESAdBtn.SetActive(true);
        self.View.ESGetBtn.SetActive(!AdComponent.Instance.IsRewardAdEnable());
        self.RefreshTimeText();
    }

    [Update]
    public static void RefreshTimeText(this ESBusinessTimer self)
    {
        if (self.data is not { reappearTimer: { hasTimer: true } timer } || self.shownTime == timer.restTime) return;
        self.shownTime = timer.restTime;
        self.View.E_Timer.Text = TimeFormat.MinuteSecondFormat(timer.restTime / 1000d);
    }

    static void OnAd(this ESBusinessTimer self)
    {
        if (!self.data!.reappearTimer.HasTimer()) return;
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.BusinessmanCooldownSkipAdReward, Config.TbDesignEventConfig.BusinessmanCooldownSkipAd,
            self.data.FinishReappear);
    }

    static void OnGet(this ESBusinessTimer self)
    {
        if (!self.data!.reappearTimer.HasTimer()) return;
        AudioHelper.Click();
        self.data.FinishReappear();
    }

    [Refresh]
    public static void AdCountRefreshEventBusinessTimerRefresh(EntityScene scene, AdCountRefreshEvent a) =>
        scene.GetComponent<WorldComponent>()?.GetCurrent()?.GetComponent<BusinessComponent>()
        .GetComponent<BusinessComponentView>()?.businessTimer.Refresh();
}
