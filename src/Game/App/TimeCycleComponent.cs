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
    /// <summary>
    /// The number of the week that was begun last. A clock that is wrong for a while must not take what the week's quests
    /// have got.
    /// </summary>
    [SaveMember] public long week;
    public WrapRepeatedTimer wrapRepeatedTimer;
}

/// <summary>A new day has begun on the player's clock.</summary>
struct DailyMidnightCycleEvent;
/// <summary>A new week has begun, on Monday.</summary>
struct WeeklyCycleEvent;

static class DailyMidnightCycleComponentSystem
{
    [Invoke(TimerInvokeType.DailyMidnightCycle)]
    public static void DailyMidnightCycleTimer(DailyMidnightCycleComponent self) => self.CheckExpired();

    /// <summary>The computer has slept: midnight may have passed meanwhile.</summary>
    [Event(2)]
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
    public static void DailyMidnightCycleComponentDeserializeSystem(DailyMidnightCycleComponent self) =>
        self.wrapRepeatedTimer = WrapRepeatedTimerFactory.NewComponent(self);

    /// <summary>
    /// Waits for the next midnight. The game's timer does not follow the clock on the wall: it stands still with the game, as
    /// during advertisements, and while the computer sleeps. So it looks there each minute, or the day would begin late.
    /// </summary>
    public static void Start(this DailyMidnightCycleComponent self)
    {
        long midnight = TimeFunction.GetTomorrowMidnightTime;
        self.wrapRepeatedTimer.Start(TimerInvokeType.DailyMidnightCycle,
            Math.Min(TimeHelper.Minute, midnight - TimeFunction.GetCurrentTime));
        self.expiredTimestamp = midnight;
        if (self.week == 0) self.week = Week(midnight - TimeHelper.OneDay);
    }

    /// <summary>Announces what has begun since the last look, and waits for the next midnight.</summary>
    public static void CheckExpired(this DailyMidnightCycleComponent self)
    {
        self.wrapRepeatedTimer.Stop();
        long now = TimeFunction.GetCurrentTime;
        if (now >= self.expiredTimestamp)
        {
            bool newWeek = Week(now) > Week(self.expiredTimestamp - TimeHelper.OneDay) && Week(now) != self.week;
            if (newWeek) self.week = Week(now);
            self.Publish(new DailyMidnightCycleEvent());
            if (newWeek) self.Publish(new WeeklyCycleEvent());
        }
        self.Start();
    }

    /// <summary>Counted from 1970, which began on a Thursday: day 4 was the first Monday.</summary>
    static long Week(long time) => (time / TimeHelper.OneDay + 3) / 7;
}
