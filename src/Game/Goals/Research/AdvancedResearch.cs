namespace Varnholt;

[SaveTag(7017)] sealed class AdvancedResearchComponent : Entity, ISerializeToEntity;

[SaveTag(7018)]
sealed class AdvancedResearchItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isComplete;
}
