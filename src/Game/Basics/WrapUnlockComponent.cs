namespace Varnholt;

/// <summary>Whether its owner is unlocked. Once open, always open.</summary>
[SaveTag(1003)]
sealed class WrapUnlockComponent : Entity, IAwake, IAwake<DocUnlockCondition>, ISerializeToEntity
{
    [SaveMember(1)] public bool isUnlock;
}

static class WrapUnlockComponentSystem
{
    [Awake]
    public static void WrapUnlockComponentAwakeSystem(WrapUnlockComponent self, DocUnlockCondition condition) =>
        self.CheckFree(condition);

    /// <summary>What costs nothing is open from the start.</summary>
    public static void CheckFree(this WrapUnlockComponent self, DocUnlockCondition condition) => self.isUnlock = condition.IsFree;

    public static bool CanUnlock(this WrapUnlockComponent self) => !self.isUnlock;
    public static bool CanUnlock(this WrapUnlockComponent self, CurrencyInfo cost) => !self.isUnlock && NumericHelper.CanCurrencyCost(cost);

    /// <param name="parent">Whose index holds the owner.</param>
    public static bool Unlock(this WrapUnlockComponent self, Entity parent)
    {
        if (self.isUnlock) return false;
        self.isUnlock = true;
        parent.GetComponent<ConfigIdChildDictComponent>().GetComponent<ConfigIdUnlockChildDictComponent>().AddToDict(self.Parent);
        return true;
    }

    /// <summary>Pays first: what cannot be paid stays locked.</summary>
    public static bool Unlock(this WrapUnlockComponent self, Entity parent, CurrencyInfo cost) =>
        !self.isUnlock && NumericHelper.CostCurrency(cost) && self.Unlock(parent);

    /// <summary>
    /// The same for what has its conditions in a table. Whoever has bought advertisements off needs no money where one
    /// would do.
    /// </summary>
    public static bool CanUnlock(this WrapUnlockComponent self, Entity parent, DocUnlockCondition condition) =>
        !self.isUnlock && CheckPreIsUnlock(parent, condition)
        && (condition.AdBool.GetValue(self.DomainScene()) || NumericHelper.CanCurrencyCost(condition.Cost.Info));

    static bool CheckPreIsUnlock(Entity parent, DocUnlockCondition condition) =>
        condition.PreUnlockId < 1
        || parent.GetComponent<ConfigIdChildDictComponent>().GetComponent<ConfigIdUnlockChildDictComponent>()
                .IsPreUnlock(condition.PreUnlockId);
}
