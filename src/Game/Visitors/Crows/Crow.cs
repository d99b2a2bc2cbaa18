namespace Varnholt;

[SaveTag(7044)] sealed class CrowComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int count; }
