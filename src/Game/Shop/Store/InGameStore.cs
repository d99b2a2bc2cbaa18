namespace Varnholt;

[SaveTag(7043)] sealed class InGameStoreComponent : Entity, ISerializeToEntity;
