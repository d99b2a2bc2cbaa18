namespace Varnholt;

[SaveTag(7003)] sealed class FlyingObjectComponent : Entity, ISerializeToEntity;

[SaveTag(7004)]
sealed class FlyingObject : Entity, ISerializeToEntity
{
    [SaveMember(1)] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapRepeatedRestTimer? actionTimer;
    [SaveMember] public bool alreadyExtendTime;
    [SaveMember] public bool firstTimeFreeAction;
}
