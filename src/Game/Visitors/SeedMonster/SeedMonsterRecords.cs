namespace Varnholt;

class DocSeedMonsterConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int SeedMonsterFeatureId;
    [Within(1)] public readonly int SeedMonsterCooldown; // s
    [Positive] public readonly int SeedMonsterMoneyReward; // seconds of income
}
sealed class TbSeedMonsterConfig : DocSeedMonsterConfig;
