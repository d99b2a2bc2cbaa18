namespace Varnholt.Engine;

/// <summary>Where messages go; the program writes them out, a test may listen.</summary>
public static class Log
{
    public static Action<string, string> Output { get; set; } = (level, message) => Console.Error.WriteLine($"{level}: {message}");
    public static void Info(object? what) => Output("info", $"{what}");
    public static void Warning(object? what) => Output("warning", $"{what}");
    public static void Error(object? what)
    {
        Errors++;
        Output("error", $"{what}");
    }

    /// <summary>How many there have been, for those who want to know whether something went well.</summary>
    public static int Errors { get; private set; }
}
