namespace Varnholt;

[SaveTag(4001)]
sealed class ResearchComponent : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapFeatureComponent? addOptionFeatureComponent;
}

[SaveTag(4003)] sealed class ResearchPage : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }

[SaveTag(4002)] sealed class ResearchItem : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }
