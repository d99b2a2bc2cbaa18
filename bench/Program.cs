using Varnholt.Bench;

if (args is ["write-saves", var folder]) SaveTrials.WriteForEver(folder);

if (args is ["empty-window"])
{
    Pictures.ShowEmptyWindow();
    return 0;
}

if (args is ["read-tables"])
{
    TableReading.Once();
    return 0;
}

Func<Measurement>[] all = [TableReading.OfAllAtTheStart, Framework.UpdateSystems, Framework.Timers, Contacts.OfArmsAndPlots, Movements.OfTweens, Garbage.OfAFrame, Pictures.OfManyQuads, Pictures.OfTheStart];
bool missed = false;
foreach (var measure in all)
{
    if (args is [var word] && !measure.Method.Name.Contains(word, StringComparison.OrdinalIgnoreCase)) continue;
    var result = measure();
    missed |= result.Misses;
    Console.WriteLine(result);
}
return missed ? 1 : 0;

/// <summary>A number that should not exceed its target.</summary>
readonly record struct Measurement(string Name, double Number, double Target)
{
    public bool Misses => Number > Target;
    public override string ToString() => $"{Name,-64}{Number,10:0.###}  at most {Target:0.###}{(Misses ? "  misses" : "")}";
}
