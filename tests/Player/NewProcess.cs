using System.Diagnostics;
using System.Reflection;

namespace Varnholt.Player;

/// <summary>Lets a program of this house do one thing in a process of its own.</summary>
static class NewProcess
{
    /// <summary>This program, and what it is to do.</summary>
    public static ProcessStartInfo Info(params string[] arguments) => Info(typeof(NewProcess).Assembly, arguments);

    static ProcessStartInfo Info(Assembly program, string[] arguments) =>
        new("dotnet", ["exec", program.Location, .. arguments]) { RedirectStandardOutput = true };

    /// <summary>Returns what it prints.</summary>
    public static (int Status, string Output) Run(Assembly program, params string[] arguments)
    {
        using var run = Process.Start(Info(program, arguments))!;
        string output = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        return (run.ExitCode, output);
    }

    public static (int Status, string Output) Run(params string[] arguments) => Run(typeof(NewProcess).Assembly, arguments);
}
