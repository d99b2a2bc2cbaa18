namespace Varnholt;

/// <summary>
/// Timers on a clock of the game, in milliseconds: it stands while the game is paused and does not count time without
/// frames. Get one from <see cref="TimeScaleComponent"/>.
/// </summary>
sealed class ScaleTimerComponent : Entity, IAwake
{
    /// <summary>Ignores the game's speed, not its pause. Every timer that calls a handler runs on this one.</summary>
    public bool useUnscaleTime;
    public TimerQueue timers;
    /// <summary>The clock shows this frame time plus the seconds played since.</summary>
    public double awakeTime, addDeltaTime;
}

static class ScaleTimerComponentSystem
{
    [Awake]
    public static void ScaleTimerComponentAwakeSystem(ScaleTimerComponent self)
    {
        self.awakeTime = TimeHelper.ClientFrameTime;
        self.timers = new(self.GetDeltaNow);
    }

    /// <summary>
    /// The game's clock. It is set to the clock on the wall whenever no timer is pending, so only due times that come
    /// from here make sense.
    /// </summary>
    public static double GetDeltaNow(this ScaleTimerComponent self)
    {
        if (self.timers.IsEmpty) (self.awakeTime, self.addDeltaTime) = (TimeHelper.ClientFrameTime, 0);
        return self.awakeTime + self.addDeltaTime * 1000;
    }

    public static void Update(this ScaleTimerComponent self, float seconds)
    {
        if (self.timers.IsEmpty) return;
        self.addDeltaTime += seconds;
        self.timers.Fire(self.GetDeltaNow());
    }

    /// <summary>Calls the handler once at a time that counts from <see cref="GetDeltaNow"/>.</summary>
    public static long NewOnceTimer(this ScaleTimerComponent self, double tillTime, int type, object? args) =>
        self.timers.NewOnceTimer(tillTime, type, args);

    /// <summary>Returns 0 and makes no timer when the period is below 100 ms.</summary>
    public static long NewRepeatedTimer(this ScaleTimerComponent self, double time, int type, object? args) =>
        self.timers.NewRepeatedTimer(time, type, args);

    /// <summary>The timer is still to fire.</summary>
    public static bool Has(this ScaleTimerComponent self, long id) => self.timers.Has(id);

    public static bool Remove(this ScaleTimerComponent self, long id) => self.timers.Remove(id);

    /// <summary>Ends the timer whose number is kept in a variable and clears that.</summary>
    public static bool Remove(this ScaleTimerComponent self, ref long id)
    {
        long old = id;
        id = 0;
        return self.timers.Remove(old);
    }

    /// <summary>A cancelled wait ends normally: who cares asks the token.</summary>
    public static Task WaitAsync(this ScaleTimerComponent self, double time, CancellationToken token = default) =>
        self.timers.WaitAsync(time, token);
}
