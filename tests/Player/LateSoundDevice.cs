using Varnholt.Desktop;

namespace Varnholt.Player;

/// <summary>A headset that is switched on when the game has long begun.</summary>
static class LateSoundDevice
{
    /// <summary>Frames without a device, of those that it may take to be found, and of those in which it is listened to.</summary>
    const int Without = 50, Patience = 1000, Listening = 50;
    /// <summary>Bytes before the first sound, or more.</summary>
    const int Header = 100;

    static string Heard(string folder) => Path.Combine(folder, "device", "heard.wav");

    /// <summary>
    /// In a process of its own, with a device that writes what is heard to a file: as long as that has no folder, there is no device.
    /// Tells whether anything was heard.
    /// </summary>
    public static bool IsHeard()
    {
        string folder = Directory.CreateTempSubdirectory("varnholt-sound").FullName, settings = Path.Combine(folder, "openal");
        File.WriteAllText(settings, $"[wave]\nfile = {Heard(folder)}\n");
        Environment.SetEnvironmentVariable("ALSOFT_CONF", settings);      // a new process inherits it
        Environment.SetEnvironmentVariable("ALSOFT_DRIVERS", "wave");
        NewProcess.Run("late-sound-device", folder);
        bool heard = File.Exists(Heard(folder)) && File.ReadAllBytes(Heard(folder)).Skip(Header).Any(static part => part != 0);
        Directory.Delete(folder, recursive: true);
        return heard;
    }

    public static void Play(string folder)
    {
        var stage = new Stage(AssetStore.Load(AssetStore.FindFolder(), half: true));
        using var speaker = new Speaker(stage.Sounds);
        stage.Sounds.Play("s_tick", loops: true);
        for (int frame = 0, there = 0; frame < Patience && there < Listening; frame++)
        {
            if (frame == Without) Directory.CreateDirectory(Path.GetDirectoryName(Heard(folder))!);
            speaker.Update();
            Thread.Sleep(20);
            if (File.Exists(Heard(folder))) there++;
        }
    }
}
