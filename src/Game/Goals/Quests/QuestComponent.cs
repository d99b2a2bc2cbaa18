namespace Varnholt;

/// <summary>The main quests. The player has one at a time, from the end of the tutorial on.</summary>
[SaveTag(5005), PartOf<Save>(16)]
sealed class QuestComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    [SaveMember(0)] public bool isUnlock;
    /// <summary>Only fills its place in the save.</summary>
    [SaveMember] public int curQuestId;
    /// <summary>What is not finished yet, by id: the first is the current one.</summary>
    public readonly List<Quest> availableList = [];
    public readonly Dictionary<int, Quest> childDict = [];
}

/// <summary>There are quests from now on.</summary>
struct QuestAvailableEvent { public QuestComponent? data; }

static class QuestComponentSystem
{
    [Awake]
    public static void QuestComponentAwakeSystem(QuestComponent self)
    {
        self.AddNew();
        self.ListAvailable();
    }

    [Deserialize]
    public static void QuestComponentDeserializeSystem(QuestComponent self)
    {
        foreach (var quest in self.Children.Values.OfType<Quest>())
            if (quest.DocData != null) self.childDict[quest.configId] = quest;
        self.AddNew();
        self.ListAvailable();
    }

    /// <summary>Also a farm begun long ago gets the quests that have been written since.</summary>
    static void AddNew(this QuestComponent self)
    {
        for (var row =
            Config.TbQuest.GetOrDefault(Config.TbQuestConfig.FirstQuest); row != null; row = Config.TbQuest.GetOrDefault(row.NextId))
            if (!self.childDict.ContainsKey(row.Id)) self.childDict.Add(row.Id, self.AddChild<Quest, int>(row.Id));
    }

    static void ListAvailable(this QuestComponent self) =>
        self.availableList.AddRange(self.childDict.Values.Where(static quest => !quest.isFinish).OrderBy(static quest => quest.configId));

    public static bool IsActive(this QuestComponent self) => self.isUnlock;

    /// <summary>Opens the chain for good; false if it was open.</summary>
    public static bool Activate(this QuestComponent self)
    {
        if (self.isUnlock) return false;
        self.isUnlock = true;
        self.QuestListStart();
        self.Publish(new QuestAvailableEvent());
        return true;
    }

    public static Quest? GetCurrent(this QuestComponent self) => self.isUnlock ? self.availableList.FirstOrDefault() : null;
    public static Quest? Get(this QuestComponent self, int configId) => self.childDict.GetValueOrDefault(configId);

    /// <summary>Also called once the whole farm has been loaded: the current quest may be new to it, and looks at what is there.</summary>
    public static void QuestListStart(this QuestComponent self) => self.GetCurrent()?.Start();

    /// <summary>The next quest has begun before anyone is told.</summary>
    public static async Task FinishQuest(this QuestComponent self, int configId)
    {
        if (self.Get(configId) is not { } quest || !quest.CanFinish()) return;
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.QuestFinish, quest.DocData!.Type, configId);
        quest.isFinish = true;
        self.availableList.Remove(quest);
        self.QuestListStart();
        await EntityEventSystem.Instance.PublishAsync(self.DomainScene(), new QuestFinishEvent { data = quest });
    }
}

static class QuestHelper
{
    static QuestComponent Chain(EntityScene scene) => scene.GetComponent<QuestComponent>();

    /// <summary>Null before the chain is open and after its end.</summary>
    public static Quest? GetCurQuest(EntityScene scene) => Chain(scene)?.GetCurrent();

    /// <summary>The current quest asks for this and is not done yet.</summary>
    public static bool AsksFor(EntityScene scene, QuestType type) =>
        GetCurQuest(scene) is { } quest && quest.DocData!.Type == type && !quest.CanFinish();

    /// <summary>The player claims the reward, once.</summary>
    public static void GetQuestReward(EntityScene scene, int configId)
    {
        if (Chain(scene).Get(configId) is not { } quest || !quest.CanFinish()) return;
        RewardHelper.GetReward(quest.DocData!.Reward);
        Chain(scene).FinishQuest(configId).Forget();
    }

    /// <summary>Once there is no more of what a quest asks for, it counts as done.</summary>
    public static void HandleHarvestQuest(EntityScene scene)
    {
        scene.GetComponent<DailyQuestComponent>()?.FinishUsedUp();
        if (GetCurQuest(scene) is { } quest && !quest.IsMax() && IsUsedUp(scene, quest.DocData!.Type)) quest.FinishProgress();
    }

    internal static bool IsUsedUp(EntityScene scene, QuestType type) =>
        QuestKind.Of(type).IsUsedUp?.Invoke(WorldHelper.GetCurrentWorld(scene)) == true;

    /// <summary>
    /// The one way by which what the player does counts for quests: for those of day and week, and for the current main
    /// quest.
    /// </summary>
    /// <param name="param">The crop or plot it was done with, or 0. Only main quests tell these apart.</param>
    public static void CurrentQuestAddProgress(EntityScene scene, QuestType type, int param, double amount)
    {
        DailyQuestHelper.CurrentQuestAddProgress(scene, type, amount);
        GetCurQuest(scene)?.AddProgress(type, param, amount);
    }
}

/// <summary>Several rewards were paid at once.</summary>
struct RewardsEvent { public List<DocReward> dataList; }

static class RewardHelper
{
    /// <summary>Pays money and gems; other rewards are handed out by those who offer them.</summary>
    public static void GetReward(DocReward reward)
    {
        if (reward.Type == ERewardType.Money) NumericHelper.AddCurrency(CurrencyInfo.Money(reward.Count));
        else if (reward.Type == ERewardType.Gem) NumericHelper.AddCurrency(CurrencyInfo.Gem(reward.Count));
    }

    public static void GetRewards(EntityScene scene, List<DocReward> rewards)
    {
        foreach (var reward in rewards) GetReward(reward);
        scene.Publish(new RewardsEvent { dataList = rewards });
    }

    /// <summary>Pays one of them, each as likely as its weight says.</summary>
    public static void GetWeightedRandomReward(EntityScene scene, int[] weights, List<DocReward> rewards)
    {
        using var drawn = ListComponent<DocReward>.Create();
        drawn.Add(rewards[ProbabilityHelper.GetWeightedRandom(weights)]);
        GetRewards(scene, drawn);
    }
}
