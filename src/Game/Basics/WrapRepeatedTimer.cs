namespace Varnholt;

/// <summary>Calls a handler again and again, with its owner. Not saved: owners add a new one after a load.</summary>
sealed class WrapRepeatedTimer : Entity, IAwake, IDestroy
{
    public long timerId;
}

static class WrapRepeatedTimerFactory
{
    public static WrapRepeatedTimer NewChild(Entity owner) => owner.AddChild<WrapRepeatedTimer>();
    public static WrapRepeatedTimer NewComponent(Entity owner) => owner.AddComponent<WrapRepeatedTimer>();
}

static class WrapRepeatedTimerSystem
{
    [Destroy] public static void WrapRepeatedTimerDestroySystem(WrapRepeatedTimer self) => self.Stop();

    /// <summary>The game's timers take no shorter period.</summary>
    const long Shortest = 100;

    /// <param name="period">Milliseconds; 0 means a second.</param>
    public static bool Start(this WrapRepeatedTimer self, int invokeType, long period)
    {
        if (self.HasTimer()) return false;
        if (period == 0) period = TimeScaleComponent.milliSecondUnit;
        self.timerId = TimeScaleComponent.Instance.UnscaleTimerComponent.NewRepeatedTimer(Math.Max(Shortest, period), invokeType,
            self.Parent);
        return true;
    }

    public static void Stop(this WrapRepeatedTimer self)
    {
        if (self.HasTimer()) TimeScaleComponent.Instance.UnscaleTimerComponent.Remove(ref self.timerId);
    }

    public static bool CanStart(this WrapRepeatedTimer self) => !self.HasTimer();
    public static bool HasTimer(this WrapRepeatedTimer self) => self.timerId > 0;
}
