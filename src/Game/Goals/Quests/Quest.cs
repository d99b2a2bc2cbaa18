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
    /// <summary>It was done before its turn came: the player is told so, or it would seem to ask for what he has.</summary>
    public bool wasDone;

    /// <summary>Null if the table no longer knows it.</summary>
    public DocQuest? DocData => Config.TbQuest.GetOrDefault(configId);
}

struct QuestAddProgressEvent;

struct QuestFinishEvent { public Quest data; }

static class QuestSystem
{
    [Awake] public static void QuestAwakeSystem(Quest self, int configId) => self.configId = configId;

    /// <summary>What was done before a quest's turn came and counts all the same. Other kinds count from their turn on.</summary>
    internal static double Done(this Quest self, EntityScene scene) => self.DocData!.Type switch
    {
        QuestType.Upgrade => ProducerHelper.GetProducer(scene, self.DocData.Param)!.GetLevel(),
        QuestType.Unlock => ProducerHelper.GetProducer(scene, self.DocData.Param)!.IsUnlock() ? 1 : 0,
        QuestType.Guide => scene.GetComponent<GuideComponent>().IsFinish() ? 1 : 0,
        QuestType.UpgradeSprinkle => WorldHelper.GetCurrentWorld(scene).GetComponent<RotaryStickComponent>().sprinkleLevel,
        QuestType.UpgradeHarvest => WorldHelper.GetCurrentWorld(scene).GetComponent<RotaryStickComponent>().harvestLevel,
        QuestType.Employee => EmployeeHelper.GetComponent(scene).employees.Count,      // there are five: who hired them early could never hire more
        QuestType.ShopBuy => StoreHelper.GetSeedStoreComponent(scene).commonBuyCount,      // the first seed, which is free, is often taken before it is asked for
        QuestType.Package when self.IsFirstOfItsKind() && scene.HasReached(GameStatsType.HasPackBusiness) => 1,
        QuestType.Research when self.IsFirstOfItsKind() => Math.Max(self.progress, ResearchHelper.GetFinishCount(scene)),
        QuestType.Train => TrainHelper.GetTrainComponent(scene)!.levels!.Values.Sum(),
        QuestType.Flower => FlowerHelper.GetComponent(scene).totalCount,
        QuestType.FinishWeekQuest => Math.Max(self.progress, scene.GetComponent<DailyQuestComponent>().CountClaimed(DailyQuestType.Weekly)),      // else who has done them all would wait until Monday
        _ => self.progress,
    };

    public static bool AsksFor(this Quest self, Entity? thing) => !self.IsMax() && (self.DocData!.Type, thing) switch
    {
        (QuestType.Unlock or QuestType.Upgrade, Producer plot) => plot.DocData.Id == self.param,
        (QuestType.UpgradeSprinkle, RotaryStickComponent) => true,
        (QuestType.UpgradeHarvest, WrapFeatureComponent) => true,
        _ => false,
    };

    /// <summary>The bed that is asked for, or the one to be bought before it: they are sold one after the other.</summary>
    public static Producer? GetBed(this Quest self) => ProducerHelper.GetProducer(self.DomainScene(), self.param)?.WithThoseBefore().Last();

    static bool IsFirstOfItsKind(this Quest self) => Config.TbQuest.DataList.First(row => row.Type == self.DocData!.Type).Id == self.configId;

    public static void Start(this Quest self)
    {
        if (self.isStart) return;
        self.isStart = true;
        var (scene, row) = (self.DomainScene(), self.DocData!);
        if (row.Type is QuestType.HarvestFruit or QuestType.Upgrade or QuestType.Unlock) self.param = row.Param;
        if (row.Type == QuestType.HarvestFruit && self.param == 0) self.param = self.DrawCrop();
        self.progress = Math.Min(self.Done(scene), row.Count);
        QuestHelper.HandleHarvestQuest(scene);
        self.wasDone = self.IsMax() && row.Type != QuestType.Guide;
    }

    static int DrawCrop(this Quest self) =>
        ProducerHelper.GetRandomItemInPlenty(self.DomainScene(), self.GetParent<QuestComponent>().InOrder().FindLast(static quest => quest is { isFinish: true, DocData.Type: QuestType.HarvestFruit })?.param ?? 0);

    /// <summary>After a load. The quest may be new to this farm, or have counted otherwise until now.</summary>
    public static void Resume(this Quest self)
    {
        if (!self.isStart) { self.Start(); return; }
        var (scene, row) = (self.DomainScene(), self.DocData!);
        bool drawn = row.Type == QuestType.HarvestFruit && row.Param == 0;
        if (drawn && !ProducerHelper.IsInPlenty(scene, self.param)) self.param = self.DrawCrop();      // it would take weeks
        self.progress = Math.Min(Math.Max(self.progress, self.Done(scene)), row.Count);
        QuestHelper.HandleHarvestQuest(scene);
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
