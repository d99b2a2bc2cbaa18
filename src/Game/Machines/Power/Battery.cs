namespace Varnholt;

[SaveTag(7046)] sealed class Battery : Entity, ISerializeToEntity { [SaveMember(0)] public float power; }
