namespace Varnholt;

/// <summary>A crop plot.</summary>
class DocProducer : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbProducer>(orNone: true)] public readonly int PreId; // its price shows once this one is planted
    [Unused] public readonly int NeedPreLevel;
    [Next] public readonly int NextId; // on the same line
    [RefersTo<TbWorld>] public readonly int WorldId;
    [RefersTo<TbProductionLine>] public readonly int ProductionLineId;
    [Within(1)] public readonly float Floor; // the exponent of its prices and its income
    [Unused] public readonly int MaxLevel;
    public readonly int MaxReset;
    [RefersTo<TbAvailable>] public readonly int AvailableId;
    [Within(1, 6)] public readonly int InLap;
}
[CountedFrom(1)] sealed class TbProducer : MapTable<int, DocProducer>;

class DocProducerConfig : ConfigRecord
{
    [Unused] public readonly int ProducerStarInterval;
    [Within(1)] public readonly int ProducerFramingTime; // s of a plot's build
    [Unused] public readonly int ProducerPlantLevelMax;
    [Within(0, 1)] public readonly float ProducerWeedGenPbl; // for each watering of a plot that is not sold yet
    public readonly int ProducerWeedMaxCount;
    [Within(0, 1)] public readonly float WeedToFlowersPbl;
    [Positive] public readonly float WeedIncomeMul; // seconds of income
    [Positive] public readonly float FlowerIncomeMul; // seconds of income
    [Positive] public readonly float GetFlowerMulPreCount; // chance added by each petal since the last flower
    [Within(1, 8)] public readonly int FlowerMaxCount; // the basket has eight places
    [Within(0, 1)] public readonly float BaseGetFlowerRandom;
    [Positive] public readonly float AddWaterTime; // s in which a water bar fills
    [RefersTo<TbFeature>] public readonly int EmployeeFeatureId;
    [RefersTo<TbEmployee>] public readonly int EmployeeFirstId;
    [Positive] public readonly float EmployeeMoveSpeed; // units a second
    [Positive] public readonly float DroneMoveSpeed;
    [Positive] public readonly float DroneFlyHeight;
    [Positive] public readonly int EmployeeAddWaterValue;
    [Within(0, 1)] public readonly float EmployeeWaterRandom; // chance that the next job is watering, not carrying
}
sealed class TbProducerConfig : DocProducerConfig;

class DocProducerStar : ConfigRecord
{
    public readonly int Star;
    [Within(1)] public readonly int StarInterval; // levels from this star to the next
}
[CountedFrom(0), Rows(6)] sealed class TbProducerStar : MapTable<int, DocProducerStar>;

class DocProducerReset : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int ResetCost;
    [Unused] public readonly Dictionary<int, string> ResetIconPathMap;
    [Unused] public readonly Dictionary<int, string> NextResetIconPathMap;
    [Unused] public readonly string ResetIconPath;
    [Sprite] public readonly string NextResetIconPath;
}
[CountedFrom(1), Rows(1)] sealed class TbProducerReset : MapTable<int, DocProducerReset>; // without a row no giant crop can ever be grown

class DocProductionLine : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbProductionLine>(orNone: true)] public readonly int PreId;
    [Next] public readonly int NextId;
    [RefersTo<TbWorld>] public readonly int WorldId;
    [RefersTo<TbProducer>] public readonly int FirstChildId;
    public readonly int UnlockCost;
    public readonly int UnlockCostUnit; // power of ten
    [RefersTo<TbAvailable>] public readonly int AvailableId;
    [Unused] public readonly string PrefabPath;
    [Within(1, 3)] public readonly int Region; // 1 round the sprinkler, 2 along the railway, 3 under slides
    [RefersTo<TbItem>(orNone: true)] public readonly int ItemId; // 0: the player picks a seed from the bag
}
[CountedFrom(1)] sealed class TbProductionLine : MapTable<int, DocProductionLine>;

class DocProductionLineConfig : ConfigRecord
{
    // A plot's level-up opens a lap when both its line and its level are at least these.
    [RefersTo<TbProductionLine>] public readonly int SecondLapId;
    [Within(2)] public readonly int SecondLapLevel;
    [RefersTo<TbProductionLine>] public readonly int ThirdLapId;
    [Within(2)] public readonly int ThirdLapLevel;
    [Length(3), Rising, Within(1)] public readonly int[] LapUnlockMaxLevel; // a plot's top level by open laps
    [Length(6), Positive] public readonly int[] LapUnlockProducerUnlockMul; // by the plot's lap, as the two below
    [Length(6), Positive] public readonly int[] LapUnlockProducerUpgradeMul;
    [Length(6), Positive] public readonly int[] LapUnlockProducerIncomeMul;
    [Positive] public readonly double UnlockSHCost; // SH: the little sprinkler
    [Positive] public readonly float FirstSHDuration; // s
    [Positive] public readonly float SHDuration; // s
    [Within(1)] public readonly float SHAddWater;
    [Positive] public readonly float SHAddWaterDuration; // s between two waterings
    [Length(1), RefersTo<TbProducer>] public readonly int[] SHProductionLineIds; // plots, in spite of the name
}
sealed class TbProductionLineConfig : DocProductionLineConfig;

/// <summary>A timed build that gems can end early.</summary>
class DocAvailable : ConfigRecord
{
    public readonly int Id;
    public readonly int CostTime; // ms
    public readonly CurrencyType CostType;
    public readonly int Cost;
    public readonly int CostReduce; // less for each whole minute gone by
}
sealed class TbAvailable : MapTable<int, DocAvailable>;

/// <summary>A gate: opens when a plot of a line from ActiveId on reaches ActiveValue, or with a region of a world.</summary>
class DocFeature : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbProducer>] public readonly int ActiveId; // a line or a world, but also looked up as a plot
    [Within(1)] public readonly int ActiveValue;
    public readonly EFeatureUnlockType Type;
}
sealed class TbFeature : MapTable<int, DocFeature>;

class DocUnlockCondition : ConfigRecord
{
    public readonly int PreUnlockId;
    [Unused] public readonly bool IsSelfUnlock;
    public readonly bool IsFree;
    public readonly DocCurrency Cost;
    public readonly DocAdBool AdBool;
    [Unused] public readonly int[] Params;
}
[Unused] sealed class TbUnlockCondition : MapTable<int, DocUnlockCondition>;

/// <summary>Flowers for gems; the basket offers the first three, cheapest first.</summary>
class DocFlowerSell : ConfigRecord
{
    public readonly int Id;
    [Within(1)] public readonly int Cost;
    [Within(1, 30)] public readonly int Reward; // as many gems fly
}
[Rows(3)] sealed class TbFlowerSell : MapTable<int, DocFlowerSell>;

class DocHarvestConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int HarvestUnlockFeatureId;
    [RefersTo<TbFeature>] public readonly int HarvestAddLengthUnlockFeatureId;
    [Positive] public readonly float HarvestBaseRotateTime; // s a turn
    [Within(3)] public readonly int MaxLevel; // three levels an arm
}
sealed class TbHarvestConfig : DocHarvestConfig;

class DocHarvestLevel : ConfigRecord
{
    public readonly int Level;
    public readonly double Cost;
}
[CountedFrom(1)] sealed class TbHarvestLevel : MapTable<int, DocHarvestLevel>;

class DocSprinkleConfig : ConfigRecord
{
    [Unused] public readonly string SprinklePrefabPath;
    [Positive] public readonly int SprinkleWaterBase; // an arm's water for each pass at level 0
    [Positive] public readonly float SprinkleTimeBase; // s a turn
    [Positive] public readonly int AddWaterCountLevel;
    [Within(10)] public readonly int MaxLevel; // an arm more every ten
    public readonly int UpgradeAdUnlockLevel;
    [Within(1)] public readonly float UpgradeAdCoolDown; // s
}
sealed class TbSprinkleConfig : DocSprinkleConfig;

class DocSprinkleLevel : ConfigRecord
{
    public readonly int Level;
    [Positive] public readonly double LevelUpCost;
}
[CountedFrom(1)] sealed class TbSprinkleLevel : MapTable<int, DocSprinkleLevel>;

class DocSprinkleSliderConfig : ConfigRecord
{
    [Within(1, 3)] public readonly int SprinkleSliderMaxCount;
    [RefersTo<TbSprinkleSliderLevel>] public readonly int SprinkleSliderFirstLevelId;
    [RefersTo<TbSprinkleSliderLevel>] public readonly int SprinkleSliderMaxLevel;
}
sealed class TbSprinkleSliderConfig : DocSprinkleSliderConfig;

class DocSprinkleSliderLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [Sprite] public readonly string Skin;
    [Positive] public readonly int Water;
    [Positive] public readonly float Duration; // s for a stroke
    public readonly double LevelCost;
    public readonly int UseValue; // electricity
}
[CountedFrom(1), Rows(5, 5)] sealed class TbSprinkleSliderLevel : MapTable<int, DocSprinkleSliderLevel>;

class DocRegion : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int WorldId;
    [Next] public readonly int NextId;
    [RefersTo<TbProductionLine>(orNone: true)] public readonly int UnlockId; // 0: level-ups never open it
    public readonly int UnlockLevel;
    [Filled] public readonly string StatusAnim;
}
[CountedFrom(1), Rows(3, 3)] sealed class TbRegion : MapTable<int, DocRegion>;

class DocWorld : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    [Next] public readonly int NextId;
    [Within(0, 0)] public readonly int UnlockCost; // a price that a new player cannot pay would leave the game empty
    public readonly int UnlockCostUnit;
    [Template] public readonly string PrefabPath;
    [RefersTo<TbProductionLine>] public readonly int ProductionLineId;
    [Unused] public readonly int WorldMusicId;
    [RefersTo<TbResearch>] public readonly int ResearchId;
    [RefersTo<TbAchievement>] public readonly int AchievementId;
    [Unused] public readonly int NextProgress;
    [Unused] public readonly int[] ProgressRewardIdList;
    [Unused] public readonly Vector3[] RandomPosition;
    [Unused] public readonly string ESIcon;
    [Unused] public readonly string UIBigImage;
    [Unused] public readonly string UITitle;
    [Unused] public readonly string UIDesc;
    [Unused] public readonly int UnlockUIIndex;
    [RefersTo<TbCashierCounter>] public readonly int CasterCountId;
}
[CountedFrom(1), Rows(1, 1)] sealed class TbWorld : MapTable<int, DocWorld>;

/// <summary>The exponents of the world's factor.</summary>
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
    [Positive] public readonly float CultivatorsDuration; // s for one run of the plow
}
sealed class TbWorldConfig : DocWorldConfig;

class DocWorldProgressReward : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int Progress;
    [Unused] public readonly DocReward Reward;
}
[Unused] sealed class TbWorldProgressReward : MapTable<int, DocWorldProgressReward>;

class DocPiggyBankConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int PiggyBankFeatureId;
    [Within(1, 10)] public readonly int PiggyBankNeedStarCount; // the window has ten slots
    [Positive] public readonly int Value; // seconds of income
    [Within(1)] public readonly int RewardValue; // factor with an ad
    [Unused] public readonly string Desc;
    [Unused] public readonly string Path;
    [Unused] public readonly string SpritePath;
}
sealed class TbPiggyBankConfig : DocPiggyBankConfig;
