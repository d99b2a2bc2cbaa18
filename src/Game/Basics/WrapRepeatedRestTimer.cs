namespace Varnholt;

/// <summary>
/// A countdown that survives a save. It keeps the rest itself, and a game timer calls the owner's handler each second:
/// time counts only while the game runs.
/// </summary>
[SaveTag(1011)]
sealed class WrapRepeatedRestTimer : Entity, IAwake, IDestroy, ISerializeToEntity
{
    /// <summary>In milliseconds, some hundred days: nothing in the game takes longer.</summary>
    const double Longest = 1e10;

    /// <summary>Milliseconds that are left.</summary>
    [SaveMember(1), Within(0, Longest)] public long restTime;
    /// <summary>When it would have ended without pauses, in milliseconds since 1970.</summary>
    [SaveMember] public long finishTime;
    [SaveMember] public bool hasTimer;
    /// <summary>The length that the progress is measured against, in milliseconds.</summary>
    [SaveMember, Within(0, Longest)] public long duration;
    public long timerId;
    public int timerInvokeType;
}

static class WrapRepeatedRestTimerFactory
{
    public static WrapRepeatedRestTimer NewChild(Entity owner) => owner.AddChild<WrapRepeatedRestTimer>();
    public static WrapRepeatedRestTimer NewComponent(Entity owner) => owner.AddComponent<WrapRepeatedRestTimer>();
}

static class WrapRepeatedRestTimerSystem
{
    [Destroy] public static void WrapRepeatedRestTimerDestroySystem(WrapRepeatedRestTimer self) => self.Stop();

    const int Tick = (int)TimeScaleComponent.milliSecondUnit;

    public static bool CanStart(this WrapRepeatedRestTimer self, long duration) => !self.hasTimer && duration > 0;

    /// <param name="target">What the timer's handler gets.</param>
    public static bool Start(this WrapRepeatedRestTimer self, int invokeType, long duration, Entity target)
    {
        if (!self.CanStart(duration)) return false;
        self.duration = self.restTime = duration;
        self.finishTime = duration + TimeHelper.ClientFrameTime;
        self.Register(invokeType, target);
        return true;
    }

    /// <summary>
    /// Takes a tick off the rest; true at the end. The owner's handler calls it each second. Nothing counts and nobody comes before
    /// the player sees the farm.
    /// </summary>
    public static bool Run(this WrapRepeatedRestTimer self, long dt = Tick)
    {
        if (!GameHost.Current!.Entered) return false;
        self.restTime -= dt;
        if (self.restTime > 0) return false;
        self.Finish();
        return true;
    }

    public static void Stop(this WrapRepeatedRestTimer self)
    {
        if (!self.hasTimer) return;
        TimeScaleComponent.Instance.UnscaleTimerComponent.Remove(ref self.timerId);
        self.hasTimer = false;
    }

    public static void Finish(this WrapRepeatedRestTimer self)
    {
        self.Stop();
        self.restTime = 0;
    }

    /// <summary>The full length once more.</summary>
    public static bool ReStart(this WrapRepeatedRestTimer self, Entity target)
    {
        self.Stop();
        return self.Start(self.timerInvokeType, self.duration, target);
    }

    /// <summary>Lengthens a running countdown.</summary>
    public static void AddRestTime(this WrapRepeatedRestTimer self, long time)
    {
        if (!self.hasTimer) return;
        self.restTime += time;
        self.finishTime += time;
    }

    /// <summary>The same, or starts one of this length; true if it started.</summary>
    public static bool AddRestTimeAndCheckStart(this WrapRepeatedRestTimer self, int invokeType, long time, Entity target)
    {
        self.AddRestTime(time);
        return self.Start(invokeType, time, target);
    }

    /// <summary>After a load: goes on from the saved rest, if it was running. Its progress counts from there.</summary>
    public static bool ContinueWithTarget(this WrapRepeatedRestTimer self, int invokeType, Entity target)
    {
        if (!self.hasTimer) return false;
        self.duration = self.restTime;
        self.Register(invokeType, target);
        return true;
    }

    static void Register(this WrapRepeatedRestTimer self, int invokeType, Entity target)
    {
        self.timerInvokeType = invokeType;
        self.timerId = TimeScaleComponent.Instance.UnscaleTimerComponent.NewRepeatedTimer(Tick, invokeType, target);
        self.hasTimer = true;
    }

    public static bool HasTimer(this WrapRepeatedRestTimer self) => self.hasTimer;

    /// <summary>From 1 at the start to 0 at the end.</summary>
    public static float GetProgress(this WrapRepeatedRestTimer self) => self.restTime / (float)self.duration;
}
