using Microsoft.Xna.Framework.Graphics;

namespace Varnholt.Desktop;

/// <summary>The textures behind the numbers of pages: those of the sprites, and those that letters are painted on.</summary>
sealed class Pages : IDisposable
{
    readonly GraphicsDevice device;
    readonly Texture2D nothing;
    readonly List<Texture2D> letters = [];

    public Pages(GraphicsDevice device)
    {
        this.device = device;
        nothing = new Texture2D(device, 1, 1);
        nothing.SetData([Color.Transparent]);
    }

    /// <summary>Grows when a page has arrived.</summary>
    public int Version { get; private set; }

    public Texture2D this[int page] => page >= GlyphPages.FirstPage ? letters[page - GlyphPages.FirstPage] : nothing;

    /// <summary>Copies the letters that were painted since the last frame.</summary>
    public void Update(GlyphPages glyphs)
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

    public void Dispose()
    {
        nothing.Dispose();
        foreach (var page in letters) page.Dispose();
    }
}
