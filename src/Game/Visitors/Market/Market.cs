namespace Varnholt;

[SaveTag(7040)]
sealed class MarketComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int curLevelId;
    [SaveMember(1)] public int exp;
    [SaveMember] public int notMaxCount;
}

[SaveTag(7041)]
sealed class MarketOrder : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int levelId;
    [SaveMember(1)] public int curCount;
    [SaveMember] public int itemId;
    [SaveMember] public bool accept;
    [SaveMember] public int rewardItemId;
    [SaveMember] public double itemPrice;
    [SaveMember] public bool isBigFruit;
}
