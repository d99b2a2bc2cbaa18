namespace Varnholt;

enum AdType { None, Reward, Interstitial }

/// <summary>A condition that a rewarded ad meets, so it is met for whoever has bought those off.</summary>
class DocAdBool : ConfigRecord
{
    public readonly bool IsAd;
    public bool GetValue(EntityScene scene) => IsAd && !scene.GetComponent<AdComponent>().IsRewardAdEnable();
}

/// <summary>The breaks between playing.</summary>
class DocAdConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int AdInterstitialFeatureId;
    public readonly long AdInterstitialLoopSpawnDuration; // ms between two breaks
    public readonly long AdInterstitialLoopIdleSpeedUpDuration; // ms without a touch until the wait runs faster
    public readonly int AdInterstitialUITipDuration; // ms
    public readonly int SpeedUpMulValue;
    public readonly long HaveARestDuration; // ms
    [Positive] public readonly int HaveARestRewardValue; // seconds of income
    public readonly int NoThanksCount; // refusals that bring a break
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
    [Filled] public readonly string FlyingObjectAutomaticCollectionAdReward, SidebarAdDoubleIncomeReward, TurntableAdReward,
        PiggyBankAdReward;
    [Filled] public readonly string FlyingObjectSpeedUpAdRewardExtend, FlyingObjectAutomaticCollectionAdRewardExtend, HarvestAddReward;
    [Filled] public readonly string FlowerAddMoney, SHReward, ResearchAdReward, SpecialAdSprayFertilizerAdReward,
        SpecialAdAddSprinklersAdReward;
    [Filled] public readonly string SpecialAdDoublingDownAdReward, SprinklerAdReward, TrainTrackSpeedUpAdReward,
        BusinessmanCooldownSkipAdReward;
    [Filled] public readonly string EmployeeUnlockAdReward, TrainSprinkleUnlockAdReward, BuyGoldenTicketAdReward,
        SeedMonsterResearchAdReward;
    [Filled] public readonly string SeedMonsterEvolveAdReward, SprinkleSliderUnlockAdReward, MarketOrderReturnAdReward;
    [Unused] public readonly string WindPowerUnlockAdReward, SolarEnergyUnlockAdReward;
    [Filled] public readonly string SelectSeedAdReward, DailyQuestCurrencyAdReward;
}
sealed class TbAdEventConfig : DocAdEventConfig;
