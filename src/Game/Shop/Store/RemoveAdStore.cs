namespace Varnholt;

[SaveTag(7022)] sealed class RemoveAdStoreComponent : Entity, ISerializeToEntity;
