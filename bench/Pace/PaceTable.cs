namespace Varnholt.Bench;

/// <summary>Prints a line for each number: median and range for each kind of newcomer, and whether a median misses its target.</summary>
sealed class PaceTable(List<List<Story>> kinds)
{
    const int Name = 48, Column = 22;

    public bool Misses { get; private set; }

    public void Head(string what) => Console.WriteLine($"\n{what,-Name}{string.Concat(kinds.Select(kind => $"{kind[0].Who,-Column}"))}");

    /// <param name="number">Infinite for what never happened, NaN for what does not count.</param>
    /// <param name="least">With <paramref name="most"/> the target of the medians.</param>
    public void Line(string name, Func<Story, double> number, string remark, double least = 0, double most = double.PositiveInfinity)
    {
        var medians = new List<double>();
        Console.Write($"{name,-Name}");
        foreach (var kind in kinds)
        {
            var numbers = kind.Select(number).Where(n => !double.IsNaN(n)).Order().ToList();
            if (numbers.Count > 0) medians.Add(numbers[numbers.Count / 2]);
            string range = numbers.Count < 2 || double.IsInfinity(numbers[0]) ? "" : $"({Text(numbers[0])} to {Text(numbers[^1])})";
            Console.Write($"{(numbers.Count == 0 ? "" : $"{Text(medians[^1]),5}  {range}"),-Column}");
        }
        bool miss = medians.Any(median => median < least || median > most);
        Misses |= miss;
        string target = double.IsInfinity(most) ? "" : least > 0 ? $"{least} to {most}" : $"at most {most}";
        Console.WriteLine($"{remark}{(remark != "" && target != "" ? ", " : "")}{target}{(miss ? "  misses" : "")}".TrimEnd());
    }

    /// <summary>Only what goes wrong for more than one or the other; for half of them it is a miss.</summary>
    public void LineIfAny(string name, Func<Story, double> number, double most)
    {
        if (kinds.Any(kind => kind.Count(story => number(story) > most) > kind.Count / 4)) Line(name, number, "", 0, most);
    }

    public void Trouble(string what)
    {
        Misses = true;
        Console.WriteLine($"{what}  misses");
    }

    static string Text(double number) => double.IsInfinity(number) ? "-" : number < 1000 ? $"{Math.Max(0, number):0.#}" : $"{number:0.0e0}";
}
