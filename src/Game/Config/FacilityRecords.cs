namespace Varnholt;

class DocElectricityConfig : ConfigRecord
{
    [Positive] public readonly int GeneratorFirstSpawnValue; // with a supply of 0 all machines would stand for ever
    [Positive] public readonly int GeneratorPreLevelValue;
    public readonly int GeneratorPreAddLevelCost; // gems
    public readonly int GeneratorFirstLevelCost;
    [Within(1)] public readonly int GeneratorMaxLevel;
    [Within(6, 6)] public readonly int SolarEnergyMaxCount; // places on the farm
    [RefersTo<TbSolarEnergyLevel>] public readonly int SolarEnergyFirstLevelId;
    public readonly int EmployeeUsage;
    public readonly int TrainUsage;
    public readonly int TrainSprinkleUsage;
    public readonly int TrainHarvestUsage;
    public readonly int DroneUsage;
    public readonly int BigWaterTankUsage;
    public readonly int CultivatorsUsage;
    [Within(1)] public readonly int EmployeeChargeTime; // s; also the battery's size
    [Within(1)] public readonly int EmployeeWorkTime; // s; the charge of a new one
    [Within(1)] public readonly int DroneChargeTime;
    [Within(1)] public readonly int DroneWorkTime;
    [RefersTo<TbAvailable>] public readonly int ElectricalBoxAvailableId;
    [Unused] public readonly float ElectricalMoveDuration;
}
sealed class TbElectricityConfig : DocElectricityConfig;

/// <summary>A level of the solar panels. The prices are those of reaching it; the first row prices a new panel.</summary>
class DocSolarEnergyLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [OneOf(CurrencyType.Gem)] public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
    public readonly int CostBigFruit; // giant crops
    [Positive] public readonly int SpawnValue;
    [Sprite] public readonly string Skin;
}
[CountedFrom(1), Rows(4, 4)] sealed class TbSolarEnergyLevel : MapTable<int, DocSolarEnergyLevel>;

/// <summary>The water tower and its three upgrades, all paid in gems.</summary>
class DocBigWaterTankConfig : ConfigRecord
{
    [Positive] public readonly int BaseAddWaterValue;
    [Positive] public readonly float BaseAddWaterDuration; // s for a filling
    [Positive] public readonly int BaseWaterMaxValue;
    [Positive] public readonly int AddWaterValuePreLevel;
    [Positive] public readonly float ReduceAddWaterDurationPreLevel;
    [Positive] public readonly int AddWaterMaxValuePreLevel;
    [Within(1)] public readonly int AddWaterValueMaxLevel;
    [Within(1)] public readonly int ReduceAddWaterDurationMaxLevel;
    [Within(1)] public readonly int AddWaterMaxValueMaxLevel;
    public readonly int BaseCost;
    public readonly int PreLevelAddCost;
    public readonly double UnlockCost; // money
}
sealed class TbBigWaterTankConfig : DocBigWaterTankConfig;

class DocTrainConfig : ConfigRecord
{
    [Positive] public readonly float BaseDuration; // s for a lap
    [Unused] public readonly float TrainSpeedChangeAngle;
    [Positive] public readonly float BaseSpeed;
    [Within(10)] public readonly int BaseWaterMaxValue; // the train stops for water at a tenth of it
    [Positive] public readonly float AddSpeedPreLevel;
    [Positive] public readonly int AddWaterMaxValuePreLevel;
    [Within(1)] public readonly int AddSpeedMaxLevel;
    [Within(1)] public readonly int AddWaterMaxValueMaxLevel;
    public readonly double BaseCost;
    public readonly double PreLevelAddCost;
    [Positive] public readonly int BaseSprinkleValue;
    [Within(1)] public readonly int SprinkleMaxLevel;
    [Positive] public readonly int SprinkleAddValuePreLevel;
    [Unused] public readonly int FirstSprinkleId;
    [Unused] public readonly int FirstHarvestId;
    [RefersTo<TbTrainSprinkle>, RefersTo<TbTrainHarvest>, RefersTo<TbTrainSprinkleLevel>]
    public readonly int FirstSprinkleLevelId; // where all three chains begin
    [Within(0.001, 1)] public readonly float TrainAddWaterPreSecond; // share of its tank that it draws each second
    [RefersTo<TbAvailable>] public readonly int AvailableId;
    [Within(1)] public readonly int AvailableSpeedUp; // further seconds of the build for each second of the speed-up
}
sealed class TbTrainConfig : DocTrainConfig;

/// <summary>The offer of the next sprinkler car.</summary>
class DocTrainSprinkle : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [OneOf(CurrencyType.Money, CurrencyType.Gem, CurrencyType.Ad)] public readonly CurrencyType CurrencyType;
    [Positive] public readonly double CostValue;
}
sealed class TbTrainSprinkle : MapTable<int, DocTrainSprinkle>;

/// <summary>The offer of the next harvester car.</summary>
class DocTrainHarvest : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [OneOf(CurrencyType.Money, CurrencyType.Gem, CurrencyType.Ad)] public readonly CurrencyType CurrencyType;
    [Positive] public readonly double CostValue;
}
sealed class TbTrainHarvest : MapTable<int, DocTrainHarvest>;

/// <summary>What the levels of a sprinkler car cost: the n-th car takes the n-th row.</summary>
class DocTrainSprinkleLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [Positive] public readonly double BaseCost;
    [Positive] public readonly double AddCost;
}
sealed class TbTrainSprinkleLevel : MapTable<int, DocTrainSprinkleLevel>;

/// <summary>The spray of a sprinkler car by its level.</summary>
class DocTrainSprinkleParticle : ConfigRecord
{
    public readonly int Id;
    [Positive] public readonly int Count;
    [Positive] public readonly float Size;
    [Positive] public readonly float Speed;
    [Positive] public readonly float Time; // s
    [Within(-360, 360)] public readonly int Angle;
    [Within(100, 1000)] public readonly int CarAnimDuration; // ms between two sprays, each of which waters
}
[CountedFrom(1)] sealed class TbTrainSprinkleParticle : MapTable<int, DocTrainSprinkleParticle>;

class DocCashierCounter : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    [Next] public readonly int NextId; // comes with the next region
    [Filled] public readonly string PrefabPath; // the cart's object on the farm
}
[CountedFrom(1), Rows(3, 3)] sealed class TbCashierCounter : MapTable<int, DocCashierCounter>;

class DocCashierCounterConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int PassingCarFeatureId;
    [Within(3)] public readonly int PassingCarMinDuration; // s
    [Within(4)] public readonly int PassingCarMaxDuration;
}
sealed class TbCashierCounterConfig : DocCashierCounterConfig;

class DocBusinessConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int BusinessmanFeatureId;
    [Within(1)] public readonly int BusinessmanCooldown; // s
    [Positive] public readonly int BusinessmanMoney; // seconds of income
    [Within(1, 30)] public readonly int BusinessmanGem;
    [Within(1)] public readonly int BusinessmanFruitMinCount;
    [Within(2, 13)] public readonly int BusinessmanFruitMaxCount; // not reached; his crate has twelve places
}
sealed class TbBusinessConfig : DocBusinessConfig;

class DocMarketConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int MarketFeatureId;
    [Within(4, 4)] public readonly int MarketOrderMaxCount; // the window has four cards
    [Within(1, 30)] public readonly int MarketRefreshGemCount;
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
    [Positive] public readonly int MoneyReward; // in fruits' worth
    [Within(0, 30)] public readonly int GemReward;
    public readonly ItemType RewardItemType;
    [Unused] public readonly string Title;
    [Sprite] public readonly string RewardBg;
    [Within(1)] public readonly int BigFruitCount; // giant crops wanted
}
[CountedFrom(1), Rows(4, 4)] sealed class TbTransactionTicket : MapTable<int, DocTransactionTicket>;

class DocCrowConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int CrowFeatureId;
    [Positive] public readonly float CrowMoveSpeed;
    [Within(30)] public readonly int CrowSpawnInterval; // s
    [Within(1)] public readonly int CrowStayDuration; // hops and pauses, not seconds
    [Positive] public readonly float CrowPlantDistance;
    [Length(2, 2), Rising, Within(1)] public readonly int[] CrowCountRange; // the second is not reached
    [Within(1)] public readonly int PlantNeedWaterCount; // waterings that revive a pecked plant
}
sealed class TbCrowConfig : DocCrowConfig;

class DocEmployee : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    public readonly double Cost;
    public readonly bool IsAd; // hired for a ticket or an ad
}
[Rows(5, 5)] sealed class TbEmployee : MapTable<int, DocEmployee>; // as many waiting places

class DocSeedMonsterConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int SeedMonsterFeatureId;
    [Within(1)] public readonly int SeedMonsterCooldown; // s
    [Positive] public readonly int SeedMonsterMoneyReward; // seconds of income
}
sealed class TbSeedMonsterConfig : DocSeedMonsterConfig;
