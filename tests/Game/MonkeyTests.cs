using Varnholt.Player;

namespace Varnholt.Tests;

public class MonkeyTests
{
    [Theory]
    [InlineData(null)]
    [InlineData("day12.data")]
    public void Whoever_presses_anything_at_any_moment_spoils_no_farm(string? farm)
    {
        var files = farm == null ? new() : SavedFarm.Store(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, farm)));
        Assert.Empty(Monkey.Play(TestContent.Assets, files, acts: 200, seed: 1));
    }
}
