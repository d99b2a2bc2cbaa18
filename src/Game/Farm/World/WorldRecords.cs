/*
 * Holds the configuration records of regions, worlds and world progress rewards, each kept in a
 * table keyed by an int, and the settings shared by worlds. The fields are readonly, so game code
 * reads a row but cannot reassign its values. Rows point to one another by plain ids, and the
 * attribute on such a field names the table in which the id is to be found.
 */
namespace Varnholt;

class DocRegion : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int WorldId;
    [Next] public readonly int NextId;
    [RefersTo<TbProductionLine>(orNone: true)] public readonly int UnlockId; // 0: level-ups never open it
    public readonly int UnlockLevel;
    [Filled] public readonly string StatusAnim;
}
[CountedFrom(1), Rows(3, 3)] sealed class TbRegion : MapTable<int, DocRegion>;

class DocWorld : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    [Next] public readonly int NextId;
    public readonly int UnlockCost; // of the money that a new player has
    public readonly int UnlockCostUnit;
    [Template] public readonly string PrefabPath;
    [RefersTo<TbProductionLine>] public readonly int ProductionLineId;
    [Unused] public readonly int WorldMusicId;
    [RefersTo<TbResearch>] public readonly int ResearchId;
    /// <summary>
    /// Declared as optional, unlike the references to the production line, the research and the
    /// cashier counter, so code that follows it has to cope with a world that has none.
    /// </summary>
    [RefersTo<TbAchievement>(orNone: true)] public readonly int AchievementId;
    [Unused] public readonly int NextProgress;
    [Unused] public readonly int[] ProgressRewardIdList;
    [Unused] public readonly Vector3[] RandomPosition;
    [Unused] public readonly string ESIcon;
    [Unused] public readonly string UIBigImage;
    [Unused] public readonly string UITitle;
    [Unused] public readonly string UIDesc;
    [Unused] public readonly int UnlockUIIndex;
    [RefersTo<TbCashierCounter>] public readonly int CasterCountId;
}
[CountedFrom(1), Rows(1, 1)] sealed class TbWorld : MapTable<int, DocWorld>;

/// <summary>The exponents of the world's factor.</summary>
class DocWorldConfig : ConfigRecord
{
    public readonly int WorldBaseMul;
    public readonly int WorldIdMul;
    public readonly int WorldResetMul;
    [Unused] public readonly int WorldResetBaseMul;
    [Unused] public readonly int WorldResetIdMul;
    [Unused] public readonly int WorldResetTimesMul;
    [Unused] public readonly int WorldProgressFeatureId;
    [Unused] public readonly int SecondWorldUnlockFeatureId;
    [Unused] public readonly int ThirdWorldUnlockFeatureId;
    [Positive] public readonly float CultivatorsDuration; // s for one run of the plow
}
/// <summary>
/// The table derives from the record instead of mapping keys to rows, so its values are read
/// straight from it, and a field added to the record is at once a field of the table.
/// </summary>
sealed class TbWorldConfig : DocWorldConfig;

class DocWorldProgressReward : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int Progress;
    [Unused] public readonly DocReward Reward;
}
[Unused] sealed class TbWorldProgressReward : MapTable<int, DocWorldProgressReward>;
