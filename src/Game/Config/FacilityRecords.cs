namespace Varnholt;

class DocCashierCounter : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    public readonly int NextId;
    public readonly string PrefabPath;
}
sealed class TbCashierCounter : MapTable<int, DocCashierCounter>;

class DocCashierCounterConfig : ConfigRecord
{
    public readonly int PassingCarFeatureId;
    public readonly int PassingCarMinDuration;
    public readonly int PassingCarMaxDuration;
}
sealed class TbCashierCounterConfig : DocCashierCounterConfig;

class DocMarketConfig : ConfigRecord
{
    public readonly int MarketFeatureId;
    public readonly int MarketOrderMaxCount;
    public readonly int MarketRefreshGemCount;
}
sealed class TbMarketConfig : DocMarketConfig;

class DocTransactionTicket : ConfigRecord
{
    public readonly int Id;
    public readonly int Exp;
    public readonly int Count;
    public readonly int MoneyReward;
    public readonly int GemReward;
    public readonly ItemType RewardItemType;
    [Unused] public readonly string Title;
    [Sprite] public readonly string RewardBg;
    public readonly int BigFruitCount;
}
sealed class TbTransactionTicket : MapTable<int, DocTransactionTicket>;

class DocPopularityLevel : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly float[] ProbabilityList;
    public readonly int NeedExp;
}
sealed class TbPopularityLevel : MapTable<int, DocPopularityLevel>;

class DocBigWaterTankConfig : ConfigRecord
{
    public readonly int BaseAddWaterValue;
    public readonly float BaseAddWaterDuration;
    public readonly int BaseWaterMaxValue;
    public readonly int AddWaterValuePreLevel;
    public readonly float ReduceAddWaterDurationPreLevel;
    public readonly int AddWaterMaxValuePreLevel;
    public readonly int AddWaterValueMaxLevel;
    public readonly int ReduceAddWaterDurationMaxLevel;
    public readonly int AddWaterMaxValueMaxLevel;
    public readonly int BaseCost;
    public readonly int PreLevelAddCost;
    public readonly double UnlockCost;
}
sealed class TbBigWaterTankConfig : DocBigWaterTankConfig;

class DocTrainConfig : ConfigRecord
{
    public readonly float BaseDuration;
    [Unused] public readonly float TrainSpeedChangeAngle;
    public readonly float BaseSpeed;
    public readonly int BaseWaterMaxValue;
    public readonly float AddSpeedPreLevel;
    public readonly int AddWaterMaxValuePreLevel;
    public readonly int AddSpeedMaxLevel;
    public readonly int AddWaterMaxValueMaxLevel;
    public readonly double BaseCost;
    public readonly double PreLevelAddCost;
    public readonly int BaseSprinkleValue;
    public readonly int SprinkleMaxLevel;
    public readonly int SprinkleAddValuePreLevel;
    [Unused] public readonly int FirstSprinkleId;
    [Unused] public readonly int FirstHarvestId;
    public readonly int FirstSprinkleLevelId;
    public readonly float TrainAddWaterPreSecond;
    public readonly int AvailableId;
    public readonly int AvailableSpeedUp;
}
sealed class TbTrainConfig : DocTrainConfig;

class DocTrainSprinkle : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
}
sealed class TbTrainSprinkle : MapTable<int, DocTrainSprinkle>;

class DocTrainHarvest : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
}
sealed class TbTrainHarvest : MapTable<int, DocTrainHarvest>;

class DocTrainSprinkleLevel : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly double BaseCost;
    public readonly double AddCost;
}
sealed class TbTrainSprinkleLevel : MapTable<int, DocTrainSprinkleLevel>;

class DocTrainSprinkleParticle : ConfigRecord
{
    public readonly int Id;
    public readonly int Count;
    public readonly float Size;
    public readonly float Speed;
    public readonly float Time;
    public readonly int Angle;
    public readonly int CarAnimDuration;
}
sealed class TbTrainSprinkleParticle : MapTable<int, DocTrainSprinkleParticle>;

class DocElectricityConfig : ConfigRecord
{
    public readonly int GeneratorFirstSpawnValue;
    public readonly int GeneratorPreLevelValue;
    public readonly int GeneratorPreAddLevelCost;
    public readonly int GeneratorFirstLevelCost;
    public readonly int GeneratorMaxLevel;
    public readonly int SolarEnergyMaxCount;
    public readonly int SolarEnergyFirstLevelId;
    public readonly int EmployeeUsage;
    public readonly int TrainUsage;
    public readonly int TrainSprinkleUsage;
    public readonly int TrainHarvestUsage;
    public readonly int DroneUsage;
    public readonly int BigWaterTankUsage;
    public readonly int CultivatorsUsage;
    public readonly int EmployeeChargeTime;
    public readonly int EmployeeWorkTime;
    public readonly int DroneChargeTime;
    public readonly int DroneWorkTime;
    public readonly int ElectricalBoxAvailableId;
    [Unused] public readonly float ElectricalMoveDuration;
}
sealed class TbElectricityConfig : DocElectricityConfig;

class DocSolarEnergyLevel : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
    public readonly int CostBigFruit;
    public readonly int SpawnValue;
    [Sprite] public readonly string Skin;
}
sealed class TbSolarEnergyLevel : MapTable<int, DocSolarEnergyLevel>;

class DocEmployee : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly double Cost;
    public readonly bool IsAd;
}
sealed class TbEmployee : MapTable<int, DocEmployee>;

class DocBusinessConfig : ConfigRecord
{
    public readonly int BusinessmanFeatureId;
    public readonly int BusinessmanCooldown;
    public readonly int BusinessmanMoney;
    public readonly int BusinessmanGem;
    public readonly int BusinessmanFruitMinCount;
    public readonly int BusinessmanFruitMaxCount;
}
sealed class TbBusinessConfig : DocBusinessConfig;

class DocSeedMonsterConfig : ConfigRecord
{
    public readonly int SeedMonsterFeatureId;
    public readonly int SeedMonsterCooldown;
    public readonly int SeedMonsterMoneyReward;
}
sealed class TbSeedMonsterConfig : DocSeedMonsterConfig;

class DocCrowConfig : ConfigRecord
{
    public readonly int CrowFeatureId;
    public readonly float CrowMoveSpeed;
    public readonly int CrowSpawnInterval;
    public readonly int CrowStayDuration;
    public readonly float CrowPlantDistance;
    public readonly int[] CrowCountRange;
    public readonly int PlantNeedWaterCount;
}
sealed class TbCrowConfig : DocCrowConfig;
