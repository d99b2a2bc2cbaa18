namespace Varnholt;

[SaveTag(7025)]
sealed class ElectricityComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    [SaveMember(1)] public int useValue;
    [SaveMember] public bool isUnlockElectricalBox;
}

[SaveTag(7038)] sealed class GeneratorComponent : Entity, ISerializeToEntity { [SaveMember(0)] public bool isUnlock; }
