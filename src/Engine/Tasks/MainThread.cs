using System.Collections.Concurrent;

namespace Varnholt.Engine;

/// <summary>
/// Keeps every <c>await</c> on the one thread of the game. What was waited for there goes on at once, in the same frame;
/// what ended on another thread goes on with the next <see cref="Pump"/>.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = new();

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Goes on with what was posted before this call. Once a frame.</summary>
    public void Pump()
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var next); left--)
        {
            try { next.Call(next.State); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }
}

public static class Detached
{
    /// <summary>Lets a task go on by itself. Should it fail, the failure is logged.</summary>
    public static void Forget(this Task task)
    {
        if (!task.IsCompletedSuccessfully) Watch(task);
    }

    static async void Watch(Task task)
    {
        try { await task; }
        catch (Exception e) { LogPrinter.Error(e); }
    }
}
