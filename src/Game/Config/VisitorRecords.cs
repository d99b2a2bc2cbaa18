namespace Varnholt;

class DocFlyingObject : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId;
    [Unused] public readonly int NextId;
    public readonly int FeatureId;
    public readonly EFlyingObjectType Type;
    public readonly float RewardDuration;
    public readonly float ExtendDuration;
    public readonly float RewardValue;
    [Template] public readonly string PrefabPath;
    [Sprite] public readonly string SpritePath;
    [Text] public readonly string UITitle;
    [Text] public readonly string UIDesc;
    [Unused] public readonly int UIInfoSwitcherIndex;
}
sealed class TbFlyingObject : MapTable<int, DocFlyingObject>;

class DocFlyingObjectConfig : ConfigRecord
{
    public readonly int FlyingObjectFeatureId;
    public readonly long FlyingObjectSpawnDuration;
    [Unused] public readonly float FlyingObjectSpeedMul;
    [Unused] public readonly int FreeMoneyFirstTimeMul;
}
sealed class TbFlyingObjectConfig : DocFlyingObjectConfig;

class DocTurntableConfig : ConfigRecord
{
    public readonly int LuckyTurntableId;
    public readonly int RedoubleTurntableId;
    public readonly int DailyMaxTimes;
    public readonly int DailyFreeTimes;
    public readonly int FeatureId;
    public readonly float FlickerIntervalTime;
    public readonly int FlickerCount;
    public readonly int ExtraTurnCount;
    public readonly float RotationMinTime;
    public readonly float RotationMaxTime;
}
sealed class TbTurntableConfig : DocTurntableConfig;

class DocTurntableReward : ConfigRecord
{
    [Unused] public readonly int Id;
    public readonly TurntableRewardType Type;
    [Sprite] public readonly string SpritePath;
    public readonly float Count;
    [Unused] public readonly int Param;
}

class DocTurntableRewardProbability : ConfigRecord
{
    public readonly DocTurntableReward Reward;
    public readonly int Weight;
}

class DocTurntable : ConfigRecord
{
    public readonly int Id;
    public readonly DocTurntableRewardProbability[] Rewards;
}
sealed class TbTurntableReward : MapTable<int, DocTurntable>;

class DocDiceConfig : ConfigRecord
{
    public readonly int DiceFeatureId;
    public readonly int DiceGemCost;
    public readonly double BaseDiceMoneyCost;
    public readonly double DiceMoneyCostMul;
}
sealed class TbDiceConfig : DocDiceConfig;
