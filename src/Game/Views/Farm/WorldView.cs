namespace Varnholt;

/// <summary>Shows the farms. Also owns the card on which plots are upgraded.</summary>
sealed class WorldComponentView : Entity, IAwake;

/// <summary>The picture of a farm.</summary>
sealed class WorldView : Entity, IAwake, IDestroy
{
    public Node? templateObjTransform;
    public bool isLoad;
    /// <summary>Spreads the fertiliser.</summary>
    public Node helicopter;
    /// <summary>Of the flight that is going on.</summary>
    public CancellationTokenSource? cancelToken;
    public World data;
}

sealed class WorldViewDestroySystem : DestroySystem<WorldView>
{
    protected override void Destroy(WorldView self) => AssetManagementHelper.ReleaseInstance(self.templateObjTransform);
}

static class WorldComponentViewSystem
{
    public static async Task Load(this WorldComponentView self)
    {
        var worlds = self.GetParent<WorldComponent>();
        foreach (var world in worlds.GetChildDict().dict.Values) world.AddComponent<WorldView>();
        await worlds.GetFirstChild()!.GetComponent<WorldView>().Load();
        await worlds.GetCurrent()!.GetComponent<WorldView>().Show();
    }
}

static class WorldViewSystem
{
    public static async Task Load(this WorldView self)
    {
        self.data = self.GetParent<World>();
        var assets = self.DomainScene().GetComponent<ResourcesComponent>().assets;
        var farm = self.templateObjTransform = FarmBuilder.Build(assets, ConfigTablesComponent.Instance.tables, self.data.DocData, Global.Instance.Stage.Root);
        self.helicopter = farm.Child("直升机");
        self.helicopter.Active = false;
        await Views.Add<ProductionLineComponentView>(self.data.GetComponent<ProductionLineComponent>(), view => view.Load(farm));
        await Views.Add<CashierCounterComponentView>(self.data.GetComponent<CashierCounterComponent>(), view => view.Load(farm.Child("收银")));
        await Views.Add<RotaryStickComponentView>(self.data.GetComponent<RotaryStickComponent>(), view => view.Load(farm.Child("洒水收割/管道")));
        await Views.Add<RegionComponentView>(self.data.GetComponent<RegionComponent>(), view => view.Load(farm));
        self.isLoad = true;
    }

    public static async Task Show(this WorldView self)
    {
        if (!self.GetParent<World>().IsUnlock()) return;
        if (!self.isLoad) await self.Load();
        self.templateObjTransform!.Active = true;
        self.data.Show();
        self.RefreshProducer();
        self.RefreshCameraMoveRange();
        self.DomainScene().GetComponent<GuideComponent>().Action();
    }

    /// <summary>The camera sees as much of the farm as is open.</summary>
    public static void RefreshCameraMoveRange(this WorldView self)
    {
        int laps = self.data.GetComponent<ProductionLineComponent>().nowUnlockLaps;
        var row = Config.TbCamera.Get(laps == 3 && self.data.GetComponent<RegionComponent>().region == 2 ? 4 : laps);
        var view = Global.Instance.Stage.View;
        view.Position = new(0, row.PoxY);
        view.Size = row.Size;
    }

    public static void RefreshProducer(this WorldView self) => self.data.GetComponent<ProductionLineComponent>().GetComponent<ProductionLineComponentView>()?.RefreshAllProducer();
}
