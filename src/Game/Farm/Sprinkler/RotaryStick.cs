namespace Varnholt;

enum StickType : byte { Sprinkle = 1, Harvest, ManualHarvest }

/// <summary>An arm of the sprinkler, reaching over one to three rings of plots; or the harvester that the player drags.</summary>
[SaveTag(7009)]
sealed class RotaryStick : Entity, IAwake, ISerializeToEntity
{
    [SaveMember] public StickType stickType;
    [SaveMember] public int length = 1;
}

/// <summary>The hub of the farm: arms that water, arms that harvest, and their levels.</summary>
[SaveTag(7008), PartOf<World>(8), ShownBy<RotaryStickComponentView>(3, "洒水收割/管道")]
sealed class RotaryStickComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    [SaveMember(1)] public bool isUnlock;
    /// <summary>All arms in the order in which they came.</summary>
    [SaveMember] public List<long> idList = [];
    [SaveMember, RefersTo<TbSprinkleLevel>(orNone: true)] public int sprinkleLevel;
    [SaveMember, RefersTo<TbHarvestLevel>(orNone: true)] public int harvestLevel;
    [SaveMember] public long harvestFeatureId;
    [SaveMember] public long harvestAddFeatureId;

    public readonly List<RotaryStick> rotaryStickSprinkle = [];
    public readonly List<RotaryStick> rotaryStickHarvest = [];
    public RotaryStick? manualRotaryStick;
    /// <summary>Opens harvest arms.</summary>
    public WrapFeatureComponent harvestFeature;
    /// <summary>Opens longer and more harvest arms.</summary>
    public WrapFeatureComponent harvestAddFeature;
    /// <summary>Runs until the next level can be had for an advertisement.</summary>
    public WrapRepeatedRestTimer upgradeAdRepeatedRestTimer;
}

struct RotaryStickCreateEvent { public RotaryStickComponent stickComponent; public RotaryStick stick; public int index; }
struct RotaryStickRemoveEvent { public RotaryStickComponent stickComponent; public RotaryStick stick; }
struct RotaryStickComponentUnlockEvent { public RotaryStickComponent data; }
/// <summary>Harvest arms can be bought now, or be made longer.</summary>
struct RotaryStickComponentActiveEvent { public RotaryStickComponent data; }
struct RotaryUpgradeSprinkleEvent { public RotaryStickComponent data; }
struct RotaryStickStarEvent { public RotaryStickComponent data; }
struct RotaryUpgradeHarvestEvent { public RotaryStickComponent data; }
/// <summary>Until the next level can be had for an advertisement.</summary>
struct UpgradeAdStartCoolDown { public RotaryStickComponent data; }
struct UpgradeAdFinishCoolDown { public RotaryStickComponent data; }

static class RotaryStickSystem
{
    static RotaryStickComponent Hub(RotaryStick stick) => stick.GetParent<RotaryStickComponent>();

    public static int GetWaterCount(this RotaryStick self) => Hub(self).GetWaterCount();

    /// <summary>Seconds for a full turn; 0 for what does not turn by itself.</summary>
    public static float GetRotateTime(this RotaryStick self, StickType type) => type switch
    {
        StickType.Harvest => Hub(self).GetHarvestRotateTime(),
        StickType.Sprinkle => Hub(self).GetSprinkleRotateTime(),
        _ => 0,
    };
}
