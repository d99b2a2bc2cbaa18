namespace Varnholt;

/// <summary>The lucky wheel: some spins a day, the first of them free.</summary>
[SaveTag(3008), PartOf<Save>(14), Holds(typeof(WrapFeatureComponent), typeof(LuckyTurntable))]
sealed class TurntableComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1)] public bool hasUnlock;
    /// <summary>Always null; the gate is saved as a component.</summary>
    [SaveMember] public WrapFeatureComponent? wrapFeatureComponent;
    /// <summary>Spins since midnight.</summary>
    [SaveMember] public int dailyTimes;

    public int DailyMaxTimes => Config.TbTurntableConfig.DailyMaxTimes;
    /// <summary>Once advertisements are removed, all spins are free.</summary>
    public int dailyFreeTimes => AdComponent.Instance.IsRewardAdEnable() ? Config.TbTurntableConfig.DailyFreeTimes : DailyMaxTimes;
}

/// <summary>The wheel that the player spins.</summary>
[SaveTag(3010)]
sealed class LuckyTurntable : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbTurntableReward>] public int configId;
    /// <summary>
    /// The field to which the wheel still turns, from 1; 0 when its prize is paid. A game may end before the wheel stops.
    /// </summary>
    [SaveMember, Within(0, 6)] public int owedField;
    /// <summary>What the farm earned in a second when the fields were last shown: prizes of money are so many seconds of it.</summary>
    [SaveMember, Within(0)] public double income;
    /// <summary>The field that the last spin won.</summary>
    public DocTurntableRewardProbability? reward;
    /// <summary>What it paid.</summary>
    public double rewardTotalCount;

    public DocTurntable DocData => Config.TbTurntableReward.Get(configId);
}

/// <summary>Nobody spins it; it fills its place in the save.</summary>
[SaveTag(3009)]
sealed class RedoubleTurntable : Entity, IAwake<int>, ISerializeToEntity { [SaveMember(1)] public int configId; }

/// <summary>There is a wheel from now on.</summary>
struct TurntableUnlockEvent;

/// <summary>A new day brings new spins.</summary>
struct TurntableResetDailyTimesEvent;

static class TurntableComponentSystem
{
    [Awake]
    public static void TurntableComponentAwakeSystem(TurntableComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Config.TbTurntableConfig.FeatureId);
        self.AddComponent<LuckyTurntable, int>(Config.TbTurntableConfig.LuckyTurntableId);
        self.AddComponent<RedoubleTurntable, int>(Config.TbTurntableConfig.RedoubleTurntableId);
    }

    [Awake] public static void LuckyTurntableAwakeSystem(LuckyTurntable self, int configId) => self.configId = configId;
    [Awake] public static void RedoubleTurntableAwakeSystem(RedoubleTurntable self, int configId) => self.configId = configId;

    [Gate(8)]
    public static void TurntableComponentFeatureActive(FeatureOffer offer) =>
        offer.Scene.GetComponent<TurntableComponent>().Activate(offer.Line, offer.Level);

    public static void Activate(this TurntableComponent self, int lineId, int level)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(lineId, level)) self.Unlock();
    }

    public static bool CanUnlock(this TurntableComponent self) => !self.hasUnlock;

    public static bool Unlock(this TurntableComponent self)
    {
        if (!self.CanUnlock()) return false;
        self.hasUnlock = true;
        self.Publish(new TurntableUnlockEvent());
        return true;
    }

    public static bool HasTimes(this TurntableComponent self) => self.dailyTimes < self.DailyMaxTimes;
    public static bool IsFree(this TurntableComponent self) => self.dailyTimes < self.dailyFreeTimes;

    public static void ResetDailyTimes(this TurntableComponent self)
    {
        self.dailyTimes = 0;
        self.Publish(new TurntableResetDailyTimesEvent());
    }

    [Event(5)]
    public static void DailyMidnightResetEventDailyCountReset(EntityScene scene, DailyMidnightCycleEvent a) =>
        scene.GetComponent<TurntableComponent>().ResetDailyTimes();

    /// <summary>The fields are shown, and pay from now on what they say.</summary>
    public static void OfferPrizes(this LuckyTurntable self) =>
        self.income = NumericalCalculationComponent.Instance.GetTotalIncomeInSecond();

    /// <summary>
    /// Counts a spin and draws its prize, which the wheel then shows and <see cref="PayReward"/> pays. Each day's first prize is the first
    /// field.
    /// </summary>
    /// <returns>The field on which the wheel will stop.</returns>
    public static int Spin(this TurntableComponent self)
    {
        var wheel = self.GetComponent<LuckyTurntable>();
        (int field, wheel.reward) = self.dailyTimes == 0 ? (0, wheel.DocData.Rewards[0]) : TurntableHelper.GetRandomReward(wheel.DocData);
        wheel.owedField = field + 1;
        self.dailyTimes++;
        return field;
    }

    /// <summary>Pays the prize of the last spin, once.</summary>
    public static void PayReward(this TurntableComponent self)
    {
        var wheel = self.GetComponent<LuckyTurntable>();
        if (wheel.owedField == 0) return;
        wheel.reward = wheel.DocData.Rewards[wheel.owedField - 1];
        wheel.owedField = 0;
        wheel.rewardTotalCount = TurntableHelper.AddReward(wheel.reward, 1, wheel.income);
    }

    /// <summary>The wheel still turned when the game ended, however that was.</summary>
    [FarmShown(17)]
    public static void PayLate(World farm)
    {
        if (farm.DomainScene().GetComponent<TurntableComponent>() is not { } self) return;
        var wheel = self.GetComponent<LuckyTurntable>();
        if (wheel.income == 0) wheel.OfferPrizes();      // saved before it was remembered
        self.PayReward();
    }
}

static class TurntableHelper
{
    /// <summary>Draws a field, each as likely as its weight says.</summary>
    public static (int Index, DocTurntableRewardProbability Slot) GetRandomReward(DocTurntable wheel)
    {
        int index = ProbabilityHelper.GetWeightedRandom([.. wheel.Rewards.Select(slot => slot.Weight)]);
        return (index, wheel.Rewards[index]);
    }

    /// <returns>How much it paid.</returns>
    public static double AddReward(DocTurntableRewardProbability slot, float redoubleCount, double income)
    {
        var reward = slot.Reward;
        switch (reward.Type)
        {
            case TurntableRewardType.Money:
                double money = income * reward.Count * redoubleCount;
                NumericHelper.AddCurrency(CurrencyInfo.Money(money));
                return money;
            case TurntableRewardType.Diamond:
                int gems = (int)(reward.Count * redoubleCount);
                NumericHelper.AddCurrency(CurrencyInfo.Gem(gems));
                return gems;
            case TurntableRewardType.Redouble: return (int)reward.Count;      // only says how many times as much something else pays
            case TurntableRewardType.None or TurntableRewardType.Prop: return 0;
            default: throw new ArgumentOutOfRangeException(nameof(slot), reward.Type, "there is no such prize");
        }
    }
}
