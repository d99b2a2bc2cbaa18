namespace Varnholt;

sealed class UIProducerUpgradeViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/Bg/ES_ProducerUpgradeInfo")] public ESProducerUpgradeInfo ESProducerUpgradeInfo;
    [Bind("Panel/Bg/ES_SprinkleSlider")] public ESSprinkleSlider ESSprinkleSlider;
    [Bind("Panel/E_Title/E_Text")] public Label E_Text;
}

/// <summary>The card of a plot for which the one in the farm is too small: it has slides, or a giant crop has taken its place.</summary>
sealed class UIProducerUpgrade : WindowModel<UIProducerUpgradeViewComponent> { public bool isShow; }

[AUIEvent(typeof(UIProducerUpgrade), "UI_ProducerUpgrade")]
sealed class UIProducerUpgradeEventHandler : AUIEventHandler<UIProducerUpgrade>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    /// <param name="contextData">The plot; without one that which was planted last.</param>
    protected override void Show(UIProducerUpgrade self, Entity? contextData)
    {
        var plots = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>().producerDic.Values;
        var plot = contextData as Producer ?? plots.LastOrDefault(plot => plot.IsManualAvailable()) ?? plots.First();
        self.isShow = true;
        self.View.ESProducerUpgradeInfo.ShowWindow(plot, updatePosition: false);
        self.View.ESSprinkleSlider.ShowWindow(plot);
        self.RefreshTitle();
    }

    protected override void HideWindow(UIProducerUpgrade self) => self.isShow = false;
}

static class UIProducerUpgradeSystem
{
    /// <summary>The farm calls this with every change that its own card is told of.</summary>
    public static void Refresh(this UIProducerUpgrade self)
    {
        if (!self.isShow) return;
        self.View.ESProducerUpgradeInfo.Refresh();
        self.View.ESSprinkleSlider.Refresh();
        self.RefreshTitle();
    }

    internal static void RefreshTitle(this UIProducerUpgrade self)
    {
        if (self.View.ESProducerUpgradeInfo.data.DocItem is { } item) self.View.E_Text.SetTextByKey(item.ItemName);
        else self.View.E_Text.Text = "";
    }
}
