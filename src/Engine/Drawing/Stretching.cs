namespace Varnholt.Engine;

/// <summary>Sprites in another size than their own.</summary>
static class Stretching
{
    /// <summary>
    /// Fills an area; a sprite with slices keeps the size of its corners, and squeezes them only if there is no room for both.
    /// <paramref name="whole"/> is the size at which all of its middle is seen; less of the area cuts the middle instead of squeezing it.
    /// </summary>
    public static void Slices(DrawList list, Sprite sprite, in Area area, in Affine toWindow, Color tint, Vector2 whole = default)
    {
        var cut = sprite.Slice;
        if (cut == default) { list.Add(sprite, toWindow, area, sprite.Uv, tint); return; }

        var (size, uv) = (sprite.Size, sprite.Uv);
        float squeeze = MathF.Min(1,
            MathF.Min(area.Width / MathF.Max(1, cut.Left + cut.Right), area.Height / MathF.Max(1, cut.Bottom + cut.Top)));
        if (squeeze <= 0) return;
        Span<float> x = [area.Left, area.Left + cut.Left * squeeze, area.Right - cut.Right * squeeze, area.Right];
        Span<float> y = [area.Bottom, area.Bottom + cut.Bottom * squeeze, area.Top - cut.Top * squeeze, area.Top];
        float across = (uv.Right - uv.Left) / size.X, up = (uv.Top - uv.Bottom) / size.Y;
        Span<float> u = [uv.Left, uv.Left + cut.Left * across, uv.Right - cut.Right * across, uv.Right];
        Span<float> v = [uv.Bottom, uv.Bottom + cut.Bottom * up, uv.Top - cut.Top * up, uv.Top];
        var (left, right) = Middle(u[1], u[2], x[2] - x[1], size.X - cut.Left - cut.Right, whole.X - cut.Left - cut.Right);
        var (bottom, top) = Middle(v[1], v[2], y[2] - y[1], size.Y - cut.Bottom - cut.Top, whole.Y - cut.Bottom - cut.Top);
        for (int row = 0; row < 3; row++)
        {
            if (y[row + 1] - y[row] < .001f) continue;
            for (int column = 0; column < 3; column++)
                if (x[column + 1] - x[column] >= .001f)
                    list.Add(sprite, toWindow, new(x[column], y[row], x[column + 1], y[row + 1]), new(
                        column == 1 ? left : u[column], row == 1 ? bottom : v[row], column == 1 ? right : u[column + 1],
                        row == 1 ? top : v[row + 1]), tint);
        }
    }

    /// <summary>
    /// The part of a middle that is seen. Squeezed to a sliver, it would show a blur of all that lies round it on its
    /// page.
    /// </summary>
    static (float From, float To) Middle(float from, float to, float room, float own, float whole)
    {
        if (whole > 0) return (from, from + (to - from) * Math.Clamp(room / MathF.Max(1, whole), 0, 1));
        float spare = (to - from) * MathF.Max(0, 1 - 2 * room / MathF.Max(1, own)) / 2;
        return (from + spare, to - spare);
    }

    /// <summary>Copies in the sprite's own size, from the lower left; the last ones are cut.</summary>
    public static void Tile(DrawList list, Sprite sprite, in Area area, in Affine toWindow, Color tint)
    {
        var (size, uv) = (sprite.Size, sprite.Uv);
        for (float y = area.Bottom; y < area.Top - .01f; y += size.Y)
            for (float x = area.Left; x < area.Right - .01f; x += size.X)
            {
                var part = Vector2.Min(Vector2.One, new Vector2(area.Right - x, area.Top - y) / size);
                var cut = new Area(uv.Left, uv.Bottom, uv.Left + (uv.Right - uv.Left) * part.X, uv.Bottom + (uv.Top - uv.Bottom) * part.Y);
                list.Add(sprite, toWindow, new(x, y, x + size.X * part.X, y + size.Y * part.Y), cut, tint);
            }
    }

    /// <summary>A slice of the pie that starts at the top and grows clockwise.</summary>
    public static void Pie(DrawList list, Sprite sprite, in Area area, float fill, in Affine toWindow, Color tint)
    {
        for (int quarter = 0; quarter < 4; quarter++)
        {
            float part = Math.Clamp(fill * 4 - quarter, 0, 1);
            if (part <= 0) return;
            // In quarter turns from the middle: where the quarter begins, its corner, and where the slice ends on its rim.
            Vector2 start = Turned(new(0, 1), quarter), corner = Turned(new(1, 1), quarter);
            float angle = part * MathF.PI / 2;
            var end = Turned(angle <= MathF.PI / 4 ? new(MathF.Tan(angle), 1) : new(1, MathF.Tan(MathF.PI / 2 - angle)), quarter);
            if (part <= .5f) corner = end;
            list.AddCorners(sprite.Page,
                Corner(default, sprite, area, toWindow, tint), Corner(start, sprite, area, toWindow, tint),
                Corner(end, sprite, area, toWindow, tint), Corner(corner, sprite, area, toWindow, tint));
        }
    }

    static Vector2 Turned(Vector2 way, int quarters) =>
        quarters switch { 0 => way, 1 => new(way.Y, -way.X), 2 => -way, _ => new(-way.Y, way.X) };

    /// <summary>A point from -1, -1 (lower left) to 1, 1; or, where the picture is empty there, the nearest that is on its page.</summary>
    static Vertex Corner(Vector2 at, Sprite sprite, in Area area, in Affine toWindow, Color tint)
    {
        var part = (at + Vector2.One) / 2;
        if (sprite.Kept != sprite.Uv)
            part = Vector2.Clamp(part, Part(sprite, sprite.Kept.Left, sprite.Kept.Bottom),
                Part(sprite, sprite.Kept.Right, sprite.Kept.Top));
        return new(toWindow.Map(area.At(part)), tint, sprite.Uv.At(part));
    }

    static Vector2 Part(Sprite sprite, float u, float v) =>
        (new Vector2(u, v) - new Vector2(sprite.Uv.Left, sprite.Uv.Bottom)) / sprite.Uv.Size;
}
