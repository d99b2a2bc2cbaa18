namespace Varnholt;

[SaveTag(7045)] sealed class PassingCarComponent : Entity, ISerializeToEntity;
