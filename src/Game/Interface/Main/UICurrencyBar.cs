namespace Varnholt;

sealed class UICurrencyBarViewComponent : ViewComponent
{
    [Bind("ES_CurrencyBar")] public ESCurrencyBar ESCurrencyBar;
    /// <summary>Below the money, and only here: what windows sell is weighed by what there is.</summary>
    [Bind("ES_CurrencyBar/E_MoneyBg/ES_TotalIncomePerSecondInfo")] public ESTotalIncomePerSecondInfo ESTotalIncomePerSecondInfo;
    [Bind("ES_SettingBtn")] public ESSettingBtn ESSettingBtn;
}

/// <summary>The counters at the top, and the way to the settings.</summary>
sealed class UICurrencyBar : WindowModel<UICurrencyBarViewComponent>
{
    /// <summary>It lies in front of all windows, with the settings but without the counters.</summary>
    public bool isOtherRoot;
}

/// <summary>The bar is to come in front of all windows.</summary>
struct ShowCurrencyEvent;
/// <summary>It goes back behind them.</summary>
struct HideCurrencyEvent;

[AUIEvent(typeof(UICurrencyBar), "UI_CurrencyBar")]
sealed class UICurrencyBarEventHandler : AUIEventHandler<UICurrencyBar>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UICurrencyBar self)
    {
        self.View.ESSettingBtn.View.E_SettingButton.AddListener(OnSetting);
        var bar = self.View.ESCurrencyBar.View;
        foreach (var part in (ViewComponent[])[self.View.ESTotalIncomePerSecondInfo.View, bar.ESGemBar.View, bar.ESAdTicketBar.View,
            self.View.ESSettingBtn.View]) part.uiTransform.Add<Foreground>();
        bar.E_MoneyBg.Node.Add<Foreground>();
    }

    protected override void Show(UICurrencyBar self, Entity? contextData)
    {
        self.Refresh();
        self.RefreshPerSecondTotalIncome();
    }

    static void OnSetting()
    {
        AudioHelper.Click();
        UIHelper.Show<UISetting>();
    }
}

static class UICurrencyBarSystem
{
    public static void Refresh(this UICurrencyBar self) => self.View.ESCurrencyBar.Refresh(moneyActive: !self.isOtherRoot);

    public static void RefreshPerSecondTotalIncome(this UICurrencyBar self) => self.View.ESTotalIncomePerSecondInfo.Refresh();

    [Event]
    public static void ShowCurrencyEventUICurrencyBarRefresh(EntityScene scene, ShowCurrencyEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.MoveTo(UIWindowType.Other);
    [Event]
    public static void HideCurrencyEventUICurrencyBarRefresh(EntityScene scene, HideCurrencyEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.MoveTo(UIWindowType.Under);

    static void MoveTo(this UICurrencyBar self, UIWindowType layer)
    {
        self.isOtherRoot = layer == UIWindowType.Other;
        self.Window.UITransform!.SetParent(UIComponentSystem.GetTargetRoot(layer));
        self.Refresh();
    }

    // ---------- the wallet

    [Refresh]
    public static void MoneyRefreshEventEventUICurrencyRefresh(EntityScene scene, MoneyRefreshEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.Refresh();
    [Refresh]
    public static void GemRefreshEventEventUICurrencyRefresh(EntityScene scene, GemRefreshEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.Refresh();

    [Refresh]
    public static void AdCountRefreshEventUICurrencyRefresh(EntityScene scene, AdCountRefreshEvent a)
    {
        UIHelper.Get<UICurrencyBar>()?.Refresh();
        UIHelper.Get<UIAdvancedResearch>()?.RefreshCurrencyBar();
    }

    /// <summary>Now there is a way to more gems.</summary>
    [Event]
    public static void SeedStoreFeatureActivateEventUICurrencyRefresh(EntityScene scene, SeedStoreFeatureActivateEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.Refresh();

    // ---------- what the farm earns

    [Event(4)]
    public static void ProducerUnlockEventUICurrencyBarRefresh(EntityScene scene, ProducerUnlockEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();

    [Event(4)]
    public static void ProducerManualAvailableEventUICurrencyBarRefresh(EntityScene scene, ProducerManualAvailableEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();

    [Event(5)]
    public static void ProducerLevelUpEventUICurrencyBarRefresh(EntityScene scene, ProducerLevelUpEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();

    [Event(1)]
    public static void ProducerResetUpEventUICurrencyBarRefresh(EntityScene scene, ProducerResetEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();

    [Event]
    public static void SprinkleSliderAddEventUICurrencyBarRefresh(EntityScene scene, SprinkleSliderAddEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
    [Event]
    public static void SprinkleSliderLevelUpEventUICurrencyBarRefresh(EntityScene scene, SprinkleSliderLevelUpEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();

    [Event]
    public static void AdvancedResearchUpgradeEventUICurrencyBarRefresh(EntityScene scene, AdvancedResearchUpgradeEvent a) =>
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
}
