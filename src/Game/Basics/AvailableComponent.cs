namespace Varnholt;

/// <summary>
/// The time that something bought takes to be built, and the price of having it at once. The owner runs the countdown in its
/// timer handler and says what the end means.
/// </summary>
[SaveTag(1001)]
sealed class AvailableComponent : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbAvailable>] public int configId;
    [SaveMember] public bool isAvailable;
    /// <summary>Saved here and again among the children; this one is the live one after a load.</summary>
    [SaveMember] public WrapRepeatedRestTimer actionTimer;
    public CurrencyInfo currencyInfo;

    public DocAvailable DocData => ConfigTablesComponent.Instance.tables.TbAvailable.Get(configId);
}

static class AvailableComponentSystem
{
    [Awake]
    public static void AvailableComponentAwakeSystem(AvailableComponent self, int configId)
    {
        self.configId = configId;
        self.actionTimer = WrapRepeatedRestTimerFactory.NewChild(self);
        self.InitCurrency();
    }

    [Deserialize] public static void AvailableComponentDeserializeSystem(AvailableComponent self) => self.InitCurrency();

    public static void InitCurrency(this AvailableComponent self) => self.currencyInfo = new(self.DocData.CostType, self.DocData.Cost);

    public static bool IsAvailable(this AvailableComponent self) => self.isAvailable;
    public static bool CanAvailable(this AvailableComponent self) => !self.isAvailable;
    public static bool HasTimer(this AvailableComponent self) => self.actionTimer.hasTimer;
    /// <summary>How much of it is done, from 0 to 1.</summary>
    public static float GetBuilt(this AvailableComponent self) =>
        self.isAvailable ? 1 : 1 - self.actionTimer.restTime / (float)self.DocData.CostTime;

    public static void Available(this AvailableComponent self)
    {
        self.isAvailable = true;
        self.actionTimer.Stop();
    }

    /// <summary>Begins to build. True if there was nothing to wait for: then the owner has to finish at once.</summary>
    public static bool StartAction(this AvailableComponent self, int invokeType) => self.StartAction(invokeType, self.DocData.CostTime);

    /// <param name="time">Milliseconds.</param>
    public static bool StartAction(this AvailableComponent self, int invokeType, long time)
    {
        if (time < 1) return self.BuiltAtOnce();
        self.actionTimer.Start(invokeType, time, self.Parent);
        return false;
    }

    /// <summary>After a load: goes on building. True as with <see cref="StartAction(AvailableComponent, int)"/>.</summary>
    public static bool ContinueAction(this AvailableComponent self, int invokeType)
    {
        if (self.DocData.CostTime < 1) return self.BuiltAtOnce();
        self.actionTimer.ContinueWithTarget(invokeType, self.Parent);
        return false;
    }

    static bool BuiltAtOnce(this AvailableComponent self)
    {
        if (self.isAvailable) return false;
        self.Available();
        return true;
    }

    /// <summary>A second of building; true at the end.</summary>
    public static bool Run(this AvailableComponent self)
    {
        if (!self.actionTimer.Run()) return false;
        self.Available();
        return true;
    }

    /// <summary>The price falls with each minute already built.</summary>
    public static void RefreshCurrencyCostByTime(this AvailableComponent self)
    {
        int minutes = (int)((self.DocData.CostTime - self.actionTimer.restTime) / TimeHelper.Minute);
        self.currencyInfo.value = Math.Max(0, self.DocData.Cost - self.DocData.CostReduce * minutes);
    }
}

static class AvailableHelper
{
    public static bool CanAvailableByCurrency(AvailableComponent self) =>
        !self.isAvailable && NumericHelper.CanCurrencyCost(self.currencyInfo);

    public static bool AvailableByCurrency(AvailableComponent self)
    {
        if (self.isAvailable || !NumericHelper.CostCurrency(self.currencyInfo)) return false;
        self.Available();
        return true;
    }
}

/// <summary>What is built waits for the player to take it into use.</summary>
[SaveTag(1002)]
sealed class ManualAvailableComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1)] public bool isManualAvailable;
}

static class ManualAvailableComponentSystem
{
    public static bool IsManualAvailable(this ManualAvailableComponent self) => self.isManualAvailable;

    public static bool ManualAvailable(this ManualAvailableComponent self)
    {
        if (self.isManualAvailable) return false;
        return self.isManualAvailable = true;
    }
}

/// <summary>How far anything is that is unlocked, built and taken into use.</summary>
static class FeatureGroup
{
    public static bool IsAvailable(Entity entity) =>
        entity.GetComponent<WrapUnlockComponent>()?.isUnlock != false && entity.GetComponent<AvailableComponent>()?.isAvailable == true;

    public static bool IsManualAvailable(Entity entity) =>
        entity.GetComponent<WrapUnlockComponent>()?.isUnlock != false && entity.GetComponent<AvailableComponent>()?.isAvailable != false
        && entity.GetComponent<ManualAvailableComponent>()?.isManualAvailable == true;
}
