/*
 * Paints a stage into a picture with the processor alone. Draw has the stage painted at twice the
 * size, then takes the Ground list before the Front list and lays down each quad as two triangles,
 * later ones over earlier ones. Triangle blends into floats from 0 to 255, and Halve averages them
 * into the final image. Pages of the assets are read once and kept, so one instance should serve
 * many pictures.
 */
using Microsoft.Xna.Framework;
using SkiaSharp;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>
/// Draws what a stage paints without a window or a graphics card, by the same rules: textures and colours with alpha
/// multiplied in. Slow and exact, for strips of frames.
/// </summary>
sealed class SoftScreen(AssetStore assets)
{
    /// <summary>Drawn twice as large, then halved: smooth edges.</summary>
    const int Finer = 2;

    readonly Dictionary<int, (byte[] Pixels, int Width, int Height)> pages = [];

    public SKImage Draw(Stage stage, Point size, Color background)
    {
        var window = new Point(size.X * Finer, size.Y * Finer);
        // Must come before Paint, which lays out the quads for this window. The stage keeps the
        // doubled window after the call.
        stage.View.Window = window;
        stage.Painter.Paint();
        var picture = new Vector4[window.X * window.Y];
        Array.Fill(picture, background.ToVector4() * 255);
        foreach (var list in (DrawList[])[stage.Painter.Ground, stage.Painter.Front])
            foreach (var run in list.Runs)
            {
                // what the sun casts lies on pages that only a window has
                if (run.Page is DrawList.Shade or DrawList.StillShade) continue;
                var page = Page(stage, run.Page);
                for (int quad = run.FirstQuad; quad < run.FirstQuad + run.Quads; quad++)
                {
                    var v = list.Vertices.AsSpan(quad * 4, 4);
                    // The two halves share the side between corners 1 and 2. Only the first draws
                    // a pixel whose middle lies right on it; if both did, a half clear quad would
                    // show a seam there.
                    Triangle(picture, window, run.Clip, page, v[0], v[1], v[2], false);
                    Triangle(picture, window, run.Clip, page, v[3], v[2], v[1], true);
                }
            }
        return Halve(picture, window);
    }

    (byte[] Pixels, int Width, int Height) Page(Stage stage, int number)
    {
        // Letters are read anew for each run: they belong to the painter of this stage, and pages,
        // which knows only numbers, would mix them up with those of another stage.
        if (number >= GlyphPages.FirstPage)
        {
            byte[] letters = new byte[GlyphPage.Width * GlyphPage.Height * 4];
            stage.Painter.Glyphs.Pages[number - GlyphPages.FirstPage]
                .Read(0, System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(letters.AsSpan()));
            return (letters, GlyphPage.Width, GlyphPage.Height);
        }
        if (!pages.TryGetValue(number, out var page))
            pages[number] = page = (assets.Pages[number].Read(), assets.Pages[number].Width, assets.Pages[number].Height);
        return page;
    }

    /// <param name="open">Leaves out the side opposite the first corner, which belongs to the quad's other half.</param>
    static void Triangle(Vector4[] picture, Point window, Rectangle clip, (byte[] Pixels, int Width, int Height) page, in Vertex a,
        in Vertex b, in Vertex c, bool open)
    {
        Vector2 along = b.Position - a.Position, down = c.Position - a.Position;
        float area = along.X * down.Y - along.Y * down.X;
        if (MathF.Abs(area) < 1e-6f) return;
        Vector2 low = Vector2.Min(a.Position, Vector2.Min(b.Position, c.Position)), high = Vector2.Max(a.Position,
            Vector2.Max(b.Position, c.Position));
        // The clip is all that keeps the loops inside the picture, so it must lie within the
        // window.
        int left = Math.Max(clip.Left, (int)low.X), right = Math.Min(clip.Right - 1, (int)high.X), top = Math.Max(clip.Top,
            (int)low.Y), bottom = Math.Min(clip.Bottom - 1, (int)high.Y);
        // The first corner's colour tints the whole triangle, so the corners of a quad should
        // share one colour.
        var tint = a.Color.ToVector4();
        for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++)
            {
                var at = new Vector2(x + .5f, y + .5f) - a.Position;
                // Solves at = along * s + down * t. With along (4, 0), down (0, 2) and at (1, 1)
                // the area is 8, s is .25 and t is .5; their sum is below 1, so the pixel lies
                // inside. Dividing by the signed area lets corners run either way round.
                float s = (at.X * down.Y - at.Y * down.X) / area, t = (along.X * at.Y - along.Y * at.X) / area;
                if (s < 0 || t < 0 || (open ? s + t >= 1 : s + t > 1)) continue;
                var colour = Sample(page, a.Uv + (b.Uv - a.Uv) * s + (c.Uv - a.Uv) * t) * tint;
                ref var pixel = ref picture[y * window.X + x];
                // Alpha is already multiplied into the colour, so only what lies below is dimmed:
                // 128 at half alpha over 200 gives 128 + 100 = 228.
                pixel = colour + pixel * (1 - colour.W / 255);
            }
    }

    static Vector4 Sample((byte[] Pixels, int Width, int Height) page, Vector2 uv)
    {
        // The middles of texels lie at halves, so half a texel is taken off: on a page 4 wide, u =
        // .375 gives exactly column 1 and nothing of its neighbour. Beyond the border the
        // outermost texel repeats.
        float x = uv.X * page.Width - .5f, y = uv.Y * page.Height - .5f;
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        Vector4 At(int column, int row)
        {
            int i = (Math.Clamp(row, 0, page.Height - 1) * page.Width + Math.Clamp(column, 0, page.Width - 1)) * 4;
            return new(page.Pixels[i], page.Pixels[i + 1], page.Pixels[i + 2], page.Pixels[i + 3]);
        }
        return Vector4.Lerp(Vector4.Lerp(At(left, top), At(left + 1, top), x - left),
            Vector4.Lerp(At(left, top + 1), At(left + 1, top + 1), x - left), y - top);
    }

    static SKImage Halve(Vector4[] picture, Point window)
    {
        int width = window.X / Finer, height = window.Y / Finer;
        byte[] pixels = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                // Goes through a block of 2 by 2. Each pixel is clamped before the mean, since
                // colours with little alpha can add up past 255 and would outweigh their
                // neighbours.
                for (int i = 0; i < Finer * Finer; i++)
                    sum += Vector4.Clamp(picture[(y * Finer + i / Finer) * window.X + x * Finer + i % Finer], Vector4.Zero, new(255));
                sum /= Finer * Finer;
                int at = (y * width + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)sum.X, (byte)sum.Y, (byte)sum.Z, 255);
            }
        return SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
    }
}
