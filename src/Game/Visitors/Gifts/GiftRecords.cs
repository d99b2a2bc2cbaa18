namespace Varnholt;

enum EFlyingObjectType { FreeMoney = 1, AutomaticCollection, Speed }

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
    public readonly long FlyingObjectSpawnDuration; // ms
    [Unused] public readonly float FlyingObjectSpeedMul;
    [Unused] public readonly int FreeMoneyFirstTimeMul;
}
sealed class TbFlyingObjectConfig : DocFlyingObjectConfig;
