using System.Globalization;
using System.Numerics;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>Where the points of a model are on its drawing when it heads so many degrees, counter-clockwise from the right.</summary>
sealed class Sight(float heading)
{
    readonly float cos = MathF.Cos(heading * MathF.PI / 180), sin = MathF.Sin(heading * MathF.PI / 180);

    /// <summary>How far the drawing has come to reach.</summary>
    public float Left { get; private set; }
    public float Top { get; private set; }
    public float Right { get; private set; }
    public float Bottom { get; private set; }

    public Vector2 Map(Vector3 point)
    {
        var at = MapDirection(point);
        (Left, Right, Top, Bottom) = (MathF.Min(Left, at.X), MathF.Max(Right, at.X), MathF.Min(Top, at.Y), MathF.Max(Bottom, at.Y));
        return at;
    }

    public Vector2 MapDirection(Vector3 way) => new(cos * way.X - sin * way.Y, -Turned.Depth * (sin * way.X + cos * way.Y) - Turned.Height * way.Z);

    /// <summary>From -1, turned away, to 1, straight to the viewer; for what stands upright.</summary>
    public float Faces(Vector3 normal) => -(sin * normal.X + cos * normal.Y);

    /// <summary>Whether one room may hide the other, so that it must be drawn later.</summary>
    public bool Hides((Vector3 Low, Vector3 High) one, (Vector3 Low, Vector3 High) other)
    {
        bool hides = false;
        foreach (var (towards, low, high, otherLow, otherHigh) in new[]
        {
            (-sin, one.Low.X, one.High.X, other.Low.X, other.High.X), (-cos, one.Low.Y, one.High.Y, other.Low.Y, other.High.Y), (1f, one.Low.Z, one.High.Z, other.Low.Z, other.High.Z),
        })
        {
            if (MathF.Abs(towards) < .01f) continue;
            const float Touch = .5f;
            if (towards > 0 ? high <= otherLow + Touch : low >= otherHigh - Touch) return false;      // it lies behind
            hides |= towards > 0 ? low >= otherHigh - Touch : high <= otherLow + Touch;
        }
        return hides;
    }

    /// <summary>The outline of a body with these corners.</summary>
    public string Around(IEnumerable<Vector3> corners)
    {
        var points = corners.Select(Map).OrderBy(p => p.X).ThenBy(p => p.Y).ToList();
        return Path([.. Half(points), .. Half(Enumerable.Reverse(points))]);

        static IEnumerable<Vector2> Half(IEnumerable<Vector2> points)
        {
            var line = new List<Vector2>();
            foreach (var point in points)
            {
                while (line.Count > 1 && Cross(line[^1] - line[^2], point - line[^2]) <= 0) line.RemoveAt(line.Count - 1);
                line.Add(point);
            }
            return line.SkipLast(1);
        }
        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }

    /// <summary>Whether a surface with this normal is seen from before and above.</summary>
    public bool Sees(Vector3 normal) => Turned.Height * Faces(normal) + Turned.Depth * normal.Z > 0;

    public string Path(IEnumerable<Vector2> points, bool open = false) =>
        string.Join(" ", points.Select((p, i) => string.Create(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{p.X:0.##},{p.Y:0.##}"))) + (open ? "" : " Z");
}
