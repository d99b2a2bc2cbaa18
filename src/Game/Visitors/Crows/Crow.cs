namespace Varnholt;

/// <summary>Sends crows to the farm, a few at a time.</summary>
[SaveTag(7044), PartOf<World>(24), ShownBy<CrowComponentView>(15, "乌鸦场景")]
sealed class CrowComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>Waves so far.</summary>
    [SaveMember(0)] public int count;
    public WrapFeatureComponent wrapFeatureComponent;
    public WrapRepeatedTimer reappearTimer;
    /// <summary>The crows of the latest wave, also those that have left.</summary>
    public readonly List<Crow> list = [];
}

/// <summary>One visit. A closed game forgets it.</summary>
sealed class Crow : Entity, IAwake
{
    /// <summary>Hops and pauses since it landed.</summary>
    public int duration;
    /// <summary>Pecks.</summary>
    public int count;
    /// <summary>It is on its way out.</summary>
    public bool isLevel;
}

/// <summary>The waves count from here to the next; the timer starts over.</summary>
struct CrowComponentReappearStartEvent { public CrowComponent data; }
struct CrowComponentSpawnEvent { public CrowComponent data; }

static class CrowComponentSystem
{
    static TbCrowConfig Rules => Config.TbCrowConfig;

    [Awake]
    public static void CrowComponentAwakeSystem(CrowComponent self)
    {
        self.wrapFeatureComponent = WrapFeatureComponentFactory.NewComponent(self, Rules.CrowFeatureId);
        self.reappearTimer = WrapRepeatedTimerFactory.NewComponent(self);
    }

    [Deserialize]
    public static void CrowComponentDeserializeSystem(CrowComponent self)
    {
        self.wrapFeatureComponent = self.GetComponent<WrapFeatureComponent>();
        self.reappearTimer = WrapRepeatedTimerFactory.NewComponent(self);
        if (self.IsActivate()) self.StartReappear();
    }

    [Gate(19)]
    public static void CrowComponentFeatureActivate(FeatureOffer offer) =>
        offer.World.GetComponent<CrowComponent>().Activate(offer.Line, offer.Level);

    public static bool IsActivate(this CrowComponent self) => self.wrapFeatureComponent.active;

    public static void Activate(this CrowComponent self, int id, int value)
    {
        if (self.wrapFeatureComponent.Activate(id, value)) self.StartReappear();
    }

    static void StartReappear(this CrowComponent self)
    {
        self.reappearTimer.Start(TimerInvokeType.CrowComponentTimer, Rules.CrowSpawnInterval * 1000L);
        self.Publish(new CrowComponentReappearStartEvent { data = self });
    }

    [Invoke(TimerInvokeType.CrowComponentTimer)] public static void CrowComponentReappearTimer(CrowComponent self) => self.SpawnCrow();

    /// <summary>A new wave. What is left of the old one goes, whatever it is doing.</summary>
    public static void SpawnCrow(this CrowComponent self)
    {
        self.count++;
        foreach (var crow in self.list) crow.Dispose();
        self.list.Clear();
        for (int left = RandomGenerator.RandomNumber(Rules.CrowCountRange[0], Rules.CrowCountRange[1]); left > 0; left--)
            self.list.Add(self.AddChild<Crow>());
        self.Publish(new CrowComponentSpawnEvent { data = self });
    }
}

static class CrowSystem
{
    const int DeadlyPeck = 9;

    /// <summary>A peck; true when it was the last that the plant could bear.</summary>
    public static bool Attack(this Crow self) => ++self.count >= DeadlyPeck;

    /// <summary>It has hopped about enough and looks for something to eat.</summary>
    public static bool IsDurationEnd(this Crow self) => self.duration >= Config.TbCrowConfig.CrowStayDuration;

    public static void Level(this Crow self) => self.isLevel = true;
}
