using System.Globalization;
using System.Numerics;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>Where the points of a model are on its drawing when it heads so many degrees, counter-clockwise from the right.</summary>
sealed class Sight(float heading)
{
    readonly float cos = MathF.Cos(heading * MathF.PI / 180), sin = MathF.Sin(heading * MathF.PI / 180);
    Vector2 low, high;

    /// <summary>What the drawing has come to take, as a viewBox.</summary>
    public string Frame =>
        string.Create(CultureInfo.InvariantCulture, $"{low.X - 6:0} {low.Y - 6:0} {high.X - low.X + 12:0} {high.Y - low.Y + 14:0}");

    public Vector2 Map(Vector3 point)
    {
        var at = Way(point);
        (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        return at;
    }

    public Vector2 Way(Vector3 way) => new(cos * way.X - sin * way.Y, -Turned.Depth * (sin * way.X + cos * way.Y) - Turned.Height * way.Z);

    /// <summary>From -1, turned away, to 1, straight to the viewer; for what stands upright.</summary>
    public float Faces(Vector3 normal) => -(sin * normal.X + cos * normal.Y);

    /// <summary>Whether a surface is seen from before and above.</summary>
    public bool Sees(Vector3 normal) => Turned.Height * Faces(normal) + Turned.Depth * normal.Z > 0;

    /// <summary>Whether a thing in one room may hide some of what is in the other, and so is drawn later.</summary>
    public bool Hides((Vector3 Low, Vector3 High) one, (Vector3 Low, Vector3 High) other)
    {
        const float Touch = .5f, Aside = .01f;
        Vector3 viewer = new(-sin, -cos, 1);
        bool hides = false;
        for (int axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(viewer[axis]) < Aside) continue;
            bool above = one.Low[axis] >= other.High[axis] - Touch, below = one.High[axis] <= other.Low[axis] + Touch;
            if (viewer[axis] > 0 ? below : above) return false;
            hides |= above || below;
        }
        return hides;
    }

    /// <summary>The outline of a body with these corners.</summary>
    public string Around(IEnumerable<Vector3> corners)
    {
        var points = corners.Select(Map).OrderBy(p => p.X).ThenBy(p => p.Y).ToList();
        return Write([.. Half(points), .. Half(Enumerable.Reverse(points))]) + " Z";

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

    public string Path(IEnumerable<Vector3> points, bool open = false) => Write(points.Select(Map)) + (open ? "" : " Z");

    static string Write(IEnumerable<Vector2> points) =>
        "M" + string.Join(" L", points.Select(p => string.Create(CultureInfo.InvariantCulture, $"{p.X:0.##},{p.Y:0.##}")));
}
