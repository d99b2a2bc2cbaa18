namespace Varnholt.Engine;

/// <summary>Where messages go; the program writes them out, a test may listen.</summary>
public static class Log
{
    const int Kept = 100;

    static readonly Queue<string> recent = [];

    public static Action<string, string> Output { get; set; } = (level, message) => Console.Error.WriteLine($"{level}: {message}");
    public static void Info(object? what) => Write("info", $"{what}");
    public static void Warning(object? what) => Write("warning", $"{what}");
    public static void Error(object? what)
    {
        Errors++;
        Write("error", $"{what}");
    }

    /// <summary>How many there have been, for those who want to know whether something went well.</summary>
    public static int Errors { get; private set; }

    /// <summary>The last messages, the oldest first.</summary>
    public static string[] Recent { get { lock (recent) return [.. recent]; } }
    /// <summary>Grows with each message.</summary>
    public static int Count { get; private set; }

    static void Write(string level, string message)
    {
        lock (recent)      // pictures and sounds are read on other threads
        {
            Count++;
            recent.Enqueue($"{level}: {message}");
            if (recent.Count > Kept) recent.Dequeue();
        }
        Output(level, message);
    }
}
