namespace Varnholt.Tests.Interface;

public class AudioTests
{
    [Fact]
    public void A_loop_sounds_once_until_it_or_all_sound_is_switched_off()
    {
        using var farm = new PlayedFarm();
        var player = farm.Scene.GetComponent<AudioPlayerViewComponent>();
        int Loops() => farm.Game.Stage.Sounds.Voices.Count(voice => voice is { Key: "s_crow", Ended: false });

        player.PlayLoopSound("s_crow");
        player.PlayLoopSound("s_crow");
        farm.Wait(30);
        Assert.Equal(1, Loops());
        player.StopLoopSound("s_crow");
        Assert.Equal(0, Loops());

        player.Mute();
        player.PlayLoopSound("s_crow");
        Assert.Equal(0, Loops());
        player.UnMute();
        player.PlayLoopSound("s_crow");
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        farm.Click(UIHelper.Visible<UISetting>()!.View.E_SoundSettingToggle);
        Assert.Equal(0, Loops());
    }
}
