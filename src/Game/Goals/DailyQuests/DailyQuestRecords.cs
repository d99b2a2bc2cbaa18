namespace Varnholt;

enum DailyQuestType { Daily, Weekly }

class DocDailyQuest : ConfigRecord
{
    public readonly int Id;
    public readonly DailyQuestType DailyQuestType;
    [Sprite(key: "quest_{0}")] public readonly QuestType Type;
    [Text] public readonly string Info;
    [Positive] public readonly double Count; // money: seconds of income; play time: seconds
    public readonly int CurrencyCount; // points for the chests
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
