using System.Runtime.InteropServices;

namespace Varnholt.Engine;

/// <summary>A corner as the graphics card takes it: pixels from the window's upper left, colour with its alpha multiplied in, place on the page.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector2 Position;
    public Color Color;
    public Vector2 Uv;
}

/// <summary>Quads in a row that share a page and a clipping rectangle: one draw.</summary>
public readonly record struct DrawRun(int Page, Rectangle Clip, int FirstQuad, int Quads);

/// <summary>A flat list of quads in drawing order. Its arrays are kept from frame to frame.</summary>
public sealed class DrawList
{
    readonly List<DrawRun> runs = [];
    readonly Stack<Rectangle> clips = new();
    Vertex[] vertices = new Vertex[4096];
    int quads, runStart, page = -1;
    Rectangle clip;
    float left, top, right, bottom;

    public List<DrawRun> Runs => runs;
    public Vertex[] Vertices => vertices;
    public int Quads => quads;

    public void Begin(Point window)
    {
        runs.Clear();
        clips.Clear();
        (quads, runStart, page) = (0, 0, -1);
        SetClip(new Rectangle(0, 0, window.X, window.Y));
    }

    public void End() => CloseRun();

    /// <summary>All that follows ends at this rectangle of the window, until <see cref="PopClip"/>. False: nothing of it is left.</summary>
    public bool PushClip(Rectangle window)
    {
        CloseRun();
        clips.Push(clip);
        SetClip(Rectangle.Intersect(clip, window));
        return clip is { Width: > 0, Height: > 0 };
    }

    public void PopClip()
    {
        CloseRun();
        SetClip(clips.Pop());
    }

    void SetClip(Rectangle to)
    {
        clip = to;
        (left, top, right, bottom) = (to.Left, to.Top, to.Right, to.Bottom);
    }

    /// <summary>A sprite in its own size and place.</summary>
    public void Add(Sprite sprite, in Affine toWindow, Color color) => Add(sprite.Page, toWindow, sprite.Place, sprite.Uv, color);

    /// <summary>A part of a page (y down there) on a rectangle of the node (y up there). What would not be seen is left out.</summary>
    public void Add(int page, in Affine toWindow, in Area place, in Area uv, Color color)
    {
        var corner = toWindow.Map(new(place.Left, place.Top));
        var across = new Vector2(toWindow.A, toWindow.B) * (place.Right - place.Left);
        var down = new Vector2(toWindow.C, toWindow.D) * (place.Bottom - place.Top);
        if (corner.X + MathF.Max(across.X, 0) + MathF.Max(down.X, 0) <= left || corner.X + MathF.Min(across.X, 0) + MathF.Min(down.X, 0) >= right
            || corner.Y + MathF.Max(across.Y, 0) + MathF.Max(down.Y, 0) <= top || corner.Y + MathF.Min(across.Y, 0) + MathF.Min(down.Y, 0) >= bottom) return;

        var v = Next(page);
        (v[0].Position, v[0].Uv, v[0].Color) = (corner, new(uv.Left, uv.Top), color);
        (v[1].Position, v[1].Uv, v[1].Color) = (corner + across, new(uv.Right, uv.Top), color);
        (v[2].Position, v[2].Uv, v[2].Color) = (corner + down, new(uv.Left, uv.Bottom), color);
        (v[3].Position, v[3].Uv, v[3].Color) = (corner + across + down, new(uv.Right, uv.Bottom), color);
    }

    /// <summary>
    /// Room for four corners of one quad, to be filled by the caller: upper left, upper right, lower left, lower right.
    /// For what is no parallelogram, as a face of a thrown die.
    /// </summary>
    public Span<Vertex> Next(int page)
    {
        if (page != this.page) { CloseRun(); this.page = page; }
        if (quads * 4 + 4 > vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quads++ * 4, 4);
    }

    void CloseRun()
    {
        if (quads > runStart) runs.Add(new DrawRun(page, clip, runStart, quads - runStart));
        runStart = quads;
    }
}
