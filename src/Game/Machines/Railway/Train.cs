namespace Varnholt;

enum ETrainLevelType { Speed, WaterTank, UnlockSprinkle, UnlockHarvest, SprinkleLevel }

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
