namespace Varnholt;

class DocTrainConfig : ConfigRecord
{
    public readonly float BaseDuration; // s for a lap
    [Unused] public readonly float TrainSpeedChangeAngle;
    [Positive] public readonly float BaseSpeed;
    [Within(10)] public readonly int BaseWaterMaxValue; // the train stops for water at a tenth of it
    [Positive] public readonly float AddSpeedPreLevel;
    [Positive] public readonly int AddWaterMaxValuePreLevel;
    [Within(1)] public readonly int AddSpeedMaxLevel;
    [Within(1)] public readonly int AddWaterMaxValueMaxLevel;
    public readonly double BaseCost;
    public readonly double PreLevelAddCost;
    public readonly int BaseSprinkleValue;
    [Within(1)] public readonly int SprinkleMaxLevel;
    [Positive] public readonly int SprinkleAddValuePreLevel;
    [Unused] public readonly int FirstSprinkleId;
    [Unused] public readonly int FirstHarvestId;
    [RefersTo<TbTrainSprinkle>, RefersTo<TbTrainHarvest>, RefersTo<TbTrainSprinkleLevel>]
    public readonly int FirstSprinkleLevelId; // where all three chains begin
    [Positive] public readonly float TrainAddWaterPreSecond; // share of its tank that it draws each second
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
    public readonly double CostValue;
}
sealed class TbTrainSprinkle : MapTable<int, DocTrainSprinkle>;

/// <summary>The offer of the next harvester car.</summary>
class DocTrainHarvest : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [OneOf(CurrencyType.Money, CurrencyType.Gem, CurrencyType.Ad)] public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
}
sealed class TbTrainHarvest : MapTable<int, DocTrainHarvest>;

/// <summary>What the levels of a sprinkler car cost: the n-th car takes the n-th row.</summary>
class DocTrainSprinkleLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    public readonly double BaseCost;
    public readonly double AddCost;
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
    public readonly int CarAnimDuration; // ms between two sprays, each of which waters
}
[CountedFrom(1)] sealed class TbTrainSprinkleParticle : MapTable<int, DocTrainSprinkleParticle>;
