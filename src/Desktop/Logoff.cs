using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

/// <summary>
/// Under X11 a log-off breaks the connection to the screen, and the library there ends the program at once, without a signal.
/// This is the last moment in which the game can still be saved.
/// </summary>
static unsafe class Logoff
{
    [DllImport("libX11.so.6")] static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    static Action? last;

    public static void Do(Action action)
    {
        if (!OperatingSystem.IsLinux()) return;
        last = action;
        try { XSetIOErrorHandler(&Broken); }
        catch (DllNotFoundException) { }      // no X11, so none that could break
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Broken(nint display)
    {
        try { last?.Invoke(); }
        catch (Exception e) { Log.Error(e); }
        return 0;
    }
}
