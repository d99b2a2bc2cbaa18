namespace Varnholt;
#pragma warning disable CA1008 // several have no value 0: the numbers are those in files and saves

/// <summary>The kind of every price and grant. Dollar prices are never charged to the wallet.</summary>
enum CurrencyType { None, Money, Gem, Ad, Dollar, GemOrAd }

/// <summary>Only Money and Gem are ever granted.</summary>
enum ERewardType { None, Money, Gem, Prop, Gift, AdTicket, Exp }

enum ItemType { None, Common, Advanced, Special }

enum ItemEffectType { None, Income, NeedWater, TrainSpeed, Business, Flower }

/// <summary>What opens a feature: a plot's level, or a region.</summary>
enum EFeatureUnlockType { ProducerLevel, RegionUnlock, GreenhouseSlotUnlock }

enum QuestType
{
    HarvestFruit, Income, HarvestGrass, Package, Upgrade, UpgradeSprinkle, Research, Unlock, Guide, UpgradeHarvest, Flower, Employee,
    Market, GameTime, ShopBuy, GetStar, BuyBlindBox, FinishWeekQuest, HarvestBigFruit, SellFlower, UnlockIllustrated
}

enum DailyQuestType { Daily, Weekly }

enum ResearchPageType { One, Two }

enum ResearchItemType { ProductionLinePrice = 1, RotarySprinkleRotateTimeReduce, RotarySprinkleWaterCountAdd, GenFlowerPblAdd }

enum AdvancedResearchItemType
{
    TotalIncome = 1, PlantNewGround, BuildRoil, UnlockTrain, UnlockTrainSprinkle, AddTrainSprinkleWater, UnlockTrainHarvest, Drone, BusinessReward,
    GoldTicket, AdTicket, BigFruit, CultivatorSpeed, UnlockWaterTank, UnlockSolarEnergy, UnlockElectricity, GetFlowerRandom
}

/// <summary>Only the second one has an effect.</summary>
enum AchievementItemType { TheProductionSpeedOfAllItems, ThePriceOfAllTheItems, CustomerIncrease }

enum AdType { None, Reward, Interstitial }

enum ESpecialAdType { DoublingDown = 1, AddSprinklers, SprayFertilizer }

enum ESideBarAdType { DoubleIncome = 1, DoubleSpeed }

/// <summary>Which buttons an offer's window has.</summary>
enum ESideBarInformationType { Close, Get, GetAndAd, Ad }

enum ProductType { Consumable, NonConsumable, Subscription }

enum EFlyingObjectType { FreeMoney = 1, AutomaticCollection, Speed }

enum TurntableRewardType { None, Money, Diamond, Prop, Redouble }
