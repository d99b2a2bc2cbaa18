namespace Varnholt;

/// <summary>Counts to a maximum, and may start over there.</summary>
sealed class WrapCounter : Entity, IAwake<int, bool>
{
    public int currentCount;
    public int maxCount;
    public bool isResetAtMax;
}

static class WrapCounterSystem
{
    [Awake]
    public static void WrapCounterAwakeSystem(WrapCounter self, int maxCount, bool isResetAtMax) =>
        (self.maxCount, self.isResetAtMax) = (maxCount, isResetAtMax);

    /// <summary>True when the maximum is reached.</summary>
    public static bool AddCount(this WrapCounter self, int count)
    {
        self.currentCount += count;
        if (!self.IsMaxCount()) return false;
        if (self.isResetAtMax) self.ResetCount();
        return true;
    }

    public static void ResetCount(this WrapCounter self) => self.currentCount = 0;
    public static bool IsMaxCount(this WrapCounter self) => self.currentCount >= self.maxCount;
}

/// <summary>How often something was done today. The owner sets it back at midnight, and the maximum again after a load.</summary>
[SaveTag(1005)]
sealed class WrapDailyTimes : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1)] public int times;
    public int maxTimes;
}

static class WrapDailyTimesSystem
{
    [Awake] public static void WrapDailyTimesAwakeSystem(WrapDailyTimes self, int maxTimes) => self.maxTimes = maxTimes;

    public static bool IsMax(this WrapDailyTimes self) => self.times >= self.maxTimes;
    public static void ResetTimes(this WrapDailyTimes self) => self.times = 0;

    public static void AddTimes(this WrapDailyTimes self)
    {
        if (!self.IsMax()) self.times++;
    }
}

/// <summary>Steps on the way to an end that lasts through saves.</summary>
[SaveTag(1008)]
sealed class WrapProgressComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1)] public int progress;
    [SaveMember] public int endProgress;
}

static class WrapProgressComponentSystem
{
    public static bool IsMax(this WrapProgressComponent self) => self.progress >= self.endProgress;
    public static float GetProgressPercentage(this WrapProgressComponent self) => self.progress / (float)self.endProgress;

    public static bool AddProgress(this WrapProgressComponent self)
    {
        if (self.IsMax()) return false;
        self.progress++;
        return true;
    }
}
