namespace Varnholt;

[SaveTag(7021)]
sealed class GemStoreComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int buyAdCount;
    [SaveMember(1)] public bool hasBuyGoldSH;
    [SaveMember] public int adCount;
}

[SaveTag(7030), RefersTo<TbGemStoreItem>]
sealed class GemStoreItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
}
