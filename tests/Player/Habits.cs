namespace Varnholt.Player;

/// <summary>What somebody does with time and money. Measurements let several kinds of newcomers play.</summary>
sealed record Habits
{
    /// <summary>Seconds from one thing to the next, and from one harvest to the next.</summary>
    public double Thinking { get; private init; } = .7;
    public double HarvestEvery { get; private init; } = 9;
    /// <summary>Seconds for which the player only looks on after each thing that nobody asked for.</summary>
    public double Watching { get; private init; }
    /// <summary>Buys what costs least; what is new or asked for may cost four times as much. Others save for that.</summary>
    public bool Thrifty { get; private init; }
    /// <summary>How often a price is paid before the eye wanders on.</summary>
    public int Spree { get; private init; } = 12;
    /// <summary>After so many seconds the game is closed for so many.</summary>
    public (double Plays, double Away) Sitting { get; private init; } = (double.PositiveInfinity, 0);

    /// <summary>Buys all the time what has its price back soonest, once he has understood how.</summary>
    public bool Reckons { get; private init; }

    /// <summary>Always takes the next new bed.</summary>
    public static readonly Habits Curious = new();
    /// <summary>Levels what is cheapest.</summary>
    public static readonly Habits Careful = new() { Thrifty = true, Spree = 1 };
    /// <summary>Mostly watches, harvests now and then, and is away in between.</summary>
    public static readonly Habits Calm = new() { HarvestEvery = 15, Watching = 2, Sitting = (600, 300) };
    /// <summary>Plays as people do who have understood the game.</summary>
    public static readonly Habits Keen = new() { Reckons = true };
}
