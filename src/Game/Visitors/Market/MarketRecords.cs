namespace Varnholt;

class DocMarketConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int MarketFeatureId;
    [Within(4, 4)] public readonly int MarketOrderMaxCount; // the window has four cards
    public readonly int MarketRefreshGemCount;
}
sealed class TbMarketConfig : DocMarketConfig;

class DocPopularityLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [Length(4, 4), Within(0, 1), Chances] public readonly float[] ProbabilityList; // of the four kinds of orders
    public readonly int NeedExp; // for the next level
}
[CountedFrom(1), Rows(1, 4)] sealed class TbPopularityLevel : MapTable<int, DocPopularityLevel>; // a level's id is also drawn as a ticket

/// <summary>A kind of market order.</summary>
class DocTransactionTicket : ConfigRecord
{
    public readonly int Id;
    public readonly int Exp;
    [Within(1)] public readonly int Count; // fruits wanted
    public readonly int MoneyReward; // the price of so many single fruits, also for giants
    public readonly float IncomeReward; // and never less than the farm earns in so many seconds
    public readonly int GemReward;
    public readonly ItemType RewardItemType;
    [Unused] public readonly string Title;
    [Sprite] public readonly string RewardBg;
    [Within(1)] public readonly int BigFruitCount; // giant crops wanted
}
[CountedFrom(1), Rows(4, 4)] sealed class TbTransactionTicket : MapTable<int, DocTransactionTicket>;
