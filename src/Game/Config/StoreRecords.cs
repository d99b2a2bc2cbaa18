namespace Varnholt;

class DocDesignEventConfig : ConfigRecord
{
    [Unused] public readonly string UseProp;
    [Unused] public readonly string WorldReset;
    [Unused] public readonly string StageComplete;
    public readonly string ProducerLevelUp;
    public readonly string ProducerReset;
    public readonly string ProducerUnlock;
    public readonly string ProducerAvailable;
    public readonly string ProducerManuelAvailable;
    public readonly string ProductionLineUnlock;
    public readonly string ProductionLineAvailable;
    public readonly string SideBarInformationAd;
    public readonly string FlyingObjectAd;
    public readonly string SideBarAd;
    public readonly string ResearchAd;
    public readonly string PiggyBankAd;
    public readonly string FlyingObjectExtendAd;
    public readonly string SpecialAd;
    public readonly string TurntableAd;
    public readonly string OfflineRevenueAd;
    public readonly string SprinkleAd;
    public readonly string HarvestAd;
    public readonly string TrainTrackSpeedUpAd;
    public readonly string BusinessmanCooldownSkipAd;
    public readonly string EmployeeUnlockAd;
    public readonly string TrainSprinkleUnlockAd;
    public readonly string BuyGoldenTicketAd;
    public readonly string SeedMonsterResearchAd;
    public readonly string SeedMonsterEvolveAd;
    public readonly string SprinkleSliderUnlockAd;
    public readonly string MarketOrderReturnAd;
    public readonly string SelectSeedAd;
    public readonly string DailyQuestCurrencyAd;
    public readonly string AdvancedResearchUpgrade;
    public readonly string QuestFinish;
}
sealed class TbDesignEventConfig : DocDesignEventConfig;

class DocRateConfig : ConfigRecord
{
    public readonly int RateFeatureId;
}
sealed class TbRateConfig : DocRateConfig;

class DocAdConfig : ConfigRecord
{
    public readonly int AdInterstitialFeatureId;
    public readonly long AdInterstitialLoopSpawnDuration;
    public readonly long AdInterstitialLoopIdleSpeedUpDuration;
    public readonly int AdInterstitialUITipDuration;
    public readonly int SpeedUpMulValue;
    public readonly long HaveARestDuration;
    public readonly int HaveARestRewardValue;
    public readonly int NoThanksCount;
    public readonly float SpecialAdSprayFertilizerAddWaterInterval;
}
sealed class TbAdConfig : DocAdConfig;

class DocAdEventConfig : ConfigRecord
{
    public readonly string OfflineRevenueReward;
    [Unused] public readonly string ProductionLineAvailableAdSkipReward;
    public readonly string ProducerResetReward;
    [Unused] public readonly string ProducerAvailableAdSkipReward;
    public readonly string InformationAdReward;
    public readonly string FlyingObjectFreeMoneyAdReward;
    public readonly string FlyingObjectSpeedUpAdReward;
    public readonly string FlyingObjectAutomaticCollectionAdReward;
    public readonly string SidebarAdDoubleIncomeReward;
    public readonly string TurntableAdReward;
    public readonly string PiggyBankAdReward;
    public readonly string FlyingObjectSpeedUpAdRewardExtend;
    public readonly string FlyingObjectAutomaticCollectionAdRewardExtend;
    public readonly string HarvestAddReward;
    public readonly string FlowerAddMoney;
    public readonly string SHReward;
    public readonly string ResearchAdReward;
    public readonly string SpecialAdSprayFertilizerAdReward;
    public readonly string SpecialAdAddSprinklersAdReward;
    public readonly string SpecialAdDoublingDownAdReward;
    public readonly string SprinklerAdReward;
    public readonly string TrainTrackSpeedUpAdReward;
    public readonly string BusinessmanCooldownSkipAdReward;
    public readonly string EmployeeUnlockAdReward;
    public readonly string TrainSprinkleUnlockAdReward;
    public readonly string BuyGoldenTicketAdReward;
    public readonly string SeedMonsterResearchAdReward;
    public readonly string SeedMonsterEvolveAdReward;
    public readonly string SprinkleSliderUnlockAdReward;
    public readonly string MarketOrderReturnAdReward;
    [Unused] public readonly string WindPowerUnlockAdReward;
    [Unused] public readonly string SolarEnergyUnlockAdReward;
    public readonly string SelectSeedAdReward;
    public readonly string DailyQuestCurrencyAdReward;
}
sealed class TbAdEventConfig : DocAdEventConfig;

class DocIAPData : ConfigRecord
{
    public readonly int Id;
    public readonly string ProductId;
    public readonly ProductType ProductType;
    public readonly float Price;
    public readonly string Desc;
    public readonly string RewardType;
    public readonly int RewardNum;
    public readonly string IconStr;
}
sealed class TbIAPData : MapTable<int, DocIAPData>;

class DocSeedStoreConfig : ConfigRecord
{
    public readonly int StoreFeatureId;
    public readonly int SeedStoreFeatureId;
    public readonly float CommonSeedGiftCost;
    public readonly int[] CommonSeedGiftItemList;
    public readonly float SeedGiftCost;
    public readonly int[] SeedGiftItemList;
    public readonly int BlindBoxOneCost;
    public readonly int BlindBoxTenCost;
    public readonly float[] BlindBoxRandomList;
    public readonly int[] BlindBoxCommonList;
    public readonly int[] BlindBoxAdvancedList;
    public readonly int[] BlindBoxSpecialList;
    public readonly int CommonSeedGiftIapDataId;
    public readonly int SeedGiftIapDataId;
    public readonly int CommonSeedPriceAdd;
}
sealed class TbSeedStoreConfig : DocSeedStoreConfig;

class DocSeedStoreItem : ConfigRecord
{
    public readonly int Id;
    public readonly int ItemId;
    public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
    public readonly int MaxBuyTimes;
}
sealed class TbSeedStoreItem : MapTable<int, DocSeedStoreItem>;

class DocRemoveAdStoreItem : ConfigRecord
{
    public readonly int Id;
    public readonly bool RemoveInterstitial;
    public readonly bool RemoveAll;
    public readonly int AdCount;
    public readonly int GemCount;
    public readonly float CostValue;
    public readonly int IapDataId;
}
sealed class TbRemoveAdStoreItem : MapTable<int, DocRemoveAdStoreItem>;

class DocGemStoreItem : ConfigRecord
{
    public readonly int Id;
    public readonly int GemCount;
    public readonly float CostValue;
    public readonly int DayTimes;
    public readonly int IapDataId;
}
sealed class TbGemStoreItem : MapTable<int, DocGemStoreItem>;

class DocStoreSpecialItemConfig : ConfigRecord
{
    public readonly float GoldSHCost;
    public readonly float GoldSHValue;
    public readonly int GoldSHIapDataId;
}
sealed class TbStoreSpecialItemConfig : DocStoreSpecialItemConfig;

class DocAdTicketStoreItem : ConfigRecord
{
    public readonly int Id;
    public readonly int AdTicketCount;
    public readonly float CostValue;
    public readonly int DayTimes;
    public readonly int IapDataId;
}
sealed class TbAdTicketStoreItem : MapTable<int, DocAdTicketStoreItem>;

class DocSideBarAd : ConfigRecord
{
    public readonly int Id;
    public readonly ESideBarAdType Type;
    public readonly int FeatureId;
    public readonly int CoolDownDuration;
    public readonly int RewardDuration;
    public readonly float RewardValue;
    [Unused] public readonly int GemCost;
    [Unused] public readonly int UIInfoSwitcherIndex;
}
sealed class TbSideBarAd : MapTable<int, DocSideBarAd>;

class DocSpecialAd : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId;
    [Unused] public readonly int NextId;
    public readonly ESpecialAdType Type;
    public readonly int FeatureId;
    public readonly int CoolDownDuration;
    public readonly int RewardDuration;
    [Unused] public readonly int ExtendDuration;
    public readonly float RewardValue;
    [Unused] public readonly int GemCost;
    [Unused] public readonly string Title;
    [Unused] public readonly string Desc;
    [Unused] public readonly string UIExtendDesc;
    [Unused] public readonly string SpritePath;
}
sealed class TbSpecialAd : MapTable<int, DocSpecialAd>;

class DocSideBarInformation : ConfigRecord
{
    public readonly int Id;
    public readonly int WorldId;
    public readonly ESideBarInformationType Type;
    [Unused] public readonly AdType AdType;
    public readonly int Value;
    public readonly int RewardValue;
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    [Template] public readonly string EsPrefabPath;
    [Sprite] public readonly string SpritePath;
}
sealed class TbSideBarInformation : MapTable<int, DocSideBarInformation>;

class DocSideBarInformationConfig : ConfigRecord
{
    public readonly int SideBarInformationFeatureId;
    public readonly int SideBarInformationMaxCount;
    public readonly int SideBarInformationInterval;
    public readonly int SideBarTipInformationInterval;
}
sealed class TbSideBarInformationConfig : DocSideBarInformationConfig;
