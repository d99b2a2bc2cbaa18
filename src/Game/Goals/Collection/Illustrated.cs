namespace Varnholt;

[SaveTag(5003)] sealed class IllustratedComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int rewardCount; }

[SaveTag(5004)]
sealed class Illustrated : Entity, ISerializeToEntity
{
    [SaveMember(1)] public bool hasGetReward;
    [SaveMember] public bool isUnlock;
}
