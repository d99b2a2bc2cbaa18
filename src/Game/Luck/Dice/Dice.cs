namespace Varnholt;

[SaveTag(7035)]
sealed class DiceComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool hasUseFree;
    [SaveMember(1)] public int preSelect;
    [SaveMember] public int unlockCount;
}
