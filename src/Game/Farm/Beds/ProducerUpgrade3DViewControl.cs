namespace Varnholt;

/// <summary>The one card on which all plots without slides are upgraded. It opens over the plot that was tapped; the farm moves only if there is no room for it.</summary>
sealed class ProducerUpgrade3DViewControl : Entity, IAwake, IDestroy
{
    public Node? templateObjTransform;
    public ESProducerUpgradeInfo esProducerUpgradeInfo;
    public Producer? lastProducer;
    /// <summary>Where the farm was before the card led to a plot, and where that was.</summary>
    public (Vector2 From, Vector2 To)? led;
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
        var before = self.lastProducer;
        self.lastProducer = before == plot ? null : plot;
        await self.esProducerUpgradeInfo.HideWindow();
        if (self.lastProducer == null) self.GoBack();
        if (self.lastProducer != plot) return;      // also if another plot was tapped meanwhile
        self.templateObjTransform!.MoveToFront();
        self.esProducerUpgradeInfo.ShowWindow(plot, updatePosition: true);
        var from = self.Home();
        self.MakeRoom();
        self.led = (from, CameraHelper.Camera(self.DomainScene()).Target);
    }

    /// <summary>Where the player last had the farm himself.</summary>
    public static Vector2 Home(this ProducerUpgrade3DViewControl self)
    {
        var at = CameraHelper.Camera(self.DomainScene()).Target;
        return self.led is { } led && led.To == at ? led.From : CameraHelper.TakeHome(self.DomainScene());
    }

    /// <summary>Units of the screen: what the counters take above the card, or in the tutorial what Marta says, and the quest below its plot or itself.</summary>
    const float Above = 150, Speech = 520, Below = 400, Shelf = 300, Beside = 90;

    /// <summary>The card hangs below a plot over which there is no room. If there is none either, the farm moves as little as it takes to see the whole card and its plot.</summary>
    static void MakeRoom(this ProducerUpgrade3DViewControl self)
    {
        var (camera, view, card) = (CameraHelper.Camera(self.DomainScene()), Global.Instance.Stage.View, self.esProducerUpgradeInfo);
        Vector2 plot = card.updateTransform.WorldPosition, half = view.CanvasSize / 2;
        float above = self.DomainScene().GetComponent<GuideComponent>().IsFinish() ? Above : Speech;
        // As it will be seen when the farm has come to rest.
        float unit = view.CanvasSize.Y / (2 * camera.TargetSize);
        var at = (plot - camera.Target) * unit;
        float height = self.templateObjTransform!.Box!.Extent.Y + (card.View.EG_Bottom.Active ? card.View.EG_Bottom.Box!.Extent.Y : 0), foot = at.Y - (plot.Y - card.Foot.Y) * unit;
        card.hangs = at.Y + height > half.Y - above && at.Y < half.Y - above && foot - height > Shelf - half.Y;
        if (card.hangs) return;
        var free = new Vector2(Math.Clamp(at.X, Beside - half.X, half.X - Beside), Math.Clamp(at.Y, Below - half.Y, half.Y - above - height));
        if (free != at) camera.MoveTo(camera.Target + (at - free) / unit);
    }

    /// <summary>Whoever has moved the farm meanwhile has it where he wants it.</summary>
    static void GoBack(this ProducerUpgrade3DViewControl self)
    {
        var (camera, home) = (CameraHelper.Camera(self.DomainScene()), self.Home());
        if (home != camera.Target) CameraHelper.ReturnTo(self.DomainScene(), home, camera.TargetSize);
        self.led = null;
    }

    /// <summary>Units of the screen; a press may tremble.</summary>
    const float Drag = 30;

    /// <summary>A finger was lifted: the card stays if that was on a button or on the card itself. Who drags the farm away is done with it.</summary>
    public static void HideUpgrade(this ProducerUpgrade3DViewControl self, Finger finger)
    {
        var stage = Global.Instance.Stage;
        bool drags = Vector2.Distance(finger.Start, finger.Position) > Drag * stage.View.CanvasScale;
        if (IsOn(finger.On, self.templateObjTransform) || !drags && IsOn(stage.Pointer.NodeAt(finger.Position), self.templateObjTransform)) return;
        if (drags || stage.Pointer.Selected == null) self.Hide();
    }

    static bool IsOn(Node? node, Node? card)
    {
        for (; node != null; node = node.Parent) if (node == card) return true;
        return false;
    }

    /// <summary>The farm goes back to where it was.</summary>
    public static void Hide(this ProducerUpgrade3DViewControl self)
    {
        self.GoBack();
        self.lastProducer = null;
        self.esProducerUpgradeInfo.HideWindow().Forget();
    }

    public static void Refresh(this ProducerUpgrade3DViewControl self)
    {
        self.esProducerUpgradeInfo.Refresh();
        UIHelper.Get<UIProducerUpgrade>()?.Refresh();
    }

    /// <summary>The plant has changed: its card, here or in the window, tells how it grows.</summary>
    public static void RefreshFor(this ProducerUpgrade3DViewControl self, Producer plot)
    {
        if (self.esProducerUpgradeInfo.data == plot) self.esProducerUpgradeInfo.Refresh();
        if (UIHelper.Visible<UIProducerUpgrade>()?.View.ESProducerUpgradeInfo is { } card && card.data == plot) card.Refresh();
    }

    /// <summary>The card of the running game; null before the farm is there.</summary>
    public static ProducerUpgrade3DViewControl? UpgradePanel(this EntityScene scene) =>
        scene.GetComponent<WorldComponent>()?.GetComponent<WorldComponentView>()?.GetComponent<ProducerUpgrade3DViewControl>();
}
