/*
 * Keeps the state of farm machines, helpers, visitors and market orders as entities without
 * methods: public fields, with no range checked here. No two classes share a SaveTag number, and
 * the tags do not follow the order of declaration, so a new one has to be compared with them all.
 * Classes with no body add nothing to what Entity holds. Advice matches on several of these types
 * to choose its words and the spot it points at, so there the type counts as well as the fields.
 */
namespace Varnholt;

// Machines and visitors as saves hold them. Each class moves to a file of its own together with its rules.

[SaveTag(3008)]
sealed class TurntableComponent : Entity, ISerializeToEntity
{
    [SaveMember(1)] public bool hasUnlock;
    /// <summary>Always null; the gate is saved as a component.</summary>
    [SaveMember] public WrapFeatureComponent? wrapFeatureComponent;
    [SaveMember] public int dailyTimes;
}
[SaveTag(3009)] sealed class RedoubleTurntable : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }
[SaveTag(3010)] sealed class LuckyTurntable : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }

[SaveTag(7003)] sealed class FlyingObjectComponent : Entity, ISerializeToEntity;
[SaveTag(7004)]
sealed class FlyingObject : Entity, ISerializeToEntity
{
    [SaveMember(1)] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapRepeatedRestTimer? actionTimer;
    [SaveMember] public bool alreadyExtendTime;
    [SaveMember] public bool firstTimeFreeAction;
}

enum EBigWaterTankLevelType { AddWaterValue, ReduceWaterDuration, AddWaterMaxValue }
[SaveTag(7011)]
sealed class BigWaterTankComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    [SaveMember(1)] public int water;
    /// <summary>
    /// Null on a new object until something assigns it. Nothing here keeps its keys in step with
    /// maxLevels, so a key may be present in one and missing in the other.
    /// </summary>
    [SaveMember] public Dictionary<EBigWaterTankLevelType, int>? levels;
    [SaveMember] public Dictionary<EBigWaterTankLevelType, int>? maxLevels;
}

/// <summary>
/// The numbers follow the position: UnlockHarvest is 3, and Advice compares Purchase.Part with that
/// to say "car" instead of "train". Add new members at the end, or later ones change their number.
/// </summary>
enum ETrainLevelType { Speed, WaterTank, UnlockSprinkle, UnlockHarvest, SprinkleLevel }
/// <summary>
/// Several offers can share this component, told apart by Part. Once the best can be paid,
/// Appraisal prefers the lowest Price / Gain among them: 600 coins for 3 a second (200 s) comes
/// before 1000 for 4 (250 s).
/// </summary>
[SaveTag(7012)]
sealed class TrainComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    [SaveMember(1)] public int water;
    [SaveMember] public Dictionary<ETrainLevelType, int>? levels;
    [SaveMember] public bool isSpeedUpAvailable;
    [SaveMember] public bool isUnlockTrain;
    [SaveMember] public Dictionary<ETrainLevelType, int>? maxLevels;
}
[SaveTag(7013)]
sealed class TrainSprinkleComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int curSprinkleId;
    [SaveMember(1)] public int curSprinkleLevelId;
}
[SaveTag(7014)]
sealed class TrainSprinkle : Entity, ISerializeToEntity
{
    [SaveMember] public int configId;
    [SaveMember] public int slot;
}
[SaveTag(7015)] sealed class TrainHarvestComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int curHarvestId; }
[SaveTag(7029)] sealed class TrainHarvest : Entity, ISerializeToEntity { [SaveMember] public int slot; }

[SaveTag(7025)]
sealed class ElectricityComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    [SaveMember(1)] public int useValue;
    [SaveMember] public bool isUnlockElectricalBox;
}
[SaveTag(7038)] sealed class GeneratorComponent : Entity, ISerializeToEntity { [SaveMember(0)] public bool isUnlock; }
/// <summary>
/// Shares its words with the generator in Advice, but Go calls LeadTo on it before any search for a
/// button.
/// </summary>
[SaveTag(7039)]
sealed class SolarEnergyComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int curUpgradeLevel;
    [SaveMember(1)] public int curBigFruitCount;
    [SaveMember] public bool isUnlock;
}
[SaveTag(7047)] sealed class SolarEnergy : Entity, ISerializeToEntity { [SaveMember(0)] public int curLevel; }
[SaveTag(7046)] sealed class Battery : Entity, ISerializeToEntity { [SaveMember(0)] public float power; }

/// <summary>
/// Hangs below the World, from which Advice reads the gain of carried water. More than half of the
/// offer's gain makes it "waterer": of 10, 6 does and 5 does not.
/// </summary>
[SaveTag(7031)] sealed class EmployeeComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int curUnlockId; }
[SaveTag(7032)] sealed class Employee : Entity, ISerializeToEntity;
[SaveTag(7033)] sealed class DroneComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int curUnlockId; }
[SaveTag(7034)] sealed class Drone : Entity, ISerializeToEntity;

[SaveTag(7026)] sealed class SeedMonsterComponent : Entity, ISerializeToEntity { [SaveMember(0)] public bool hasFreeEvolve; }
[SaveTag(7027)] sealed class BusinessComponent : Entity, ISerializeToEntity;
[SaveTag(7044)] sealed class CrowComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int count; }
[SaveTag(7045)] sealed class PassingCarComponent : Entity, ISerializeToEntity;

/// <summary>
/// Advice knows a button for the dice but no place in the farm, so GetAim returns null while that
/// button is hidden.
/// </summary>
[SaveTag(7035)]
sealed class DiceComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool hasUseFree;
    [SaveMember(1)] public int preSelect;
    [SaveMember] public int unlockCount;
}

[SaveTag(7040)]
sealed class MarketComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int curLevelId;
    [SaveMember(1)] public int exp;
    [SaveMember] public int notMaxCount;
}
[SaveTag(7041)]
sealed class MarketOrder : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int levelId;
    [SaveMember(1)] public int curCount;
    [SaveMember] public int itemId;
    [SaveMember] public bool accept;
    [SaveMember] public int rewardItemId;
    [SaveMember] public double itemPrice;
    [SaveMember] public bool isBigFruit;
}
