namespace Varnholt.Engine;

/// <summary>The list of all sprites and of the pages they lie on: one for tall windows, one of half the size.</summary>
public sealed record Atlas(IReadOnlyList<AtlasPage> Pages, IReadOnlyList<Sprite> Sprites)
{
    /// <summary>Changes with the layout of this list or of the pages, so that an old build is told from a broken one.</summary>
    const int Format = 0x02484156;

    public static string File(string folder, bool half) => Path.Combine(folder, "pictures", half ? "half.atlas" : "full.atlas");

    public static Atlas Read(string file)
    {
        using var reader = new BinaryReader(new MemoryStream(System.IO.File.ReadAllBytes(file)));
        if (reader.ReadInt32() != Format) throw new InvalidDataException($"{file} was built by another version: build the project again");
        string folder = Path.GetDirectoryName(file)!;
        var pages = new AtlasPage[reader.ReadInt32()];
        for (int i = 0; i < pages.Length; i++)
            pages[i] = new AtlasPage { File = Path.Combine(folder, reader.ReadString()), Width = reader.ReadInt32(),
                Height = reader.ReadInt32() };
        var sprites = new Sprite[reader.ReadInt32()];
        for (int i = 0; i < sprites.Length; i++)
            sprites[i] = new Sprite { Key = reader.ReadString(), Page = reader.ReadInt32(), Uv = ReadArea(reader), Kept = ReadArea(reader),
                Place = ReadArea(reader), Slice = ReadArea(reader) };
        return new Atlas(pages, sprites);
    }

    public void Write(Stream file)
    {
        using var writer = new BinaryWriter(file);
        writer.Write(Format);
        writer.Write(Pages.Count);
        foreach (var page in Pages)
        {
            writer.Write(Path.GetFileName(page.File));
            writer.Write(page.Width);
            writer.Write(page.Height);
        }
        writer.Write(Sprites.Count);
        foreach (var sprite in Sprites)
        {
            writer.Write(sprite.Key);
            writer.Write(sprite.Page);
            foreach (var area in (ReadOnlySpan<Area>)[sprite.Uv, sprite.Kept, sprite.Place, sprite.Slice])
                foreach (float side in (ReadOnlySpan<float>)[area.Left, area.Bottom, area.Right, area.Top]) writer.Write(side);
        }
    }

    static Area ReadArea(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
}
