namespace Varnholt;

/// <summary>How often its owner went back to level 1 after it had reached the top.</summary>
[SaveTag(1012)]
sealed class WrapResetComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1), Within(0, 20)] public int reset;
    /// <summary>0 sets no limit.</summary>
    public int maxReset;
}

static class WrapResetComponentSystem
{
    public static void SetMaxReset(this WrapResetComponent self, int max) => self.maxReset = max;

    public static bool CanReset(this WrapResetComponent self) =>
        self.Parent.GetComponent<WrapLevelComponent>()?.IsMax() != false && !self.IsMax();

    public static void DoReset(this WrapResetComponent self)
    {
        self.reset++;
        self.Parent.GetComponent<WrapLevelComponent>()?.Reset();
    }

    public static bool Reset(this WrapResetComponent self)
    {
        if (!self.CanReset()) return false;
        self.DoReset();
        return true;
    }

    public static bool IsMax(this WrapResetComponent self) => self.maxReset >= 1 && self.reset >= self.maxReset;
    public static bool IsNeverReset(this WrapResetComponent self) => self.reset < 1;
}

/// <summary>The same for a price.</summary>
static class ResetHelper
{
    public static bool CanReset(WrapResetComponent reset, CurrencyInfo cost) => reset.CanReset() && NumericHelper.CanCurrencyCost(cost);
    public static bool Reset(WrapResetComponent reset, CurrencyInfo cost) =>
        reset.CanReset() && NumericHelper.CostCurrency(cost) && reset.Reset();
}
