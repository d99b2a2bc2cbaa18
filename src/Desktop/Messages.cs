namespace Varnholt.Desktop;

/// <summary>
/// To whoever has started the program, written beside the game: a terminal in which somebody marks text and a pipe that nobody
/// reads let a writer wait without end, and a file on a full disk refuses him.
/// </summary>
static class Messages
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);
    static readonly Lock order = new();
    static Task written = Task.CompletedTask;

    public static void Write(string message)
    {
        lock (order) written = written.ContinueWith(_ => WriteNow(message), TaskScheduler.Default);
    }

    static void WriteNow(string message)
    {
        try { Console.Error.WriteLine(message); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }      // the latter if there is nobody at all
    }

    /// <summary>Before the program ends: its last words are the most important ones.</summary>
    public static void Finish() => written.Wait(patience);
}
