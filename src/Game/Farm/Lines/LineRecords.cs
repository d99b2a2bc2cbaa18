namespace Varnholt;

/// <summary>The parts of the farm, as the tables number them.</summary>
static class FarmRegion
{
    /// <summary>Round the sprinkler.</summary>
    public const int Hub = 1;
    /// <summary>Along the railway.</summary>
    public const int Track = 2;
    /// <summary>Won with the dice, and watered by slides.</summary>
    public const int Dice = 3;
}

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
    [Within(FarmRegion.Hub, FarmRegion.Dice)] public readonly int Region;
    [RefersTo<TbItem>(orNone: true)] public readonly int ItemId; // 0: the player picks a seed from the bag
}
[CountedFrom(1)] sealed class TbProductionLine : MapTable<int, DocProductionLine>;

class DocProductionLineConfig : ConfigRecord
{
    // A plot's level-up opens a lap when both its line and its level are at least these.
    [RefersTo<TbProductionLine>] public readonly int SecondLapId;
    public readonly int SecondLapLevel;
    [RefersTo<TbProductionLine>] public readonly int ThirdLapId;
    public readonly int ThirdLapLevel;
    [Length(3), Rising, Within(1)] public readonly int[] LapUnlockMaxLevel; // a plot's top level by open laps
    [Length(6), Positive] public readonly int[] LapUnlockProducerUnlockMul; // by the plot's lap, as the two below
    [Length(6), Positive] public readonly int[] LapUnlockProducerUpgradeMul;
    [Length(6), Positive] public readonly int[] LapUnlockProducerIncomeMul;
    public readonly double UnlockSHCost; // SH: the little sprinkler
    [Positive] public readonly float FirstSHDuration; // s
    [Positive] public readonly float SHDuration; // s
    [Within(1)] public readonly float SHAddWater;
    [Positive] public readonly float SHAddWaterDuration; // s between two waterings
    [RefersTo<TbProducer>] public readonly int[] SHProductionLineIds; // plots, in spite of the name
    public readonly int UnlockBigFruitGemCount;
    [Positive] public readonly int BigFruitIncomeMul; // a giant's worth in fruits of each of its line's plots
}
sealed class TbProductionLineConfig : DocProductionLineConfig;
