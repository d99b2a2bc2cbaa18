namespace Varnholt.Engine;

/// <summary>
/// The quads of a text, made for one scale. A text at rest is painted for exactly the pixels it is seen on; while it
/// moves or grows, what is there is stretched, since painting new letters each frame would cost too much.
/// </summary>
sealed class TextShape
{
    readonly record struct Quad(int Page, Area Place, Area Uv, int Sign, bool Outline, Sprite? Picture, Color? Color);

    const float LargestLetter = 250;

    readonly List<Quad> quads = [];
    float scale;
    int version;
    Affine last;

    public void Forget() => scale = 0;

    public void Draw(Label label, TextLines lines, in Area room, DrawList list, in Affine toWindow, float alpha)
    {
        bool rests = toWindow == last;
        last = toWindow;
        float seen = MathF.Sqrt(toWindow.C * toWindow.C + toWindow.D * toWindow.D);
        if (seen * lines.Size < 1) return;
        var glyphs = label.Stage.Painter.Glyphs;
        if (version != glyphs.Version || scale == 0 || seen != scale && (rests || seen < scale * .5f || seen > scale * 1.4f))
            Make(label, lines, room, glyphs, rests ? seen : AtRest(seen, label.Stage.Painter.CanvasScale));

        bool exact = rests && toWindow is { B: 0, C: 0, A: > 0 } && MathF.Abs(toWindow.A - scale) < .0001f
            && MathF.Abs(seen - scale) < .0001f;
        var map = exact
            ? new Affine(1, 0, 0, -1, MathF.Round(toWindow.X), MathF.Round(toWindow.Y))
            : new Affine(toWindow.A / scale, toWindow.B / scale, toWindow.C / scale, toWindow.D / scale, toWindow.X, toWindow.Y);
        Color plain = Drawable.Tint(label.Color, alpha), edge = Drawable.Tint(label.Outline ?? default,
            alpha * label.Alpha), white = Drawable.Tint(Color.White, alpha * label.Alpha);
        foreach (ref readonly var quad in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(quads))
        {
            if (quad.Sign >= label.Reveal) continue;
            if (quad.Picture is { } picture) list.Add(picture, map, quad.Place, picture.Uv, white);
            else
                list.Add(quad.Page, map, quad.Place, quad.Uv,
                    quad.Outline ? edge : quad.Color is { } own ? Drawable.Tint(own, alpha * label.Alpha) : plain);
        }
    }

    /// <summary>What is seen for the first time or just grows will most likely rest at the canvas' own scale.</summary>
    static float AtRest(float seen, float canvas) => seen > canvas * .45f && seen < canvas * 1.3f ? canvas : seen;

    void Make(Label label, TextLines lines, in Area room, GlyphPages glyphs, float scale)
    {
        (this.scale, version) = (scale, glyphs.Version);
        quads.Clear();
        if (label.Outline != null) AddLetters(label, lines, room, glyphs, outline: true);
        AddLetters(label, lines, room, glyphs, outline: false);
    }

    void AddLetters(Label label, TextLines lines, in Area room, GlyphPages glyphs, bool outline)
    {
        float size = lines.Size * scale;
        float painted = MathF.Min(size, LargestLetter), stretch = size / painted;
        int column = (int)label.Align % 3, row = (int)label.Align / 3;
        float side = column / 2f;
        // of the last line
        float foot = row switch { 0 => room.Top - lines.Height - TextLines.Above * lines.Size, 1 => room.Centre.Y - lines.Height / 2,
            _ => room.Bottom + TextLines.Below * lines.Size };
        for (int i = 0; i < lines.Lines.Count; i++)
        {
            var line = lines.Lines[i];
            float left = (room.Left + (room.Width - line.Width * lines.Size) * side) * scale;
            float y = MathF.Round((foot + (lines.Lines.Count - 1 - i) * Letters.Line * lines.Size) * scale);
            for (int at = line.First; at < line.End; at++)
            {
                var sign = lines.Signs[at];
                float x = left + (lines.Places[at] - lines.Places[line.First]) * size;
                if (sign.Picture is { } picture)
                {
                    if (!outline) quads.Add(PictureQuad(picture, x, y, size, at));
                    continue;
                }
                if (sign.IsBlank) continue;
                float whole = MathF.Floor(x + .5f / GlyphPages.Shifts);
                int shift = Math.Clamp((int)((x - whole) * GlyphPages.Shifts + .5f), 0, GlyphPages.Shifts - 1);
                var glyph = glyphs.Get(glyphs.Letters[sign.Letter], painted, shift, outline);
                var place = glyph.Place;
                if (place.IsEmpty) continue;
                quads.Add(new(glyph.Page,
                    new(whole + place.Left * stretch, y + place.Bottom * stretch, whole + place.Right * stretch, y + place.Top * stretch),
                    glyph.Uv, at, outline, null, sign.Color));
            }
        }
    }

    static Quad PictureQuad(Sprite picture, float x, float y, float size, int sign)
    {
        float height = TextLines.PictureHeight * size, width = height * picture.Size.X / picture.Size.Y;
        float left = x + TextLines.PictureAir * size, bottom = y + (Letters.Capital * size - height) / 2;
        return new(0, new(left, bottom, left + width, bottom + height), default, sign, false, picture, null);
    }
}
