using System.ComponentModel;
using System.Diagnostics;

namespace Varnholt.Bench;

/// <summary>
/// On Linux a window also opens where there is no screen. Nothing ever takes its frames then: they seem to cost no time, and
/// the driver keeps them in memory until there is too much of it. Nobody plays like that, so it is not what is measured.
/// </summary>
static class Screen
{
    static bool Has(string name) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));

    public static bool IsMissing => OperatingSystem.IsLinux() && !Has("DISPLAY") && !Has("WAYLAND_DISPLAY");

    /// <summary>Measures on a virtual screen instead, a large one: windows open in the size that suits it.</summary>
    public static int Borrow(string[] arguments)
    {
        try
        {
            using var run = Process.Start("xvfb-run",
                ["--auto-servernum", "--server-args=-screen 0 3840x2160x24", "dotnet", "exec", typeof(Screen).Assembly.Location,
                .. arguments]);
            run.WaitForExit();
            return run.ExitCode;
        }
        catch (Win32Exception)
        {
            Console.Error.WriteLine("Windows are measured, and there is no screen for them: install xvfb, which has a virtual one.");
            return 1;
        }
    }
}
