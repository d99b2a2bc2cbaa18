namespace Varnholt;

/// <summary>A task of the main chain: waits, is worked on, can be claimed, is finished.</summary>
[SaveTag(5006)]
sealed class Quest : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    /// <summary>Its turn has come.</summary>
    [SaveMember] public bool isStart;
    /// <summary>Its reward has been claimed.</summary>
    [SaveMember] public bool isFinish;
    [SaveMember] public double progress;
    /// <summary>The crop or plot that counts; 0 where nothing is to be told apart.</summary>
    [SaveMember] public int param;

    /// <summary>Null if the table no longer knows it.</summary>
    public DocQuest? DocData => Config.TbQuest.GetOrDefault(configId);
}

struct QuestAddProgressEvent;

struct QuestFinishEvent { public Quest data; }

static class QuestSystem
{
    [Awake] public static void QuestAwakeSystem(Quest self, int configId) => self.configId = configId;

    /// <summary>What was done before its turn came, and counts all the same.</summary>
    internal static double Done(this Quest self) =>
        QuestKind.Of(self.DocData!.Type).Done?.Invoke(WorldHelper.GetCurrentWorld(self.DomainScene()), self.DocData.Param) ?? 0;

    /// <summary>
    /// Its turn has come, or the farm has been loaded. One that was begun for another crop or bed, or for a crop that no longer grows,
    /// begins anew.
    /// </summary>
    public static void Start(this Quest self)
    {
        var row = self.DocData!;
        bool draws = row is { Type: QuestType.HarvestFruit, Param: 0 };
        if (!self.isStart || (draws ? !ProducerHelper.IsInPlenty(self.DomainScene(), self.param) : self.param != row.Param))
            (self.isStart, self.progress, self.param) = (true, 0,
                draws ? ProducerHelper.GetRandomItemInPlenty(self.DomainScene()) : row.Param);
        self.progress = Math.Min(Math.Max(self.progress, self.Done()), row.Count);
        QuestHelper.HandleHarvestQuest(self.DomainScene());
    }

    public static bool IsMax(this Quest self) => self.progress >= self.DocData!.Count;
    public static bool CanFinish(this Quest self) => self.isStart && !self.isFinish && self.IsMax();

    public static bool CanAddProgress(this Quest self, QuestType type, int param) =>
        self.isStart && !self.isFinish && !self.IsMax() && type == self.DocData!.Type && param == self.param;

    public static bool AddProgress(this Quest self, QuestType type, int param, double amount)
    {
        if (!self.CanAddProgress(type, param)) return false;
        self.SetProgress(self.progress + amount);
        return true;
    }

    /// <summary>As if all had been done.</summary>
    public static void FinishProgress(this Quest self) => self.SetProgress(self.DocData!.Count);

    static void SetProgress(this Quest self, double progress)
    {
        self.progress = Math.Min(progress, self.DocData!.Count);
        self.Publish(new QuestAddProgressEvent());
    }
}
