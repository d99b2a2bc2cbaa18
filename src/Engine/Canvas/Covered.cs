namespace Varnholt.Engine;

/// <summary>Where the farm lies under the interface, under things that stand there and under signs: looked up by all signs in each frame, worked out once.</summary>
public sealed class Covered(Stage stage)
{
    /// <param name="Rank">Who has a smaller one gives way to it.</param>
    /// <param name="Bears">Only who comes from elsewhere.</param>
    readonly record struct Taken(Area Area, int Rank, bool Bears = false);

    /// <summary>Units of the farm between a sign and what it has given way to.</summary>
    const float Gap = .05f;
    /// <summary>More than so many things never lie round one sign.</summary>
    const int Most = 64;
    /// <summary>Between one weight of signs and the next: of those with the same weight the older one stays.</summary>
    const int Step = 1 << 16;

    readonly List<Taken> taken = [];
    /// <summary>The interface comes first in it, then things, then signs: where the first two end.</summary>
    int parts, things;
    long frame = -1;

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

    /// <summary>It would cover a sign or something that stands on the farm.</summary>
    public bool Hides(in Area place)
    {
        Measure();
        for (int i = parts; i < taken.Count; i++) if (!taken[i].Bears && taken[i].Area.Overlaps(place)) return true;
        return false;
    }

    /// <summary>How far a sign has to move to the nearest place that is free and in sight; null if that is further than it may.</summary>
    /// <param name="home">Where it would lie if it were alone.</param>
    internal Vector2? WayOut(Legible sign, in Area home, float most)
    {
        Measure();
        int rank = RankOf(sign);
        return WayOut(rank, home, most, alsoThings: true) ?? (sign.Weight > 0 ? WayOut(rank, home, most, alsoThings: false) : null);
    }

    /// <param name="alsoThings">Also for what only stands there: a sign that weighs something rather covers that than not be there.</param>
    Vector2? WayOut(int rank, in Area home, float most, bool alsoThings)
    {
        Span<Area> near = stackalloc Area[Most];
        int count = 0;
        bool free = true;
        var reach = home.Grown(most);
        for (int i = 0; i < taken.Count && count < Most; i++)
        {
            var (area, above, bears) = taken[i];
            if (above <= rank || !area.Overlaps(reach) || !alsoThings && i >= parts && i < things) continue;
            near[count++] = area;
            free &= bears || !area.Overlaps(home);
        }
        return free ? Vector2.Zero : Nearest(near[..count], home, most);
    }

    /// <summary>The nearest free place touches what is in the way at one side or at two: all of these are tried.</summary>
    Vector2? Nearest(ReadOnlySpan<Area> near, in Area home, float most)
    {
        Span<float> across = stackalloc float[2 * Most + 1], up = stackalloc float[2 * Most + 1];
        int count = 1;
        foreach (var area in near)
        {
            (across[count], up[count]) = (area.Left - home.Right - Gap, area.Bottom - home.Top - Gap);
            (across[count + 1], up[count + 1]) = (area.Right - home.Left + Gap, area.Top - home.Bottom + Gap);
            count += 2;
        }
        Vector2? best = null;
        float shortest = most * most;
        var sight = stage.View.FarmInSight;
        foreach (float x in across[..count])
            foreach (float y in up[..count])
            {
                var way = new Vector2(x, y);
                if (way.LengthSquared() > shortest) continue;
                var there = Area.Around(home.Centre + way, home.Size);
                if (Leaves(sight, home, there) || Overlaps(near, there)) continue;
                (best, shortest) = (way, way.LengthSquared());
            }
        return best;
    }

    static bool Leaves(in Area sight, in Area home, in Area there) =>
        there.Left < MathF.Min(sight.Left, home.Left) || there.Right > MathF.Max(sight.Right, home.Right) ||
        there.Bottom < MathF.Min(sight.Bottom, home.Bottom) || there.Top > MathF.Max(sight.Top, home.Top);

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
        taken.Clear();
        var toFarm = stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow;
        foreach (var part in Parts) Take(part.Node.Box!.Local.Through(toFarm * part.Node.World), int.MaxValue);
        parts = taken.Count;
        foreach (var thing in Standing) Take(thing.Area, int.MaxValue, thing.Bears);
        things = taken.Count;
        for (int i = 0; i < Signs.Count; i++) Take(Signs[i].Place, Signs[i].Weight * Step - i);
    }

    void Take(in Area area, int rank, bool bears = false)
    {
        if (!area.IsEmpty) taken.Add(new(area, rank, bears));      // a button without a place is squeezed to nothing
    }
}
