namespace Varnholt;

sealed class UIElectricPowerViewComponent : ViewComponent
{
    [Bind("Panel/E_InfoBtn")] public Button E_InfoBtn;
    [Bind("Panel/ES_SupplyAndConsumption")] public ESSupplyAndConsumption ESSupplyAndConsumption;
    [Bind("Panel/EG_PowerInfo/ES_PowerGenerationInfo")] public ESPowerGenerationInfo ESPowerGenerationInfo;
    [Bind("Panel/EG_PowerInfo/ES_PowerUsageInfo")] public ESPowerUsageInfo ESPowerUsageInfo;
}

/// <summary>How much electricity there is, and what makes and uses it.</summary>
sealed class UIElectricPower : WindowModel<UIElectricPowerViewComponent>;

[AUIEvent(typeof(UIElectricPower), "UI_ElectricPower")]
sealed class UIElectricPowerEventHandler : AUIEventHandler<UIElectricPower>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIElectricPower self) => self.View.E_InfoBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Show<UIElectricalInfo>();
    });

    /// <summary>What is asked for anew draws the window, too.</summary>
    protected override void Show(UIElectricPower self, Entity? contextData) => ElectricityHelper.RefreshUseValue(self.DomainScene());
}

static class UIElectricPowerSystem
{
    public static void Refresh(this UIElectricPower self)
    {
        var power = ElectricityHelper.GetComponent(self.DomainScene());
        self.View.ESSupplyAndConsumption.Refresh(power);
        self.View.ESPowerGenerationInfo.Refresh(power);
        self.View.ESPowerUsageInfo.Refresh(power);
    }

    [Event]
    public static void ElectricityComponentRefreshUsageValueEventUIElectricPowerRefresh(
        EntityScene scene, ElectricityComponentRefreshUsageValueEvent a) =>
        UIHelper.Visible<UIElectricPower>()?.Refresh();
}

sealed class UIElectricalInfoViewComponent : ViewComponent { [Bind("Panel/ES_GreatBtn")] public ESGreatBtn ESGreatBtn; }

/// <summary>Explains electricity.</summary>
sealed class UIElectricalInfo : WindowModel<UIElectricalInfoViewComponent>;

[AUIEvent(typeof(UIElectricalInfo), "UI_ElectricalInfo")]
sealed class UIElectricalInfoEventHandler : AUIEventHandler<UIElectricalInfo>
{
    public override UIWindowType WindowType => UIWindowType.Other;

    protected override void RegisterUIEvent(UIElectricalInfo self) => self.View.ESGreatBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Hide<UIElectricalInfo>();
    });
}
