using System.Diagnostics;
using Varnholt.Player;

namespace Varnholt.Bench;

/// <summary>What saves take, and their hard times in full numbers; the tests run a few rounds of each.</summary>
static class HardTimes
{
    /// <summary>The full numbers take half an hour, so they run only when asked for.</summary>
    public static IEnumerable<Measurement> OfManyHardTimes()
    {
        yield return new("saves that 300 killed games lost", Told(SaveTrials.Kill(300, seed: 1)), 0);
        var grown = new MemoryFileStore();
        using (var game = GrownFarm.Start(grown)) GrownFarm.Grow(game, 6);
        yield return new("saves with a changed bit, of 1,000, that were played",
            Told(SaveTrials.Flip(grown.ReadFarm(), 1000, seed: 1, GrownFarm.Start)), 0);
        int shares = Environment.ProcessorCount;
        var damaged = Enumerable.Range(1, shares).AsParallel().WithDegreeOfParallelism(shares)
            .SelectMany(share => DamageInNewProcess(100_000 / shares, share)).ToList();
        yield return new("damaged saves, of 100,000, that cost something", Told(damaged), 0);
    }

    static int Told(List<string> failures)
    {
        failures.ForEach(Console.WriteLine);
        return failures.Count;
    }

    static string[] DamageInNewProcess(int rounds, int seed)
    {
        var (status, output) = NewProcess.Run(typeof(Memory).Assembly, "damage-saves", $"{rounds}", $"{seed}");
        string[] failures = output.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return status == 0 ? failures : [.. failures, $"the game broke down with status {status} (seed {seed})"];
    }

    /// <summary>Prints a line for each failure.</summary>
    public static void DamageGrownFarm(int rounds, int seed, bool alone)
    {
        // Every damaged save is told, which is as it should be; what ends a start is not.
        string last = "";
        LogPrinter.Output = (level, message) => { if (level == "error" && message != last) Console.Error.WriteLine(last = message); };
        var files = new MemoryFileStore();
        using (var game = GrownFarm.Start(files)) GrownFarm.Grow(game, 6);
        Told(SaveTrials.Damage(files.ReadFarm(), rounds, seed, GrownFarm.Start, alone));
        if (Process.GetCurrentProcess().PeakWorkingSet64 > 400_000_000)
            Console.WriteLine($"seed {seed} took {Process.GetCurrentProcess().PeakWorkingSet64 / 1_000_000} MB");
    }

    /// <summary>A grown farm's save is far smaller than this; so it is written and read many times.</summary>
    public static Measurement OfTwoMegabytes()
    {
        var files = new MemoryFileStore();
        using (var game = GrownFarm.Start(files)) GrownFarm.Grow(game, 6);
        var bytes = files.ReadFarm();
        double best = double.MaxValue;
        for (int round = 0; round < 10; round++)
        {
            var clock = Stopwatch.StartNew();
            for (int written = 0; written < 2_000_000; written += bytes.Length)
                SaveSerializeHelper.Serialize(SaveSerializeHelper.Deserialize<Save>(bytes)!);
            best = Math.Min(best, clock.Elapsed.TotalMilliseconds);
        }
        return new("writing and reading 2 MB of saves, ms", best, 100);
    }

    public static int TellFlips(byte[] save, int rounds, int seed) => Told(SaveTrials.Flip(save, rounds, seed, GrownFarm.Start));
}
