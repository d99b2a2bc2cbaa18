namespace Varnholt;

[SaveTag(5008), RefersTo<TbDailyQuest>]
sealed class DailyQuest : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    /// <summary>Its reward has been claimed.</summary>
    [SaveMember] public bool isFinish;
    [SaveMember] public double progress;
    /// <summary>Stands from the start of the day or week on, however the farm grows.</summary>
    [SaveMember] public double totalProgress;

    public DocDailyQuest DocData => Config.TbDailyQuest.Get(configId);
}

static class DailyQuestSystem
{
    [Awake] public static void DailyQuestAwakeSystem(DailyQuest self, int configId) => self.configId = configId;

    public static void ReStart(this DailyQuest self)
    {
        self.isFinish = false;
        self.totalProgress = self.DocData.Count;
        // a boost lasts minutes, a week is long
        if (self.DocData.Type == QuestType.Income)
            self.totalProgress *= NumericalCalculationComponentProducerSystem.GetLastingIncome(WorldHelper.GetCurrentWorld(self.DomainScene()));
        self.progress = 0;
    }

    /// <summary>A week is long enough for what is not open yet, a day is not.</summary>
    public static bool IsAsked(this DailyQuest self) => self.DocData.DailyQuestType == DailyQuestType.Weekly
        || QuestKind.Of(self.DocData.Type).IsOpen?.Invoke(WorldHelper.GetCurrentWorld(self.DomainScene())) != false;

    public static bool AddProgress(this DailyQuest self, QuestType type, double amount)
    {
        if (self.IsMax() || type != self.DocData.Type) return false;
        self.progress = Math.Min(self.progress + amount, self.totalProgress);
        self.Publish(new DailyQuestAddProgressEvent { data = self });
        return true;
    }

    public static bool IsMax(this DailyQuest self) => self.progress >= self.totalProgress;
    public static bool CanFinish(this DailyQuest self) => !self.isFinish && self.IsMax();
    public static float GetProgressPercentage(this DailyQuest self) => self.IsMax() ? 1 : (float)(self.progress / self.totalProgress);

    /// <summary>The player claims reward and points, once.</summary>
    public static bool Finish(this DailyQuest self)
    {
        if (!self.CanFinish()) return false;
        self.isFinish = true;
        self.GetParent<DailyQuestComponent>().AddPoints(self.DocData.DailyQuestType, self.DocData.CurrencyCount);
        RewardHelper.GetReward(self.DocData.Reward);
        self.Publish(new DailyQuestFinishEvent { data = self });
        return true;
    }
}

/// <summary>A chest that opens at so many points.</summary>
[SaveTag(5009), RefersTo<TbDailyQuestReward>]
sealed class DailyQuestReward : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    /// <summary>It has been opened.</summary>
    [SaveMember] public bool isFinish;

    public DocDailyQuestReward DocData => Config.TbDailyQuestReward.Get(configId);
}

static class DailyQuestRewardSystem
{
    [Awake] public static void DailyQuestRewardAwakeSystem(DailyQuestReward self, int configId) => self.configId = configId;

    public static bool IsMax(this DailyQuestReward self) =>
        self.GetParent<DailyQuestComponent>().GetCurrentCount(self.DocData.DailyQuestType) >= self.DocData.Count;
    public static bool CanFinish(this DailyQuestReward self) => !self.isFinish && self.IsMax();

    public static bool Finish(this DailyQuestReward self)
    {
        if (!self.CanFinish()) return false;
        self.isFinish = true;
        RewardHelper.GetReward(self.DocData.Reward);
        self.Publish(new DailyQuestFinishEvent());
        return true;
    }
}
