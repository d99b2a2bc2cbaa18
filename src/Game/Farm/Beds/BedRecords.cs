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
    public readonly int ProducerFramingTime; // s of a plot's build; 0: at once
    [Unused] public readonly int ProducerPlantLevelMax;
    [Within(0, 1)] public readonly float ProducerWeedGenPbl; // for each watering of a plot that is not sold yet
    public readonly int ProducerWeedMaxCount;
    [Within(0, 1)] public readonly float WeedToFlowersPbl;
    public readonly float WeedIncomeMul; // seconds of income
    [Positive] public readonly float FlowerIncomeMul; // seconds of income
    public readonly float GetFlowerMulPreCount; // chance added by each petal since the last flower
    [Within(1, 8)] public readonly int FlowerMaxCount; // the basket has eight places
    [Within(0, 1)] public readonly float BaseGetFlowerRandom;
    public readonly float AddWaterTime; // s in which a water bar fills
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
