using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Varnholt.Engine;

/// <summary>
/// A corner as the graphics card takes it: pixels from the window's upper left, colour with its alpha multiplied in,
/// place on the page.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector2 position, Color color, Vector2 uv)
{
    public Vector2 Position = position;
    public Color Color = color;
    public Vector2 Uv = uv;
}

/// <summary>Quads in a row that share a page and a clipping rectangle: one draw.</summary>
public readonly record struct DrawRun(int Page, Rectangle Clip, int FirstQuad, int Quads);

/// <summary>
/// Quads as they are drawn one over the other. What shares a page is drawn together wherever nothing in between overlaps it:
/// a hundred icons with a hundred texts are two draws, not two hundred. Its arrays are kept from frame to frame.
/// </summary>
public sealed class DrawList
{
    /// <summary>The page of plain colours: all white, whichever part of it is asked for.</summary>
    public const int Plain = 999;
    /// <summary>
    /// The shadows of what moves and of what lies still, each as a page that is as large as the window: black, wherever
    /// one falls.
    /// </summary>
    public const int Shade = 998, StillShade = 997;
    internal static readonly Sprite PlainSprite = new() { Key = "", Page = Plain, Uv = Area.Unit, Place = Area.Around(default, new(100)) };

    readonly List<DrawRun> runs = [];
    readonly List<Coverage> covered = [];
    readonly Stack<Rectangle> clips = new();
    Vertex[] added = new Vertex[512], sorted = new Vertex[512];
    ushort[] runOf = new ushort[128];
    int[] next = new int[64];
    int quads;
    Rectangle clip;
    float left, top, right, bottom;
    Vector2 cells;

    /// <summary>Pixels by which its quads are blurred over their edges.</summary>
    public float Blur { get; init; }

    public List<DrawRun> Runs => runs;
    /// <summary>Four corners for each quad, in the order of the runs.</summary>
    public Vertex[] Vertices => sorted;
    public int Quads => quads;

    public void Begin(Point window)
    {
        runs.Clear();
        covered.Clear();
        clips.Clear();
        quads = 0;
        cells = new Vector2(Coverage.Cells) / new Vector2(window.X, window.Y);
        SetClip(new Rectangle(0, 0, window.X, window.Y));
    }

    /// <summary>All that follows ends at this rectangle of the window, until <see cref="PopClip"/>. False: nothing of it is left.</summary>
    public bool PushClip(Rectangle window)
    {
        clips.Push(clip);
        SetClip(Rectangle.Intersect(clip, window));
        return clip is { Width: > 0, Height: > 0 };
    }

    public void PopClip() => SetClip(clips.Pop());

    void SetClip(Rectangle to)
    {
        clip = to;
        (left, top, right, bottom) = (to.Left, to.Top, to.Right, to.Bottom);
    }

    /// <summary>A sprite in its own size and place.</summary>
    public void Add(Sprite sprite, in Affine toWindow, Color color) => Add(sprite, toWindow, sprite.Place, sprite.Uv, color);

    /// <summary>A part of a sprite on a rectangle of the node, without what is empty of it.</summary>
    public void Add(Sprite sprite, in Affine toWindow, in Area place, in Area uv, Color color)
    {
        var kept = sprite.Kept;
        if (kept == sprite.Uv)
        {
            Add(sprite.Page, toWindow, place, uv, color);
            return;
        }
        var part = new Area(MathF.Max(uv.Left, kept.Left), MathF.Min(uv.Bottom, kept.Bottom), MathF.Min(uv.Right, kept.Right),
            MathF.Max(uv.Top, kept.Top));
        if (part.Right < part.Left || part.Bottom < part.Top) return;
        // A middle that is all stretched out of one line of pixels has no size on the page.
        float across = uv.Width == 0 ? 0 : place.Width / uv.Width, up = uv.Height == 0 ? 0 : place.Height / uv.Height;
        Add(sprite.Page, toWindow, new(
            place.Left + (part.Left - uv.Left) * across, place.Bottom + (part.Bottom - uv.Bottom) * up,
            place.Right + (part.Right - uv.Right) * across, place.Top + (part.Top - uv.Top) * up), part, color);
    }

    /// <summary>A part of a page (y down there) on a rectangle of the node (y up there).</summary>
    public void Add(int page, in Affine toWindow, in Area place, in Area uv, Color color)
    {
        var corner = toWindow.Map(new(place.Left, place.Top));
        var across = new Vector2(toWindow.A, toWindow.B) * (place.Right - place.Left);
        var down = new Vector2(toWindow.C, toWindow.D) * (place.Bottom - place.Top);
        AddCorners(page,
            new(corner, color, new(uv.Left, uv.Top)), new(corner + across, color, new(uv.Right, uv.Top)),
            new(corner + down, color, new(uv.Left, uv.Bottom)), new(corner + across + down, color, new(uv.Right, uv.Bottom)));
    }

    /// <summary>Any four corners: upper left, upper right, lower left, lower right. What would not be seen is left out.</summary>
    public void AddCorners(int page, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        Vector2 least = Vector2.Min(Vector2.Min(a.Position, b.Position), Vector2.Min(c.Position, d.Position));
        Vector2 most = Vector2.Max(Vector2.Max(a.Position, b.Position), Vector2.Max(c.Position, d.Position));
        if (a.Color.PackedValue == 0 && d.Color.PackedValue == 0 || most.X <= left || least.X >= right || most.Y <= top
            || least.Y >= bottom) return;

        if (quads == runOf.Length)
        {
            Array.Resize(ref runOf, quads * 2);
            Array.Resize(ref added, quads * 8);
        }
        runOf[quads] = FindRun(page, new Coverage.Spot((least - new Vector2(Blur)) * cells, (most + new Vector2(Blur)) * cells));
        var corners = added.AsSpan(quads++ * 4, 4);
        (corners[0], corners[1], corners[2], corners[3]) = (a, b, c, d);
    }

    /// <summary>The run that the quad can join without passing anything that it overlaps.</summary>
    ushort FindRun(int page, in Coverage.Spot spot)
    {
        const int farthest = 8;
        for (int i = runs.Count - 1, end = Math.Max(0, runs.Count - farthest); i >= end; i--)
        {
            var run = runs[i];
            ref var under = ref CollectionsMarshal.AsSpan(covered)[i];
            if (run.Page == page && run.Clip == clip)
            {
                under.Add(spot);
                runs[i] = run with { Quads = run.Quads + 1 };
                return (ushort)i;
            }
            if (under.Overlaps(spot)) break;
        }
        runs.Add(new DrawRun(page, clip, 0, 1));
        covered.Add(default);
        CollectionsMarshal.AsSpan(covered)[^1].Add(spot);
        return (ushort)(runs.Count - 1);
    }

    /// <summary>Adds a page that is as large as the window wherever another list has something, roughly.</summary>
    public void AddWhere(DrawList other, int page, Color color)
    {
        const float cell = 1f / Coverage.Cells;
        var window = new Affine(Coverage.Cells / cells.X, 0, 0, Coverage.Cells / cells.Y, 0, 0);
        Coverage where = default;
        foreach (ref readonly var run in CollectionsMarshal.AsSpan(other.covered)) where.Add(run);
        for (int y = 0; y < Coverage.Cells; y++)
            for (ulong row = where[y]; row != 0;)
            {
                int from = (int)ulong.TrailingZeroCount(row), to = from + (int)ulong.TrailingZeroCount(~(row >> from));
                var part = new Area(from * cell, y * cell, to * cell, (y + 1) * cell);
                Add(page, window, part, part, color);
                row = to == Coverage.Cells ? 0 : row >> to << to;
            }
    }

    /// <summary>Brings the quads of each run together.</summary>
    public void End()
    {
        if (sorted.Length < added.Length) sorted = new Vertex[added.Length];
        if (next.Length < runs.Count) next = new int[runs.Count * 2];
        for (int i = 0, first = 0; i < runs.Count; i++)
        {
            next[i] = first;
            runs[i] = runs[i] with { FirstQuad = first };
            first += runs[i].Quads;
        }
        for (int quad = 0; quad < quads; quad++) added.AsSpan(quad * 4, 4).CopyTo(sorted.AsSpan(next[runOf[quad]]++ * 4));
    }
}

/// <summary>Roughly where the quads of a run lie: a grid over the window, one bit a cell.</summary>
[InlineArray(Cells)]
struct Coverage
{
    public const int Cells = 64;

    ulong row;

    /// <summary>The cells that a quad touches.</summary>
    public readonly struct Spot(Vector2 least, Vector2 most)
    {
        public readonly int Top = Cell(least.Y), Bottom = Cell(most.Y);
        public readonly ulong Columns = ulong.MaxValue << Cell(least.X) & ulong.MaxValue >> (Cells - 1 - Cell(most.X));

        static int Cell(float at) => (int)Math.Clamp(at, 0, Cells - 1);
    }

    public void Add(in Spot spot)
    {
        for (int y = spot.Top; y <= spot.Bottom; y++) this[y] |= spot.Columns;
    }

    public void Add(in Coverage other)
    {
        for (int y = 0; y < Cells; y++) this[y] |= other[y];
    }

    public readonly bool Overlaps(in Spot spot)
    {
        for (int y = spot.Top; y <= spot.Bottom; y++) if ((this[y] & spot.Columns) != 0) return true;
        return false;
    }
}
