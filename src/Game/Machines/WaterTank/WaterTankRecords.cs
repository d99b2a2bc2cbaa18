namespace Varnholt;

/// <summary>The water tower and its three upgrades, all paid in gems.</summary>
class DocBigWaterTankConfig : ConfigRecord
{
    [Positive] public readonly int BaseAddWaterValue;
    public readonly float BaseAddWaterDuration; // s for a filling
    [Positive] public readonly int BaseWaterMaxValue;
    [Positive] public readonly int AddWaterValuePreLevel;
    [Positive] public readonly float ReduceAddWaterDurationPreLevel;
    [Positive] public readonly int AddWaterMaxValuePreLevel;
    [Within(1)] public readonly int AddWaterValueMaxLevel;
    [Within(1)] public readonly int ReduceAddWaterDurationMaxLevel;
    [Within(1)] public readonly int AddWaterMaxValueMaxLevel;
    public readonly int BaseCost;
    public readonly int PreLevelAddCost;
    [Unused] public readonly double UnlockCost;
}
sealed class TbBigWaterTankConfig : DocBigWaterTankConfig;
