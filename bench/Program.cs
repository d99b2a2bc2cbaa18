using Varnholt.Bench;

if (args is ["write-saves", var folder]) SaveTrials.WriteForEver(folder);

Func<Measurement>[] all = [Framework.UpdateSystems, Framework.Timers, Contacts.OfArmsAndPlots];
bool missed = false;
foreach (var measure in all)
{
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
