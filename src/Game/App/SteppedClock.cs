namespace Varnholt;

/// <summary>A wall clock that moves only when told, for tests and the simulated playthrough.</summary>
sealed class SteppedClock(DateTimeOffset start, TimeZoneInfo? zone = null) : TimeProvider
{
    DateTimeOffset now = start;

    public override TimeZoneInfo LocalTimeZone { get; } = zone ?? TimeZoneInfo.Utc;
    public override DateTimeOffset GetUtcNow() => now;

    public void Advance(double seconds) => now = now.AddTicks((long)(seconds * TimeSpan.TicksPerSecond));
    public void Set(DateTimeOffset time) => now = time;
}
