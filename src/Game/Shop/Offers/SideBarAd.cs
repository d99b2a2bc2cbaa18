namespace Varnholt;

[SaveTag(3005)] sealed class SideBarAdComponent : Entity, ISerializeToEntity;

[SaveTag(3004)]
sealed class SideBarAd : Entity, ISerializeToEntity
{
    [SaveMember(1)] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapRepeatedRestTimer? actionTimer;
}
