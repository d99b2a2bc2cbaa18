namespace Varnholt;

class DocAchievement : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId;
    public readonly int NextId;
    public readonly AchievementItemType Type;
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    public readonly int AchievementPoint;
    public readonly int AchievementPointUnit;
    [Unused] public readonly int Condition;
    public readonly float RewardValue;
}
sealed class TbAchievement : MapTable<int, DocAchievement>;

class DocAchievementConfig : ConfigRecord
{
    public readonly int AchievementFeatureId;
}
sealed class TbAchievementConfig : DocAchievementConfig;

class DocGuideConfig : ConfigRecord
{
    public readonly int GuideFirstId;
}
sealed class TbGuideConfig : DocGuideConfig;

class DocGuide : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    [Text] public readonly string Desc;
    public readonly int LoadId;
    [Sprite] public readonly string Icon;
}
sealed class TbGuide : MapTable<int, DocGuide>;

class DocIllustratedConfig : ConfigRecord
{
    public readonly int IllustratedFeatureId;
    public readonly int IllustratedFinishProgressValue;
    public readonly int IllustratedFinishProgressReward;
}
sealed class TbIllustratedConfig : DocIllustratedConfig;

class DocIllustrated : ConfigRecord
{
    public readonly int Id;
    public readonly int ItemId;
    public readonly int Level;
    public readonly int RewardValue;
}
sealed class TbIllustrated : MapTable<int, DocIllustrated>;

class DocQuestConfig : ConfigRecord
{
    [Unused] public readonly int QuestFeatureId;
    public readonly int FirstQuest;
    public readonly int DailyQuestFeatureId;
    public readonly int DailyQuestCurrencyRewardCount;
    public readonly int DailyQuestCurrencyReward;
    [Unused] public readonly int DailyQuestCurrencyRewardOneCount;
    [Unused] public readonly int DailyQuestCurrencyRewardTwoCount;
    [Unused] public readonly int DailyQuestCurrencyRewardOne;
    [Unused] public readonly int DailyQuestCurrencyRewardTwo;
    public readonly int BigFruitHarvestQuestCount;
}
sealed class TbQuestConfig : DocQuestConfig;

class DocQuest : ConfigRecord
{
    public readonly int Id;
    public readonly int NextId;
    public readonly QuestType Type;
    [Text] public readonly string Info;
    [Sprite] public readonly string RewardIcon;
    public readonly double Count;
    public readonly int Param;
    public readonly DocReward Reward;
}
sealed class TbQuest : MapTable<int, DocQuest>;

class DocDailyQuest : ConfigRecord
{
    public readonly int Id;
    public readonly DailyQuestType DailyQuestType;
    public readonly QuestType Type;
    [Text] public readonly string Info;
    public readonly double Count;
    public readonly int CurrencyCount;
    public readonly DocReward Reward;
}
sealed class TbDailyQuest : MapTable<int, DocDailyQuest>;

class DocDailyQuestReward : ConfigRecord
{
    public readonly int Id;
    public readonly DailyQuestType DailyQuestType;
    [Unused] public readonly string Icon;
    public readonly int Count;
    public readonly DocReward Reward;
}
sealed class TbDailyQuestReward : MapTable<int, DocDailyQuestReward>;

class DocResearch : ConfigRecord
{
    public readonly int Id;
    public readonly int Page1Id;
    [Unused] public readonly int Page2Id;
}
sealed class TbResearch : MapTable<int, DocResearch>;

class DocResearchPage : ConfigRecord
{
    public readonly int Id;
    public readonly ResearchPageType Type;
    public readonly int ItemStartId;
    public readonly int ItemEndId;
}
sealed class TbResearchPage : MapTable<int, DocResearchPage>;

class DocResearchItem : ConfigRecord
{
    public readonly int Id;
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    public readonly ResearchItemType Type;
    public readonly CurrencyType CostType;
    public readonly double Cost;
    public readonly int CostGem;
    public readonly int Condition;
    public readonly float AddValue;
    [Sprite] public readonly string IconPath;
}
sealed class TbResearchItem : MapTable<int, DocResearchItem>;

class DocResearchConfig : ConfigRecord
{
    public readonly int ResearchFeatureId;
    public readonly int ResearchAddOptionFeatureId;
    public readonly int ResearchAdMul;
    public readonly int AdvancedResearchFeatureId;
}
sealed class TbResearchConfig : DocResearchConfig;

class DocAdvancedResearchItem : ConfigRecord
{
    public readonly int Id;
    [Text] public readonly string Title;
    public readonly AdvancedResearchItemType Type;
    public readonly bool Main;
    public readonly CurrencyType CostType;
    public readonly double Cost;
    public readonly int CostGem;
    public readonly int Condition;
    public readonly float AddValue;
    public readonly int MaxLevel;
    [Sprite] public readonly string IconPath;
    public readonly int NeedCompleteId;
    [Text] public readonly string WaitDesc;
}
sealed class TbAdvancedResearchItem : MapTable<int, DocAdvancedResearchItem>;
