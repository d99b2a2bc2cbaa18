namespace Varnholt;

[SaveTag(7048)] sealed class AdTicketStoreComponent : Entity, ISerializeToEntity;

[SaveTag(7049), RefersTo<TbAdTicketStoreItem>]
sealed class AdTicketStoreItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
}
