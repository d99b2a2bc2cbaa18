namespace Varnholt;

/// <summary>Those who work on the farm. They are hired one after the other.</summary>
[SaveTag(7031), PartOf<World>(19), Holds(typeof(WrapFeatureComponent)), ShownBy<EmployeeComponentView>(17, "员工")]
sealed class EmployeeComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>Who is hired next; 0 when all are there.</summary>
    [SaveMember(0), RefersTo<TbEmployee>(orNone: true)] public int curUnlockId;
    public readonly List<Employee> employees = [];
    public DocEmployee CurUnlockEmployee => Config.TbEmployee.Get(curUnlockId);
}

/// <summary>Waters or carries, as the lot decides, until the battery is empty.</summary>
[SaveTag(7032), Holds(typeof(Battery))]
sealed class Employee : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public Carrier carrier;
    public Waterer waterer;
    public Battery battery;
    public int index;
}

/// <summary>Workers can be hired from now on.</summary>
struct EmployeeComponentUnlockEvent { public EmployeeComponent data; }
/// <summary>Somebody was hired and comes to the farm.</summary>
struct EmployeeUnlockChildEvent { public Employee data; }
struct EmployeeStartEvent { public Employee data; }

static class EmployeeHelper
{
    public static EmployeeComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<EmployeeComponent>();

    /// <summary>The skin of the first worker, the second and so on.</summary>
    public static string LooksOf(int index) => $"{index + 1}";
}

static class EmployeeComponentSystem
{
    [Awake]
    public static void EmployeeComponentAwakeSystem(EmployeeComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Config.TbProducerConfig.EmployeeFeatureId);
        self.curUnlockId = Config.TbProducerConfig.EmployeeFirstId;
    }

    [Deserialize]
    public static void EmployeeComponentDeserializeSystem(EmployeeComponent self)
    {
        foreach (var worker in self.Children.Values.OfType<Employee>()) self.Join(worker);
    }

    static void Join(this EmployeeComponent self, Employee worker)
    {
        worker.index = self.employees.Count;
        self.employees.Add(worker);
    }

    [Gate(15)]
    public static void EmployeeFeatureActivate(FeatureOffer offer)
    {
        var self = offer.World.GetComponent<EmployeeComponent>();
        if (self.GetComponent<WrapFeatureComponent>().Activate(offer.Line, offer.Level))
            self.Publish(new EmployeeComponentUnlockEvent { data = self });
    }

    public static bool IsActivate(this EmployeeComponent self) => self.GetComponent<WrapFeatureComponent>().active;
    public static bool CanUnlock(this EmployeeComponent self) => self.IsActivate() && self.curUnlockId != 0;
    public static bool IsAdUnlock(this EmployeeComponent self) => self.CanUnlock() && self.CurUnlockEmployee.IsAd;
    public static CurrencyInfo GetCostInfo(this EmployeeComponent self) =>
        self.IsAdUnlock() ? new(CurrencyType.Ad, 1) : CurrencyInfo.Money(self.CurUnlockEmployee.Cost);
    public static bool CanCostUnlock(this EmployeeComponent self) => self.CanUnlock() && NumericHelper.CanCurrencyCost(self.GetCostInfo());

    /// <summary>Hires the next one, who was paid for.</summary>
    public static async Task UnlockChild(this EmployeeComponent self)
    {
        if (!self.CanUnlock()) return;
        var worker = self.AddChild<Employee>();
        self.Join(worker);
        self.curUnlockId = self.CurUnlockEmployee.NextId;
        await self.PublishAsync(new EmployeeUnlockChildEvent { data = worker });
        worker.StartWork();
    }

    [FarmShown(8)]
    public static void Start(World farm)
    {
        foreach (var worker in farm.GetComponent<EmployeeComponent>().employees) worker.StartWork();
    }

    [DrawsPower(3)]
    public static void Draw(PowerDemand demand) =>
        demand.Add(PowerUse.Employee, demand.Farm.GetComponent<EmployeeComponent>().employees.Count(worker => worker.battery.usage),
            Config.TbElectricityConfig.EmployeeUsage);
}

static class EmployeeSystem
{
    [Awake]
    public static void EmployeeAwakeSystem(Employee self)
    {
        self.AddComponent<Battery>();
        self.Equip();
        self.battery.Load();
    }

    [Deserialize] public static void EmployeeDeserializeSystem(Employee self) => self.Equip();

    static void Equip(this Employee self)
    {
        (self.carrier, self.waterer, self.battery) = (self.AddComponent<Carrier>(), self.AddComponent<Waterer>(),
            self.GetComponent<Battery>());
        (self.battery.chargeTime, self.battery.workTime) = (Config.TbElectricityConfig.EmployeeChargeTime,
            Config.TbElectricityConfig.EmployeeWorkTime);
    }

    public static void StartWork(this Employee self)
    {
        self.RefreshWork();
        self.Publish(new EmployeeStartEvent { data = self });
    }

    /// <summary>The lot decides about the next job.</summary>
    public static void RefreshWork(this Employee self)
    {
        if (RandomGenerator.RandFloat01() < Config.TbProducerConfig.EmployeeWaterRandom) self.StartWorkSprinkle();
        else self.StartWorkCarrier();
    }

    static void StartWorkSprinkle(this Employee self)
    {
        self.carrier.Stop();
        (self.waterer.isWork, self.waterer.hasWater) = (true, false);
    }

    public static void StartWorkCarrier(this Employee self)
    {
        self.waterer.Stop();
        self.carrier.isWork = true;
    }

    /// <summary>Neither fruits nor water in his arms.</summary>
    public static bool IsFree(this Employee self) => self.carrier.itemCount == 0 && !self.waterer.hasWater;

    /// <summary>Where his job leads him next; nowhere if there is nothing to do.</summary>
    public static Entity? GetTarget(this Employee self)
    {
        if (self.waterer.isWork)
        {
            if (self.waterer.GetTarget() is { } thirsty) return thirsty;
            self.StartWorkCarrier();
        }
        return self.carrier.GetTarget();
    }

    /// <summary>He is where his job led him. With empty arms he takes up the next one.</summary>
    public static void Arrive(this Employee self)
    {
        if (self.waterer.isWork) self.waterer.Arrive();
        else self.carrier.Arrive();
        if (self.IsFree()) self.RefreshWork();
    }
}
