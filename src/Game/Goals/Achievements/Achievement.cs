namespace Varnholt;

/// <summary>Rewards for what the farm has earned: each makes all its fruit dearer for good.</summary>
[SaveTag(7001), PartOf<World>(6), Holds(typeof(ConfigIdChildDictComponent), typeof(WrapFeatureComponent))]
sealed class AchievementComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The smallest sum first.</summary>
    public readonly List<Achievement> childList = [];
    /// <summary>What the claimed ones of a type add up to. Formulas ask for it all the time.</summary>
    public readonly Dictionary<AchievementItemType, float> valueDict = [];
}

[SaveTag(7002), RefersTo<TbAchievement>, Holds(typeof(WrapLevelComponent), typeof(WrapUnlockComponent))]
sealed class Achievement : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbAchievement>] public int configId;
    /// <summary>Money counted so far; it ends with the sum that was asked for.</summary>
    [SaveMember] public double totalAchievementPoint;

    public DocAchievement DocData => Config.TbAchievement.Get(this.GetConfigId());
}

/// <summary>Money counts for achievements from now on.</summary>
struct AchievementActiveEvent;
/// <summary>Enough was earned: one can be claimed.</summary>
struct AchievementUnlockEvent;
/// <summary>One was claimed.</summary>
struct AchievementLevelUpEvent;

static class AchievementComponentSystem
{
    [Awake]
    public static void AchievementComponentAwakeSystem(AchievementComponent self)
    {
        self.AddComponent<ConfigIdChildDictComponent>().SetFirstConfigId(self.GetParent<World>().DocData.AchievementId);
        WrapFeatureComponentFactory.NewComponent(self, Config.TbAchievementConfig.AchievementFeatureId);
        self.ListAll();
    }

    [Deserialize] public static void AchievementComponentDeserializeSystem(AchievementComponent self) => self.ListAll();

    /// <summary>Also a farm begun long ago gets what has been written since.</summary>
    static void ListAll(this AchievementComponent self)
    {
        var index = self.GetComponent<ConfigIdChildDictComponent>();
        for (var row =
            Config.TbAchievement.GetOrDefault(index.firstConfigId); row != null; row = Config.TbAchievement.GetOrDefault(row.NextId))
            self.childList.Add(index.Get(row.Id) as Achievement ?? index.AddToDict<Achievement>(self, row.Id));
        self.childList.Sort((one, other) => one.GetAchievementPoint().CompareTo(other.GetAchievementPoint()));
        index.AddComponent<ConfigIdUnlockChildDictComponent>();
    }

    public static bool IsActivate(this AchievementComponent self) => self.GetComponent<WrapFeatureComponent>().active;

    [Gate(6)]
    public static void AchievementFeatureActivate(FeatureOffer offer) =>
        offer.World.GetComponent<AchievementComponent>().Activate(offer.Line, offer.Level);

    public static void Activate(this AchievementComponent self, int line, int level)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(line, level)) self.Publish(new AchievementActiveEvent());
    }

    /// <summary>Takings count for all that have not been reached, each for itself.</summary>
    public static void AddAchievement(this AchievementComponent self, double money)
    {
        if (!self.IsActivate()) return;
        foreach (var achievement in self.childList) if (!achievement.IsUnlock()) achievement.AddAchievementPoint(money);
    }

    [Event]
    public static void AddMoneyCheckAchievementEventAchievementUnlock(EntityScene scene, AddMoneyCheckAchievementEvent a) =>
        AchievementHelper.GetComponent(scene).AddAchievement(a.data);

    public static float GetTotalOneTypeSum(this AchievementComponent self, AchievementItemType type) =>
        self.valueDict.TryGetValue(type, out float sum) ? sum : self.valueDict[type] = self.Sum(type);

    static float Sum(this AchievementComponent self, AchievementItemType type) =>
        self.childList.Where(one => one.IsMax() && one.DocData.Type == type).Sum(one => one.DocData.RewardValue);

    /// <summary>The shelf has room for four. Others count, and cannot be claimed.</summary>
    public static Achievement[] GetShown(this AchievementComponent self) => [.. self.childList.Take(4)];

    /// <summary>How many can be claimed.</summary>
    public static int GetTotalRedDotCount(this AchievementComponent self) => self.GetShown().Count(static one => one.CanLevelUp());
}

/// <summary>It counts, can be claimed (unlocked), and is claimed (level 2).</summary>
static class AchievementSystem
{
    const int Claimed = 2;

    [Awake]
    public static void AchievementAwakeSystem(Achievement self, int configId)
    {
        self.configId = configId;
        self.AddComponent<WrapLevelComponent>().SetMaxLevel(Claimed);
        self.AddComponent<WrapUnlockComponent>();
    }

    [Deserialize]
    public static void AchievementDeserializeSystem(Achievement self) => self.GetComponent<WrapLevelComponent>().SetMaxLevel(Claimed);

    /// <summary>The money that it asks for.</summary>
    public static double GetAchievementPoint(this Achievement self) =>
        Math.Pow(10, self.DocData.AchievementPointUnit) * self.DocData.AchievementPoint;

    public static void AddAchievementPoint(this Achievement self, double money)
    {
        self.totalAchievementPoint += money;
        if (self.totalAchievementPoint < self.GetAchievementPoint()) return;
        self.GetComponent<WrapUnlockComponent>().Unlock(self.Parent);
        self.Publish(new AchievementUnlockEvent());
    }

    public static bool IsUnlock(this Achievement self) => self.GetComponent<WrapUnlockComponent>().isUnlock;
    public static bool IsMax(this Achievement self) => self.GetComponent<WrapLevelComponent>().IsMax();
    public static bool CanLevelUp(this Achievement self) => self.IsUnlock() && !self.IsMax();

    /// <summary>The player claims it: fruit sells for more from now on.</summary>
    public static bool LevelUp(this Achievement self)
    {
        if (!self.CanLevelUp()) return false;
        self.GetComponent<WrapLevelComponent>().LevelUp();
        self.GetParent<AchievementComponent>().valueDict.Clear();
        self.Publish(new AchievementLevelUpEvent());
        return true;
    }
}

static class AchievementHelper
{
    public static AchievementComponent GetComponent(EntityScene scene) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<AchievementComponent>();
}
