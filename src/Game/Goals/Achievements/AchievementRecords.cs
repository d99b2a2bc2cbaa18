namespace Varnholt;

/// <summary>Only the second one has an effect.</summary>
enum AchievementItemType { TheProductionSpeedOfAllItems, ThePriceOfAllTheItems, CustomerIncrease }

/// <summary>An achievement: money earned in all is compared with AchievementPoint × 10 ^ AchievementPointUnit.</summary>
class DocAchievement : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId;
    [Next] public readonly int NextId;
    public readonly AchievementItemType Type;
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    [Positive] public readonly int AchievementPoint;
    public readonly int AchievementPointUnit;
    [Unused] public readonly int Condition;
    public readonly float RewardValue; // a share: 0.1 is 10 %
}
sealed class TbAchievement : MapTable<int, DocAchievement>;

class DocAchievementConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int AchievementFeatureId;
}
sealed class TbAchievementConfig : DocAchievementConfig;
