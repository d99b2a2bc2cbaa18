namespace Varnholt;

[SaveTag(7058)] sealed class GreenhouseCoinStoreComponent : Entity, ISerializeToEntity;

[SaveTag(7059)]
sealed class GreenhouseCoinStoreItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
}

[SaveTag(7060)]
sealed class FreeTreasureChests : Entity, ISerializeToEntity
{
    [SaveMember(0)] public long lastOpenTime;
    [SaveMember] public bool hasAd;
}
