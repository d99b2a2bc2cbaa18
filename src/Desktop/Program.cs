using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

static class Program
{
    static int Main(string[] words)
    {
        if (words is ["--help"])
        {
            Console.WriteLine(Options.Help);
            return 0;
        }
        Options options;
        try { options = Options.Read(words); }
        catch (ArgumentException e)
        {
            Console.Error.WriteLine($"{e.Message}\n\n{Options.Help}");
            return 2;
        }

        try
        {
            using var window = new Window(options);
            void End(PosixSignalContext signal)
            {
                signal.Cancel = true;      // the window ends the game and saves first
                window.Close();
            }
            using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
            using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
            using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
            window.Run();
            return window.Failed ? 1 : 0;
        }
        catch (Exception e)
        {
            Fail(options, e);
            return 1;
        }
    }

    static void Fail(Options options, Exception e)
    {
        string what = Explain(e);
        Console.Error.WriteLine(what == e.Message ? what : $"{what}\n\n{e}");
        if (options.Unattended) return;
        try { Sdl.ShowError("Varnholt", what); }
        catch (Exception) { Console.Error.WriteLine("There is no screen to show this message on."); }
    }

    static string Explain(Exception e) => e switch
    {
        Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException =>
            "Varnholt cannot draw on this computer: it needs a graphics driver with OpenGL 3 or later. On a computer without a screen, start it with ./play.",
        AlreadyOpenException or ArgumentException or DirectoryNotFoundException or InvalidDataException => e.Message,
        DllNotFoundException => $"Varnholt is not complete: a library is missing. Build it anew with 'dotnet build'.\n{e.Message}",
        _ => $"Varnholt could not go on. Your farm is saved up to the last minute.\n{e.Message}",
    };
}
