using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Varnholt.Desktop;

/// <summary>The textures behind the numbers of pages: those of the sprites, and those that letters are painted on.</summary>
sealed class Pages : IDisposable
{
    readonly GraphicsDevice device;
    Texture2D? nothing, plain;
    readonly List<Texture2D> letters = [];
    Texture2D?[] sprites = [];
    Texture2D?[]? coming;
    Action? whenChanged;
    PageLoader? loader;

    public Pages(GraphicsDevice device) => this.device = device;

    /// <summary>Grows when a page has arrived.</summary>
    public int Version { get; private set; }

    /// <summary>What has not arrived yet is not seen yet.</summary>
    public Texture2D this[int page] => page >= GlyphPages.FirstPage ? letters[page - GlyphPages.FirstPage] : page == DrawList.Plain ? Plain : sprites[page] ?? Nothing;

    Texture2D Nothing => nothing ??= Dot(Color.Transparent);
    Texture2D Plain => plain ??= Dot(Color.White);

    Texture2D Dot(Color color)
    {
        var dot = new Texture2D(device, 1, 1);
        dot.SetData([color]);
        return dot;
    }

    /// <summary>All pictures are there.</summary>
    public bool Complete => loader == null;

    /// <summary>The pages appear one by one, as they are ready.</summary>
    public void Load(PageLoader from)
    {
        sprites = new Texture2D?[from.Count];
        loader = from;
    }

    /// <summary>For those who cannot go on without them, or without the first one.</summary>
    public void Wait(bool forFirst = false)
    {
        while (!Complete && !(forFirst && sprites[0] != null))
        {
            Receive();
            Thread.Yield();
        }
    }

    /// <summary>Changes to pictures of another size, once all of them are ready.</summary>
    public void Change(IReadOnlyList<AtlasPage> pages, Action changed)
    {
        coming = new Texture2D?[pages.Count];
        whenChanged = changed;
        loader = new PageLoader(pages);
    }

    /// <summary>Before a frame is painted: takes over what was unpacked, but no more than a frame has time for.</summary>
    public void Receive()
    {
        if (loader == null) return;
        long start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start).TotalSeconds < .01 && loader.Take() is { } page) (coming ?? sprites)[page.Number] = Make(page);
        if (loader.Done) Finish();
    }

    /// <summary>After a frame is painted: copies its new letters.</summary>
    public void Copy(GlyphPages glyphs)
    {
        while (letters.Count < glyphs.Pages.Count) letters.Add(new Texture2D(device, GlyphPage.Size, GlyphPage.Size));
        for (int i = 0; i < glyphs.Pages.Count; i++)
        {
            var page = glyphs.Pages[i];
            int rows = page.ChangedTo - page.ChangedFrom;
            if (rows <= 0) continue;
            letters[i].SetData(0, new Rectangle(0, page.ChangedFrom, GlyphPage.Size, rows), page.Pixels, page.ChangedFrom * GlyphPage.Size, rows * GlyphPage.Size);
            page.Copied();
        }
    }

    void Finish()
    {
        loader = null;
        if (coming == null) return;
        foreach (var page in sprites) page?.Dispose();
        (sprites, coming) = (coming, null);
        whenChanged!();
    }

    Texture2D Make(LoadedPage page)
    {
        var texture = new Texture2D(device, page.Width, page.Height, true, SurfaceFormat.Color);
        for (int level = 0; level < page.Levels.Length; level++) texture.SetData(level, null, page.Levels[level], 0, page.Levels[level].Length);
        Version++;
        return texture;
    }

    public void Dispose()
    {
        nothing?.Dispose();
        plain?.Dispose();
        foreach (var page in letters) page.Dispose();
        foreach (var page in sprites.Concat(coming ?? [])) page?.Dispose();
    }
}
