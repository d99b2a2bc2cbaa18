namespace Varnholt.Engine;

/// <summary>A component that is seen: on a canvas in tree order, in the farm by layer and order.</summary>
public abstract class Drawable : Component
{
    Color color = Color.White;

    public Color Color { get => color; set { if (color != value) { color = value; Changed(); } } }

    public float Alpha
    {
        get => color.A / 255f;
        set => Color = new Color(color.R, color.G, color.B, (byte)Math.Clamp(value * 255 + .5f, 0, 255));
    }

    /// <summary>What <see cref="Calm"/> leaves of its alpha.</summary>
    internal float Strength { get; set { if (field != value) { field = value; Changed(); } } } = 1;

    /// <summary>What it is drawn with, if that is a picture.</summary>
    internal virtual Sprite? Picture => null;

    /// <summary>
    /// Adds its quads. <paramref name="toWindow"/> starts at the stage's units, <paramref name="alpha"/> is what the
    /// fades above leave.
    /// </summary>
    internal abstract void Draw(DrawList list, in Affine toWindow, float alpha);

    /// <summary>It looks different from now on.</summary>
    protected void Changed()
    {
        if (Node is { IsGround: true }) Stage.Painter.GroundChanged();
    }

    /// <summary>A colour as a vertex wants it: alpha multiplied in.</summary>
    internal static Color Tint(Color color, float alpha)
    {
        float a = color.A / 255f * alpha;
        return new Color((byte)(color.R * a + .5f), (byte)(color.G * a + .5f), (byte)(color.B * a + .5f), (byte)(255 * a + .5f));
    }
}
