namespace Varnholt.Engine;

/// <summary>An upright rectangle; y points up.</summary>
public readonly record struct Area(float Left, float Bottom, float Right, float Top)
{
    public static readonly Area Unit = new(0, 0, 1, 1);

    public static Area Around(Vector2 centre, Vector2 size) =>
        new(centre.X - size.X / 2, centre.Y - size.Y / 2, centre.X + size.X / 2, centre.Y + size.Y / 2);

    public float Width => Right - Left;
    public float Height => Top - Bottom;
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => new((Left + Right) / 2, (Bottom + Top) / 2);
    public bool IsEmpty => Right <= Left || Top <= Bottom;
    public bool Contains(Vector2 p) => p.X >= Left && p.X < Right && p.Y >= Bottom && p.Y < Top;
    public bool Overlaps(in Area other) => Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;
    public Vector2 At(Vector2 part) => new(Left + Width * part.X, Bottom + Height * part.Y);

    /// <summary>The upright rectangle round this one after it was moved and turned.</summary>
    public Area Through(in Affine map)
    {
        Vector2 a = map.Map(new(Left, Bottom)), b = map.Map(new(Right, Bottom)), c = map.Map(new(Left, Top)), d = map.Map(new(Right, Top));
        return new(
            MathF.Min(MathF.Min(a.X, b.X), MathF.Min(c.X, d.X)), MathF.Min(MathF.Min(a.Y, b.Y), MathF.Min(c.Y, d.Y)),
            MathF.Max(MathF.Max(a.X, b.X), MathF.Max(c.X, d.X)), MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y)));
    }
}
