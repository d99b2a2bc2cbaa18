namespace Varnholt;

/// <summary>All workers together: where they rest, and what they see of the farm.</summary>
sealed class EmployeeComponentView : Entity, IAwake
{
    /// <summary>Where those without a job stand, a place for each.</summary>
    public Node places;
    public WorkerWays ways;
    /// <summary>Where the cars of the train were seen from the hub at the last look, and the seconds until the next one.</summary>
    public Vector2[] cars = [];
    public float untilLook;
}

static class EmployeeComponentViewSystem
{
    [Load]
    public static void Load(this EmployeeComponentView self, Node area)
    {
        self.places = area.Child("站位点");
        var workers = self.GetParent<EmployeeComponent>();
        self.ways = new(area.Stage.Physics);
        self.Look();
        foreach (var worker in workers.employees) self.AddEmployee(worker);
    }

    public static void AddEmployee(this EmployeeComponentView self, Employee worker)
    {
        var farm = self.Parent.Parent.GetComponent<WorldView>().templateObjTransform!;
        var view = worker.AddComponent<EmployeeView>();
        view.figure = AssetManagementHelper.Instantiate(view, "员工", farm);
        Binder.Bind(view, view.figure);
        view.ways = self.ways;
        view.idlePlace = self.places.Children[worker.index % self.places.Children.Count];
        view.Load(worker);
    }

    /// <summary>He is there before his card is read, and walks when it is closed.</summary>
    [Event]
    public static async Task EmployeeUnlockChildEventRefreshView(EntityScene scene, EmployeeUnlockChildEvent a)
    {
        MainScreen.Refresh<ESEmployee>();
        a.data.Parent.GetComponent<EmployeeComponentView>()?.AddEmployee(a.data);
        await scene.GetComponent<UIComponent>().ShowWindow<UIGetEmployee>(a.data);
    }

    // ---------- looking round

    const float BetweenLooks = 4;
    /// <summary>So many looks ahead they heed the train.</summary>
    const int Ahead = 1;

    [Update]
    public static void EmployeeComponentViewUpdateSystem(EmployeeComponentView self)
    {
        if (self.ways == null || self.GetParent<EmployeeComponent>().employees.Count == 0) return;
        self.ways.Forget();
        if ((self.untilLook -= TimeScaleComponent.Instance.deltaTime) > 0) return;
        self.untilLook = BetweenLooks;
        self.Look();
    }

    /// <summary>What grows on the farm just now, and where the train drives.</summary>
    static void Look(this EmployeeComponentView self)
    {
        var farm = self.GetParent<EmployeeComponent>().GetParent<World>();
        var lines = farm.GetComponent<ProductionLineComponent>();
        // Within the wheel little sprinklers move on with each ring.
        var sprinklers = lines.AllLines().Where(static line => line.DocData.Region != FarmRegion.Hub && line.HasSHPlace()).Select(static line => line.GetComponent<ProductionLineView>().shPlace.WorldPosition);
        self.ways.Look([.. lines.producerDic.Values.Select(PlaceOf), .. sprinklers], [.. lines.AllLines().SelectMany(Crops).Select(PlaceOf)], self.Train(farm),
            lines.producerDic.Values.FirstOrDefault(static bed => bed.GetComponent<ProducerView>().next.Active) is { } next ? PlaceOf(next) : null);
    }

    static Vector2 PlaceOf(Entity plant) => FruitFlight.PlaceOf(plant)!.WorldPosition;

    /// <summary>A giant crop has its line for itself.</summary>
    static IEnumerable<Entity> Crops(ProductionLine line) =>
        line.GetComponent<BigFruit>() is { } giant && giant.IsUnlock() ? [giant] : line.Plots().GetChildDict().dict.Values.Where(static plot => ((Producer)plot).IsManualAvailable());

    /// <summary>Where its cars are and soon will be, if they drive on as they have since the last look.</summary>
    static Vector2[] Train(this EmployeeComponentView self, World farm)
    {
        Vector2[] cars = [.. farm.GetComponent<TrainComponent>().GetComponent<TrainComponentView>().cars.Where(static car => car.body.Shown).Select(static car => car.body.WorldPosition - FarmPlan.Hub)];
        var way = cars.Length > 0 && cars.Length == self.cars.Length ? MathF.Atan2(self.cars[0].X * cars[0].Y - self.cars[0].Y * cars[0].X, Vector2.Dot(self.cars[0], cars[0])) : 0;
        self.cars = cars;
        return [.. cars.SelectMany(car => Enumerable.Range(0, Ahead + 1).Select(looks => FarmPlan.Hub + Vector2.Transform(car, Matrix.CreateRotationZ(way * looks)))).Distinct()];
    }
}
