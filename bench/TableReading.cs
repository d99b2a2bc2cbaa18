using System.Diagnostics;
using Varnholt.Player;

namespace Varnholt.Bench;

/// <summary>How long the start waits for the config tables. Most of it is compiling, so each measurement takes a new process.</summary>
static class TableReading
{
    public static Measurement OfAllAtTheStart() =>
        new("reading all config tables at the start, ms",
        Enumerable.Range(0, 5).Min(_ => double.Parse(NewProcess.Run(typeof(Memory).Assembly, "read-tables").Output)), 15);

    public static void Once()
    {
        var assets = AssetStore.Load(AssetStore.FindFolder(), half: true);
        GC.Collect();      // what the assets have left behind is not the tables' doing
        long start = Stopwatch.GetTimestamp();
        ConfigTablesComponentSystem.Read(assets);
        Console.WriteLine(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
