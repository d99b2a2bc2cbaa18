namespace Varnholt.Engine;

/// <summary>Where the farm lies under the interface, under things that stand there and under signs: looked up by all signs in each frame, worked out once.</summary>
public sealed class Covered(Stage stage)
{
    /// <param name="Rank">Who has a smaller one gives way to it.</param>
    /// <param name="Bears">Only who comes from elsewhere, and has another place.</param>
    /// <param name="By">What stands there.</param>
    /// <param name="Passes">What hangs there already lets it cover its rim.</param>
    readonly record struct Taken(Area Area, int Rank, bool Bears = false, Standing? By = null, bool Passes = false);

    /// <summary>Units of the farm between a sign and what it has given way to.</summary>
    const float Gap = .05f;
    /// <summary>Between a sign and the edge of the picture, in parts of the picture's size: from afar as many pixels as near by.</summary>
    const float Margin = .008f;
    const float Hair = 1e-3f;
    /// <summary>More than so many things never lie round one sign.</summary>
    const int Most = 64;
    /// <summary>Between one weight of signs and the next: of those with the same weight the older one stays.</summary>
    const int Step = 1 << 16;

    readonly List<Taken> taken = [];
    /// <summary>The interface comes first in it, then things, then signs: where the first two end.</summary>
    int parts, things;
    long frame = -1;
    Affine before;

    /// <summary>The farm lies elsewhere in the window than in the last frame.</summary>
    internal bool Moves { get { Measure(); return moves; } }
    bool moves;

    /// <summary>How many parts of the interface lie over the farm, as measured for this frame: <see cref="Parts"/> may change in the middle of it.</summary>
    internal int Covering { get { Measure(); return parts; } }

    internal List<Foreground> Parts { get; } = [];
    internal List<Standing> Standing { get; } = [];
    internal List<Legible> Signs { get; } = [];

    /// <summary>It comes under the interface.</summary>
    /// <param name="sign">In units of the farm.</param>
    public bool Touches(in Area sign)
    {
        Measure();
        for (int i = 0; i < parts; i++) if (taken[i].Area.Overlaps(sign)) return true;
        return false;
    }

    /// <summary>It would lie over something that stands on the farm, or over a bed.</summary>
    public bool TouchesThing(in Area place)
    {
        Measure();
        for (int i = parts; i < things; i++) if (taken[i].Area.Overlaps(place)) return true;
        return false;
    }

    /// <summary>What is to be pressed there lies over it, and belongs to another sign than that on which it hangs.</summary>
    internal bool TouchesButton(Legible number, in Area place)
    {
        Measure();
        for (int i = parts; i < things; i++)
            if (taken[i] is { Bears: false, By.Node: var thing } && thing.Get<Button>() != null && !thing.IsIn(number.Node.Parent!) && taken[i].Area.Overlaps(place)) return true;
        return false;
    }

    /// <summary>It would lie over a sign other than the one that it belongs to.</summary>
    public bool TouchesOther(Legible own, in Area place)
    {
        foreach (var sign in Signs) if (sign != own && !sign.Place.IsEmpty && sign.Place.Overlaps(place)) return true;
        return false;
    }

    /// <summary>How much something before the farm would keep from the eye and the hand there: a bed can be missed, a sign rather not, and the interface never.</summary>
    public int Loss(in Area place)
    {
        Measure();
        int loss = 0;
        for (int i = 0; i < taken.Count; i++) if (taken[i].Area.Overlaps(place)) loss += i < parts ? 1000 : taken[i].Bears ? 1 : 10;
        return loss;
    }

    /// <summary>How far the nearest sign hangs from something before the farm, if that is less than it would like.</summary>
    public float Clearance(in Area place, float liked)
    {
        Measure();
        for (int i = things; i < taken.Count; i++)
        {
            var (way, touch) = (taken[i].Area.Centre - place.Centre, (taken[i].Area.Size + place.Size) / 2);
            liked = MathF.Min(liked, new Vector2(MathF.Max(0, MathF.Abs(way.X) - touch.X), MathF.Max(0, MathF.Abs(way.Y) - touch.Y)).Length());
        }
        return liked;
    }

    /// <summary>How far a sign has to move to a free place in sight that looks close; null if there is none.</summary>
    /// <param name="home">Where it would lie if it were alone.</param>
    internal Vector2? WayBeside(Legible sign, in Area home, float most, out Spares spares)
    {
        Measure();
        var (start, inside) = Start(sign, home);
        if (WayOut(sign, start, (sign.CanWait ? NearEnough : Near) * most, spares = Spares.All) is { } free) return inside + free;
        if (sign.CanWait) return null;
        return WayOut(sign, start, Near * most, spares = Spares.AllButEdges) is { } beside ? inside + beside : null;
    }

    /// <summary>Where nothing close is free: on what the sign is for, or further away; null if that is further than it may.</summary>
    internal Vector2? WayOut(Legible sign, in Area home, float most, out Spares spares)
    {
        Measure();
        spares = Spares.AllButEdges;
        if (sign.CanWait) return null;
        var (start, inside) = Start(sign, home);
        if (sign.For is { } own && On(sign, own, home) is var on && WayOut(sign, on, most, spares, own) is { } upon) return on.Centre + upon - home.Centre;
        if (WayOut(sign, start, most, spares) is { } further) return inside + further;
        return sign.Weight > 0 && WayOut(sign, start, most, spares = Spares.Signs) is { } last ? inside + last : null;
    }

    /// <summary>What the edge of the window takes does not count as way.</summary>
    (Area Start, Vector2 Inside) Start(Legible sign, in Area home)
    {
        var inside = Inside(Sight(sign, home), home) - home.Centre;
        return (Area.Around(home.Centre + inside, home.Size), inside);
    }

    /// <summary>
    /// On what a sign is for, as far as the window goes: there it covers least of what grows round that. A short one hangs just above it, so that its soil and the light round it are seen;
    /// if the window ends where its own place would be, on that side: next to its soil grow other crops.
    /// On the middle of it a large one hangs a little higher, for what grows below reaches up to it.
    /// </summary>
    Area On(Legible sign, Standing own, in Area home)
    {
        var middle = own.Area.At(new(.5f, .75f));
        if (sign.IsShort) middle = new(Holds(Sight(sign, home), home) ? middle.X : Math.Clamp(home.Centre.X, own.Area.Left, own.Area.Right), own.Area.Top + Across * home.Height);
        var on = Area.Around(middle, home.Size);
        return Area.Around(Inside(Sight(sign, on), on), on.Size);
    }

    /// <summary>From that edge to its middle, in parts of its height: higher up it would hide what grows behind.</summary>
    const float Across = .5f;

    /// <summary>What is seen of the farm. If what a sign is for lies outside, or its place, only its own way is looked for.</summary>
    Area Sight(Legible sign, in Area home)
    {
        var sight = stage.View.FarmInSight.Grown(-Margin * stage.View.Size);
        return sight.Contains(sign.For?.Area.Centre ?? home.Centre) ? sight : sight.With(home);
    }

    static Vector2 Inside(in Area sight, in Area home) =>
        Vector2.Clamp(home.Centre, new Vector2(sight.Left, sight.Bottom) + home.Size / 2, new Vector2(sight.Right, sight.Top) - home.Size / 2);

    /// <summary>The part of a sign's height that a card with its shadow covers before it comes over what is written there.</summary>
    const float Rim = .4f;
    /// <summary>Of one with several lines it is no more than this, in parts of the picture's size.</summary>
    const float MostRim = .035f;

    /// <summary>Nothing has come where a sign hangs.</summary>
    internal bool IsFree(Legible sign, in Area place, Spares spares)
    {
        Measure();
        int rank = RankOf(sign);
        var written = place.Grown(-MathF.Min(Rim * place.Height, MostRim * stage.View.Size));
        for (int i = 0; i < taken.Count; i++) if (taken[i].Rank > rank && !taken[i].Bears && Counts(i, spares) && taken[i].Area.Overlaps(taken[i].Passes ? written : place)) return false;
        return true;
    }

    /// <summary>Where the window ends at a sign's own place a number that hangs on it may lie on the bed that both are for, and over nothing else.</summary>
    /// <param name="home">Where the sign would lie if it were alone.</param>
    internal bool HasRoom(Legible sign, in Area home, in Area number)
    {
        Measure();
        int rank = RankOf(sign);
        foreach (var (area, above, bears, by, _) in taken)
            if (above > rank && (by == null || by != sign.For) && (bears ? Area.Around(area.Centre, Core * area.Size) : area).Overlaps(number)) return false;
        return !Holds(Sight(sign, home), home) && Holds(stage.View.FarmInSight, number);
    }

    bool Counts(int i, Spares spares) => spares != Spares.Signs || i < parts || i >= things;

    /// <summary>The part of the way it may go that still looks close: for beds it goes no further.</summary>
    const float Near = .33f;
    /// <summary>The same for one that would otherwise wait.</summary>
    const float NearEnough = .66f;

    /// <summary>The part of a bed that a sign leaves free where it goes aside: of what grows there it covers only the tips of the leaves. At its own place it may cover more, but not the middle.</summary>
    const float Core = .85f;
    /// <summary>Of the bed that a sign is for all is to be seen, also the light round it.</summary>
    const float Whole = 1.4f;
    /// <summary>Units of the farm between a sign that can wait and a plant, or a sign that weighs more and its arrow: side by side they would be one heap.</summary>
    const float FromPlants = .35f, FromSigns = 1.5f;

    /// <summary>What a sign keeps clear of. Rather than go far or not be there it covers a corner of a bed, and one that weighs something also what stands there.</summary>
    internal enum Spares { All, AllButEdges, Signs }

    /// <param name="open">May be covered: rather than go far a price lies on the bed that it is for.</param>
    Vector2? WayOut(Legible sign, in Area home, float most, Spares spares, Standing? open = null)
    {
        Span<Area> near = stackalloc Area[Most];
        int count = 0, rank = RankOf(sign);
        var sight = Sight(sign, home);
        bool free = Holds(sight, home);
        var reach = home.Grown(most);
        for (int i = 0; i < taken.Count && count < Most; i++)
        {
            var (area, above, bears, by, _) = taken[i];
            if (above <= rank || by != null && by == open || !area.Overlaps(reach) || !Counts(i, spares)) continue;
            bool own = by != null && by == sign.For;
            if (own) area = Area.Around(area.Centre, Whole * area.Size);
            else if (bears && spares == Spares.AllButEdges) area = Area.Around(area.Centre, Core * area.Size);
            else if (sign.CanWait && (bears || i >= things)) area = area.Grown(bears ? FromPlants : FromSigns);
            near[count++] = area;
            free &= bears && !own && !sign.CanWait ? !home.Contains(area.Centre) : !area.Overlaps(home);
        }
        return free ? Vector2.Zero : Nearest(near[..count], sight, home, most);
    }

    /// <summary>The nearest free place touches what is in the way, or the edge of sight, at one side or at two: all of these are tried.</summary>
    static Vector2? Nearest(ReadOnlySpan<Area> near, in Area sight, in Area home, float most)
    {
        Span<float> across = stackalloc float[2 * Most + 2], up = stackalloc float[2 * Most + 2];
        var inside = Inside(sight, home) - home.Centre;
        (across[1], up[1]) = (inside.X, inside.Y);
        int count = 2;
        foreach (var area in near)
        {
            (across[count], up[count]) = (area.Left - home.Right - Gap, area.Bottom - home.Top - Gap);
            (across[count + 1], up[count + 1]) = (area.Right - home.Left + Gap, area.Top - home.Bottom + Gap);
            count += 2;
        }
        Vector2? best = null;
        float shortest = most * most;
        foreach (float x in across[..count])
            foreach (float y in up[..count])
            {
                var way = new Vector2(x, y);
                if (way.LengthSquared() > shortest) continue;
                var there = Area.Around(home.Centre + way, home.Size);
                if (!Holds(sight, there) || Overlaps(near, there)) continue;
                (best, shortest) = (way, way.LengthSquared());
            }
        return best;
    }

    static bool Holds(in Area sight, in Area place) =>
        place.Left > sight.Left - Hair && place.Right < sight.Right + Hair && place.Bottom > sight.Bottom - Hair && place.Top < sight.Top + Hair;

    static bool Overlaps(ReadOnlySpan<Area> near, in Area place)
    {
        foreach (var area in near) if (area.Overlaps(place)) return true;
        return false;
    }

    int RankOf(Legible sign) => sign.Weight * Step - Signs.IndexOf(sign);

    void Measure()
    {
        if (frame == stage.Frame) return;
        frame = stage.Frame;
        (moves, before) = (before != stage.View.FarmToWindow, stage.View.FarmToWindow);
        taken.Clear();
        var toFarm = stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow;
        foreach (var part in Parts) Take(part.Node.Box!.Local.Through(toFarm * part.Node.World), int.MaxValue, passes: part.Passes);
        parts = taken.Count;
        foreach (var thing in Standing) Take(thing.Area, int.MaxValue, thing.Bears, thing);
        things = taken.Count;
        for (int i = 0; i < Signs.Count; i++) Take(Signs[i].Place, Signs[i].Weight * Step - i);
    }

    void Take(in Area area, int rank, bool bears = false, Standing? by = null, bool passes = false)
    {
        if (!area.IsEmpty) taken.Add(new(area, rank, bears, by, passes));      // a button without a place is squeezed to nothing
    }
}
