namespace Varnholt;

sealed class UINewProducerUnlockViewComponent : ViewComponent
{
    [Bind("Panel/Bg/E_Name")] public Label E_Name;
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

    protected override void RegisterUIEvent(UINewProducerUnlock self) => self.View.ESGetBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Hide<UINewProducerUnlock>();
        self.Reach(GameStatsType.HasClickGreat);
    });

    protected override void Show(UINewProducerUnlock self, Entity? contextData)
    {
        if (contextData is not Producer { DocItem: { } item } plot) return;
        self.data = plot;
        self.View.E_Name.SetTextByKey(item.ItemName);
        self.View.E_Icon.Override = self.View.E_Icon.Stage.Assets.Sprite(item.BigSpritePath, self);
        self.View.ESMoneyText.SetText(NumericalCalculationComponentProducerSystem.GetLastingPrice(plot));
    }

    protected override void HideWindow(UINewProducerUnlock self) =>
        self.DomainScene().GetComponent<ObjectWait>().Notify(new Wait_UIUINewProducerUnlockHide());
}

static class UINewProducerUnlockEvents
{
    [Event(5)]
    public static void UnlockFirstProducerShowUI(EntityScene scene, ProducerManualAvailableEvent a)
    {
        if (a.data.IsManualAvailable()) UIHelper.Show<UINewProducerUnlock>(a.data);
    }
}
