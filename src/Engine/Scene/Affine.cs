namespace Varnholt.Engine;

/// <summary>A placement in the plane: turn, scale and shift in one. Maps (x, y) to (A·x + C·y + X, B·x + D·y + Y).</summary>
public readonly record struct Affine(float A, float B, float C, float D, float X, float Y)
{
    public static readonly Affine Identity = new(1, 0, 0, 1, 0, 0);

    /// <summary>Scales first, then turns by degrees counter-clockwise, then shifts.</summary>
    public static Affine Of(Vector2 position, float degrees, Vector2 scale)
    {
        if (degrees == 0) return new(scale.X, 0, 0, scale.Y, position.X, position.Y);
        (float sin, float cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new(cos * scale.X, sin * scale.X, -sin * scale.Y, cos * scale.Y, position.X, position.Y);
    }

    /// <summary>What maps by <paramref name="inner"/> first and by <paramref name="outer"/> then.</summary>
    public static Affine operator *(in Affine outer, in Affine inner) => new(
        outer.A * inner.A + outer.C * inner.B, outer.B * inner.A + outer.D * inner.B,
        outer.A * inner.C + outer.C * inner.D, outer.B * inner.C + outer.D * inner.D,
        outer.A * inner.X + outer.C * inner.Y + outer.X, outer.B * inner.X + outer.D * inner.Y + outer.Y);

    public Vector2 Map(Vector2 p) => new(A * p.X + C * p.Y + X, B * p.X + D * p.Y + Y);
    public Vector2 MapDirection(Vector2 p) => new(A * p.X + C * p.Y, B * p.X + D * p.Y);
    public Vector2 Origin => new(X, Y);
    public float Determinant => A * D - B * C;
    public float Degrees => MathF.Atan2(B, A) * (180 / MathF.PI);
    public Vector2 Scale => new(MathF.Sqrt(A * A + B * B), Determinant / MathF.Max(1e-9f, MathF.Sqrt(A * A + B * B)));

    /// <summary>The way back. Something squeezed to nothing has none: everything then maps to its origin.</summary>
    public Affine Inverse()
    {
        float det = Determinant;
        if (MathF.Abs(det) < 1e-12f) return new(0, 0, 0, 0, 0, 0);
        float a = D / det, b = -B / det, c = -C / det, d = A / det;
        return new(a, b, c, d, -(a * X + c * Y), -(b * X + d * Y));
    }
}
