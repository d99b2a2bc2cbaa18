namespace Varnholt;

sealed class UIProducerUpgradeViewComponent : ViewComponent
{
    [Bind("Panel")] public Node Panel;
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
        plot.GetComponent<ProducerView>().Choose(true);
        self.View.ESProducerUpgradeInfo.ShowWindow(plot, inFarm: false);
        self.View.ESSprinkleSlider.ShowWindow(plot);
        self.RefreshTitle();
        var panel = self.View.Panel.Box!;
        var half = Global.Instance.Stage.View.CanvasSize / 2;
        bool wide = half.X >= Middle;
        panel.Offset = new(wide ? panel.Extent.X / 2 - Math.Min(half.X - Edge, Middle + panel.Extent.X) : 0, Low);
    }

    /// <summary>In a wide window it lies beside the farm: so far from its middle, and from the window's edge.</summary>
    const float Middle = 800, Edge = 12;
    /// <summary>Above the window's lower edge.</summary>
    const float Low = 290;

    protected override void HideWindow(UIProducerUpgrade self)
    {
        self.isShow = false;
        self.View.ESProducerUpgradeInfo.data.GetComponent<ProducerView>().Choose(false);
    }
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

    /// <summary>
    /// Whoever touches anything else wants that: another bed, the cart or a price. Not a window that lies before it, such as the
    /// advertisement for a slide: then he sees what has changed.
    /// </summary>
    [Event(3)]
    public static void TouchFingerDownEventUIProducerUpgradeHide(EntityScene scene, TouchFingerDownEvent a)
    {
        if (UIHelper.Visible<UIProducerUpgrade>() is not { } card) return;
        var touched = Global.Instance.Stage.Pointer.NodeAt(a.screenPosition);
        if (touched == null || !new[] { card.View.uiTransform, Global.Instance.uiPopupRoot, Global.Instance.uiOtherRoot }.Any(touched.IsIn)) UIHelper.Hide<UIProducerUpgrade>();
    }

    internal static void RefreshTitle(this UIProducerUpgrade self)
    {
        var bed = self.View.ESProducerUpgradeInfo.data;
        self.View.E_Text.Text = bed.DocItem?.GetName(giant: bed.GetProductionLine.IsUnlockBigFruit()) ?? "";      // it is why this card is another one
    }
}
