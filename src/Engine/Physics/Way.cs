namespace Varnholt.Engine;

/// <summary>How a shape came from one place to another: straight, or round the point that it turned about.</summary>
readonly struct Way
{
    /// <summary>Nothing turns that far in a frame: it was put there.</summary>
    const float Leap = MathF.PI / 4;

    readonly Shape from, to;
    readonly Vector2 hub;
    readonly float angle;

    /// <summary>It has only just come here.</summary>
    public Way(in Shape at) => from = to = at;

    public Way(in Shape from, in Shape to)
    {
        (this.from, this.to) = (from, to);
        var way = to.Centre - from.Centre;
        Length = way.Length();
        if (to.Half == Vector2.Zero) return;      // a circle may spin as it likes
        angle = MathF.Atan2(from.Axis.X * to.Axis.Y - from.Axis.Y * to.Axis.X, Vector2.Dot(from.Axis, to.Axis));
        if (MathF.Abs(angle) > Leap) (Length, angle) = (0, 0);
        else if (MathF.Abs(angle) > 1e-4f)
        {
            var middle = (from.Centre + to.Centre) / 2;
            hub = middle + new Vector2(-way.Y, way.X) / (2 * MathF.Tan(angle / 2));
            Length += MathF.Abs(angle) * to.Half.Length();
        }
        else angle = 0;
    }

    /// <summary>The longest way that any of its points went, or a little more.</summary>
    public float Length { get; }

    public Shape At(float part)
    {
        if (angle == 0) return to with { Centre = Vector2.Lerp(from.Centre, to.Centre, part) };
        return to with { Centre = hub + Turn(from.Centre - hub, angle * part), Axis = Turn(from.Axis, angle * part) };
    }

    static Vector2 Turn(Vector2 v, float radians)
    {
        (float sin, float cos) = MathF.SinCos(radians);
        return new(cos * v.X - sin * v.Y, sin * v.X + cos * v.Y);
    }
}
