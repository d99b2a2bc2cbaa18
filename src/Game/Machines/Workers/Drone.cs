namespace Varnholt;

/// <summary>Flying carriers, which the lab builds.</summary>
[SaveTag(7033), PartOf<World>(20), ShownBy<DroneComponentView>(18, "无人机")]
sealed class DroneComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    [SaveMember(0)] public int curUnlockId;
    public readonly List<Drone> drones = [];
}

[SaveTag(7034), Holds(typeof(Battery))]
sealed class Drone : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public Carrier carrier;
    public Battery battery;
}

/// <summary>A drone was built.</summary>
struct DroneUnlockChildEvent { public Drone data; }

static class DroneHelper
{
    public static DroneComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<DroneComponent>();
}

static class DroneComponentSystem
{
    [Deserialize]
    public static void DroneComponentDeserializeSystem(DroneComponent self) =>
        self.drones.AddRange(self.Children.Values.OfType<Drone>());

    [Event(4)]
    public static void AdvancedResearchUpgradeEventUnlockDrone(EntityScene scene, AdvancedResearchUpgradeEvent a)
    {
        if (a.data.DocData.Type == AdvancedResearchItemType.Drone) DroneHelper.GetComponent(scene).UnlockChild().Forget();
    }

    public static async Task UnlockChild(this DroneComponent self)
    {
        var drone = self.AddChild<Drone>();
        self.drones.Add(drone);
        await self.PublishAsync(new DroneUnlockChildEvent { data = drone });
        drone.carrier.isWork = true;
    }

    [FarmShown(9)]
    public static void Start(World farm)
    {
        foreach (var drone in farm.GetComponent<DroneComponent>().drones) drone.carrier.isWork = true;
    }

    [DrawsPower(4)]
    public static void Draw(PowerDemand demand) =>
        demand.Add(PowerUse.Drone, demand.Farm.GetComponent<DroneComponent>().drones.Count(drone => drone.battery.usage),
            Config.TbElectricityConfig.DroneUsage);
}

static class DroneSystem
{
    [Awake]
    public static void DroneAwakeSystem(Drone self)
    {
        self.AddComponent<Battery>();
        self.Equip();
        self.battery.Load();
    }

    [Deserialize] public static void DroneDeserializeSystem(Drone self) => self.Equip();

    static void Equip(this Drone self)
    {
        (self.carrier, self.battery) = (self.AddComponent<Carrier>(), self.GetComponent<Battery>());
        (self.battery.chargeTime, self.battery.workTime) = (Config.TbElectricityConfig.DroneChargeTime,
            Config.TbElectricityConfig.DroneWorkTime);
    }
}
