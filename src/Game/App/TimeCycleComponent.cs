namespace Varnholt;

/// <summary>Holds the calendar of daily and weekly limits.</summary>
[SaveTag(9004)]
sealed class TimeCycleComponent : Entity, IAwake, ISerializeToEntity;

sealed class TimeCycleComponentAwakeSystem : AwakeSystem<TimeCycleComponent>
{
    protected override void Awake(TimeCycleComponent self) => self.AddComponent<DailyMidnightCycleComponent>();
}

/// <summary>Says when a new day or week begins on the player's own clock, at once or at the next start.</summary>
[SaveTag(9005)]
sealed class DailyMidnightCycleComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The next midnight, in local milliseconds.</summary>
    [SaveMember(1)] public long expiredTimestamp;
    public WrapRepeatedTimer wrapRepeatedTimer;
}

sealed class DailyMidnightCycleComponentAwakeSystem : AwakeSystem<DailyMidnightCycleComponent>
{
    protected override void Awake(DailyMidnightCycleComponent self)
    {
        self.wrapRepeatedTimer = WrapRepeatedTimerFactory.NewComponent(self);
        self.Start();
    }
}

sealed class DailyMidnightCycleComponentDeserializeSystem : DeserializeSystem<DailyMidnightCycleComponent>
{
    protected override void Deserialize(DailyMidnightCycleComponent self) => self.wrapRepeatedTimer = WrapRepeatedTimerFactory.NewComponent(self);
}

[Invoke(TimerInvokeType.DailyMidnightCycle)]
sealed class DailyMidnightCycleTimer : ATimer<DailyMidnightCycleComponent>
{
    protected override void Run(DailyMidnightCycleComponent self)
    {
        self.wrapRepeatedTimer.Stop();
        self.CheckExpired();
    }
}

/// <summary>The computer has slept: midnight may have passed meanwhile.</summary>
[Event]
sealed class AppFocusEventDayCheck : AQuickEvent<AppFocusEvent>
{
    protected override void Do(EntityScene scene, AppFocusEvent a)
    {
        if (a.isFocus) scene.GetComponent<TimeCycleComponent>()?.GetComponent<DailyMidnightCycleComponent>().CheckExpired();
    }
}

static class DailyMidnightCycleComponentSystem
{
    /// <summary>Waits for the next midnight.</summary>
    public static void Start(this DailyMidnightCycleComponent self)
    {
        long midnight = TimeFunction.GetTomorrowMidnightTime;
        self.wrapRepeatedTimer.Start(TimerInvokeType.DailyMidnightCycle, midnight - TimeFunction.GetCurrentTime);
        self.expiredTimestamp = midnight;
    }

    /// <summary>
    /// Announces what has begun since the last look, and waits for the next midnight. The game's timer does not follow the
    /// clock on the wall, so it may well come too early: then there is only more to wait.
    /// </summary>
    public static void CheckExpired(this DailyMidnightCycleComponent self)
    {
        long now = TimeFunction.GetCurrentTime;
        if (now >= self.expiredTimestamp)
        {
            self.wrapRepeatedTimer.Stop();
            bool newWeek = IsMondayBetween(self.expiredTimestamp, now);
            self.Publish(new DailyMidnightCycleEvent());
            if (newWeek) self.Publish(new WeeklyCycleEvent());
        }
        self.Start();
    }

    /// <summary>Whether a Monday began at the first midnight or since.</summary>
    static bool IsMondayBetween(long midnight, long now)
    {
        // 1970 began on a Thursday, so day 4 was the first Monday.
        long Weeks(long day) => (day + 3) / 7;
        return Weeks(now / TimeHelper.OneDay) > Weeks(midnight / TimeHelper.OneDay - 1);
    }
}
