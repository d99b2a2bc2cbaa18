namespace Varnholt;

class DocBusinessConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int BusinessmanFeatureId;
    [Within(1)] public readonly int BusinessmanCooldown; // s
    [Positive] public readonly int BusinessmanMoney; // seconds of income
    [Within(1)] public readonly int BusinessmanGem;
    public readonly int BusinessmanFruitMinLevel; // of the plots whose fruits he prefers
    [Within(1)] public readonly int BusinessmanFruitMinCount;
    [Within(1, 13)] public readonly int BusinessmanFruitMaxCount; // not reached; his crate has twelve places
}
sealed class TbBusinessConfig : DocBusinessConfig;
