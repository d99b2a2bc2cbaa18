namespace Varnholt.Bench;

/// <summary>What a frame of the running game leaves behind for the garbage collector.</summary>
static class Garbage
{
    public static Measurement OfAFrame()
    {
        using var host = new GameHost(new Surroundings { Assets = AssetStore.Load(AssetStore.FindFolder(), half: true),
            Clock = new SteppedClock(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero)) });
        host.Enter();
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                host.Frame(1 / 60f);
                host.Stage.Painter.Paint();
            }
        }
        Frames(600);
        // The quietest second of many: things that happen on the farm may cost something, a frame without them may not.
        long least = long.MaxValue;
        for (int second = 0; second < 60; second++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frames(60);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return new("garbage of a steady frame, bytes", least / 60.0, 0);
    }
}
