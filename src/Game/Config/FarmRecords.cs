namespace Varnholt;

class DocAvailable : ConfigRecord
{
    public readonly int Id;
    public readonly int CostTime;
    public readonly CurrencyType CostType;
    public readonly int Cost;
    public readonly int CostReduce;
}
sealed class TbAvailable : MapTable<int, DocAvailable>;

class DocFeature : ConfigRecord
{
    public readonly int Id;
    public readonly int ActiveId;
    public readonly int ActiveValue;
    public readonly EFeatureUnlockType Type;
}
sealed class TbFeature : MapTable<int, DocFeature>;

class DocPiggyBankConfig : ConfigRecord
{
    public readonly int PiggyBankFeatureId;
    public readonly int PiggyBankNeedStarCount;
    public readonly int Value;
    public readonly int RewardValue;
    [Unused] public readonly string Desc;
    [Unused] public readonly string Path;
    [Unused] public readonly string SpritePath;
}
sealed class TbPiggyBankConfig : DocPiggyBankConfig;

class DocSprinkleConfig : ConfigRecord
{
    [Unused] public readonly string SprinklePrefabPath;
    public readonly int SprinkleWaterBase;
    public readonly float SprinkleTimeBase;
    public readonly int AddWaterCountLevel;
    public readonly int MaxLevel;
    public readonly int UpgradeAdUnlockLevel;
    public readonly float UpgradeAdCoolDown;
}
sealed class TbSprinkleConfig : DocSprinkleConfig;

class DocHarvestConfig : ConfigRecord
{
    public readonly int HarvestUnlockFeatureId;
    public readonly int HarvestAddLengthUnlockFeatureId;
    public readonly float HarvestBaseRotateTime;
    public readonly int MaxLevel;
}
sealed class TbHarvestConfig : DocHarvestConfig;

class DocSprinkleLevel : ConfigRecord
{
    public readonly int Level;
    public readonly double LevelUpCost;
}
sealed class TbSprinkleLevel : MapTable<int, DocSprinkleLevel>;

class DocHarvestLevel : ConfigRecord
{
    public readonly int Level;
    public readonly double Cost;
}
sealed class TbHarvestLevel : MapTable<int, DocHarvestLevel>;

class DocSprinkleSliderConfig : ConfigRecord
{
    public readonly int SprinkleSliderMaxCount;
    public readonly int SprinkleSliderFirstLevelId;
    public readonly int SprinkleSliderMaxLevel;
}
sealed class TbSprinkleSliderConfig : DocSprinkleSliderConfig;

class DocSprinkleSliderLevel : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    [Sprite] public readonly string Skin;
    public readonly int Water;
    public readonly float Duration;
    public readonly double LevelCost;
    public readonly int UseValue;
}
sealed class TbSprinkleSliderLevel : MapTable<int, DocSprinkleSliderLevel>;

class DocUnlockCondition : ConfigRecord
{
    public readonly int PreUnlockId;
    [Unused] public readonly bool IsSelfUnlock;
    public readonly bool IsFree;
    public readonly DocCurrency Cost;
    public readonly DocAdBool AdBool;
    [Unused] public readonly int[] Params;
}
sealed class TbUnlockCondition : MapTable<int, DocUnlockCondition>;

class DocWorld : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    public readonly int NextId;
    public readonly int UnlockCost;
    public readonly int UnlockCostUnit;
    [Template] public readonly string PrefabPath;
    public readonly int ProductionLineId;
    [Unused] public readonly int WorldMusicId;
    public readonly int ResearchId;
    public readonly int AchievementId;
    [Unused] public readonly int NextProgress;
    [Unused] public readonly int[] ProgressRewardIdList;
    [Unused] public readonly Vector3[] RandomPosition;
    [Unused] public readonly string ESIcon;
    [Unused] public readonly string UIBigImage;
    [Unused] public readonly string UITitle;
    [Unused] public readonly string UIDesc;
    [Unused] public readonly int UnlockUIIndex;
    public readonly int CasterCountId;
}
sealed class TbWorld : MapTable<int, DocWorld>;

class DocWorldProgressReward : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int Progress;
    [Unused] public readonly DocReward Reward;
}
sealed class TbWorldProgressReward : MapTable<int, DocWorldProgressReward>;

class DocWorldConfig : ConfigRecord
{
    public readonly int WorldBaseMul;
    public readonly int WorldIdMul;
    public readonly int WorldResetMul;
    [Unused] public readonly int WorldResetBaseMul;
    [Unused] public readonly int WorldResetIdMul;
    [Unused] public readonly int WorldResetTimesMul;
    [Unused] public readonly int WorldProgressFeatureId;
    [Unused] public readonly int SecondWorldUnlockFeatureId;
    [Unused] public readonly int ThirdWorldUnlockFeatureId;
    public readonly float CultivatorsDuration;
}
sealed class TbWorldConfig : DocWorldConfig;

class DocRegion : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int WorldId;
    public readonly int NextId;
    public readonly int UnlockId;
    public readonly int UnlockLevel;
    public readonly string StatusAnim;
}
sealed class TbRegion : MapTable<int, DocRegion>;

class DocProducer : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    [Unused] public readonly int NeedPreLevel;
    public readonly int NextId;
    public readonly int WorldId;
    public readonly int ProductionLineId;
    public readonly float Floor;
    [Unused] public readonly int MaxLevel;
    public readonly int MaxReset;
    public readonly int AvailableId;
    public readonly int InLap;
}
sealed class TbProducer : MapTable<int, DocProducer>;

class DocProducerConfig : ConfigRecord
{
    [Unused] public readonly int ProducerStarInterval;
    public readonly int ProducerFramingTime;
    [Unused] public readonly int ProducerPlantLevelMax;
    public readonly float ProducerWeedGenPbl;
    public readonly int ProducerWeedMaxCount;
    public readonly float WeedToFlowersPbl;
    public readonly float WeedIncomeMul;
    public readonly float FlowerIncomeMul;
    public readonly float GetFlowerMulPreCount;
    public readonly int FlowerMaxCount;
    public readonly float BaseGetFlowerRandom;
    public readonly float AddWaterTime;
    public readonly int EmployeeFeatureId;
    public readonly int EmployeeFirstId;
    public readonly float EmployeeMoveSpeed;
    public readonly float DroneMoveSpeed;
    public readonly float DroneFlyHeight;
    public readonly int EmployeeAddWaterValue;
    public readonly float EmployeeWaterRandom;
}
sealed class TbProducerConfig : DocProducerConfig;

class DocProducerStar : ConfigRecord
{
    public readonly int Star;
    public readonly int StarInterval;
}
sealed class TbProducerStar : MapTable<int, DocProducerStar>;

class DocProducerReset : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int ResetCost;
    [Unused] public readonly Dictionary<int, string> ResetIconPathMap;
    [Unused] public readonly Dictionary<int, string> NextResetIconPathMap;
    [Unused] public readonly string ResetIconPath;
    [Sprite] public readonly string NextResetIconPath;
}
sealed class TbProducerReset : MapTable<int, DocProducerReset>;

class DocFlowerSell : ConfigRecord
{
    public readonly int Id;
    public readonly int Cost;
    public readonly int Reward;
}
sealed class TbFlowerSell : MapTable<int, DocFlowerSell>;

class DocProductionLine : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    public readonly int NextId;
    public readonly int WorldId;
    public readonly int FirstChildId;
    public readonly int UnlockCost;
    public readonly int UnlockCostUnit;
    public readonly int AvailableId;
    [Unused] public readonly string PrefabPath;
    public readonly int Region;
    public readonly int ItemId;
}
sealed class TbProductionLine : MapTable<int, DocProductionLine>;

class DocProductionLineConfig : ConfigRecord
{
    public readonly int SecondLapId;
    public readonly int SecondLapLevel;
    public readonly int ThirdLapId;
    public readonly int ThirdLapLevel;
    public readonly int[] LapUnlockMaxLevel;
    public readonly int[] LapUnlockProducerUnlockMul;
    public readonly int[] LapUnlockProducerUpgradeMul;
    public readonly int[] LapUnlockProducerIncomeMul;
    public readonly double UnlockSHCost;
    public readonly float FirstSHDuration;
    public readonly float SHDuration;
    public readonly float SHAddWater;
    public readonly float SHAddWaterDuration;
    public readonly int[] SHProductionLineIds;
}
sealed class TbProductionLineConfig : DocProductionLineConfig;
