namespace Varnholt;

/// <summary>A level from 1 up to a maximum that its owner sets, also again after a load.</summary>
[SaveTag(1007)]
sealed class WrapLevelComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1)] public float exp;
    [SaveMember, Within(0, 1000)] public int level;
    public float totalExp = 100;
    public int maxLevel = 100;
}

static class WrapLevelComponentSystem
{
    [Awake] public static void WrapLevelComponentAwakeSystem(WrapLevelComponent self) => self.Reset();

    public static void Reset(this WrapLevelComponent self) => (self.exp, self.level) = (0, 1);
    public static void SetMaxLevel(this WrapLevelComponent self, int level) => self.maxLevel = level;
    public static bool IsMax(this WrapLevelComponent self) => self.level >= self.maxLevel;
    public static bool CanLevelUp(this WrapLevelComponent self) => self.level < self.maxLevel;

    public static bool LevelUp(this WrapLevelComponent self)
    {
        if (self.IsMax()) return false;
        self.level++;
        return true;
    }

    /// <summary>One level more, whatever the maximum says.</summary>
    public static void DoLevelUp(this WrapLevelComponent self) => self.level++;
}

static class LevelHelper
{
    public static bool CanLevelUp(WrapLevelComponent level, CurrencyInfo cost) => level.CanLevelUp() && NumericHelper.CanCurrencyCost(cost);
    public static bool LevelUp(WrapLevelComponent level, CurrencyInfo cost) => level.CanLevelUp() && NumericHelper.CostCurrency(cost) && level.LevelUp();
}
