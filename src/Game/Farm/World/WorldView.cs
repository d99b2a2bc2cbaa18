/*
 * Builds, shows and hides the scene nodes of the farms, fits the camera to the open part and flies
 * the helicopter. Loading the component hangs a view under each world, builds the first farm and
 * then shows the current one; other farms are built when they are first shown. A view's Load
 * assigns its world, its root node and the bound nodes, so hiding, refreshing and flying need a
 * view that has been loaded.
 */
namespace Varnholt;

/// <summary>Shows the farms.</summary>
sealed class WorldComponentView : Entity, IAwake
{
    public readonly FarmShow show = new();
}

/// <summary>The picture of a farm.</summary>
sealed class WorldView : Entity, IAwake, IDestroy
{
    public Node? templateObjTransform;
    [Bind("3DCanvas/ES_UnlockFirstChild")] public ESUnlockFirstChild? esUnlockFirstChild;
    /// <summary>
    /// Set as the last step of Load, so true means that the nodes are bound and the views have been
    /// added.
    /// </summary>
    public bool isLoad;
    /// <summary>Spreads the fertiliser.</summary>
    [Bind("直升机")] public Node helicopter;
    [Bind("直升机/Spray")] public Collider spray;
    /// <summary>Of the flight that is going on.</summary>
    public CancellationTokenSource? cancelToken;
    public World data;
}

static class WorldComponentViewSystem
{
    /// <summary>
    /// A view that is not there yet counts as not staged, but the scene must have its
    /// WorldComponent.
    /// </summary>
    public static bool IsStaged(EntityScene scene) =>
        scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>() is { show.IsOn: true };

    public static async Task Load(this WorldComponentView self)
    {
        var worlds = self.GetParent<WorldComponent>();
        // Locked worlds get a view too, though without nodes. A world refuses a second view with
        // an exception, so this runs once for the same worlds.
        foreach (var world in worlds.GetChildDict().dict.Values) world.AddComponent<WorldView>();
        await self.AddComponent<ProducerUpgrade3DViewControl>().Load();
        // The first farm is built even if another one is current. If it is the current one, isLoad
        // keeps Show from building it again.
        await worlds.GetFirstChild()!.GetComponent<WorldView>().Load();
        await worlds.GetCurrent()!.GetComponent<WorldView>().Show();
    }
}

static class WorldViewSystem
{
    [Destroy] public static void WorldViewDestroySystem(WorldView self) => AssetManagementHelper.ReleaseInstance(self.templateObjTransform);

    /// <summary>
    /// Seconds. The tween gets 10 and the timer 10 * 1000 = 10000, so this one number keeps the
    /// hiding of the helicopter in step with the end of its route.
    /// </summary>
    const float HelicopterFlight = 10;
    /// <summary>From the lower left over the middle of the beds to the upper right; both ends lie out of sight.</summary>
    static readonly Route flight = new([new(-28, -4), new(-8, 4), new(8, 8), new(28, 20)]);

    // ---------- binding

    public static async Task Load(this WorldView self)
    {
        self.data = self.GetParent<World>();
        var assets = self.DomainScene().GetComponent<ResourcesComponent>().assets;
        var farm = self.templateObjTransform = FarmBuilder.Build(assets, Config, self.data.DocData, Global.Instance.Stage.Root);
        // Has to come before the lines below: the helicopter, its spray and the unlock window get
        // their values here, from the paths in their Bind attributes.
        Binder.Bind(self, farm);
        SceneObjectEntityIdComponent.Set(self.helicopter, self.data);
        self.spray.Kinds = (int)Touch.Fertilize;
        self.helicopter.Active = false;
        self.esUnlockFirstChild!.ShowWindow(self.data);
        // Each registered view joins the world's component of its model type. An empty place
        // stands for the farm's root, any other is the path of a node below it. They are awaited
        // one by one, so they load in the registry's order.
        foreach (var (model, by) in Registry.OfGame.Views)
            await Views.Add(self.data.GetComponent(model), by.View, by.Place == "" ? farm : farm.Child(by.Place));
        await Views.Add<SharedCanvases>(self, farm);
        self.isLoad = true;
    }

    // ---------- showing

    public static async Task Show(this WorldView self)
    {
        if (!self.GetParent<World>().IsUnlock()) return;
        if (!self.isLoad) await self.Load();
        self.templateObjTransform!.Active = true;
        self.data.Show();
        self.RefreshProducer();
        self.RefreshCameraMoveRange(isLoad: true, move: true);
        self.DomainScene().GetComponent<GuideComponent>().Action();
    }

    /// <summary>
    /// Keeps the nodes and isLoad, so the next Show only switches the farm on again. A farm that
    /// was never loaded has no root node, and the call throws.
    /// </summary>
    public static void Hide(this WorldView self)
    {
        self.templateObjTransform!.Active = false;
        self.data.Hide();
    }

    /// <summary>
    /// A line without a view yields null from GetComponent, and OfType drops it, so callers need no
    /// check.
    /// </summary>
    static IEnumerable<ProductionLineView> Lines(this WorldView self) =>
        self.data.GetComponent<ProductionLineComponent>().AllLines().Select(line => line.GetComponent<ProductionLineView>())
            .OfType<ProductionLineView>();

    public static void RefreshProductionLine(this WorldView self)
    {
        foreach (var line in self.Lines()) line.Refresh();
    }

    public static void RefreshSH(this WorldView self)
    {
        foreach (var line in self.Lines()) line.RefreshSH();
    }

    public static void RefreshProducer(this WorldView self) =>
        self.data.GetComponent<ProductionLineComponent>().GetComponent<ProductionLineComponentView>()?.RefreshAllProducer();

    // ---------- camera

    /// <summary>The camera sees as much of the farm as is open: at once after a load, else it glides.</summary>
    public static void RefreshCameraMoveRange(this WorldView self, bool isLoad, bool move)
    {
        var scene = self.DomainScene();
        int laps = self.data.GetComponent<ProductionLineComponent>().nowUnlockLaps;
        // The number of unlocked laps is the key of the camera row, except for three laps in the
        // Track region: 2 gives row 2, 3 gives row 3 elsewhere but row 4 there.
        var row = Config.TbCamera.Get(laps == 3 && self.data.GetComponent<RegionComponent>().region == FarmRegion.Track ? 4 : laps);
        CameraHelper.Open(scene, row, isLoad, move);
        // The row stores a range for each axis, the camera takes two corners: X from -5 to 5 and Y
        // from -3 to 8 become (-5, -3, 5, 8).
        CameraHelper.RefreshRange(scene, new(row.XRange[0], row.YRange[0], row.XRange[1], row.YRange[1]), row.SizeRange[0],
            row.SizeRange[1]);
    }

    // ---------- helicopter

    /// <summary>One flight over the farm. A new one starts over.</summary>
    public static async Task StartFly(this WorldView self)
    {
        self.cancelToken?.Cancel();
        var token = self.cancelToken = new CancellationTokenSource();
        var helicopter = self.helicopter;
        // Otherwise the old tween would go on writing the position alongside the new one.
        helicopter.Stage.Tweens.Kill(helicopter);
        helicopter.Active = true;
        helicopter.Stage.Tweens.Start(helicopter, HelicopterFlight, t => helicopter.Position = flight.At(t), Ease.Linear);
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(HelicopterFlight * 1000, token.Token);
        // Asks the token of this flight, not the field, which may hold a later flight's source by
        // now. A flight that was replaced must not hide the helicopter its successor is using.
        if (!token.IsCancellationRequested) self.helicopter.Active = false;
    }
}
