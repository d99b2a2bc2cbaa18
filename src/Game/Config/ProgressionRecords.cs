namespace Varnholt;

/// <summary>An achievement: money earned in all is compared with AchievementPoint × 10 ^ AchievementPointUnit.</summary>
class DocAchievement : ConfigRecord
{
    public readonly int Id;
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

class DocGuideConfig : ConfigRecord
{
    [RefersTo<TbGuide>] public readonly int GuideFirstId;
}
sealed class TbGuideConfig : DocGuideConfig;

/// <summary>A step of the tutorial; the numbers have fixed meanings in code.</summary>
class DocGuide : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [Text] public readonly string Desc;
    [RefersTo<TbGuide>] public readonly int LoadId; // where a restart goes on: what that step waits for must still be able to happen
    [Sprite] public readonly string Icon;
}
sealed class TbGuide : MapTable<int, DocGuide>;

class DocIllustratedConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int IllustratedFeatureId;
    [Positive] public readonly int IllustratedFinishProgressValue;
    [Within(1, 30)] public readonly int IllustratedFinishProgressReward; // gems
}
sealed class TbIllustratedConfig : DocIllustratedConfig;

/// <summary>An entry of the collection book: a crop at a plant level, 8 being the giant crop.</summary>
class DocIllustrated : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbItem>] public readonly int ItemId;
    [Within(1, 8)] public readonly int Level;
    [Positive] public readonly int RewardValue;
}
sealed class TbIllustrated : MapTable<int, DocIllustrated>;

class DocQuestConfig : ConfigRecord
{
    [Unused] public readonly int QuestFeatureId;
    [RefersTo<TbQuest>] public readonly int FirstQuest;
    [RefersTo<TbFeature>] public readonly int DailyQuestFeatureId;
    public readonly int DailyQuestCurrencyRewardCount; // at exactly this many points an ad offers more
    [Positive] public readonly int DailyQuestCurrencyReward;
    [Unused] public readonly int DailyQuestCurrencyRewardOneCount;
    [Unused] public readonly int DailyQuestCurrencyRewardTwoCount;
    [Unused] public readonly int DailyQuestCurrencyRewardOne;
    [Unused] public readonly int DailyQuestCurrencyRewardTwo;
    [Positive] public readonly int BigFruitHarvestQuestCount; // fruits that a giant one counts for
}
sealed class TbQuestConfig : DocQuestConfig;

/// <summary>A quest of the main chain.</summary>
class DocQuest : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    public readonly QuestType Type;
    [Text] public readonly string Info;
    [Sprite] public readonly string RewardIcon;
    [Positive] public readonly double Count;
    public readonly int Param; // the crop to harvest (0: any), or the plot to level or unlock
    public readonly DocReward Reward;
}
sealed class TbQuest : MapTable<int, DocQuest>;

class DocDailyQuest : ConfigRecord
{
    public readonly int Id;
    public readonly DailyQuestType DailyQuestType;
    public readonly QuestType Type;
    [Text] public readonly string Info;
    [Positive] public readonly double Count; // money: seconds of income; play time: seconds
    [Positive] public readonly int CurrencyCount; // points for the chests
    public readonly DocReward Reward;
}
sealed class TbDailyQuest : MapTable<int, DocDailyQuest>;

class DocDailyQuestReward : ConfigRecord
{
    public readonly int Id;
    public readonly DailyQuestType DailyQuestType;
    [Unused] public readonly string Icon;
    [Positive] public readonly int Count; // points that open the chest
    public readonly DocReward Reward;
}
sealed class TbDailyQuestReward : MapTable<int, DocDailyQuestReward>;

class DocResearch : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbResearchPage>] public readonly int Page1Id;
    [Unused] public readonly int Page2Id;
}
sealed class TbResearch : MapTable<int, DocResearch>;

class DocResearchPage : ConfigRecord
{
    public readonly int Id;
    public readonly ResearchPageType Type;
    [RefersTo<TbResearchItem>] public readonly int ItemStartId;
    [RefersTo<TbResearchItem>] public readonly int ItemEndId;
}
sealed class TbResearchPage : MapTable<int, DocResearchPage>;

class DocResearchItem : ConfigRecord
{
    public readonly int Id;
    [Text] public readonly string Title;
    [Text(values: 1)] public readonly string Desc;
    public readonly ResearchItemType Type;
    [OneOf(CurrencyType.Money)] public readonly CurrencyType CostType;
    [Positive] public readonly double Cost; // also the order in which they are offered
    [Positive] public readonly int CostGem;
    public readonly int Condition; // the crop whose fruits get dearer, offered once the line of that number is planted
    [Positive] public readonly float AddValue;
    [Sprite] public readonly string IconPath;
}
[CountedFrom(1)] sealed class TbResearchItem : MapTable<int, DocResearchItem>;

class DocResearchConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int ResearchFeatureId;
    [RefersTo<TbFeature>] public readonly int ResearchAddOptionFeatureId;
    [Positive] public readonly int ResearchAdMul; // seconds of income
    [RefersTo<TbFeature>] public readonly int AdvancedResearchFeatureId;
}
sealed class TbResearchConfig : DocResearchConfig;

/// <summary>Advanced research: a main chain, with at most one branch from each of its items.</summary>
class DocAdvancedResearchItem : ConfigRecord
{
    public readonly int Id;
    [Text] public readonly string Title;
    public readonly AdvancedResearchItemType Type;
    public readonly bool Main;
    [OneOf(CurrencyType.Money, CurrencyType.Gem)] public readonly CurrencyType CostType;
    public readonly double Cost;
    public readonly int CostGem;
    [RefersTo<TbAdvancedResearchItem>(orNone: true)] public readonly int Condition; // the main item before it, or the one it branches from
    [Positive] public readonly float AddValue; // for each level
    [Within(1)] public readonly int MaxLevel;
    [Sprite] public readonly string IconPath;
    [RefersTo<TbAdvancedResearchItem>(orNone: true)] public readonly int NeedCompleteId; // whose work must be finished first
    public readonly string WaitDesc; // what those say that wait for this one
}
sealed class TbAdvancedResearchItem : MapTable<int, DocAdvancedResearchItem>;
