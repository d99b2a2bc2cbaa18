namespace Varnholt;

sealed class DroneComponentView : Entity, IAwake
{
    /// <summary>Where new ones appear.</summary>
    public Node spawn;
    /// <summary>Where they land with fruits for the cart, a place for each.</summary>
    public Node places;
}

/// <summary>A drone. Its place is the one on the ground below it.</summary>
[DrawnAs("无人机")]
sealed class DroneView : Entity, IAwake, IDestroy
{
    public Drone data;
    public Node ground;
    /// <summary>Its own place beside the cart.</summary>
    public Node cartPlace;
    [Bind("模型")] public Figure model;
    [Bind("阴影")] public Node shadow;
    [Bind("模型/3DCanvas/ES_LackOfElectric")] public Node lackElectric;
    public Vector2 shadowScale;
    public Node? target, waitPlace;
    public float untilLook;
}

static class DroneComponentViewSystem
{
    [Load]
    public static void Load(this DroneComponentView self, Node area)
    {
        (self.spawn, self.places) = (area.Child("无人机"), area.Child("放置点"));
        foreach (var drone in self.GetParent<DroneComponent>().drones) self.AddDrone(drone);
    }

    public static void AddDrone(this DroneComponentView self, Drone drone)
    {
        var farm = self.Parent.Parent.GetComponent<WorldView>().templateObjTransform!;
        var view = drone.AddComponent<DroneView>();
        view.ground = AssetManagementHelper.Instantiate(view, TemplateKey.无人机, farm);
        Binder.Bind(view, view.ground);
        view.cartPlace = self.places.Children[self.GetParent<DroneComponent>().drones.IndexOf(drone) % self.places.Children.Count];
        view.Load(drone, self.spawn.WorldPosition);
    }

    [Event(1)]
    public static Task DroneUnlockChildEventShowGetUI(EntityScene scene, DroneUnlockChildEvent a) =>
        scene.GetComponent<UIComponent>().ShowWindow<UIGetDrone>();

    [Event]
    public static void DroneUnlockChildEventRefreshView(EntityScene scene, DroneUnlockChildEvent a) =>
        a.data.Parent.GetComponent<DroneComponentView>()?.AddDrone(a.data);
}

static class DroneViewSystem
{
    const float Scatter = 2, Near = 1.2f, Arrived = .2f, BetweenLooks = .4f, Size = .92f;
    /// <summary>
    /// By how much it grows as it climbs. Empty it only crosses the farm, and shrinks instead: what grows below it is to be seen first.
    /// </summary>
    const float Growing = .2f, Shrinking = .35f;

    [Destroy] public static void DroneViewDestroySystem(DroneView self) => self.ground.Destroy();

    internal static void Load(this DroneView self, Drone drone, Vector2 spawn)
    {
        self.shadowScale = self.shadow.Scale;
        var aside = new Vector2(RandomGenerator.RandFloat01() - .5f, RandomGenerator.RandFloat01() - .5f);
        self.ground.WorldPosition = spawn + aside * 2 * Scatter;
        self.data = drone;
        WorkerPlaces.ShowLoad(self.model.Part("飞鱼点"), drone.carrier);
    }

    [Update]
    public static void DroneViewUpdateSystem(DroneView self)
    {
        float seconds = TimeScaleComponent.Instance.deltaTime;
        if (self.data is not { carrier.isWork: true, battery: var battery } || seconds <= 0) return;
        self.lackElectric.Active = battery.power <= 0 && !battery.usage;
        if (battery.usage) return;
        var carrier = self.data.carrier;
        if (carrier.itemCount == 0 && battery.power <= 0) { self.MoveToCharge(seconds); return; }

        battery.Use(seconds);
        if ((self.untilLook -= seconds) <= 0)
        {
            var goal = carrier.GetTarget();
            self.untilLook = BetweenLooks;
            self.target = goal is CashierCounterComponent ? self.cartPlace : WorkerPlaces.Of(goal);
        }
        if (self.target == null) { self.Rest(seconds); return; }
        if (!self.Move(self.target.WorldPosition, seconds)) return;
        carrier.Arrive();
        WorkerPlaces.ShowLoad(self.model.Part("飞鱼点"), carrier);
        self.untilLook = 0;
    }

    /// <summary>Without work it lands on the lawn beside the cart: in the air it would hang over somebody's fruit.</summary>
    static void Rest(this DroneView self, float seconds) => self.Move(self.cartPlace.WorldPosition, seconds);

    static void MoveToCharge(this DroneView self, float seconds)
    {
        self.data.carrier.Release();      // it may take a while
        if (ElectricityHelper.GetComponent(self.DomainScene()).Generator.GetComponent<GeneratorComponentView>() is not { } generator)
        {
            self.Rest(seconds);
            return;
        }
        if (generator.GetTarget(self.data.battery) is not { } place)
        {
            self.waitPlace ??= generator.GetDroneChargeWaitTransform();
            self.Move((self.waitPlace ?? self.cartPlace).WorldPosition, seconds);
            return;
        }
        generator.CancelDroneWait(self.waitPlace);
        self.waitPlace = null;
        if (self.Move(place.WorldPosition, seconds)) self.data.battery.StartCharge();
    }

    /// <summary>On the way they keep so far from each other, with so much of their speed at most. One gains what the other loses.</summary>
    const float Apart = 2.6f, Yield = .4f;

    static Vector2 FromOthers(this DroneView self, Vector2 at)
    {
        var away = Vector2.Zero;
        foreach (var drone in self.data.GetParent<DroneComponent>().drones)
            if (drone.GetComponent<DroneView>() is { } other && other != self && at - other.ground.WorldPosition is var from
                && from.Length() is > 0 and < Apart)
                away += Vector2.Normalize(from) * (1 - from.Length() / Apart);
        return away.Length() > Yield ? Vector2.Normalize(away) * Yield : away;
    }

    /// <summary>Climbs on the way and lands near its end. True once it stands there.</summary>
    static bool Move(this DroneView self, Vector2 to, float seconds)
    {
        float step = seconds * Config.TbProducerConfig.DroneMoveSpeed, highest = Config.TbProducerConfig.DroneFlyHeight,
            high = self.model.Node.Position.Y;
        var at = self.ground.WorldPosition;
        float distance = Vector2.Distance(at, to);
        var away = distance > Near ? self.FromOthers(at) : default;
        self.ground.WorldPosition = distance <= step ? to : at + (Vector2.Normalize(to - at) + away) * step;
        high = distance < Near ? Math.Max(0, high - step) : Math.Min(highest, high + step);
        self.model.Node.Position = new(0, high);
        float climbed = high / highest;
        self.model.Node.Scale = new(Size * (1 + climbed * (self.data.carrier.itemCount > 0 ? Growing : -Shrinking)));
        self.shadow.Scale = self.shadowScale * (1 - climbed * Growing);
        return high <= 0 && distance <= Arrived;
    }
}
