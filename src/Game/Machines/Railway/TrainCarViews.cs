namespace Varnholt;

/// <summary>A car on the track, coupled to what drives before it.</summary>
abstract class TrainCarView : Entity
{
    /// <summary>Degrees between it and what drives before it.</summary>
    public abstract float Gap { get; }
    /// <summary>Turns about the hub; the car hangs on its far end.</summary>
    public Node templateTransform;
    [Bind("车厢")] public Node body;
    [Bind("车厢/TrainConnection")] public SpriteView connection;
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
    public TrainSprinkle data;
    [Bind("车厢/模型")] public SpriteView skin;
    [Bind("车厢/模型")] public Animator animator;
    /// <summary>Reaches over the beds.</summary>
    [Bind("车厢/洒水管")] public BoxCollider pipe;
    [Bind("车厢/洒水管/Spray")] public Effect spray;
    [Bind("车厢/底/底")] public SpriteView bottomSkin;
    /// <summary>Of the watering that goes on.</summary>
    public CancellationTokenSource? cancellationToken;
}

[DrawnAs("收割车厢")]
sealed class TrainHarvestView : TrainCarView, IAwake
{
    public override float Gap => 30;
    public TrainHarvest data;
    [Bind("车厢/收割管")] public BoxCollider pipe;
}

static class TrainCarViewSystem
{
    /// <summary>The chain lies between the middles of both; the cars hide its ends.</summary>
    public static void Couple(this TrainCarView self, Node before)
    {
        Vector2 end = self.body.WorldPosition, way = end - before.WorldPosition;
        self.connection.Size = new(way.Length(), .5f);
        self.connection.Node.WorldPosition = end - way / 2;
        self.connection.Node.WorldRotation = MathHelper.ToDegrees(MathF.Atan2(way.Y, way.X));
    }
}

static class TrainSpriteViewSystem
{
    /// <summary>Degrees between the pipe and the way the drops take.</summary>
    const float Sideways = 90;

    [Destroy] public static void TrainSprinkleViewDestroySystem(TrainSprinkleView self) => self.cancellationToken?.Cancel();

    [Load]
    public static void Load(this TrainSprinkleView self, Node car)
    {
        self.data = self.GetParent<TrainSprinkle>();
        self.templateTransform = car;
        SceneObjectEntityIdComponent.Set(self.pipe.Node, self.data);
        self.pipe.Kinds = (int)Touch.Sprinkle;
        self.pipe.Enabled = self.spray.Playing = false;
        self.Refresh();
    }

    /// <summary>Shows its level.</summary>
    public static void Refresh(this TrainSprinkleView self)
    {
        var (assets, look, level) = (self.skin.Stage.Assets, self.data.DocParticle, self.data.levelComponent.level);
        self.skin.Sprite = assets.Sprite($"SprinklerCar{level}", self);
        self.bottomSkin.Sprite = assets.Sprite($"Buttom{level}", self);
        var drops = self.spray["drops"];
        (drops.Rate, drops.Most) = (look.Count, look.Count);
        drops.Size = new(look.Size * 100 * .7f, look.Size * 100);
        drops.Towards = Sideways + look.Angle;
        drops.Life = new(look.Time, Math.Max(look.Time, drops.Life.To));
        self.RefreshSpeed();
    }

    public static void RefreshSpeed(this TrainSprinkleView self) => self.spray.Speed = self.data.DocParticle.Speed * FarmBonus.Electricity(self.DomainScene());

    /// <summary>Lets it spray, or stops it at once.</summary>
    public static void RefreshWaterParticle(this TrainSprinkleView self, bool show)
    {
        if (self.pipe.Enabled == show) return;
        self.pipe.Enabled = self.spray.Playing = show;
        self.cancellationToken?.Cancel();
        if (show) self.StartShake().Forget();
    }

    /// <summary>Waters in even beats, slower when electricity is short, as long as it sprays.</summary>
    static async Task StartShake(this TrainSprinkleView self)
    {
        var token = self.cancellationToken = new CancellationTokenSource();
        while (true)
        {
            float beat = Math.Clamp(self.data.DocParticle.CarAnimDuration / FarmBonus.Electricity(self.DomainScene()), 100, 1000);
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(beat, token.Token);
            if (token.IsCancellationRequested) return;
            self.animator.Play("jolt");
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
