namespace Varnholt;

/// <summary>A level from 1 up to a maximum that its owner sets, also again after a load.</summary>
[SaveTag(1007)]
sealed class WrapLevelComponent : Entity, IAwake, ISerializeToEntity
{
    /// <summary>Gathered for the next level, by owners whose levels come with experience.</summary>
    [SaveMember(1)] public float exp;
    [SaveMember, Within(0, 1000)] public int level;
    public float totalExp = 100;
    public int maxLevel = 100;
}

static class WrapLevelComponentSystem
{
    [Awake] public static void WrapLevelComponentAwakeSystem(WrapLevelComponent self) => self.Reset();

    public static void Reset(this WrapLevelComponent self) => (self.exp, self.level) = (0, 1);
    /// <summary>What has been reached stays, also if tables allow less by now.</summary>
    public static void SetMaxLevel(this WrapLevelComponent self, int level) => self.maxLevel = Math.Max(level, self.level);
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

    // ---------- experience

    /// <param name="exp">What each level takes.</param>
    public static void SetTotalExp(this WrapLevelComponent self, float exp) => self.totalExp = exp;

    /// <summary>How much of the next level there is, 0 to 1.</summary>
    public static float GetProgress(this WrapLevelComponent self) => self.exp / self.totalExp;

    /// <summary>At the top nothing more is learnt.</summary>
    public static void AddExp(this WrapLevelComponent self, float exp)
    {
        if (self.CanLevelUp()) self.exp += exp;
    }

    public static bool CanLevelUpByExp(this WrapLevelComponent self) => self.CanLevelUpByAddExp(0);
    /// <summary>So much more would be enough.</summary>
    public static bool CanLevelUpByAddExp(this WrapLevelComponent self, float exp) => self.CanLevelUp() && self.exp + exp >= self.totalExp;

    /// <summary>One level for what it takes; the rest counts for the next.</summary>
    public static bool LevelUpByAddExp(this WrapLevelComponent self)
    {
        if (!self.CanLevelUpByExp()) return false;
        self.exp -= self.totalExp;
        return self.LevelUp();
    }
}

static class LevelHelper
{
    public static bool CanLevelUp(WrapLevelComponent level, CurrencyInfo cost) => level.CanLevelUp() && NumericHelper.CanCurrencyCost(cost);
    public static bool LevelUp(WrapLevelComponent level, CurrencyInfo cost) =>
        level.CanLevelUp() && NumericHelper.CostCurrency(cost) && level.LevelUp();
}
