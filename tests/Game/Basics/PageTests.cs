namespace Varnholt.Tests;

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
            var taken = there.DistinctBy(sprite => sprite.Uv).Select(sprite => (sprite.Key, Place: Taken(sprite.Uv, page))).ToList();
            foreach (var (key, place) in taken)
            {
                Assert.True(new Rectangle(0, 0, page.Width, page.Height).Contains(place), $"{key} reaches beyond its page");
                Assert.True(place.X % 4 == 0 && place.Y % 4 == 0, $"{key} mixes with its neighbours in a quarter of its size");
                Assert.All(taken, other => Assert.True(other.Key == key || !other.Place.Intersects(place), $"{key} lies on {other.Key}"));
            }
        }
    }

    /// <summary>With the rim that keeps its neighbours out.</summary>
    static Rectangle Taken(Area uv, AtlasPage page)
    {
        int left = (int)MathF.Round(uv.Left * page.Width), top = (int)MathF.Round(uv.Top * page.Height);
        int width = (int)MathF.Round(uv.Width * page.Width), height = (int)MathF.Round((uv.Bottom - uv.Top) * page.Height);
        return new(left - AtlasPage.Gap, top - AtlasPage.Gap, AtlasPage.Room(width), AtlasPage.Room(height));
    }
}
