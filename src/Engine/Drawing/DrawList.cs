using System.Runtime.InteropServices;

namespace Varnholt.Engine;

/// <summary>A corner as the graphics card takes it: pixels from the window's upper left, colour with its alpha multiplied in, place on the page.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position;
    public Color Color;
    public Vector2 Uv;
}

/// <summary>Quads in a row that share a page and a clipping rectangle: one draw.</summary>
public readonly record struct DrawRun(int Page, Rectangle Clip, int FirstQuad, int Quads);

/// <summary>One frame as a flat list of quads in drawing order. Its arrays are kept from frame to frame.</summary>
public sealed class DrawList
{
    readonly List<DrawRun> runs = [];
    readonly Stack<Rectangle> clips = new();
    Vertex[] vertices = new Vertex[4096];
    int quads, runStart, page = -1;
    Rectangle clip;

    public IReadOnlyList<DrawRun> Runs => runs;
    public Vertex[] Vertices => vertices;
    public int Quads => quads;

    public void Begin(Point window)
    {
        runs.Clear();
        clips.Clear();
        (quads, runStart, page) = (0, 0, -1);
        clip = new Rectangle(0, 0, window.X, window.Y);
    }

    public void End() => CloseRun();

    /// <summary>All that follows ends at this rectangle of the window, until <see cref="PopClip"/>.</summary>
    public void PushClip(Rectangle window)
    {
        CloseRun();
        clips.Push(clip);
        clip = Rectangle.Intersect(clip, window);
    }

    public void PopClip()
    {
        CloseRun();
        clip = clips.Pop();
    }

    /// <summary>A sprite in its own size and place.</summary>
    public void Add(Sprite sprite, in Affine toWindow, Color color) => Add(sprite.Page, toWindow, sprite.Place, sprite.Uv, color);

    /// <summary>A part of a page (y down there) on a rectangle of the node (y up there).</summary>
    public void Add(int page, in Affine toWindow, in Area place, in Area uv, Color color)
    {
        if (page != this.page) { CloseRun(); this.page = page; }
        if (quads * 4 + 4 > vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        var v = vertices.AsSpan(quads++ * 4, 4);
        Set(ref v[0], toWindow.Map(new(place.Left, place.Top)), new(uv.Left, uv.Top), color);
        Set(ref v[1], toWindow.Map(new(place.Right, place.Top)), new(uv.Right, uv.Top), color);
        Set(ref v[2], toWindow.Map(new(place.Left, place.Bottom)), new(uv.Left, uv.Bottom), color);
        Set(ref v[3], toWindow.Map(new(place.Right, place.Bottom)), new(uv.Right, uv.Bottom), color);
    }

    static void Set(ref Vertex vertex, Vector2 at, Vector2 uv, Color color)
    {
        vertex.Position = new Vector3(at, 0);
        vertex.Uv = uv;
        vertex.Color = color;
    }

    void CloseRun()
    {
        if (quads > runStart && !clip.IsEmpty) runs.Add(new DrawRun(page, clip, runStart, quads - runStart));
        runStart = quads;
    }
}
