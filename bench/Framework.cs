using System.Diagnostics;

namespace Varnholt.Bench;

/// <summary>What ten thousand entities and timers cost in a frame.</summary>
static class Framework
{
    const int Many = 10_000, Frames = 2000;

    sealed class Bird : Entity, IAwake { public int Beats; }
    static class EachFrame { [Update] public static void Beat(Bird self) => self.Beats++; }
    static class WhenDue { [Invoke(1)] public static void Beat(Bird bird) => bird.Beats++; }

    public static Measurement UpdateSystems() => new("10,000 entities with an update system, ms a frame", Frame(bird => { }), .5);

    /// <summary>All repeat, and are due in different frames.</summary>
    public static Measurement Timers()
    {
        int period = 100;
        return new("10,000 timers, some 300 of them due each frame, ms a frame",
            Frame(bird => TimerComponent.Instance.NewRepeatedTimer(period++ % 900 + 100, 1, bird), updates: false), .5);
    }

    static double Frame(Action<Bird> prepare, bool updates = true)
    {
        var clock = new SteppedClock(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero));
        Game.Begin(clock, new Registry([updates ? typeof(EachFrame) : typeof(WhenDue)]));
        Game.AddSingleton<Root>();
        for (int i = 0; i < Many; i++) prepare(Root.Instance.EntityScene.AddChild<Bird>());

        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            clock.Advance(1 / 60.0);
            long start = Stopwatch.GetTimestamp();
            TimeInfo.Instance.Update();
            Game.Update();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Game.Close();
        Array.Sort(times);
        return times[Frames / 2];
    }
}
