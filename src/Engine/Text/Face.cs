using static StbTrueTypeSharp.StbTrueType;

namespace Varnholt.Engine;

/// <summary>One font file, built into this assembly: it is read where it lies, and only the parts that are asked for.</summary>
sealed unsafe class Face
{
    readonly stbtt_fontinfo info = new();
    readonly UnmanagedMemoryStream file;

    public Face(string name)
    {
        file = (UnmanagedMemoryStream)typeof(Face).Assembly.GetManifestResourceStream(name)!;
        if (stbtt_InitFont(info, file.PositionPointer, 0) == 0) throw new InvalidDataException($"the font {name} cannot be read");
        Em = stbtt_ScaleForMappingEmToPixels(info, 1);
    }

    /// <summary>The font's own unit as a part of the letter size.</summary>
    public float Em { get; }

    /// <summary>0 if the font lacks it.</summary>
    public int Find(int letter) => stbtt_FindGlyphIndex(info, letter);

    /// <summary>To the next letter's origin, as a part of the letter size.</summary>
    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * Em;
    }

    /// <summary>What two neighbours move closer together (below 0) or apart, as a part of the letter size.</summary>
    public float Kern(int left, int right) => info.gpos == 0 ? 0 : Kerning.Between(info.data + info.gpos, left, right) * Em;

    /// <summary>
    /// Up to this size, in pixels, letters are painted four times as fine as they are seen; larger ones, which take
    /// longer, twice.
    /// </summary>
    const float Small = 40;

    /// <summary>
    /// How much of each pixel the glyph covers, 0 to 255. The rectangle counts from the origin, with y down; it is empty
    /// for a blank. Many letters are
    /// put together from parts that overlap, and there what both cover a little would count twice: stems would look
    /// beaded. Painted finer, it is too little to be seen.
    /// </summary>
    public byte[] Paint(int glyph, float size, float shift, out Rectangle place)
    {
        int width, height, left, top, fine = size <= Small ? 4 : 2;
        float scale = size * Em * fine;
        byte* covered = stbtt_GetGlyphBitmapSubpixel(info, scale, scale, shift * fine, 0, glyph, &width, &height, &left, &top);
        place = default;
        if (covered == null) return [];
        int Pixel(int part) => (int)MathF.Floor((float)part / fine);
        place = new(Pixel(left), Pixel(top), Pixel(left + width - 1) - Pixel(left) + 1, Pixel(top + height - 1) - Pixel(top) + 1);
        var sums = new int[place.Width * place.Height];
        for (int y = 0; y < height; y++)
        {
            int row = (Pixel(top + y) - place.Y) * place.Width, from = left - place.X * fine;
            for (int x = 0; x < width; x++) sums[row + (from + x) / fine] += covered[y * width + x];
        }
        stbtt_FreeBitmap(covered, null);
        return Array.ConvertAll(sums, sum => (byte)((sum + fine * fine / 2) / (fine * fine)));
    }

    /// <summary>The glyph's outline as short straight lines, in pixels with y down.</summary>
    public void Trace(int glyph, float size, float shift, List<(Vector2 From, Vector2 To)> lines)
    {
        stbtt_vertex* points;
        int count = stbtt_GetGlyphShape(info, glyph, &points);
        float scale = size * Em;
        Vector2 At(int x, int y) => new(x * scale + shift, -y * scale);
        Vector2 here = default;
        for (int i = 0; i < count; i++)
        {
            var to = At(points[i].x, points[i].y);
            if (points[i].type == 2) lines.Add((here, to));      // a line
            if (points[i].type == 3) Curve(here, At(points[i].cx, points[i].cy), to, lines);
            here = to;
        }
        if (points != null) stbtt_FreeShape(info, points);
    }

    /// <summary>In steps of about three pixels the lines stay within a twentieth of one.</summary>
    static void Curve(Vector2 from, Vector2 handle, Vector2 to, List<(Vector2, Vector2)> lines)
    {
        int steps = Math.Clamp((int)((Vector2.Distance(from, handle) + Vector2.Distance(handle, to)) / 3), 2, 16);
        var here = from;
        for (int i = 1; i <= steps; i++)
        {
            float t = (float)i / steps;
            var next = Vector2.Lerp(Vector2.Lerp(from, handle, t), Vector2.Lerp(handle, to, t), t);
            lines.Add((here, next));
            here = next;
        }
    }
}
