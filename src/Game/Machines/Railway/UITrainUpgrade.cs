namespace Varnholt;

sealed class UITrainUpgradeViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_ScrollView")] public ScrollArea E_ScrollView;
    [Bind("Panel/E_ScrollView/EG_Content")] public Node EG_Content;
    [Bind("Panel/E_ComplishedDesc")] public Node E_ComplishedDesc;
}

/// <summary>All that can be better about the train. It lies low, and above it the farm goes along with the train.</summary>
sealed class UITrainUpgrade : WindowModel<UITrainUpgradeViewComponent>
{
    /// <summary>One for each upgrade that there ever was. Each keeps its place for good, so that no press hits another one than remembered.</summary>
    public readonly List<ESTrainUpgradeItem> list = [];
    public bool isShow;
    /// <summary>The locomotive.</summary>
    public Node? train;
    /// <summary>Seconds since it opened.</summary>
    public float open;
    /// <summary>How the player had the farm before it went along with the train.</summary>
    public (Vector2 Place, float Size) home;
}

[AUIEvent(typeof(UITrainUpgrade), "UI_TrainUpgrade")]
sealed class UITrainUpgradeEventHandler : AUIEventHandler<UITrainUpgrade>
{
    /// <summary>The farm runs on below it to be looked at: prices and other signs would slide under the buttons and over each other.</summary>
    protected override void RegisterUIEvent(UITrainUpgrade self) => self.View.uiTransform.Add<Foreground>();

    protected override async Task ShowWindow(UITrainUpgrade self, Entity? contextData)
    {
        var camera = CameraHelper.Camera(self.DomainScene());
        self.train = TrainHelper.GetTrainComponent(self.DomainScene())!.GetComponent<TrainComponentView>()?.waterTank;
        self.home = (camera.Target, camera.TargetSize);
        (self.isShow, self.open) = (true, 0);
        CoverShelf(true);
        camera.MoveToSize(Math.Min(camera.TargetSize, UITrainUpgradeSystem.Near));
        self.RefreshItems();
        await Task.Yield();      // until then the list has no length
        self.RevealBest();
    }

    protected override void HideWindow(UITrainUpgrade self)
    {
        self.isShow = false;
        CoverShelf(false);
        CameraHelper.Camera(self.DomainScene()).Return(self.home.Place, self.home.Size);
    }

    static void CoverShelf(bool covered)
    {
        if (UIHelper.Get<UIMain>()?.View.Panel.Get<BottomRow>() is { } shelf) shelf.Covered = covered;
    }
}

static class UITrainUpgradeSystem
{
    /// <summary>Where the train is seen, from the middle of the window up.</summary>
    const float AbovePanel = .55f;
    /// <summary>Of the camera: the train with most of its cars, and just so far that the farm goes on looking as it does from afar.</summary>
    internal const float Near = 15.5f;
    /// <summary>Seconds until the camera is at the train.</summary>
    const float Arrival = 1.5f;
    /// <summary>Milliseconds to enjoy a train that has everything.</summary>
    const int Pride = 2500;

    [Update]
    public static void UITrainUpgradeUpdateSystem(UITrainUpgrade self)
    {
        if (!self.isShow) return;
        bool read = (self.open += TimeScaleComponent.Instance.deltaTime) > Arrival && Global.Instance.Stage.Pointer.IsAtHand(self.View.E_ScrollView.Node);
        if (read) return;      // nobody likes to read prices before a farm that slides about
        if (self.train is { } train) CameraHelper.MoveAbove(self.DomainScene(), train.WorldPosition, -AbovePanel);
    }

    /// <summary>Offers what is still to be had. Once that is nothing the window closes.</summary>
    public static void RefreshItems(this UITrainUpgrade self)
    {
        bool any = false;
        int count = 0;
        foreach (var upgrade in TrainUpgrade.All(TrainHelper.GetTrainComponent(self.DomainScene())!))
        {
            if (count == self.list.Count) self.list.Add(Binder.Widget<ESTrainUpgradeItem>(self, AssetManagementHelper.Instantiate(self, "ES_TrainUpgradeItem", self.View.EG_Content)));
            var row = self.list[count++];
            row.data = upgrade;
            any |= upgrade.IsOpen;
        }
        self.Refresh();
        self.View.E_ScrollView.SetActive(any);
        self.View.E_ComplishedDesc.Active = !any;
        if (!any) self.Finish().Forget();
    }

    /// <summary>So far the mark hangs over the edge of its row.</summary>
    const float Overhang = 40;

    /// <summary>The list opens as the player left it, unless the best bargain would be out of sight, or a part of it. Then only he moves it: no row slips away before a press.</summary>
    internal static void RevealBest(this UITrainUpgrade self)
    {
        if (self.list.Find(static row => BargainsSystem.IsBest(row.data)) is { } best) self.View.E_ScrollView.Reveal(best.View.uiTransform, Overhang);
    }

    static async Task Finish(this UITrainUpgrade self)
    {
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Pride);
        if (!self.isShow) return;
        AudioHelper.Click();
        UIHelper.Hide<UITrainUpgrade>();
    }

    static void Refresh(this UITrainUpgrade self)
    {
        foreach (var row in self.list) row.Refresh();
    }

    static void RefreshPrices()
    {
        if (UIHelper.Visible<UITrainUpgrade>() is { } window) window.Refresh();
    }

    [Event] public static void BargainEventUITrainUpgradeRefresh(EntityScene scene, BargainEvent a) => RefreshPrices();
    [Refresh] public static void MoneyRefreshEventUITrainUpgradeRefresh(EntityScene scene, MoneyRefreshEvent a) => RefreshPrices();
    [Refresh] public static void GemRefreshEventUITrainUpgradeRefresh(EntityScene scene, GemRefreshEvent a) => RefreshPrices();
    [Refresh] public static void AdCountRefreshEventUITrainUpgradeRefresh(EntityScene scene, AdCountRefreshEvent a) => RefreshPrices();
}
