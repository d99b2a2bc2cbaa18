namespace Varnholt.Engine.Tests;

public sealed class AtlasTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("atlas").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_page_gives_back_the_pixels_it_was_made_of_with_their_rim_repeated_around_them()
    {
        const int Width = 40, Height = 30, gap = AtlasPage.Gap;
        byte[] one = Noise(7 * 5, 1), other = Noise(3 * 9, 2);
        string file = Path.Combine(folder, "a.page");
        using (var stream = File.Create(file))
        {
            AtlasPage.Write(stream, gap, gap, 7, 5, AtlasPage.Pack(one, 7));
            AtlasPage.Write(stream, 24, 12, 3, 9, AtlasPage.Pack(other, 3));
        }

        byte[] page = new AtlasPage { File = file, Width = Width, Height = Height }.Read();

        uint At(byte[] pixels, int width, int x, int y) => BitConverter.ToUInt32(pixels, (y * width + x) * 4);
        foreach (var (sprite, left, top, w, h) in new[] { (one, gap, gap, 7, 5), (other, 24, 12, 3, 9) })
            for (int y = -gap; y < h + gap; y++)
                for (int x = -gap; x < w + gap; x++)
                    Assert.Equal(At(sprite, w, Math.Clamp(x, 0, w - 1), Math.Clamp(y, 0, h - 1)), At(page, Width, left + x, top + y));
        Assert.Equal(0u, At(page, Width, 18, 5));
    }

    [Fact]
    public void A_game_can_still_read_the_pages_that_a_build_has_removed_meanwhile()
    {
        string file = Path.Combine(folder, "a.page");
        byte[] pixels = Noise(7 * 5, 1);
        using (var stream = File.Create(file)) AtlasPage.Write(stream, AtlasPage.Gap, AtlasPage.Gap, 7, 5, AtlasPage.Pack(pixels, 7));
        var page = new AtlasPage { File = file, Width = 16, Height = 16 };
        using var held = page.Hold();

        File.Delete(file);

        Assert.Equal(pixels[..4], page.Read().AsSpan((AtlasPage.Gap * 16 + AtlasPage.Gap) * 4, 4).ToArray());
    }

    [Fact]
    public void The_list_of_sprites_is_read_as_it_was_written_and_an_older_layout_says_what_to_do()
    {
        var sprite = new Sprite { Key = "麦田", Page = 0, Uv = new(0, .5f, .25f, 0), Kept = new(0, .4f, .25f, .1f),
            Place = new(-3, -4, 5, 6), Slice = new(1, 2, 3, 4) };
        string file = Path.Combine(folder, "full.atlas");
        using (var stream = File.Create(file))
            new Atlas([new AtlasPage { File = "elsewhere/a.page", Width = 64, Height = 32 }], [sprite]).Write(stream);

        var read = Atlas.Read(file);

        Assert.Equal((Path.Combine(folder, "a.page"), 64, 32), (read.Pages[0].File, read.Pages[0].Width, read.Pages[0].Height));
        var found = Assert.Single(read.Sprites);
        Assert.Equal((sprite.Key, sprite.Uv, sprite.Kept, sprite.Place, sprite.Slice),
            (found.Key, found.Uv, found.Kept, found.Place, found.Slice));

        File.WriteAllBytes(file, new byte[8]);
        Assert.Contains("build the project again", Assert.Throws<InvalidDataException>(() => Atlas.Read(file)).Message);
    }

    static byte[] Noise(int pixels, int seed)
    {
        byte[] noise = new byte[pixels * 4];
        new Random(seed).NextBytes(noise);
        return noise;
    }
}
