namespace Varnholt;

/// <summary>Timers on the clock on the wall: they go on while the game is paused, and also when that clock is set back.</summary>
sealed class TimerComponent : Singleton<TimerComponent>, ISingletonUpdate
{
    readonly TimerQueue timers = new(() => GetNow());

    /// <summary>In milliseconds.</summary>
    public static long GetNow() => TimeInfo.Instance.Steady;

    public void Update()
    {
        if (!timers.IsEmpty) timers.Fire(GetNow());
    }

    public long NewOnceTimer(long tillTime, int type, object? args) => timers.NewOnceTimer(tillTime, type, args);

    /// <summary>Returns 0 and makes no timer when the period is below 100 ms.</summary>
    public long NewRepeatedTimer(long time, int type, object? args) => timers.NewRepeatedTimer(time, type, args);

    /// <summary>Calls the handler once in each frame, from the next one on.</summary>
    public long NewFrameTimer(int type, object? args) => timers.NewFrameTimer(type, args);

    public bool Remove(long id) => timers.Remove(id);

    /// <summary>Ends the timer whose number is kept in a variable and clears that.</summary>
    public bool Remove(ref long id)
    {
        long old = id;
        id = 0;
        return timers.Remove(old);
    }

    /// <summary>A cancelled wait ends normally: who cares asks the token.</summary>
    public Task WaitAsync(long time, CancellationToken token = default) => timers.WaitAsync(time, token);

    /// <summary>Ends when the clock on the wall shows that time; at once if it is past.</summary>
    public Task WaitTillAsync(long tillTime, CancellationToken token = default) =>
        WaitAsync(Math.Max(0, tillTime - TimeHelper.ClientFrameTime), token);

    /// <summary>Ends in one of the next frames.</summary>
    public Task WaitFrameAsync(CancellationToken token = default) => WaitAsync(1, token);
}
