namespace Varnholt;

/// <summary>
/// Whether things stand near or over each other, for those that have no collider in the scene, such as a <see
/// cref="Unit"/>. Rectangles lie on the farm, in x and y.
/// </summary>
static class MathLibrary
{
    /// <summary>By its corners: front and back, left and right.</summary>
    public readonly record struct Rectangle(Vector3 FL, Vector3 FR, Vector3 BL, Vector3 BR);

    public static bool IsInRange(Vector3 start, Vector3 target, float detectionRange) => Vector3.Distance(start, target) <= detectionRange;

    public static bool IsCircleIntersecting(Vector3 center1, float radius1, Vector3 center2, float radius2) =>
        IsInRange(center1, center2, radius1 + radius2);

    /// <summary>As long as the scale's y along its way, as wide as its x.</summary>
    public static Rectangle GetRectangle(Vector3 position, Vector3 forward, Vector3 right, Vector3 localScale)
    {
        Vector3 ahead = forward * (localScale.Y / 2), aside = right * (localScale.X / 2);
        return new(position + ahead - aside, position + ahead + aside, position - ahead - aside, position - ahead + aside);
    }

    /// <summary>However they are turned. Those that only touch count.</summary>
    public static bool IsIntersectingOBBRectangleRectangle(in Rectangle r1, in Rectangle r2) =>
        IsOverlapping(r1.FL - r1.BL, r1, r2) && IsOverlapping(r1.FR - r1.FL, r1, r2) && IsOverlapping(r2.FL - r2.BL, r1, r2)
        && IsOverlapping(r2.FR - r2.FL, r1, r2);

    /// <summary>Seen along a side, one is not wholly beyond the other.</summary>
    static bool IsOverlapping(Vector3 side, in Rectangle r1, in Rectangle r2)
    {
        var (from1, to1) = Reach(side, r1);
        var (from2, to2) = Reach(side, r2);
        return from1 <= to2 && to1 >= from2;
    }

    static (float From, float To) Reach(Vector3 side, in Rectangle r)
    {
        float At(Vector3 corner) => side.X * corner.X + side.Y * corner.Y;
        float fl = At(r.FL), fr = At(r.FR), bl = At(r.BL), br = At(r.BR);
        return (Math.Min(Math.Min(fl, fr), Math.Min(bl, br)), Math.Max(Math.Max(fl, fr), Math.Max(bl, br)));
    }
}
