using System.Diagnostics;

namespace Varnholt.Bench;

/// <summary>The game exists once in a process: those that are to run side by side each get one of their own.</summary>
static class NewProcess
{
    /// <summary>Lets this program do one thing, and returns what it prints.</summary>
    public static (int Status, string Output) Run(params string[] arguments)
    {
        using var run = Process.Start(new ProcessStartInfo("dotnet", ["exec", typeof(NewProcess).Assembly.Location, .. arguments]) { RedirectStandardOutput = true })!;
        string output = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        return (run.ExitCode, output);
    }
}
