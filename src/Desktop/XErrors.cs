using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

/// <summary>What the library of X11 would end the program for, at once and without a word.</summary>
static unsafe class XErrors
{
    [DllImport("libX11.so.6")] static extern nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
    [DllImport("libX11.so.6")] static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    static Action? last;

    /// <summary>The screen refuses something: whoever has asked for it notices, and says so if it matters.</summary>
    public static void Survive()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { XSetErrorHandler(&Refused); }
        catch (DllNotFoundException) { }      // no X11, so nothing that could refuse
    }

    /// <summary>A log-off breaks the connection to the screen: this is the last moment in which the game can still be saved.</summary>
    public static void BeforeLogoff(Action action)
    {
        if (!OperatingSystem.IsLinux()) return;
        last = action;
        try { XSetIOErrorHandler(&Broken); }
        catch (DllNotFoundException) { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Refused(nint display, nint error) => 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Broken(nint display)
    {
        try { last?.Invoke(); }
        catch (Exception e) { LogPrinter.Error(e); }
        return 0;
    }
}
