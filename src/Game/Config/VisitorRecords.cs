namespace Varnholt;

/// <summary>A flying gift, found by its type.</summary>
class DocFlyingObject : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId, NextId;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    public readonly EFlyingObjectType Type;
    public readonly float RewardDuration; // s; 0 for money
    public readonly float ExtendDuration; // s that an ad adds
    [Positive] public readonly float RewardValue; // seconds of income, or the sprinkler's speed
    [Template] public readonly string PrefabPath;
    [Sprite] public readonly string SpritePath;
    [Text] public readonly string UITitle, UIDesc;
    [Unused] public readonly int UIInfoSwitcherIndex;
}
[CountedFrom(1), Rows(3, 3)] sealed class TbFlyingObject : MapTable<int, DocFlyingObject>;

class DocFlyingObjectConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int FlyingObjectFeatureId;
    [Within(1000)] public readonly long FlyingObjectSpawnDuration; // ms
    [Unused] public readonly float FlyingObjectSpeedMul;
    [Unused] public readonly int FreeMoneyFirstTimeMul;
}
sealed class TbFlyingObjectConfig : DocFlyingObjectConfig;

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

class DocDiceConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int DiceFeatureId;
    [Positive] public readonly int DiceGemCost;
    [Positive] public readonly double BaseDiceMoneyCost;
    [Within(1, 100)] public readonly double DiceMoneyCostMul; // for each throw paid with money before
}
sealed class TbDiceConfig : DocDiceConfig;
