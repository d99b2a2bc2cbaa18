using Microsoft.Xna.Framework.Audio;
using Varnholt.Desktop;

namespace Varnholt.Player;

/// <summary>More sounds at once than any device has room for.</summary>
static class CrowdOfSounds
{
    const int Sounds = 300, Frames = 40;

    /// <summary>In a process of its own, with a device that is there on every computer and heard on none. Returns its status.</summary>
    public static int Try()
    {
        Environment.SetEnvironmentVariable("ALSOFT_DRIVERS", "null");      // a new process inherits it
        return NewProcess.Run("crowd-of-sounds").Status;
    }

    public static void Play()
    {
        new SoundEffect(new byte[4], 44100, AudioChannels.Mono).Dispose();      // without a device nothing would be tried
        var stage = new Stage(AssetStore.Load(AssetStore.FindFolder(), half: true));
        using var speaker = new Speaker(stage.Sounds);
        for (int sound = 0; sound < Sounds; sound++) stage.Sounds.Play("s_tick", loops: true);
        for (int frame = 0; frame < Frames; frame++)
        {
            speaker.Update();
            Thread.Sleep(20);
        }
    }
}
