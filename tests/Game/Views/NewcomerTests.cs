using Varnholt.Player;

namespace Varnholt.Tests;

public class NewcomerTests
{
    [Fact]
    public void Whoever_has_never_seen_the_game_gets_on_by_pressing_what_is_shown()
    {
        using var hour = new FirstHour(TestContent.Assets, seed: 7);
        string? trouble = hour.Play(h => h.Quest >= 6, minutes: 12);
        Assert.True(trouble == null, trouble);
        Assert.Empty(hour.Player.Complaints);
    }
}
