namespace Varnholt;

enum TurntableRewardType { None, Money, Diamond, Prop, Redouble }

class DocTurntableConfig : ConfigRecord
{
    [RefersTo<TbTurntableReward>] public readonly int LuckyTurntableId, RedoubleTurntableId;
    public readonly int DailyMaxTimes, DailyFreeTimes;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    public readonly float FlickerIntervalTime; // s
    public readonly int FlickerCount;
    public readonly int ExtraTurnCount;
    public readonly float RotationMinTime, RotationMaxTime; // s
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
    public readonly TurntableRewardType Type;
    [Sprite] public readonly string SpritePath;
    public readonly float Count; // seconds of income, or gems; other types pay nothing
    [Unused] public readonly int Param;
}
