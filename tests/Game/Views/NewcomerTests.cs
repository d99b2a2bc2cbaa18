using Varnholt.Player;

namespace Varnholt.Tests;

public class NewcomerTests
{
    [Fact]
    public void Whoever_has_never_seen_the_game_gets_on_by_pressing_what_is_shown()
    {
        using var hour = new FirstHour(TestContent.Assets, seed: 7);
        Assert.Null(hour.Play(h => h.Quest >= 8, minutes: 8));
        Assert.Empty(hour.Player.Complaints);
    }
}
