namespace Varnholt.Engine;

/// <summary>Where messages go; the program writes them out, a test may listen.</summary>
public static class LogPrinter
{
    const int Kept = 100;

    /// <summary>What was said to one listener.</summary>
    sealed class Messages
    {
        public readonly Queue<string> Recent = [];
        public Action<string, string> Output = (level, message) => Console.Error.WriteLine($"{level}: {message}");
        public int Errors, Count;
    }

    static readonly Messages unheard = new();
    /// <summary>Goes along with the work that a listener starts on other threads, but not to a game that runs beside his.</summary>
    static readonly AsyncLocal<Messages?> heard = new();

    static Messages Now => heard.Value ?? unheard;

    /// <summary>From here on another game beside this one is not heard, even if nobody has set an output.</summary>
    public static void HearAlone() => heard.Value ??= new() { Output = unheard.Output };

    public static Action<string, string> Output { get => Now.Output; set => (heard.Value ??= new()).Output = value; }
    public static void Info(object? what) => Write("info", $"{what}");
    public static void Warning(object? what) => Write("warning", $"{what}");
    public static void Error(object? what)
    {
        Interlocked.Increment(ref Now.Errors);
        Write("error", $"{what}");
    }

    /// <summary>How many there have been, for those who want to know whether something went well.</summary>
    public static int Errors => Now.Errors;

    /// <summary>The last messages, the oldest first.</summary>
    public static string[] Recent { get { var now = Now; lock (now) return [.. now.Recent]; } }
    /// <summary>Grows with each message.</summary>
    public static int Count => Now.Count;

    static void Write(string level, string message)
    {
        var now = Now;
        lock (now)      // pictures and sounds are read on other threads
        {
            now.Count++;
            now.Recent.Enqueue($"{level}: {message}");
            if (now.Recent.Count > Kept) now.Recent.Dequeue();
        }
        now.Output(level, message);
    }
}
