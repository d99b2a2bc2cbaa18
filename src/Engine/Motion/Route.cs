namespace Varnholt.Engine;

/// <summary>A smooth curve (Catmull-Rom) through points, walked at an even pace.</summary>
public sealed class Route
{
    const int Steps = 10;

    readonly Vector2[] places;
    /// <summary>The way to each place, as a part of the whole.</summary>
    readonly float[] ways;

    public Route(ReadOnlySpan<Vector2> points)
    {
        if (points.Length < 2) throw new ArgumentException("a route has two points at least");
        places = new Vector2[(points.Length - 1) * Steps + 1];
        ways = new float[places.Length];
        places[0] = points[0];
        for (int i = 1; i < places.Length; i++)
        {
            int leg = (i - 1) / Steps;
            Vector2 a = points[leg], b = points[leg + 1];
            Vector2 before = leg > 0 ? points[leg - 1] : 2 * a - b, after = leg + 2 < points.Length ? points[leg + 2] : 2 * b - a;
            places[i] = Vector2.CatmullRom(before, a, b, after, (i - leg * Steps) / (float)Steps);
            ways[i] = ways[i - 1] + Vector2.Distance(places[i - 1], places[i]);
        }
        float whole = ways[^1];
        if (whole > 0) for (int i = 0; i < ways.Length; i++) ways[i] /= whole;
    }

    /// <summary>From 0 to 1; what an ease overshoots goes on straight.</summary>
    public Vector2 At(float part)
    {
        int after = 1;
        while (after < ways.Length - 1 && ways[after] < part) after++;
        float leg = ways[after] - ways[after - 1];
        return leg <= 0 ? places[after] : places[after - 1] + (places[after] - places[after - 1]) * ((part - ways[after - 1]) / leg);
    }
}
