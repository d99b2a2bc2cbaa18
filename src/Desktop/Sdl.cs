using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

/// <summary>
/// The few calls to SDL, the library below MonoGame, that MonoGame does not pass on. Its own mouse and keyboard only tell
/// how things stand when asked: a click that is shorter than a frame would be lost.
/// </summary>
static unsafe class Sdl
{
    public const uint Window = 0x200, KeyDown = 0x300, TextInput = 0x303, MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;

    /// <summary>The parts of SDL's event record that we read; which of them count depends on the kind.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    public struct Event
    {
        [FieldOffset(0)] public uint Kind;
        [FieldOffset(12)] public byte WindowEvent;
        [FieldOffset(12)] public fixed byte Text[32];
        [FieldOffset(13)] public byte Repeat;
        [FieldOffset(16)] public byte Button;
        [FieldOffset(20)] public int Key;
        [FieldOffset(20)] public int X;
        [FieldOffset(24)] public int Y;
        [FieldOffset(32)] public float WheelTurn;
        [FieldOffset(36)] public int WheelAtX;
        [FieldOffset(40)] public int WheelAtY;
    }

    [DllImport("SDL2")] static extern void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<void*, Event*, int> watch, void* data);
    [DllImport("SDL2")] static extern void SDL_DelEventWatch(delegate* unmanaged[Cdecl]<void*, Event*, int> watch, void* data);
    [DllImport("SDL2")] static extern byte* SDL_GetKeyName(int key);
    [DllImport("SDL2")] static extern uint SDL_GetWindowFlags(nint window);
    [DllImport("SDL2")] static extern void SDL_RestoreWindow(nint window);
    [DllImport("SDL2")] static extern void SDL_RaiseWindow(nint window);
    [DllImport("SDL2")] static extern int SDL_ShowSimpleMessageBox(uint flags, byte* title, byte* message, nint window);

    [DllImport("SDL2")] static extern int SDL_GetCurrentDisplayMode(int display, out DisplayMode mode);

    [StructLayout(LayoutKind.Sequential)]
    struct DisplayMode { public uint Format; public int Width, Height, Rate; public nint More; }

    static Action<Event>? listener;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, static (library, _, _) =>
        library != "SDL2" ? 0 : NativeLibrary.Load(OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(GameTime).Assembly, null));

    /// <summary>Hears every event in the order in which it happened, on the thread that asks the system for them.</summary>
    public static void Listen(Action<Event> to)
    {
        listener = to;
        SDL_AddEventWatch(&Hear, null);
    }

    public static void StopListening()
    {
        SDL_DelEventWatch(&Hear, null);
        listener = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(void* data, Event* what)
    {
        try { listener?.Invoke(*what); }
        catch (Exception e) { Log.Error(e); }      // must not cross into foreign code
        return 1;
    }

    /// <summary>How often a second the screen shows a new picture; 60 if it does not say.</summary>
    public static int PicturesPerSecond => SDL_GetCurrentDisplayMode(0, out var mode) == 0 && mode.Rate > 20 ? mode.Rate : 60;

    public static string KeyName(int key) => Marshal.PtrToStringUTF8((nint)SDL_GetKeyName(key)) ?? "";

    public static bool IsMinimised(nint window) => (SDL_GetWindowFlags(window) & 0x40) != 0;

    /// <summary>Brings a window before the player, wherever it is.</summary>
    public static void Show(nint window)
    {
        if (IsMinimised(window)) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    /// <summary>Waits until the player has closed it.</summary>
    public static void ShowError(string title, string message)
    {
        fixed (byte* t = System.Text.Encoding.UTF8.GetBytes(title + '\0'), m = System.Text.Encoding.UTF8.GetBytes(message + '\0'))
            SDL_ShowSimpleMessageBox(0x10, t, m, 0);
    }
}
