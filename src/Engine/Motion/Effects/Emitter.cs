namespace Varnholt.Engine;

/// <summary>Any number from one to the other, each as likely.</summary>
public readonly record struct Span(float From, float To)
{
    internal float Pick(ref Chance chance) => From == To ? From : From + (To - From) * chance.Next();
}

/// <summary>Where particles appear, round the node: on a line or area of its own, or within or on a circle.</summary>
public enum Birthplace { Point, Line, Box, Disc, Ring }

/// <summary>
/// How one sort of particles comes, moves and looks; read from a file of assets/effects, whose README explains each word.
/// An effect has its own copy, which the game may change while it runs.
/// </summary>
public sealed record Emitter
{
    public required string Name { get; init; }
    public Sprite[] Pictures { get; set; } = [];

    // ---------- coming
    public Span Count { get; set; }
    public float Rate { get; set; }
    public float Delay { get; set; }
    /// <summary>Seconds for which <see cref="Rate"/> counts.</summary>
    public float For { get; set; } = float.PositiveInfinity;
    public int Most { get; set; } = 500;
    /// <summary>They come where particles of this name end, one for each.</summary>
    public string? After { get; set; }
    public Birthplace From { get; set; }
    /// <summary>Where a point is, start and end of a line, width and height of a box, radius of a disc or ring.</summary>
    public Vector2 Extent { get; set; }

    // ---------- moving
    public Span Life { get; set; } = new(1, 1);
    public Span Speed { get; set; }
    public float Towards { get; set; } = 90;
    public float Spread { get; set; }
    /// <summary>Away from the node instead of <see cref="Towards"/>.</summary>
    public bool Outwards { get; set; }
    public Vector2 Pull { get; set; }
    public float Drag { get; set; }
    /// <summary>So high over the ground it flies on its way and lands at the end of its life, whichever way its node is turned.</summary>
    public float Arc { get; set; }
    /// <summary>So high over the ground it comes.</summary>
    public float Above { get; set; }
    /// <summary>They go along with the node instead of staying where they came.</summary>
    public bool Held { get; set; }

    // ---------- looking
    public Span Size { get; set; } = new(20, 20);
    /// <summary>What of its height is left: less than 1 for what lies on the ground.</summary>
    public float Height { get; set; } = 1;
    public float[] Sizes { get; set; } = [1];
    public Vector4[] Colours { get; set; } = [Vector4.One];
    public Span Turn { get; set; }
    public Span Spin { get; set; }
    /// <summary>Lies along its way and is longer the faster it is: by this part for 100 units a second.</summary>
    public float Stretch { get; set; }
    public bool Glows { get; set; }

    /// <summary>Seconds until the last one is gone; without end for what never stops coming.</summary>
    internal float Length => Delay + (Rate > 0 ? For : 0) + Life.To;
}

/// <summary>Dice of its own for each effect, so that one never changes another.</summary>
struct Chance(int seed)
{
    uint state = (uint)seed * 2654435761 | 1;

    /// <summary>From 0 up to but not including 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state >> 8) * (1f / (1 << 24));
    }
}
