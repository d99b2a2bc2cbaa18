namespace Varnholt;

[SaveTag(7019)] sealed class SeedStoreComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int commonBuyCount; }

[SaveTag(7020), RefersTo<TbSeedStoreItem>] sealed class SeedStoreItem : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }
