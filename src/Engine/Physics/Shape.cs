namespace Varnholt.Engine;

/// <summary>A box or a circle in the farm. A circle is a box without sides and with a radius.</summary>
readonly record struct Shape(Vector2 Centre, Vector2 Axis, Vector2 Half, float Radius)
{
    Vector2 Across => new(-Axis.Y, Axis.X);

    /// <summary>As far from its centre as anything of it lies.</summary>
    public float Reach => Half.Length() + Radius;

    public Area Bounds
    {
        get
        {
            Vector2 x = Axis * Half.X, y = Across * Half.Y;
            return Area.Around(Centre, 2 * new Vector2(MathF.Abs(x.X) + MathF.Abs(y.X) + Radius, MathF.Abs(x.Y) + MathF.Abs(y.Y) + Radius));
        }
    }

    /// <summary>From a point to the nearest of the shape; negative inside a circle, 0 inside a box.</summary>
    public float Distance(Vector2 point) => Rest(point).Length() - Radius;

    public bool Contains(Vector2 point) => Distance(point) <= 0;

    public bool Overlaps(in Shape other)
    {
        float radius = Radius + other.Radius;
        if (Radius > 0) return other.Rest(Centre).LengthSquared() < radius * radius;
        if (other.Radius > 0) return Rest(other.Centre).LengthSquared() < radius * radius;
        return !Parted(this, other) && !Parted(other, this);
    }

    /// <summary>The way out of a box or a circle for a circle that is in it; zero if it is not.</summary>
    public Vector2 WayOut(Vector2 centre, float radius)
    {
        var rest = Rest(centre);
        float distance = rest.Length(), deep = Radius + radius - distance;
        if (deep <= 0) return Vector2.Zero;
        if (distance > 1e-5f) return rest * (deep / distance);
        if (Half == Vector2.Zero) return new Vector2(0, deep);      // one right on the other: any way will do
        var at = centre - Centre;
        float x = Vector2.Dot(at, Axis), y = Vector2.Dot(at, Across);
        float outX = Half.X - MathF.Abs(x), outY = Half.Y - MathF.Abs(y);
        return outX < outY ? Axis * MathF.CopySign(outX + deep, x) : Across * MathF.CopySign(outY + deep, y);
    }

    /// <summary>What lies between a point and the box, 0 inside.</summary>
    Vector2 Rest(Vector2 point)
    {
        var at = point - Centre;
        if (Half == Vector2.Zero) return at;
        float x = Vector2.Dot(at, Axis), y = Vector2.Dot(at, Across);
        return Axis * (x - Math.Clamp(x, -Half.X, Half.X)) + Across * (y - Math.Clamp(y, -Half.Y, Half.Y));
    }

    /// <summary>One of the first box' sides has all of the second one beyond it.</summary>
    static bool Parted(in Shape a, in Shape b)
    {
        var way = b.Centre - a.Centre;
        float cos = MathF.Abs(Vector2.Dot(a.Axis, b.Axis)), sin = MathF.Abs(Vector2.Dot(a.Axis, b.Across));
        return MathF.Abs(Vector2.Dot(way, a.Axis)) >= a.Half.X + cos * b.Half.X + sin * b.Half.Y
            || MathF.Abs(Vector2.Dot(way, a.Across)) >= a.Half.Y + sin * b.Half.X + cos * b.Half.Y;
    }
}
