namespace Varnholt;

/// <summary>Calls a handler once, with its owner. Not saved: owners add a new one after a load.</summary>
sealed class WrapOnceTimer : Entity, IAwake, IDestroy
{
    public long timerId;
}

static class WrapOnceTimerFactory
{
    public static WrapOnceTimer NewChild(Entity owner) => owner.AddChild<WrapOnceTimer>();
    public static WrapOnceTimer NewComponent(Entity owner) => owner.AddComponent<WrapOnceTimer>();
}

static class WrapOnceTimerSystem
{
    static ScaleTimerComponent Clock => TimeScaleComponent.Instance.UnscaleTimerComponent;

    [Destroy] public static void WrapOnceTimerDestroySystem(WrapOnceTimer self) => self.Stop();

    /// <param name="delay">Milliseconds; 0 means a second.</param>
    public static bool Start(this WrapOnceTimer self, int invokeType, long delay)
    {
        if (self.HasTimer()) return false;
        if (delay == 0) delay = TimeScaleComponent.milliSecondUnit;
        self.timerId = Clock.NewOnceTimer(Clock.GetDeltaNow() + delay, invokeType, self.Parent);
        return true;
    }

    public static void Stop(this WrapOnceTimer self)
    {
        if (self.HasTimer()) Clock.Remove(ref self.timerId);
    }

    /// <summary>It runs: no longer when its handler is called.</summary>
    public static bool HasTimer(this WrapOnceTimer self) => self.timerId > 0 && Clock.Has(self.timerId);
}

/// <summary>Waits on the clock on the wall, also while the game is paused. One wait at a time.</summary>
sealed class WrapWaitTimer : Entity, IAwake, IDestroy
{
    /// <summary>Of the wait that goes on.</summary>
    public CancellationTokenSource? cancellationToken;
}

static class WrapWaitTimerSystem
{
    [Destroy] public static void WrapWaitTimerDestroySystem(WrapWaitTimer self) => self.Stop();

    /// <summary>Ends the wait before. False if this one was ended before its time.</summary>
    /// <param name="duration">Milliseconds.</param>
    public static async Task<bool> Start(this WrapWaitTimer self, long duration)
    {
        self.Stop();
        var own = self.cancellationToken = new();
        await TimerComponent.Instance.WaitAsync(duration, own.Token);
        if (own.IsCancellationRequested) return false;
        self.cancellationToken = null;
        return true;
    }

    public static void Stop(this WrapWaitTimer self)
    {
        var own = self.cancellationToken;
        self.cancellationToken = null;
        own?.Cancel();
    }
}
