namespace Varnholt.Engine;

/// <summary>A component that is seen. In the farm it is sorted by layer, then order; on a canvas by its place in the tree.</summary>
public abstract class Drawable : Component
{
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A / 255f;
        set => Color = new Color(Color.R, Color.G, Color.B, (byte)Math.Clamp(value * 255 + .5f, 0, 255));
    }

    /// <summary>Larger is drawn later, within the same sorting group or layer of the farm.</summary>
    public int Order { get; set; }

    /// <summary>Adds its quads. <paramref name="alpha"/> is what the groups above leave of it.</summary>
    internal abstract void Draw(DrawList list, in Affine toWindow, float alpha);

    /// <summary>The colour as a vertex wants it: alpha multiplied in.</summary>
    internal Color Tint(float alpha)
    {
        float a = Color.A / 255f * alpha;
        return new Color((byte)(Color.R * a + .5f), (byte)(Color.G * a + .5f), (byte)(Color.B * a + .5f), (byte)(255 * a + .5f));
    }
}

/// <summary>A sprite in the farm. 100 units of a drawing are one unit of the farm.</summary>
public sealed class SpriteView : Drawable
{
    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        if (Sprite == null) return;
        const float unit = 1 / 100f;
        list.Add(Sprite, toWindow * new Affine(FlipX ? -unit : unit, 0, 0, unit, 0, 0), Tint(alpha));
    }
}
