namespace Varnholt;

[SaveTag(7040)]
sealed class MarketComponent : Entity, ISerializeToEntity
{
    [SaveMember(0), RefersTo<TbPopularityLevel>(orNone: true)] public int curLevelId;
    [SaveMember(1)] public int exp;
    [SaveMember] public int notMaxCount;
}

[SaveTag(7041)]
sealed class MarketOrder : Entity, ISerializeToEntity
{
    [SaveMember(0), RefersTo<TbTransactionTicket>(orNone: true)] public int levelId;
    [SaveMember(1)] public int curCount;
    [SaveMember, RefersTo<TbItem>(orNone: true)] public int itemId;
    [SaveMember] public bool accept;
    [SaveMember, RefersTo<TbItem>(orNone: true)] public int rewardItemId;
    [SaveMember] public double itemPrice;
    [SaveMember] public bool isBigFruit;
}
