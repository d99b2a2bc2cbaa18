namespace Varnholt;

/// <summary>A worker on his ways over the farm.</summary>
[DrawnAs("员工")]
sealed class EmployeeView : Entity, IAwake, IDestroy
{
    public Employee data;
    public Node figure;
    [Bind("Root/Breath/外观")] public Figure model;
    /// <summary>All of him but what he carries, and the can that he tips.</summary>
    [Bind("Root/Breath")] public Node pose;
    [Bind("Root/Breath/Pour")] public Node pouring;
    [Bind("Root/飞鱼点")] public Node arms;
    [Bind("Root/水桶")] public Node bucket;
    [Bind("Root/水桶")] public SpriteView bucketPicture;
    [Bind("Root/3DCanvas/ES_LackOfElectric")] public Node lackElectric;
    public Simple2DAvoidanceMover mover;
    /// <summary>His own place among those without a job, and the one where he waits for the generator.</summary>
    public Node idlePlace;
    public Node? waitPlace;
    /// <summary>Where his job leads him, and the seconds until he looks again.</summary>
    public Node? target;
    /// <summary>From there to where he stands.</summary>
    public Vector2 aside;
    public float untilLook;
    public bool playAnim;
    /// <summary>He walks up, and his back is seen.</summary>
    public bool isAway;
    /// <summary>So many seconds he is still seen at what he has just done.</summary>
    public float atWork;
}

static class EmployeeViewSystem
{
    /// <summary>How near is near enough, for work and for standing in a place.</summary>
    const float AtWork = 1.6f, InPlace = .3f;
    const float BetweenLooks = .4f;
    /// <summary>Degrees.</summary>
    const float Lean = 7;
    /// <summary>Seconds in which one sees what somebody does.</summary>
    const float Watering = 1.6f, Picking = 1;
    /// <summary>From afar a head is so much larger: it is what makes a dot somebody.</summary>
    const float Head = 1.35f;

    static GeneratorComponentView? Generator(EntityScene scene) =>
        ElectricityHelper.GetComponent(scene).Generator.GetComponent<GeneratorComponentView>();

    [Destroy] public static void EmployeeViewDestroySystem(EmployeeView self) => self.figure.Destroy();

    internal static void Load(this EmployeeView self, Employee worker)
    {
        self.data = worker;
        self.figure.WorldPosition = self.idlePlace.WorldPosition;
        self.model.Skin = EmployeeHelper.LooksOf(worker.index);
        foreach (string head in (string[])["head", "nape"]) self.model.Part(head).Add(new Calm { Size = Head });
        var body = self.figure.Get<Body>()!;
        body.Mass = RandomGenerator.RandomNumber(1, 100);      // so that one of two who meet gives way
        self.mover = new(body, Config.TbProducerConfig.EmployeeMoveSpeed);
        self.Refresh();
    }

    /// <summary>What he has in his arms, and how he walks with it.</summary>
    static void Refresh(this EmployeeView self)
    {
        WorkerPlaces.ShowLoad(self.arms, self.data.carrier);
        self.bucket.Active = self.data.waterer.hasWater;
        (self.arms.Get<SortingGroup>()!.Order, self.bucketPicture.Order) = self.isAway ? (-1, -1) : (1, 7);
        if (self.playAnim)
            self.model.Play(self.data.IsFree()
                ? self.isAway ? StateKey.WalkUp : StateKey.Walk
                : self.isAway ? StateKey.TakeUp : StateKey.Take);
    }

    /// <summary>Shows where he walks: his back on the way up, and a lean to the side.</summary>
    static void Turn(this EmployeeView self, Vector2 way, float seconds)
    {
        bool away = way.Y > (self.isAway ? .35f : .65f);
        if (away != self.isAway)
        {
            self.isAway = away;
            self.Refresh();
        }
        var figure = self.model.Node;
        figure.Rotation += (-Lean * way.X - figure.Rotation) * (1 - MathF.Exp(-seconds * 8));
    }

    [Update]
    public static void EmployeeViewUpdateSystem(EmployeeView self)
    {
        float seconds = TimeScaleComponent.Instance.deltaTime;
        if (self.mover == null || seconds <= 0) return;
        var (worker, battery) = (self.data, self.data.battery);
        self.lackElectric.Active = battery.power <= 0 && !battery.usage;
        self.figure.Get<SortingGroup>()!.Order = DepthOrder.Of(self.figure.WorldPosition.Y);
        if (battery.usage) return;
        if (self.atWork > 0)
        {
            battery.Use(seconds);
            self.Turn(default, seconds);
            if ((self.atWork -= seconds) <= 0) self.Finish();
            return;
        }
        if (worker.IsFree() && battery.power <= 0) { self.MoveToCharge(seconds); return; }

        battery.Use(seconds);
        if ((self.untilLook -= seconds) <= 0) self.Look();
        if (self.target == null) { self.MoveToIdle(self.idlePlace, seconds); return; }
        if (!self.Walk(self.target.WorldPosition + self.aside, self.aside == default ? AtWork : InPlace, seconds)) return;
        bool waters = worker.waterer.hasWater;
        worker.Arrive();
        self.untilLook = 0;
        if (self.aside == default || !waters && worker.IsFree()) self.Refresh();
        else self.Work(waters);
    }

    /// <summary>The plant has its water, or he its fruits: he stays for a moment, so that one sees it.</summary>
    static void Work(this EmployeeView self, bool waters)
    {
        self.mover.Stop();
        (self.atWork, self.isAway, self.playAnim) = (waters ? Watering : Picking, false, false);
        self.Refresh();
        self.pouring.Active = waters;
        self.pose.Scale = new(waters && self.aside.X > 0 ? -1 : 1, 1);
        self.model.Play(waters ? StateKey.Pour : StateKey.Hold);
    }

    static void Finish(this EmployeeView self)
    {
        self.pouring.Active = false;
        self.pose.Scale = Vector2.One;
    }

    static void Look(this EmployeeView self)
    {
        self.untilLook = BetweenLooks;
        bool wasFree = self.data.IsFree();
        var goal = self.data.GetTarget();
        var place = WorkerPlaces.Of(goal, self.data.index);
        if (place != self.target) (self.target, self.aside) = (place, WorkerPlaces.Aside(goal));
        if (self.target == null && self.data.IsFree()) self.data.RefreshWork();
        if (wasFree != self.data.IsFree()) self.Refresh();      // he has poured the water away
    }

    /// <summary>Waits for the generator's place, and charges there.</summary>
    static void MoveToCharge(this EmployeeView self, float seconds)
    {
        self.data.carrier.Release();      // it may take a while
        if (Generator(self.DomainScene()) is not { } generator) { self.MoveToIdle(self.idlePlace, seconds); return; }
        if (generator.GetTarget(self.data.battery) is not { } place)
        {
            self.waitPlace ??= generator.GetEmployeeChargeWaitTransform();
            self.MoveToIdle(self.waitPlace ?? self.idlePlace, seconds);
            return;
        }
        generator.CancelEmployeeWait(self.waitPlace);
        self.waitPlace = null;
        if (self.MoveToIdle(place, seconds)) self.data.battery.StartCharge();
    }

    // ---------- walking

    /// <summary>True once he stands there.</summary>
    static bool MoveToIdle(this EmployeeView self, Node place, float seconds)
    {
        if (!self.Walk(place.WorldPosition, InPlace, seconds)) return false;
        self.Stand(seconds);
        return true;
    }

    static void Stand(this EmployeeView self, float seconds)
    {
        self.mover.Stop();
        self.Turn(default, seconds);
        if (self.playAnim) self.model.Play(self.data.IsFree() ? StateKey.Walk : StateKey.Take, loop: false);
        self.playAnim = false;
    }

    static bool Walk(this EmployeeView self, Vector2 to, float within, float seconds)
    {
        if (Vector2.Distance(self.figure.WorldPosition, to) < within) return true;
        if (!self.playAnim)
        {
            self.playAnim = true;
            self.Refresh();
        }
        int rings = self.data.GetParent<EmployeeComponent>().GetParent<World>().GetComponent<ProductionLineComponent>().nowUnlockLaps;
        self.Turn(self.mover.Move(WorkerWays.First(self.figure.WorldPosition, to, rings), seconds), seconds);
        return false;
    }
}
