namespace Varnholt.Engine;

/// <summary>The corners of something in the farm: back and front, left and right.</summary>
public readonly record struct Corners(Vector2 BL, Vector2 FL, Vector2 FR, Vector2 BR)
{
    /// <param name="toFarm">From the units in which the area is told.</param>
    public static Corners Of(in Area area, in Affine toFarm) =>
        new(toFarm.Map(new(area.Left, area.Top)), toFarm.Map(new(area.Left, area.Bottom)), toFarm.Map(new(area.Right, area.Bottom)),
        toFarm.Map(new(area.Right, area.Top)));
}

/// <summary>
/// Shows whoever places things what cannot be seen: a rectangle of the farm in red, and in blue all that can be pressed
/// there. Belongs on a canvas of the screen.
/// </summary>
public sealed class MathDebugger : Drawable
{
    const float Thick = 1.5f;
    static readonly Color red = new(235, 40, 40), blue = new(30, 90, 255);

    public Corners Rectangle { get; set; }
    public bool Show { get; set; }

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        if (!Show) return;
        foreach (var area in Stage.Pointer.AreasInFarm) Outline(list, area, blue);
        Outline(list, Rectangle, red);
    }

    void Outline(DrawList list, in Corners area, Color color)
    {
        var toWindow = Stage.View.FarmToWindow;
        Span<Vector2> corners = [toWindow.Map(area.BL), toWindow.Map(area.FL), toWindow.Map(area.FR), toWindow.Map(area.BR)];
        for (int i = 0; i < corners.Length; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            if (from == to) continue;
            var way = Vector2.Normalize(to - from) * Thick;
            var side = new Vector2(-way.Y, way.X);
            list.AddCorners(DrawList.Plain, new(from - way + side, color, default), new(to + way + side, color, default),
                new(from - way - side, color, default), new(to + way - side, color, default));
        }
    }
}
