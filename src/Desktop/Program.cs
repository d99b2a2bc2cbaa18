using System.Runtime.InteropServices;
using static Varnholt.Desktop.Language;

namespace Varnholt.Desktop;

static class Program
{
    static int Main(string[] words)
    {
        Options options;
        try
        {
            Choose(words);
            if (words.Any(word => word is "--help" or "-h"))
            {
                Console.WriteLine(Options.Help);
                return 0;
            }
            options = Options.Read(words);
        }
        catch (ArgumentException e)
        {
            Console.Error.WriteLine($"{e.Message}\n\n{Options.Help}");
            return 2;
        }

        LogPrinter.Output = static (level, message) => Messages.Write($"{level}: {message}");
        try { return Open(options); }
        catch (Exception e)
        {
            Fail(options, e);
            return 1;
        }
        finally { Messages.Finish(); }
    }

    static int Open(Options options)
    {
        if (options.IsPlayed && Start.CallsFirst()) return 0;
        Sdl.Prepare();
        XErrors.Survive();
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

    static void Fail(Options options, Exception e)
    {
        string what = Explain(e);
        Messages.Write(what == e.Message ? what : $"{what}\n\n{e}");
        if (options.Unattended) return;
        if (OperatingSystem.IsLinux()) Current = LanguageType.En;      // under X11 this box has no other letters
        try { Sdl.ShowError(GameInfo.Name, Explain(e)); }
        catch (Exception) { Messages.Write("There is no screen to show this message on."); }
    }

    static string Explain(Exception e) => e switch
    {
        Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException => Say(
            "Varnholt cannot draw on this computer: it needs a graphics driver with OpenGL 3 or later. On a computer without a screen, "
            + "start it with ./play.",
            "Varnholt 无法在这台电脑上显示画面：需要支持 OpenGL 3 或更高版本的显卡驱动。没有屏幕的电脑请用 ./play 启动。"),
        CannotStartException or ArgumentException => e.Message,
        DirectoryNotFoundException or InvalidDataException or DllNotFoundException => Say(
            $"Varnholt is not complete. Build it anew with 'dotnet build'.\n{e.Message}",
            "Varnholt 不完整，请用 dotnet build 重新构建。"),
        _ => Say($"Varnholt could not go on. Your farm is saved up to the last minute.\n{e.Message}", "Varnholt 无法继续运行。你的农场已保存到最后一分钟。"),
    };
}
