namespace Varnholt;

[SaveTag(7013)]
sealed class TrainSprinkleComponent : Entity, ISerializeToEntity
{
    [SaveMember(0), RefersTo<TbTrainSprinkle>(orNone: true)] public int curSprinkleId;
    [SaveMember(1), RefersTo<TbTrainSprinkleLevel>(orNone: true)] public int curSprinkleLevelId;
}

[SaveTag(7014)]
sealed class TrainSprinkle : Entity, ISerializeToEntity
{
    [SaveMember] public int configId;
    [SaveMember] public int slot;
}

[SaveTag(7015)] sealed class TrainHarvestComponent : Entity, ISerializeToEntity { [SaveMember(0), RefersTo<TbTrainHarvest>(orNone: true)] public int curHarvestId; }

[SaveTag(7029)] sealed class TrainHarvest : Entity, ISerializeToEntity { [SaveMember] public int slot; }
