namespace Varnholt;

[SaveTag(5007)]
sealed class DailyQuestComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int dailyCurrencyCount;
    [SaveMember(1)] public int weeklyCurrencyCount;
}

[SaveTag(5008)]
sealed class DailyQuest : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isFinish;
    [SaveMember] public double progress;
    [SaveMember] public double totalProgress;
}

[SaveTag(5009)]
sealed class DailyQuestReward : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isFinish;
}
