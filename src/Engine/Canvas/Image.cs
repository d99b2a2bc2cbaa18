namespace Varnholt.Engine;

/// <summary>How a partly filled image grows: to the right, upwards, or clockwise from the top.</summary>
public enum FillWay { Right, Up, Round }

/// <summary>
/// A sprite in its node's rectangle. Without a sprite it is a plain area of its colour; if that is white, too, it still
/// waits for its picture and is not seen.
/// </summary>
public sealed class Image : Drawable
{
    public Sprite? Sprite { get; set; }
    /// <summary>Shown in place of <see cref="Sprite"/> as long as it is set.</summary>
    public Sprite? Override { get; set; }
    /// <summary>How much of it is seen, from 0 to 1.</summary>
    public float Fill { get; set; } = 1;
    public FillWay FillWay { get; set; }
    /// <summary>As large as the rectangle allows without distorting the sprite.</summary>
    public bool KeepShape { get; set; }
    /// <summary>As small as will still fill the rectangle without distorting the sprite; the rest reaches beyond it.</summary>
    public bool Covers { get; set; }
    /// <summary>Adds its light to what lies below.</summary>
    public bool Glows { get; set; }
    /// <summary>How much lighter than it is drawn, or darker if it is below 0.</summary>
    internal float Light { get; set; }

    internal override Sprite? Picture => Override ?? Sprite;

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        if (Node.Box is not { } box || Fill <= 0) return;
        if (Override == null && Sprite == null && Color is { R: 255, G: 255, B: 255 }) return;
        var sprite = Override ?? Sprite ?? DrawList.PlainSprite;
        var area = KeepShape || Covers ? Fit(sprite.Size, box.Local) : box.Local;
        var tint = Tint(Color, alpha);
        if (Light < 0) tint = new Color((byte)(tint.R * (1 + Light)), (byte)(tint.G * (1 + Light)), (byte)(tint.B * (1 + Light)), tint.A);
        if (Glows) tint.A = 0;
        var local = toWindow * Node.World;
        Draw(list, sprite, area, local, tint);
        if (Light > 0) Draw(list, sprite, area, local, Tint(Color, alpha * Light) with { A = 0 });      // once more, adding its light
    }

    void Draw(DrawList list, Sprite sprite, in Area area, in Affine local, Color tint)
    {
        if (Fill >= 1) Stretching.Slices(list, sprite, area, local, tint);
        else if (FillWay == FillWay.Round) Stretching.Pie(list, sprite, area, Fill, local, tint);
        else if (sprite.Slice != default) Stretching.Slices(list, sprite, Grown(area), local, tint, area.Size);
        else Cut(list, sprite, area, local, tint);
    }

    Area Fit(Vector2 size, in Area room)
    {
        var ratio = room.Size / size;
        return Area.Around(room.Centre, size * (Covers ? MathF.Max(ratio.X, ratio.Y) : MathF.Min(ratio.X, ratio.Y)));
    }

    /// <summary>A bar with round ends keeps them: it starts as a dot within the groove's own round end.</summary>
    Area Grown(in Area whole)
    {
        bool up = FillWay == FillWay.Up;
        float length = Fill * (up ? whole.Height : whole.Width), across = up ? whole.Width : whole.Height;
        float inset = MathF.Max(0, across - length) / 2;
        return up
            ? new(whole.Left + inset, whole.Bottom, whole.Right - inset, whole.Bottom + length)
            : new(whole.Left, whole.Bottom + inset, whole.Left + length, whole.Top - inset);
    }

    void Cut(DrawList list, Sprite sprite, in Area area, in Affine toWindow, Color tint)
    {
        var uv = sprite.Uv;
        if (FillWay == FillWay.Up)
            list.Add(sprite, toWindow, area with { Top = area.Bottom + area.Height * Fill },
                uv with { Top = uv.Bottom + uv.Height * Fill }, tint);
        else
            list.Add(sprite, toWindow, area with { Right = area.Left + area.Width * Fill }, uv with { Right = uv.Left + uv.Width * Fill },
                tint);
    }
}
