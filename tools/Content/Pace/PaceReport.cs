/*
 * Builds the content, plays a simulated player through the given number of days and prints
 * moments, income curve, shares of money and gems, and longest waits. Run does this in order and
 * returns 0, or 1 before anything is played when the build fails. The figures come from one
 * PaceRun, which has played to its end once its constructor returns.
 */
using Varnholt.Engine;
using Varnholt.Player;

namespace Varnholt.Content;

/// <summary>Tells how long everything takes, in words and as a picture.</summary>
static class PaceReport
{
    public static int Run(int days, string? picture = null)
    {
        string content = Path.Combine(Sources.Folder, "..", "artifacts", "content");
        if (Build.Run(content) != 0) return 1;      // a game from the present assets
        using var hour = new Playthrough(AssetStore.Load(content, half: true), seed: 1);
        var run = new PaceRun(hour, new ConfigSources(Sources.Folder).ToTables(), days);
        foreach (var moment in run.Moments) Console.WriteLine($"{When(moment.Time, moment.Day),-16}{moment.What}");
        Console.WriteLine();
        // The curve has one point for each minute of play, so the index is the minute. The first
        // hour shows every tenth. Each later day adds 40 points from index 60 on, and 60 % 40 is
        // 20, so the test picks the first minute of each later day.
        foreach (var point in run.Curve.Where((_, minute) => minute < 60 ? minute % 10 == 0 : minute % 40 == 20))
            Console.WriteLine($"{When(point.Time, point.Day),-16}earns {point.Income:0.0e0} a second, rewards count on {point.StatedIncome / point.Income:0.0} times as much; "
                + $"holds {point.Money:0.0e0} and {point.Gems:0} gems");
        Console.WriteLine();
        Tell("money", run.Money, total => $"{total:0.0e0}");
        Tell("gems", run.Gems, total => $"{total:0}, {total / days:0} a day");
        Console.WriteLine();
        foreach (var (name, until) in new[] { ("ten minutes", 600), ("hour", 3600), ($"{days} days", int.MaxValue) })
        {
            var (time, seconds) = run.Waits.Where(wait => wait.Time < until).MaxBy(wait => wait.Seconds);
            Console.WriteLine($"nothing to buy or to claim in the first {name}: at most {seconds:0} s, before minute {time / 60:0.0}");
        }
        if (picture != null) PaceChart.Draw(run, picture);
        return 0;
    }

    /// <summary>
    /// A later day is 2400 seconds of play: second 6600 is 3000 after the first hour, which leaves
    /// 600, so "day 3, 10 min".
    /// </summary>
    static string When(double time, int day) => day == 1 ? $"{time / 60:0.0} min" : $"day {day}, {(time - 3600) % 2400 / 60:0} min";

    static void Tell(string name, PacePurse purse, Func<double, string> total)
    {
        // Shares are taken of the whole side before parts up to 0.5 % are dropped, so the printed
        // ones may add up to less than 100 %.
        static string Shares(IDictionary<string, double> side) => string.Join(", ", side.Select(part => (part.Key, Share: part.Value / side.Values.Sum()))
            .Where(part => part.Share > 0.005).OrderByDescending(part => part.Share).Select(part => $"{part.Key} {part.Share:0 %}"));
        Console.WriteLine($"{name} earned ({total(purse.In.Values.Sum())}): {Shares(purse.In)}");
        Console.WriteLine($"{name} spent: {Shares(purse.Out)}; left {purse.Holds / purse.In.Values.Sum():0 %}");
    }
}
