namespace Varnholt;

/// <summary>A car on the track, coupled to what drives before it.</summary>
abstract class TrainCarView : Entity
{
    /// <summary>Degrees between it and what drives before it.</summary>
    public abstract float Gap { get; }
    /// <summary>What reaches over the beds outside the track.</summary>
    public abstract Node Arm { get; }
    /// <summary>Turns about the hub; the car hangs on its far end.</summary>
    public Node templateTransform;
    [Bind("车厢")] public Node body;
    [Bind("车厢/TrainConnection")] public SpriteView connection;
    [Bind("车厢/模型")] public Turned model;
    [Bind("车厢/模型/Skin")] public SpriteView skin;
    [Bind("车厢/3DCanvas/升级按钮")] public Button upgradeBtn;
    /// <summary>Degrees behind the locomotive: where it belongs, and where it is.</summary>
    public float place, behind;
    /// <summary>Degrees by which it is late with the train's movement.</summary>
    public float lag;
}

[DrawnAs("洒水车厢")]
sealed class TrainSprinkleView : TrainCarView, IAwake, IDestroy
{
    public override float Gap => 15;
    public override Node Arm => pipeSkin;
    public TrainSprinkle data;
    [Bind("车厢/模型/Skin")] public Animator animator;
    /// <summary>Reaches over the beds.</summary>
    [Bind("车厢/洒水管")] public BoxCollider pipe;
    [Bind("车厢/洒水管/Pipe")] public Node pipeSkin;
    [Bind("车厢/洒水管/Spray")] public Effect spray;
    /// <summary>What is seen of it from afar.</summary>
    [Bind("车厢/洒水管/Spray/Afar")] public Effect jets;
    /// <summary>Of the watering that goes on.</summary>
    public CancellationTokenSource? cancellationToken;
}

[DrawnAs("收割车厢")]
sealed class TrainHarvestView : TrainCarView, IAwake
{
    public override float Gap => 30;
    public override Node Arm => blades;
    public TrainHarvest data;
    [Bind("车厢/收割管")] public BoxCollider pipe;
    [Bind("车厢/收割管/Blades")] public Node blades;
}

static class TrainCarViewSystem
{
    /// <summary>
    /// So far below the hub, in parts of the track's radius, cars have passed the last bed, and their arms are in. There are the
    /// carts, the street and all who walk in it.
    /// </summary>
    const float PastBeds = .55f, In = .63f;

    /// <summary>An arm is out where there are beds.</summary>
    public static void Reach(this TrainCarView self)
    {
        Vector2 hub = self.templateTransform.WorldPosition, way = self.body.WorldPosition - hub;
        float length = Math.Clamp((In + way.Y / way.Length()) / (In - PastBeds), 0, 1);
        if (self.Arm.Scale.Y == length) return;
        self.Arm.Scale = new(1, length);
        self.Arm.Active = length > 0;
        if (self is TrainSprinkleView car) car.RefreshSpray();
    }

    /// <summary>
    /// The chain lies between the middles of both; the cars hide its ends. A long one that cut the curve would lie on the inner rail:
    /// it is moved out until it stays between both.
    /// </summary>
    public static void Couple(this TrainCarView self, Node before)
    {
        Vector2 hub = self.templateTransform.WorldPosition, end = self.body.WorldPosition, way = end - before.WorldPosition,
            middle = end - way / 2 - hub;
        float cut = Vector2.Distance(end, hub) / middle.Length() - 1;
        self.connection.Size = new(way.Length(), .5f);
        self.connection.Node.WorldPosition = hub + middle * (1 + cut / 2);
        self.connection.Node.WorldRotation = MathHelper.ToDegrees(MathF.Atan2(way.Y, way.X));
    }
}

static class TrainSpriteViewSystem
{
    /// <summary>Degrees between the pipe and the way the drops take.</summary>
    const float Sideways = 90;
    static readonly string[] tanks = [ModelKey.TrackTank1, ModelKey.TrackTank2, ModelKey.TrackTank3, ModelKey.TrackTank4];

    [Destroy] public static void TrainSprinkleViewDestroySystem(TrainSprinkleView self) => self.cancellationToken?.Cancel();

    [Load]
    public static void Load(this TrainSprinkleView self, Node car)
    {
        self.data = self.GetParent<TrainSprinkle>();
        self.templateTransform = car;
        SceneObjectEntityIdComponent.Set(self.pipe.Node, self.data);
        self.pipe.Kinds = (int)Touch.Sprinkle;
        self.pipe.Enabled = self.spray.Playing = self.jets.Playing = false;
        self.Refresh();
    }

    /// <summary>Shows its level.</summary>
    public static void Refresh(this TrainSprinkleView self)
    {
        var look = self.data.DocParticle;
        self.model.Pictures = tanks[(self.data.levelComponent.level - 1) / 3];      // it shines anew with every third level
        var drops = self.spray["drops"];
        (drops.Rate, drops.Most) = (look.Count, look.Count);
        drops.Size = new(look.Size * 100 * .7f, look.Size * 100);
        drops.Towards = Sideways + look.Angle;
        drops.Life = new(look.Time, Math.Max(look.Time, drops.Life.To));
        self.RefreshSpeed();
    }

    public static void RefreshSpeed(this TrainSprinkleView self) =>
        self.spray.Speed = self.data.DocParticle.Speed * FarmBonus.Electricity(self.DomainScene());

    /// <summary>Lets it spray, or stops it at once.</summary>
    public static void RefreshWaterParticle(this TrainSprinkleView self, bool show)
    {
        if (self.pipe.Enabled == show) return;
        self.pipe.Enabled = show;
        self.RefreshSpray();
        self.cancellationToken?.Cancel();
        if (show) self.StartShake().Forget();
    }

    internal static void RefreshSpray(this TrainSprinkleView self)
    {
        bool sprays = self.pipe.Enabled && self.Arm.Scale.Y == 1;
        if (self.spray.Playing != sprays) self.spray.Playing = self.jets.Playing = sprays;
    }

    /// <summary>Waters in even beats, as fast as the train drives, as long as it sprays.</summary>
    static async Task StartShake(this TrainSprinkleView self)
    {
        var token = self.cancellationToken = new CancellationTokenSource();
        while (true)
        {
            float beat = Math.Clamp(self.data.DocParticle.CarAnimDuration / self.data.Train.GetSpeedMul(), 100, 1000);
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(beat, token.Token);
            if (token.IsCancellationRequested) return;
            self.animator.Play(StateKey.Jolt);
            self.data.AddWater();
        }
    }
}

static class TrainHarvestViewSystem
{
    [Load]
    public static void Load(this TrainHarvestView self, Node car)
    {
        self.data = self.GetParent<TrainHarvest>();
        self.templateTransform = car;
        SceneObjectEntityIdComponent.Set(self.pipe.Node, self.data);
        self.pipe.Kinds = (int)Touch.Harvest;
    }
}
