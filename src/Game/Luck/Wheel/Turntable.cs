namespace Varnholt;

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
