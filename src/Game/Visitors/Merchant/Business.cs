namespace Varnholt;

[SaveTag(7027)] sealed class BusinessComponent : Entity, ISerializeToEntity;
