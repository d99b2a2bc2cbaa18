using Microsoft.Win32.SafeHandles;
using Microsoft.Xna.Framework.Audio;

namespace Varnholt.Desktop;

/// <summary>
/// Music, or what else begins again at its end. It is read while it plays: as a whole the music would take more memory
/// than all pictures of the farm.
/// </summary>
sealed class Loop : IDisposable
{
    /// <summary>Seconds that are ready: the music goes on while the player drags the window or the disk wakes up.</summary>
    const int Ahead = 10;

    readonly Wave wave;
    readonly SafeFileHandle file;
    readonly byte[] second;
    Task<int> reading;

    public Loop(Voice voice)
    {
        wave = Wave.Open(voice.File);
        file = File.OpenHandle(voice.File);
        second = new byte[wave.BytesPerSecond];
        Sound = new DynamicSoundEffectInstance(wave.Rate, (AudioChannels)wave.Channels) { Pitch = Math.Clamp(voice.Pitch, -1, 1) };
        reading = Read(0);
    }

    public DynamicSoundEffectInstance Sound { get; }

    Task<int> Read(int from) => Task.Run(() => wave.ReadLoop(file, second, from));

    /// <summary>Once a frame.</summary>
    public void Feed()
    {
        if (!reading.IsCompleted || Sound.PendingBufferCount >= Ahead) return;
        int next = reading.GetAwaiter().GetResult();
        Sound.SubmitBuffer(second);
        reading = Read(next);
        if (Sound.State == SoundState.Stopped) Sound.Play();
    }

    public void Dispose()
    {
        Sound.Dispose();
        file.Dispose();
    }
}
