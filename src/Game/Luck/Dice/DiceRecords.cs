namespace Varnholt;

class DocDiceConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int DiceFeatureId;
    [Positive] public readonly int DiceGemCost;
    [Positive] public readonly double BaseDiceMoneyCost;
    [Within(1)] public readonly double DiceMoneyCostMul; // for each throw paid with money before
}
sealed class TbDiceConfig : DocDiceConfig;
