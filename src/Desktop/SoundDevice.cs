using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

/// <summary>
/// Headphones are pulled out, a sound server starts anew: OpenAL, the library below MonoGame, then ends all that plays and
/// stays silent for good, unless it is told to open a device again. MonoGame does not pass that on, and where it finds none at
/// first it never looks again.
/// </summary>
static class SoundDevice
{
    const int Connected = 0x313;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    [DllImport("openal")] static extern unsafe nint alcOpenDevice(byte* name);
    [DllImport("openal")] static extern byte alcCloseDevice(nint device);
    [DllImport("openal")] static extern nint alcGetCurrentContext();
    [DllImport("openal")] static extern nint alcGetContextsDevice(nint context);
    [DllImport("openal")] static extern void alcGetIntegerv(nint device, int what, int count, ref int value);
    [DllImport("openal")]
    static extern unsafe delegate* unmanaged[Cdecl]<nint, byte*, int*, byte> alcGetProcAddress(nint device, byte* name);

    [DllImport("libasound.so.2")] static extern unsafe int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<void> handler);

    static nint Current => alcGetContextsDevice(alcGetCurrentContext());

    public static bool IsThere
    {
        get
        {
            int connected = 1;      // stays so where the question isn't understood
            alcGetIntegerv(Current, Connected, 1, ref connected);
            return connected != 0;
        }
    }

    /// <summary>Ends when there is one: a headset is often switched on after the game.</summary>
    public static async Task Arrival()
    {
        if (CanOpen()) return;
        LogPrinter.Info("there is no sound device: the game plays silently until there is one");
        Hush();
        do await Task.Delay(patience);
        while (!CanOpen());
    }

    /// <summary>With each try in vain the sound library of Linux would write the same eight lines to the terminal.</summary>
    static unsafe void Hush()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = snd_lib_error_set_handler(&Ignore); }
        catch (DllNotFoundException) { }      // then nobody complains
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])] static void Ignore() { }

    static unsafe bool CanOpen()
    {
        nint device = alcOpenDevice(null);
        return device != 0 && alcCloseDevice(device) != 0;
    }

    /// <summary>Ends when there is one again, the same or another.</summary>
    public static async Task Return()
    {
        while (!OpenAgain()) await Task.Delay(patience);
    }

    /// <summary>Whichever device the system prefers now.</summary>
    static unsafe bool OpenAgain()
    {
        fixed (byte* name = "alcReopenDeviceSOFT"u8)
        {
            var open = alcGetProcAddress(Current, name);
            return open != null && open(Current, null, null) != 0;
        }
    }
}
