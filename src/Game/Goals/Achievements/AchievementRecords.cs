namespace Varnholt;

/// <summary>Only the second one has an effect.</summary>
enum AchievementItemType { TheProductionSpeedOfAllItems, ThePriceOfAllTheItems, CustomerIncrease }

/// <summary>An achievement: money earned in all is compared with AchievementPoint × 10 ^ AchievementPointUnit.</summary>
class DocAchievement : ConfigRecord
{
    [Sprite(key: "achievement_{0}")] public readonly int Id;
    [Unused] public readonly int PreId;
    [Next] public readonly int NextId;
    [OneOf(AchievementItemType.ThePriceOfAllTheItems)] public readonly AchievementItemType Type;
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    [Positive] public readonly int AchievementPoint;
    public readonly int AchievementPointUnit;
    [Unused] public readonly int Condition;
    [Positive] public readonly float RewardValue; // a share: 0.1 is 10 %
}
[Rows(1, 4)] sealed class TbAchievement : MapTable<int, DocAchievement>; // the window lists no fifth

class DocAchievementConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int AchievementFeatureId;
}
sealed class TbAchievementConfig : DocAchievementConfig;
