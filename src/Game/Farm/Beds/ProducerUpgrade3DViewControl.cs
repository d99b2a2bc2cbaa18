namespace Varnholt;

/// <summary>The one card on which all plots without slides are upgraded. It opens beside the one that was pressed, and the farm stands still.</summary>
sealed class ProducerUpgrade3DViewControl : Entity, IAwake, IDestroy
{
    public Node? templateObjTransform;
    public ESProducerUpgradeInfo esProducerUpgradeInfo;
    public Producer? lastProducer;
}

static class ProducerUpgrade3DViewControlSystem
{
    [Destroy]
    public static void ProducerUpgrade3DViewControlDestroySystem(ProducerUpgrade3DViewControl self) => AssetManagementHelper.ReleaseInstance(self.templateObjTransform);

    /// <summary>The card lies on the screen, so that it has one size however far the farm is away.</summary>
    public static async Task Load(this ProducerUpgrade3DViewControl self)
    {
        self.templateObjTransform = await AssetManagementHelper.InstantiateAsync(self, "ESProducerUpgradeInfo", Global.Instance.uiNormalRoot);
        self.templateObjTransform.Active = false;
        self.esProducerUpgradeInfo = Binder.Widget<ESProducerUpgradeInfo>(self, self.templateObjTransform);
    }

    /// <summary>Opens the card for a plot; a second tap on the same plot closes it.</summary>
    public static async Task Show(this ProducerUpgrade3DViewControl self, Producer plot)
    {
        self.Choose(self.lastProducer == plot ? null : plot);
        await self.esProducerUpgradeInfo.HideWindow();
        if (self.lastProducer != plot) return;      // also if another plot was tapped meanwhile
        self.templateObjTransform!.MoveToFront();
        self.esProducerUpgradeInfo.ShowWindow(plot, inFarm: true);
    }

    /// <summary>A ring in the farm tells whose card it is. Its neighbour has none, though the two share a seed: what is bought here is for one bed.</summary>
    static void Choose(this ProducerUpgrade3DViewControl self, Producer? plot)
    {
        var before = self.lastProducer;
        self.lastProducer = plot;
        foreach (var bed in (Producer?[])[before, plot]) bed?.GetComponent<ProducerView>()?.Choose(bed == plot);
    }

    /// <summary>Units of the screen; a press may tremble.</summary>
    const float Drag = 30;

    /// <summary>
    /// A finger was lifted: the card stays if that was on the card itself or in a window. Whoever drags the farm away or presses
    /// anything else there is done with it, and gets what he has pressed, unless that was money for the next level or a crow. Its own plot closes it by itself.
    /// </summary>
    public static void HideUpgrade(this ProducerUpgrade3DViewControl self, Finger finger)
    {
        if (self.lastProducer?.GetComponent<ProducerView>() is not { } bed || self.templateObjTransform is not { } card) return;
        var (pointer, scale) = (Global.Instance.Stage.Pointer, Global.Instance.Stage.View.CanvasScale);
        bool drags = Vector2.Distance(finger.Start, finger.Position) > Drag * scale;
        if (finger.On?.IsIn(card) == true || !drags && pointer.NodeAt(finger.Position)?.IsIn(card) == true) return;
        bool inFarm = pointer.Selected?.GetAbove<Canvas>() is { OnScreen: false } && pointer.Selected != bed.openUpgradeUIButton.Node && pointer.Selected != bed.upgradeIcon;
        if ((finger.IsIdle || pointer.Selected?.Get<Button>() is { Pays: true }) && !drags) return;
        if (drags || inFarm || pointer.Selected == null) self.Hide();
    }

    /// <summary>Whoever comes back from a window has something else in mind, but for that of the seeds, to which the card itself leads.</summary>
    [Event(1)]
    public static void ShowWindowEventProducerUpgradeHide(EntityScene scene, ShowWindowEvent a)
    {
        if (a.data.WindowId != typeof(UISeedSelect) && scene.GetComponent<UIComponent>().uiEventHandlers[a.data.WindowId].CoversFarm) scene.UpgradePanel()?.Hide();
    }

    public static void Hide(this ProducerUpgrade3DViewControl self)
    {
        self.Choose(null);
        self.esProducerUpgradeInfo.HideWindow().Forget();
    }

    public static void Refresh(this ProducerUpgrade3DViewControl self)
    {
        self.esProducerUpgradeInfo.Refresh();
        UIHelper.Get<UIProducerUpgrade>()?.Refresh();
    }

    /// <summary>The plant or what waters it has changed: its card, here or in the window, tells of both.</summary>
    public static void RefreshFor(this ProducerUpgrade3DViewControl self, Producer plot)
    {
        if (self.esProducerUpgradeInfo.data == plot) self.esProducerUpgradeInfo.Refresh();
        if (UIHelper.Visible<UIProducerUpgrade>() is { } window && window.View.ESProducerUpgradeInfo.data == plot) window.Refresh();
    }

    /// <summary>The card of the running game; null before the farm is there.</summary>
    public static ProducerUpgrade3DViewControl? UpgradePanel(this EntityScene scene) =>
        scene.GetComponent<WorldComponent>()?.GetComponent<WorldComponentView>()?.GetComponent<ProducerUpgrade3DViewControl>();
}
