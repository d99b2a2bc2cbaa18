namespace Varnholt.Tests.Basics;

public sealed class PageTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Each_picture_has_its_place_on_a_page_for_itself(bool half)
    {
        var atlas = Atlas.Read(Atlas.File(AssetStore.FindFolder(), half));
        foreach (var there in atlas.Sprites.GroupBy(sprite => sprite.Page))
        {
            var page = atlas.Pages[there.Key];
            var taken = there.DistinctBy(sprite => sprite.Uv).Select(sprite => (sprite.Key, Place: Taken(sprite, page))).ToList();
            foreach (var (key, place) in taken)
            {
                Assert.True(new Rectangle(0, 0, page.Width, page.Height).Contains(place), $"{key} reaches beyond its page");
                Assert.True(place.X % 4 == 0 && place.Y % 4 == 0, $"{key} mixes with its neighbours in a quarter of its size");
                Assert.All(taken, other => Assert.True(other.Key == key || !other.Place.Intersects(place), $"{key} lies on {other.Key}"));
            }
        }
    }

    /// <summary>What is empty round a picture is not on its page. A line of it stays: else fruits would end in straight edges.</summary>
    [Fact]
    public void No_picture_is_cut_where_it_has_colours()
    {
        var atlas = Atlas.Read(Atlas.File(AssetStore.FindFolder(), half: true));
        int number = TestContent.Assets.Sprite("crop_tomato_7").Page;
        var page = atlas.Pages[number];
        byte[] pixels = page.Read();
        bool Empty(int left, int top, int width, int height) =>
            !Enumerable.Range(top, height).Any(line => pixels.AsSpan((line * page.Width + left) * 4, width * 4).ContainsAnyExcept((byte)0));

        var cut = atlas.Sprites.Where(sprite => sprite.Page == number && sprite.Kept != sprite.Uv).ToList();
        Assert.NotEmpty(cut);
        Assert.All(cut, sprite =>
        {
            var (whole, kept) = (Pixels(sprite.Uv, page), Pixels(sprite.Kept, page));
            Assert.True(kept.Left <= whole.Left || Empty(kept.Left, kept.Top, 1, kept.Height), $"{sprite.Key} is cut on the left");
            Assert.True(kept.Right >= whole.Right || Empty(kept.Right - 1, kept.Top, 1, kept.Height), $"{sprite.Key} is cut on the right");
            Assert.True(kept.Top <= whole.Top || Empty(kept.Left, kept.Top, kept.Width, 1), $"{sprite.Key} is cut at the top");
            Assert.True(kept.Bottom >= whole.Bottom || Empty(kept.Left, kept.Bottom - 1, kept.Width, 1),
                $"{sprite.Key} is cut at the bottom");
        });
    }

    static Rectangle Pixels(Area uv, AtlasPage page)
    {
        int left = (int)MathF.Round(uv.Left * page.Width), top = (int)MathF.Round(uv.Top * page.Height);
        return new(left, top, (int)MathF.Round(uv.Right * page.Width) - left, (int)MathF.Round(uv.Bottom * page.Height) - top);
    }

    /// <summary>With the rim that keeps its neighbours out. Where a picture was cut it fades out over half of that.</summary>
    static Rectangle Taken(Sprite sprite, AtlasPage page)
    {
        var there = Pixels(sprite.Kept, page);
        if (sprite.Kept != sprite.Uv) there.Inflate(-AtlasPage.Gap / 2, -AtlasPage.Gap / 2);
        return new(there.X - AtlasPage.Gap, there.Y - AtlasPage.Gap, AtlasPage.Room(there.Width), AtlasPage.Room(there.Height));
    }
}
