namespace Varnholt;

/// <summary>Where the game's messages go. Every failure that the framework catches ends in <see cref="Error"/>.</summary>
static class LogPrinter
{
    public static void Info(object? msg) => Log.Info(msg);
    public static void Warning(object? msg) => Log.Warning(msg);
    public static void Error(object? msg) => Log.Error(msg);
}
