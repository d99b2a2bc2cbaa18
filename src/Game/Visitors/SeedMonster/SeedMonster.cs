namespace Varnholt;

[SaveTag(7026)] sealed class SeedMonsterComponent : Entity, ISerializeToEntity { [SaveMember(0)] public bool hasFreeEvolve; }
