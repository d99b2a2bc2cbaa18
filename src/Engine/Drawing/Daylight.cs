namespace Varnholt.Engine;

/// <summary>
/// The sun shines on the middle of the picture, and the land round it lies in a little shade: the eye comes to rest on
/// the farm.
/// </summary>
public sealed class Daylight : Drawable, ISorted
{
    /// <summary>Where the light falls, in parts of the window.</summary>
    static readonly Vector2 middle = new(.5f, .46f);
    /// <summary>The farm is higher than wide, and so is its light.</summary>
    static readonly Vector2 round = new(1, .7f);
    /// <summary>Colours with their alpha multiplied in: the less alpha, the more they add light instead of covering.</summary>
    static readonly Vector4 sunny = new(34, 22, 0, 16), shady = new(2, 13, 12, 60);
    /// <summary>
    /// How far from the middle the light ends and the shade begins, and where it is deepest. 1 is half the window's
    /// shorter side.
    /// </summary>
    const float Edge = .9f, Deepest = 1.9f;
    /// <summary>Parts across and down. Between their corners the colour is even.</summary>
    const int Parts = 14;

    readonly Depth depth;

    public Daylight() => depth = new Depth(this, SortLayers.Still) { Order = int.MaxValue };

    Depth ISorted.Depth => depth;
    void ISorted.Draw(DrawList list, in Affine toWindow) => Draw(list, toWindow, 1);

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        const int line = Parts + 1;
        Span<Vertex> corners = stackalloc Vertex[line * line];
        for (int i = 0; i < corners.Length; i++) corners[i] = Corner(i % line, i / line);
        for (int i = 0; i < line * Parts; i++)
            if (i % line < Parts) list.AddCorners(DrawList.Plain, corners[i], corners[i + 1], corners[i + line], corners[i + line + 1]);
    }

    Vertex Corner(int x, int y)
    {
        Vector2 part = new Vector2(x, y) / Parts, window = Stage.View.Window.ToVector2();
        float far = ((part - middle) * window * round).Length() / Math.Min(window.X, window.Y) * 2;
        var color = far < Edge ? sunny * (1 - Smooth(far / Edge)) : shady * Smooth((far - Edge) / (Deepest - Edge));
        return new(part * window, new Color((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)color.W), default);
    }

    static float Smooth(float part) => Math.Min(part, 1) is var p ? p * p * (3 - 2 * p) : 0;
}
