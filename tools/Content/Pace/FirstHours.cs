using Varnholt.Engine;
using Varnholt.Player;

namespace Varnholt.Content;

/// <summary>Lets newcomers play the real game without a window, each with other luck, and holds their first hour to what it should be.</summary>
static class FirstHours
{
    readonly record struct Target(string What, double Least, double Most, Func<FirstHour, double> Number);

    static readonly Target[] targets =
    [
        new("minutes to the second ring", 10, 15, hour => hour.MinuteOf("ring 2")),
        new("minutes to the third ring", 25, 40, hour => hour.MinuteOf("ring 3")),
        new("seconds without anything to buy or to claim in the first ten minutes", 0, 45, hour => hour.LongestWait(10)),
        new("the same in the first hour", 0, 180, hour => hour.LongestWait(60)),
        new("times as fast as a player of flesh and blood", 200, double.MaxValue, hour => hour.Speed),
    ];

    /// <summary>A game from the present assets. What has changed since the last build is built.</summary>
    public static FirstHour? Begin(int seed)
    {
        string content = Path.Combine(Sources.Folder, "..", "artifacts", "content");
        return Build.Run(content) == 0 ? new(AssetStore.Load(content, half: true), seed) : null;
    }

    public static int Run(int newcomers)
    {
        bool misses = false;
        var numbers = targets.Select(_ => new List<double>()).ToList();
        for (int seed = 1; seed <= newcomers; seed++)
        {
            using var hour = Begin(seed);
            if (hour == null) return 1;
            string? trouble = hour.Play(h => h.Minute >= 60, 61);
            if (seed == 1) foreach (var (minute, what) in hour.Diary) Console.WriteLine($"{minute,5:0.0}  {what}");
            foreach (string complaint in hour.Player.Complaints) Console.WriteLine($"newcomer {seed}: {complaint}");
            if (trouble != null) Console.WriteLine($"newcomer {seed}: {trouble}");
            misses |= trouble != null || hour.Player.Complaints.Count > 0;
            for (int i = 0; i < targets.Length; i++) numbers[i].Add(targets[i].Number(hour));
        }
        Console.WriteLine();
        foreach (var (target, found) in targets.Zip(numbers))
        {
            bool miss = found.Any(number => number < target.Least || number > target.Most);
            misses |= miss;
            string range = target.Most == double.MaxValue ? $"at least {target.Least}" : $"{target.Least} to {target.Most}";
            Console.WriteLine($"{target.What,-75}{found.Min(),5:0} to {found.Max(),4:0}, should be {range}{(miss ? "  misses" : "")}");
        }
        return misses ? 1 : 0;
    }
}
