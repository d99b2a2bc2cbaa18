namespace Varnholt;

/// <summary>The names of reported events.</summary>
class DocDesignEventConfig : ConfigRecord
{
    [Unused] public readonly string UseProp, WorldReset, StageComplete;
    [Filled] public readonly string ProducerLevelUp, ProducerReset, ProducerUnlock, ProducerAvailable, ProducerManuelAvailable;
    [Filled] public readonly string ProductionLineUnlock, ProductionLineAvailable, SideBarInformationAd, FlyingObjectAd, SideBarAd, ResearchAd;
    [Filled] public readonly string PiggyBankAd, FlyingObjectExtendAd, SpecialAd, TurntableAd, OfflineRevenueAd, SprinkleAd, HarvestAd;
    [Filled] public readonly string TrainTrackSpeedUpAd, BusinessmanCooldownSkipAd, EmployeeUnlockAd, TrainSprinkleUnlockAd, BuyGoldenTicketAd;
    [Filled] public readonly string SeedMonsterResearchAd, SeedMonsterEvolveAd, SprinkleSliderUnlockAd, MarketOrderReturnAd, SelectSeedAd;
    [Filled] public readonly string DailyQuestCurrencyAd, AdvancedResearchUpgrade, QuestFinish;
}
sealed class TbDesignEventConfig : DocDesignEventConfig;

class DocRateConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int RateFeatureId;
}
sealed class TbRateConfig : DocRateConfig;

/// <summary>The breaks between playing.</summary>
class DocAdConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int AdInterstitialFeatureId;
    [Within(1000)] public readonly long AdInterstitialLoopSpawnDuration; // ms between two breaks
    [Within(1000)] public readonly long AdInterstitialLoopIdleSpeedUpDuration; // ms without a touch until the wait runs faster
    [Within(1000)] public readonly int AdInterstitialUITipDuration; // ms
    [Within(1)] public readonly int SpeedUpMulValue;
    [Within(1000)] public readonly long HaveARestDuration; // ms
    [Positive] public readonly int HaveARestRewardValue; // seconds of income
    [Within(1)] public readonly int NoThanksCount; // refusals that bring a break
    [Positive] public readonly float SpecialAdSprayFertilizerAddWaterInterval; // s
}
sealed class TbAdConfig : DocAdConfig;

/// <summary>The names of places that offer a rewarded ad. One without a name would grant nothing.</summary>
class DocAdEventConfig : ConfigRecord
{
    [Filled] public readonly string OfflineRevenueReward;
    [Unused] public readonly string ProductionLineAvailableAdSkipReward;
    [Filled] public readonly string ProducerResetReward;
    [Unused] public readonly string ProducerAvailableAdSkipReward;
    [Filled] public readonly string InformationAdReward, FlyingObjectFreeMoneyAdReward, FlyingObjectSpeedUpAdReward;
    [Filled] public readonly string FlyingObjectAutomaticCollectionAdReward, SidebarAdDoubleIncomeReward, TurntableAdReward, PiggyBankAdReward;
    [Filled] public readonly string FlyingObjectSpeedUpAdRewardExtend, FlyingObjectAutomaticCollectionAdRewardExtend, HarvestAddReward;
    [Filled] public readonly string FlowerAddMoney, SHReward, ResearchAdReward, SpecialAdSprayFertilizerAdReward, SpecialAdAddSprinklersAdReward;
    [Filled] public readonly string SpecialAdDoublingDownAdReward, SprinklerAdReward, TrainTrackSpeedUpAdReward, BusinessmanCooldownSkipAdReward;
    [Filled] public readonly string EmployeeUnlockAdReward, TrainSprinkleUnlockAdReward, BuyGoldenTicketAdReward, SeedMonsterResearchAdReward;
    [Filled] public readonly string SeedMonsterEvolveAdReward, SprinkleSliderUnlockAdReward, MarketOrderReturnAdReward;
    [Unused] public readonly string WindPowerUnlockAdReward, SolarEnergyUnlockAdReward;
    [Filled] public readonly string SelectSeedAdReward, DailyQuestCurrencyAdReward;
}
sealed class TbAdEventConfig : DocAdEventConfig;

/// <summary>A product of the store.</summary>
class DocIAPData : ConfigRecord
{
    public readonly int Id;
    [Filled] public readonly string ProductId;
    public readonly ProductType ProductType;
    public readonly float Price;
    [Text] public readonly string Desc;
    public readonly string RewardType;
    public readonly int RewardNum;
    [Sprite] public readonly string IconStr;
}
sealed class TbIAPData : MapTable<int, DocIAPData>;

class DocSeedStoreConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int StoreFeatureId;
    [RefersTo<TbFeature>] public readonly int SeedStoreFeatureId;
    [Positive] public readonly float CommonSeedGiftCost; // in real money, which nobody is charged
    [Length(1, 10), RefersTo<TbItem>] public readonly int[] CommonSeedGiftItemList;
    [Positive] public readonly float SeedGiftCost;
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
}
sealed class TbSeedStoreConfig : DocSeedStoreConfig;

class DocSeedStoreItem : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbItem>] public readonly int ItemId;
    [OneOf(CurrencyType.Money, CurrencyType.Gem)] public readonly CurrencyType CurrencyType;
    [Positive] public readonly double CostValue;
    [Within(1)] public readonly int MaxBuyTimes;
}
sealed class TbSeedStoreItem : MapTable<int, DocSeedStoreItem>;

/// <summary>The first two remove the breaks, the third all ads.</summary>
class DocRemoveAdStoreItem : ConfigRecord
{
    public readonly int Id;
    public readonly bool RemoveInterstitial;
    public readonly bool RemoveAll;
    public readonly int AdCount;
    public readonly int GemCount;
    [Positive] public readonly float CostValue;
    [RefersTo<TbIAPData>] public readonly int IapDataId;
}
[Rows(3, 3)] sealed class TbRemoveAdStoreItem : MapTable<int, DocRemoveAdStoreItem>;

class DocGemStoreItem : ConfigRecord
{
    public readonly int Id;
    [Positive] public readonly int GemCount; // twice as many the first time
    public readonly float CostValue; // 0: for an ad
    [Within(1, 1)] public readonly int DayTimes; // packs cost nothing here, so one a day must do
    [RefersTo<TbIAPData>(orNone: true)] public readonly int IapDataId;
}
sealed class TbGemStoreItem : MapTable<int, DocGemStoreItem>;

class DocStoreSpecialItemConfig : ConfigRecord
{
    [Positive] public readonly float GoldSHCost;
    [Within(1)] public readonly float GoldSHValue; // factor on the water of little sprinklers
    [RefersTo<TbIAPData>] public readonly int GoldSHIapDataId;
}
sealed class TbStoreSpecialItemConfig : DocStoreSpecialItemConfig;

class DocAdTicketStoreItem : ConfigRecord
{
    public readonly int Id;
    [Positive] public readonly int AdTicketCount;
    [Positive] public readonly float CostValue; // a row without a price gets no button
    [Within(1, 1)] public readonly int DayTimes;
    [RefersTo<TbIAPData>] public readonly int IapDataId;
}
sealed class TbAdTicketStoreItem : MapTable<int, DocAdTicketStoreItem>;

/// <summary>The boost of all income, found by its type.</summary>
class DocSideBarAd : ConfigRecord
{
    public readonly int Id;
    [OneOf(ESideBarAdType.DoubleIncome)] public readonly ESideBarAdType Type;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    [Within(1)] public readonly int CoolDownDuration; // s
    [Within(1)] public readonly int RewardDuration; // s
    [Within(1)] public readonly float RewardValue; // factor on all income
    [Unused] public readonly int GemCost;
    [Unused] public readonly int UIInfoSwitcherIndex;
}
[Rows(1, 1)] sealed class TbSideBarAd : MapTable<int, DocSideBarAd>;

/// <summary>A boost of the sprinkler, found by its type.</summary>
class DocSpecialAd : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId;
    [Unused] public readonly int NextId;
    public readonly ESpecialAdType Type;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    [Within(1)] public readonly int CoolDownDuration; // s
    [Within(1)] public readonly int RewardDuration; // s
    [Unused] public readonly int ExtendDuration;
    [Positive] public readonly float RewardValue; // factor on the water, or the water of each step
    [Unused] public readonly int GemCost;
    [Unused] public readonly string Title;
    [Unused] public readonly string Desc;
    [Unused] public readonly string UIExtendDesc;
    [Unused] public readonly string SpritePath;
}
[CountedFrom(1), Rows(3, 3)] sealed class TbSpecialAd : MapTable<int, DocSpecialAd>;

/// <summary>An offer at the side of the screen.</summary>
class DocSideBarInformation : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbWorld>] public readonly int WorldId;
    public readonly ESideBarInformationType Type;
    [Unused] public readonly AdType AdType;
    [Positive] public readonly int Value; // seconds of income
    [Within(1)] public readonly int RewardValue; // factor with an ad
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    [Template] public readonly string EsPrefabPath;
    [Sprite] public readonly string SpritePath;
}
[Rows(1)] sealed class TbSideBarInformation : MapTable<int, DocSideBarInformation>;

class DocSideBarInformationConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int SideBarInformationFeatureId;
    [Within(1)] public readonly int SideBarInformationMaxCount;
    [Within(1)] public readonly int SideBarInformationInterval; // s
    [Within(1)] public readonly int SideBarTipInformationInterval; // s
}
sealed class TbSideBarInformationConfig : DocSideBarInformationConfig;
