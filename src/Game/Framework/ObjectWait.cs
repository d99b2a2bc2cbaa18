namespace Varnholt;

/// <summary>What a wait ends with.</summary>
interface IWaitType { int Error { get; set; } }

static class WaitTypeError
{
    public const int Success = 0, Destroy = 1, Cancel = 2, Timeout = 3;
}

/// <summary>Lets code wait until someone tells that a thing has happened. The type of the result says which thing.</summary>
sealed class ObjectWait : Entity, IAwake, IDestroy
{
    public readonly Dictionary<Type, IPendingWait> tcss = [];
}

interface IPendingWait { void End(int error); }

sealed class PendingWait<T> : TaskCompletionSource<T>, IPendingWait where T : struct, IWaitType
{
    public void End(int error) => SetResult(new T { Error = error });
}

static class ObjectWaitSystem
{
    [Destroy]
    public static void ObjectWaitDestroySystem(ObjectWait self)
    {
        var left = self.tcss.Values.ToArray();
        self.tcss.Clear();
        foreach (var wait in left) wait.End(WaitTypeError.Destroy);
    }

    /// <summary>Ends the wait for this kind of result; without one the result is lost.</summary>
    public static void Notify<T>(this ObjectWait self, T result) where T : struct, IWaitType
    {
        if (self.tcss.Remove(typeof(T), out var wait)) ((PendingWait<T>)wait).SetResult(result);
    }

    /// <summary>Waits for the next result of this kind. A second wait for it ends the first as cancelled, as the token does.</summary>
    /// <param name="timeout">Milliseconds on the clock on the wall; 0 waits on and on.</param>
    public static async Task<T> Wait<T>(this ObjectWait self, int timeout = 0,
        CancellationToken token = default) where T : struct, IWaitType
    {
        if (self.tcss.Remove(typeof(T), out var earlier)) earlier.End(WaitTypeError.Cancel);
        var wait = new PendingWait<T>();
        self.tcss[typeof(T)] = wait;
        using var cancelled = token.UnsafeRegister(_ => self.GiveUp(wait, WaitTypeError.Cancel), null);
        if (timeout > 0) self.GiveUpAfter(wait, timeout).Forget();
        return await wait.Task;
    }

    static async Task GiveUpAfter<T>(this ObjectWait self, PendingWait<T> wait, int timeout) where T : struct, IWaitType
    {
        await TimerComponent.Instance.WaitAsync(timeout);
        self.GiveUp(wait, WaitTypeError.Timeout);
    }

    static void GiveUp<T>(this ObjectWait self, PendingWait<T> wait, int error) where T : struct, IWaitType
    {
        if (self.tcss.GetValueOrDefault(typeof(T)) != wait) return;      // it has ended already
        self.tcss.Remove(typeof(T));
        wait.End(error);
    }
}
