namespace Varnholt.Tests.Framework;

public class MultiMapTests
{
    [Fact]
    public void A_key_is_there_as_long_as_it_has_values()
    {
        var beds = new MultiMap<string, string>();
        foreach (var (crop, bed) in new[] { ("wheat", "south"), ("carrot", "north"), ("wheat", "south") }) beds.Add(crop, bed);
        Assert.Equal(["carrot", "wheat"], beds.Keys);
        Assert.Equal(("north", null), (beds.GetOne("carrot"), beds.GetOne("corn")));
        Assert.Equal(["south", "south"], beds.GetAll("wheat"));
        Assert.Empty(beds["corn"]);
        Assert.True(beds.Remove("wheat", "south") && beds.Contains("wheat", "south") && beds.Remove("wheat", "south"));
        Assert.False(beds.Remove("wheat", "south"));
        Assert.Equal(["carrot"], beds.Keys);

        var kinds = new UnOrderMultiMapSet<string, string>();
        foreach (var (crop, bed) in new[] { ("wheat", "south"), ("wheat", "south"), ("wheat", "north"),
            ("carrot", "north") }) kinds.Add(crop, bed);
        Assert.Equal(3, kinds.Count);
        Assert.True(kinds.Remove("carrot", "north") && kinds.Remove("wheat", "north"));
        Assert.True(kinds.Remove("wheat", "south"));
        Assert.Empty(kinds);
        Assert.Empty(kinds["wheat"]);
    }
}
