namespace Varnholt;

/// <summary>The farm's electricity. Machines that want more than there is all slow down alike.</summary>
[SaveTag(7025), PartOf<World>(15)]
sealed class ElectricityComponent : Entity, IAwake, ISerializeToEntity
{
    /// <summary>The player has switched it on. Until then machines run as fast as they can, whatever they draw.</summary>
    [SaveMember(0)] public bool isUnlock;
    /// <summary>The demand when it was last looked at.</summary>
    [SaveMember(1)] public int useValue;
    [SaveMember] public bool isUnlockElectricalBox;
}

/// <summary>The demand has been looked at.</summary>
struct ElectricityComponentRefreshUsageValueEvent { public ElectricityComponent data; }

static class ElectricityComponentSystem
{
    /// <summary>What all machines draw now.</summary>
    public static int GetUsageValue(this ElectricityComponent self)
    {
        var demand = new PowerDemand(self.GetParent<World>());
        Registry.OfGame.Run<DrawsPowerAttribute, PowerDemand>(demand);
        return demand.Kilowatts;
    }

    /// <summary>Looks at the demand. Machines call this when they begin or end to draw.</summary>
    public static void RefreshUseValue(this ElectricityComponent self)
    {
        self.useValue = self.GetUsageValue();
        self.Publish(new ElectricityComponentRefreshUsageValueEvent { data = self });
    }

    [FarmShown(13)] public static void RefreshAtStart(World farm) => farm.GetComponent<ElectricityComponent>().RefreshUseValue();

    public static int GetSpawnValue(this ElectricityComponent self) => Config.TbElectricityConfig.GeneratorFirstSpawnValue;

    /// <summary>How fast machines run: 1, or less when they want more than there is.</summary>
    public static float GetSpeedMul(this ElectricityComponent self)
    {
        int supply = self.GetSpawnValue();
        return !self.isUnlock || supply >= self.useValue ? 1 : supply / (float)self.useValue;
    }
}

static class ElectricityHelper
{
    public static ElectricityComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<ElectricityComponent>();
    public static void RefreshUseValue(EntityScene scene) => GetComponent(scene).RefreshUseValue();
}
