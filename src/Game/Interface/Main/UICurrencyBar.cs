namespace Varnholt;

sealed class UICurrencyBarViewComponent : ViewComponent
{
    [Bind("ES_CurrencyBar")] public ESCurrencyBar ESCurrencyBar;
    [Bind("ES_SettingBtn")] public ESSettingBtn ESSettingBtn;
}

/// <summary>The counters at the top, and the way to the settings.</summary>
sealed class UICurrencyBar : WindowModel<UICurrencyBarViewComponent>;

[AUIEvent(typeof(UICurrencyBar), "UI_CurrencyBar")]
sealed class UICurrencyBarEventHandler : AUIEventHandler<UICurrencyBar>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UICurrencyBar self) => self.View.ESSettingBtn.View.E_SettingButton.AddListener(OnSetting);

    protected override Task ShowWindow(UICurrencyBar self, Entity? contextData)
    {
        self.Refresh();
        self.RefreshPerSecondTotalIncome();
        return Task.CompletedTask;
    }

    static void OnSetting()
    {
        AudioHelper.Click();
        UIHelper.Show<UISetting>();
    }
}

static class UICurrencyBarSystem
{
    public static void Refresh(this UICurrencyBar self) => self.View.ESCurrencyBar.Refresh();
    public static void RefreshPerSecondTotalIncome(this UICurrencyBar self) => self.View.ESCurrencyBar.View.ESTotalIncomePerSecondInfo.Refresh();
}

// ---------- the wallet

[Event]
sealed class MoneyRefreshEventEventUICurrencyRefresh : AQuickEvent<MoneyRefreshEvent>
{
    protected override void Do(EntityScene scene, MoneyRefreshEvent a) => UIHelper.Get<UICurrencyBar>()?.Refresh();
}

[Event]
sealed class GemRefreshEventEventUICurrencyRefresh : AQuickEvent<GemRefreshEvent>
{
    protected override void Do(EntityScene scene, GemRefreshEvent a) => UIHelper.Get<UICurrencyBar>()?.Refresh();
}

[Event]
sealed class AdCountRefreshEventUICurrencyRefresh : AQuickEvent<AdCountRefreshEvent>
{
    protected override void Do(EntityScene scene, AdCountRefreshEvent a) => UIHelper.Get<UICurrencyBar>()?.Refresh();
}

// ---------- what the farm earns

[Event]
sealed class ProducerUnlockEventUICurrencyBarRefresh : AQuickEvent<ProducerUnlockEvent>
{
    protected override void Do(EntityScene scene, ProducerUnlockEvent a) => UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
}

[Event]
sealed class ProducerManualAvailableEventUICurrencyBarRefresh : AQuickEvent<ProducerManualAvailableEvent>
{
    protected override void Do(EntityScene scene, ProducerManualAvailableEvent a) => UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
}

[Event]
sealed class ProducerLevelUpEventUICurrencyBarRefresh : AQuickEvent<ProducerLevelUpEvent>
{
    protected override void Do(EntityScene scene, ProducerLevelUpEvent a) => UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
}

[Event]
sealed class ProducerResetUpEventUICurrencyBarRefresh : AQuickEvent<ProducerResetEvent>
{
    protected override void Do(EntityScene scene, ProducerResetEvent a) => UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
}
