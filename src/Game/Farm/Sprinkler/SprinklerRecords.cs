namespace Varnholt;

class DocHarvestConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int HarvestUnlockFeatureId;
    [RefersTo<TbFeature>] public readonly int HarvestAddLengthUnlockFeatureId;
    [Positive] public readonly float HarvestBaseRotateTime; // s a turn
    public readonly int MaxLevel; // three levels an arm
}
sealed class TbHarvestConfig : DocHarvestConfig;

class DocHarvestLevel : ConfigRecord
{
    public readonly int Level;
    public readonly double Cost;
}
[CountedFrom(1)] sealed class TbHarvestLevel : MapTable<int, DocHarvestLevel>;

class DocSprinkleConfig : ConfigRecord
{
    [Unused] public readonly string SprinklePrefabPath;
    [Positive] public readonly int SprinkleWaterBase; // an arm's water for each pass at level 0
    [Positive] public readonly float SprinkleTimeBase; // s a turn
    [Positive] public readonly int AddWaterCountLevel;
    public readonly int MaxLevel; // an arm more every ten
    public readonly int UpgradeAdUnlockLevel;
    public readonly float UpgradeAdCoolDown; // s
}
sealed class TbSprinkleConfig : DocSprinkleConfig;

class DocSprinkleLevel : ConfigRecord
{
    public readonly int Level;
    public readonly double LevelUpCost;
}
[CountedFrom(1)] sealed class TbSprinkleLevel : MapTable<int, DocSprinkleLevel>;
