namespace Varnholt;

enum EBigWaterTankLevelType { AddWaterValue, ReduceWaterDuration, AddWaterMaxValue }

[SaveTag(7011)]
sealed class BigWaterTankComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    [SaveMember(1)] public int water;
    [SaveMember] public Dictionary<EBigWaterTankLevelType, int>? levels;
    [SaveMember] public Dictionary<EBigWaterTankLevelType, int>? maxLevels;
}
