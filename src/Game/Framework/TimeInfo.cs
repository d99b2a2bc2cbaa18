namespace Varnholt;

/// <summary>The clock on the wall, read once a frame, so that everything in a frame sees the same time.</summary>
sealed class TimeInfo(TimeProvider clock) : Singleton<TimeInfo>
{
    /// <summary>Milliseconds since 1970 (UTC) when this frame began.</summary>
    public long FrameTime { get; private set; } = clock.GetUtcNow().ToUnixTimeMilliseconds();
    /// <summary>Milliseconds since 1970 (UTC) at this very moment.</summary>
    public long ClientNow => clock.GetUtcNow().ToUnixTimeMilliseconds();
    /// <summary>What a clock on the player's wall shows.</summary>
    public DateTime LocalNow => clock.GetLocalNow().DateTime;

    /// <summary>The same when the game began, but it never goes back: a clock that is set back only makes it stand for a frame.</summary>
    public long Steady { get; private set; } = clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Hours by which <see cref="ToDateTime"/> is ahead of UTC.</summary>
    public int TimeZone { get; set; }
    /// <summary>The date and time of so many milliseconds since 1970.</summary>
    public DateTime ToDateTime(long milliseconds) => DateTime.UnixEpoch.AddHours(TimeZone).AddMilliseconds(milliseconds);

    /// <summary>Comes before everything else in a frame.</summary>
    public void Update()
    {
        long now = ClientNow;
        Steady += Math.Max(0, now - FrameTime);
        FrameTime = now;
    }
}

/// <summary>Times in milliseconds since 1970 (UTC).</summary>
static class TimeHelper
{
    public const long OneDay = 86400000, Hour = 3600000, Minute = 60000;

    public static long ClientNow => TimeInfo.Instance.ClientNow;
    public static long ClientNowSeconds => ClientNow / 1000;
    public static long ClientFrameTime => TimeInfo.Instance.FrameTime;
    public static DateTime DateTimeNow => TimeInfo.Instance.LocalNow;
}

/// <summary>
/// The player's calendar, in milliseconds since 1970 as the local clock counts them: never mix them with those of <see
/// cref="TimeHelper"/>.
/// </summary>
static class TimeFunction
{
    public static DateTime GetMidnight => TimeHelper.DateTimeNow.Date;
    public static long GetCurrentTime => Transition(TimeHelper.DateTimeNow);
    public static long GetTomorrowMidnightTime => Transition(GetMidnight.AddDays(1));

    static long Transition(DateTime local) => (local.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;
}
