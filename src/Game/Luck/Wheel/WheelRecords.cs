namespace Varnholt;

enum TurntableRewardType { None, Money, Diamond, Prop, Redouble }

class DocTurntableConfig : ConfigRecord
{
    [RefersTo<TbTurntableReward>] public readonly int LuckyTurntableId, RedoubleTurntableId;
    [Within(1)] public readonly int DailyMaxTimes, DailyFreeTimes;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    [Positive] public readonly float FlickerIntervalTime; // s
    [Within(1)] public readonly int FlickerCount;
    [Within(1)] public readonly int ExtraTurnCount;
    [Positive] public readonly float RotationMinTime, RotationMaxTime; // s
}
sealed class TbTurntableConfig : DocTurntableConfig;

/// <summary>A wheel. The first spin of a day wins its first field, the others draw by weight.</summary>
class DocTurntable : ConfigRecord
{
    public readonly int Id;
    public readonly DocTurntableRewardProbability[] Rewards;
}
sealed class TbTurntableReward : MapTable<int, DocTurntable>;

class DocTurntableRewardProbability : ConfigRecord
{
    public readonly DocTurntableReward Reward;
    public readonly int Weight;
}

class DocTurntableReward : ConfigRecord
{
    [Unused] public readonly int Id;
    [OneOf(TurntableRewardType.Money, TurntableRewardType.Diamond)] public readonly TurntableRewardType Type;
    [Sprite] public readonly string SpritePath;
    [Positive] public readonly float Count; // seconds of income, or gems
    [Unused] public readonly int Param;
}
