using Varnholt.Player;

namespace Varnholt.Tests.App;

public class SpeakerTests
{
    [Fact]
    public void The_game_goes_on_when_more_sounds_begin_than_the_device_has_room_for() => Assert.Equal(0, CrowdOfSounds.Try());

    [Fact]
    public void Who_switches_the_headset_on_after_the_game_hears_it() => Assert.True(LateSoundDevice.IsHeard());
}
