namespace Varnholt;

[SaveTag(7038)] sealed class GeneratorComponent : Entity, ISerializeToEntity { [SaveMember(0)] public bool isUnlock; }
