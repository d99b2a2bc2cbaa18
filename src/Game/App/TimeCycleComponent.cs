namespace Varnholt;

/// <summary>Holds the calendar of daily and weekly limits.</summary>
[SaveTag(9004), PartOf<Save>(11)]
sealed class TimeCycleComponent : Entity, IAwake, ISerializeToEntity;

static class TimeCycleComponentSystem
{
    [Awake] public static void TimeCycleComponentAwakeSystem(TimeCycleComponent self) => self.AddComponent<DailyMidnightCycleComponent>();
}

/// <summary>Says when a new day or week begins on the player's own clock, at once or at the next start.</summary>
[SaveTag(9005)]
sealed class DailyMidnightCycleComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The next midnight, in local milliseconds.</summary>
    [SaveMember(1)] public long expiredTimestamp;
    public WrapRepeatedTimer wrapRepeatedTimer;
}

/// <summary>A new day has begun on the player's clock.</summary>
struct DailyMidnightCycleEvent;
/// <summary>A new week has begun, on Monday.</summary>
struct WeeklyCycleEvent;

static class DailyMidnightCycleComponentSystem
{
    [Invoke(TimerInvokeType.DailyMidnightCycle)] public static void DailyMidnightCycleTimer(DailyMidnightCycleComponent self) => self.CheckExpired();

    /// <summary>The computer has slept: midnight may have passed meanwhile.</summary>
    [Event]
    public static void AppFocusEventDayCheck(EntityScene scene, AppFocusEvent a)
    {
        if (a.isFocus) scene.GetComponent<TimeCycleComponent>()?.GetComponent<DailyMidnightCycleComponent>().CheckExpired();
    }

    [Awake]
    public static void DailyMidnightCycleComponentAwakeSystem(DailyMidnightCycleComponent self)
    {
        self.wrapRepeatedTimer = WrapRepeatedTimerFactory.NewComponent(self);
        self.Start();
    }

    [Deserialize]
    public static void DailyMidnightCycleComponentDeserializeSystem(DailyMidnightCycleComponent self) => self.wrapRepeatedTimer = WrapRepeatedTimerFactory.NewComponent(self);

    /// <summary>
    /// Waits for the next midnight. The game's timer does not follow the clock on the wall: it stands still with the game, as
    /// during advertisements, and while the computer sleeps. So it looks there each minute, or the day would begin late.
    /// </summary>
    public static void Start(this DailyMidnightCycleComponent self)
    {
        long midnight = TimeFunction.GetTomorrowMidnightTime;
        self.wrapRepeatedTimer.Start(TimerInvokeType.DailyMidnightCycle, Math.Min(TimeHelper.Minute, midnight - TimeFunction.GetCurrentTime));
        self.expiredTimestamp = midnight;
    }

    /// <summary>Announces what has begun since the last look, and waits for the next midnight.</summary>
    public static void CheckExpired(this DailyMidnightCycleComponent self)
    {
        self.wrapRepeatedTimer.Stop();
        long now = TimeFunction.GetCurrentTime;
        if (now >= self.expiredTimestamp)
        {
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
