namespace Varnholt;

sealed class UINewProducerUnlockViewComponent : ViewComponent
{
    [Bind("Panel/Bg/E_Paper")] public Cover E_Paper;
    [Bind("Panel/Bg/E_Name")] public Label E_Name;
    [Bind("Panel/Bg/E_Desc")] public Label E_Desc;
    [Bind("Panel/Bg/EG_UnlockItem/E_Icon")] public Image E_Icon;
    [Bind("Panel/Bg/ES_MoneyText")] public ESMoneyText ESMoneyText;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Celebrates a plot that was just planted: what grows there, and what a fruit of it sells for.</summary>
sealed class UINewProducerUnlock : WindowModel<UINewProducerUnlockViewComponent> { public Producer data; }

/// <summary>The card has been closed.</summary>
struct Wait_UIUINewProducerUnlockHide : IWaitType { public int Error { get; set; } }

[AUIEvent(typeof(UINewProducerUnlock), "UI_NewProducerUnlock")]
sealed class UINewProducerUnlockEventHandler : AUIEventHandler<UINewProducerUnlock>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    /// <summary>For the name, the picture and the price.</summary>
    const float Seconds = 2.2f;

    /// <summary>It comes with each bed, so any press closes it.</summary>
    protected override void RegisterUIEvent(UINewProducerUnlock self)
    {
        self.View.E_Paper.Clicked += () => WindowKeys.Leave(self.View.uiTransform);
        self.View.ESGetBtn.AddListener(() =>
        {
            AudioHelper.Click();
            UIHelper.Hide<UINewProducerUnlock>();
            self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickGreat);
        });
    }

    protected override void Show(UINewProducerUnlock self, Entity? contextData)
    {
        if (contextData is not Producer { DocItem: { } item } plot) return;
        self.data = plot;
        self.View.E_Name.SetTextByKey(item.ItemName);
        self.View.E_Icon.Override = self.View.E_Icon.Stage.Assets.Sprite(item.BigSpritePath, self);
        self.View.ESMoneyText.SetText(NumericalCalculationComponent.Instance.GetProducerIncome(plot));
        // The same crop grows further in for far less.
        if (NumericalCalculationComponentProducerSystem.GetRingFactor(plot) is { } times) self.View.E_Desc.SetTextByKey("farm/ring", NumberUnitConversion.ToUnit(times));
        else self.View.E_Desc.SetTextByKey("farm/planted");
        if (self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickGreat)) Leave(self).Forget();
    }

    /// <summary>Who knows the card need not press any more. A hand that was about to must not reach the farm instead.</summary>
    static async Task Leave(UINewProducerUnlock self)
    {
        if (await self.DomainScene().GetComponent<UIComponent>().HideAfter(self.Window, Seconds)) Global.Instance.Stage.Pointer.Rest(WindowTurns.Surprise);
    }

    protected override void HideWindow(UINewProducerUnlock self) =>
        self.DomainScene().GetComponent<ObjectWait>().Notify(new Wait_UIUINewProducerUnlockHide());
}

static class UINewProducerUnlockEvents
{
    [Event]
    public static void UnlockFirstProducerShowUI(EntityScene scene, ProducerManualAvailableEvent a)
    {
        if (a.data.IsManualAvailable()) UIHelper.Show<UINewProducerUnlock>(a.data);
    }
}
