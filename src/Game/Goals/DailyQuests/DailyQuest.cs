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
        if (self.DocData.Type == QuestType.Income) self.totalProgress *= NumericalCalculationComponent.Instance.GetTotalIncomeInSecond() / FarmBonus.DoubleIncome(self.DomainScene());      // a boost lasts minutes, a week is long
        self.progress = 0;
    }

    public static bool AddProgress(this DailyQuest self, QuestType type, double amount)
    {
        if (self.IsMax() || self.isFinish || type != self.DocData.Type) return false;
        self.progress = Math.Min(self.progress + amount, self.totalProgress);
        self.Publish(new DailyQuestAddProgressEvent { data = self });
        return true;
    }

    /// <summary>Nobody is asked for what his farm will not have for days. With the first giant its quest comes, also in the middle of a week.</summary>
    public static bool IsInReach(this DailyQuest self) => !self.IsDropped() && (self.DocData.Type != QuestType.HarvestBigFruit || self.IsMax() || ProducerHelper.CanHarvestGiants(self.DomainScene()));

    /// <summary>It was taken back before anything was done for it.</summary>
    public static bool IsDropped(this DailyQuest self) => self.isFinish && !self.IsMax();

    /// <summary>Nobody pulls weeds or sells flowers where none come any more, and nobody is paid for it. Its points are his all the same, or he would not get to the chests.</summary>
    public static void Drop(this DailyQuest self)
    {
        self.isFinish = true;
        self.GetParent<DailyQuestComponent>().AddPoints(self.DocData.DailyQuestType, self.DocData.CurrencyCount);
        self.Publish(new DailyQuestFinishEvent());
    }

    /// <summary>What has to open before the quest can be done; null if that is open.</summary>
    public static WrapFeatureComponent? ClosedGate(this DailyQuest self)
    {
        var scene = self.DomainScene();
        var farm = WorldHelper.GetCurrentWorld(scene);
        var gate = self.DocData.Type switch
        {
            QuestType.Package => BusinessmanHelper.GetComponent(scene).wrapFeatureComponent,
            QuestType.Market => MarketHelper.GetComponent(scene).GetComponent<WrapFeatureComponent>(),
            QuestType.UnlockIllustrated => farm.GetComponent<IllustratedComponent>().GetComponent<WrapFeatureComponent>(),
            QuestType.ShopBuy or QuestType.BuyBlindBox => StoreHelper.GetStore(scene).GetComponent<WrapFeatureComponent>(),
            _ => null,
        };
        return gate?.active == false ? gate : null;
    }

    /// <summary>Why the player can do nothing for it just now, and when he can if that is known; null if he can.</summary>
    public static string? GetObstacle(this DailyQuest self) => self.IsMax() ? null : self.ClosedGate()?.GetOpener()
        ?? self.DocData.Type switch
        {
            QuestType.HarvestGrass when WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>().weedCount == 0 => L10NHelper.Text("daily/no-weeds"),      // chance says when
            _ => null,
        };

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

    public static bool IsMax(this DailyQuestReward self) => self.GetParent<DailyQuestComponent>().GetCurrentCount(self.DocData.DailyQuestType) >= self.DocData.Count;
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
