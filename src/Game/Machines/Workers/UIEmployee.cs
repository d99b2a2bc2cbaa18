namespace Varnholt;

sealed class UIEmployeeViewComponent : ViewComponent
{
    [Bind("Panel/ES_MoneyUnlock")] public ESMoneyUnlock ESMoneyUnlock;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
}

/// <summary>Offers the next worker: for money, or for an advertisement.</summary>
sealed class UIEmployee : WindowModel<UIEmployeeViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

[AUIEvent(typeof(UIEmployee), "UI_Employee")]
sealed class UIEmployeeEventHandler : AUIEventHandler<UIEmployee>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIEmployee self)
    {
        self.View.ESMoneyUnlock.AddListener(self.OnMoney);
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnGet);
    }

    protected override void Show(UIEmployee self, Entity? contextData) => self.Refresh();
}

static class UIEmployeeSystem
{
    static EmployeeComponent Workers(this UIEmployee self) => EmployeeHelper.GetComponent(self.DomainScene());

    internal static void Refresh(this UIEmployee self)
    {
        var (view, workers) = (self.View, self.Workers());
        bool can = workers.CanUnlock(), ad = workers.IsAdUnlock();
        view.ESMoneyUnlock.SetActive(can && !ad);
        if (can && !ad) view.ESMoneyUnlock.Refresh(workers.GetCostInfo());
        view.ESAdBtn.SetActive(ad);
        view.ESGetBtn.SetActive(ad && !AdComponent.Instance.IsRewardAdEnable());
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, workers.employees.Count == 0 && workers.CanCostUnlock(),
            EBeginnerGuideFingerType.UI, view.EG_Guild);
    }

    internal static void OnMoney(this UIEmployee self)
    {
        AudioHelper.Click();
        if (NumericHelper.CostCurrency(self.Workers().GetCostInfo())) self.Hire();
    }

    internal static void OnAd(this UIEmployee self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.EmployeeUnlockAdReward, Config.TbDesignEventConfig.EmployeeUnlockAd, self.Hire);
    }

    internal static void OnGet(this UIEmployee self)
    {
        AudioHelper.Click();
        self.Hire();
    }

    static void Hire(this UIEmployee self)
    {
        UIHelper.Hide<UIEmployee>();
        self.Workers().UnlockChild().Forget();
    }

    [Refresh]
    public static void MoneyRefreshEventEmployeeRefreshView(EntityScene scene, MoneyRefreshEvent a) =>
        UIHelper.Visible<UIEmployee>()?.Refresh();
}
