namespace Varnholt;

/// <summary>Says for a while of play that its owner has to rest. Forgotten with the game.</summary>
sealed class WrapCoolDownComponent : Entity, IAwake
{
    public WrapRepeatedRestTimer actionTimer;
    public bool isCoolDown => actionTimer.hasTimer;
}

static class WrapCoolDownComponentSystem
{
    [Awake]
    public static void WrapCoolDownComponentAwakeSystem(WrapCoolDownComponent self) =>
        self.actionTimer = WrapRepeatedRestTimerFactory.NewChild(self);

    /// <param name="duration">Milliseconds.</param>
    public static void StartAction(this WrapCoolDownComponent self, long duration) =>
        self.actionTimer.Start(TimerInvokeType.CoolDown, duration, self);

    /// <summary>It may act again at once.</summary>
    public static void FinishAction(this WrapCoolDownComponent self) => self.actionTimer.Finish();

    [Invoke(TimerInvokeType.CoolDown)] public static void WrapCoolDownComponentTimer(WrapCoolDownComponent self) => self.actionTimer.Run();
}
