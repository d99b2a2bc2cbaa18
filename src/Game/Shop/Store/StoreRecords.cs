namespace Varnholt;

enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>A product of the store.</summary>
class DocIAPData : ConfigRecord
{
    public readonly int Id;
    [Filled] public readonly string ProductId;
    [Unused] public readonly ProductType ProductType;
    [Unused] public readonly float Price;
    [Unused] public readonly string Desc;
    [Unused] public readonly string RewardType;
    [Unused] public readonly int RewardNum;
    [Unused] public readonly string IconStr;
}
sealed class TbIAPData : MapTable<int, DocIAPData>;

class DocSeedStoreConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int StoreFeatureId;
    [RefersTo<TbFeature>] public readonly int SeedStoreFeatureId;
    [Unused] public readonly float CommonSeedGiftCost;
    [Length(1, 10), RefersTo<TbItem>] public readonly int[] CommonSeedGiftItemList;
    [Unused] public readonly float SeedGiftCost;
    [Length(1, 10), RefersTo<TbItem>] public readonly int[] SeedGiftItemList;
    [Positive] public readonly int BlindBoxOneCost; // gems
    [Positive] public readonly int BlindBoxTenCost;
    [Length(3, 3), Within(0, 1), Chances] public readonly float[] BlindBoxRandomList; // of the three lists below
    [Length(1), RefersTo<TbItem>] public readonly int[] BlindBoxCommonList;
    [Length(1), RefersTo<TbItem>] public readonly int[] BlindBoxAdvancedList;
    [Length(1), RefersTo<TbItem>] public readonly int[] BlindBoxSpecialList;
    [RefersTo<TbIAPData>] public readonly int CommonSeedGiftIapDataId;
    [RefersTo<TbIAPData>] public readonly int SeedGiftIapDataId;
    public readonly int CommonSeedPriceAdd; // money, for each common seed bought before
    public readonly int MoneySeedIncome; // seconds of income that a seed for money costs at least
}
sealed class TbSeedStoreConfig : DocSeedStoreConfig;

class DocSeedStoreItem : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbItem>] public readonly int ItemId;
    [OneOf(CurrencyType.Money, CurrencyType.Gem)] public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
    [Within(1)] public readonly int MaxBuyTimes;
}
sealed class TbSeedStoreItem : MapTable<int, DocSeedStoreItem>;

/// <summary>The first one removes the breaks, the second all ads.</summary>
class DocRemoveAdStoreItem : ConfigRecord
{
    public readonly int Id;
    public readonly bool RemoveInterstitial;
    public readonly bool RemoveAll;
    public readonly int AdCount;
    public readonly int GemCount;
    [Unused] public readonly float CostValue;
    [RefersTo<TbIAPData>] public readonly int IapDataId;
}
[Rows(2, 2)] sealed class TbRemoveAdStoreItem : MapTable<int, DocRemoveAdStoreItem>;

class DocGemStoreItem : ConfigRecord
{
    public readonly int Id;
    [Positive] public readonly int GemCount; // twice as many the first time
    public readonly float CostValue; // 0: for an ad
    [Within(1)] public readonly int DayTimes;
    [RefersTo<TbIAPData>(orNone: true)] public readonly int IapDataId;
}
sealed class TbGemStoreItem : MapTable<int, DocGemStoreItem>;

class DocStoreSpecialItemConfig : ConfigRecord
{
    [Unused] public readonly float GoldSHCost;
    [Within(1)] public readonly float GoldSHValue; // factor on the water of little sprinklers
    [RefersTo<TbIAPData>] public readonly int GoldSHIapDataId;
}
sealed class TbStoreSpecialItemConfig : DocStoreSpecialItemConfig;

class DocAdTicketStoreItem : ConfigRecord
{
    public readonly int Id;
    [Positive] public readonly int AdTicketCount;
    [Unused] public readonly float CostValue;
    [Within(1)] public readonly int DayTimes;
    [RefersTo<TbIAPData>] public readonly int IapDataId;
}
sealed class TbAdTicketStoreItem : MapTable<int, DocAdTicketStoreItem>;
