namespace Varnholt;

/// <summary>The game's speed has been set.</summary>
struct TimeScaleRefreshEvent;

/// <summary>The game stands still, as during an advertisement.</summary>
struct TimeScalePauseEvent;

/// <summary>The game goes on.</summary>
struct TimeScaleRestartEvent;

/// <summary>The game's own time: its pause, its speed and the two clocks that follow them.</summary>
sealed class TimeScaleComponent : Entity, IAwake
{
    /// <summary>Milliseconds in a second.</summary>
    public const long milliSecondUnit = 1000;

    public static TimeScaleComponent Instance => Root.Instance.EntityScene.GetComponent<TimeScaleComponent>();

    public bool isTimePause;
    /// <summary>For waits of views and effects.</summary>
    public ScaleTimerComponent ScaleTimerComponent;
    /// <summary>For everything that calls a handler.</summary>
    public ScaleTimerComponent UnscaleTimerComponent;
    public float timeScaleValue;
    /// <summary>Seconds of this frame.</summary>
    public float deltaTime;
}

static class TimeScaleComponentSystem
{
    [Awake]
    public static void TimeScaleComponentAwakeSystem(TimeScaleComponent self)
    {
        self.ScaleTimerComponent = self.AddChild<ScaleTimerComponent>();
        self.UnscaleTimerComponent = self.AddChild<ScaleTimerComponent>();
        self.UnscaleTimerComponent.useUnscaleTime = true;
        self.timeScaleValue = 1;
    }

    [Update]
    public static void TimeScaleComponentUpdateSystem(TimeScaleComponent self)
    {
        self.deltaTime = Global.Instance.Stage.FrameSeconds;
        if (self.isTimePause) return;
        self.ScaleTimerComponent.Update(self.GetDeltaTime());
        self.UnscaleTimerComponent.Update(self.deltaTime);
    }

    public static void RefreshTimeScale(this TimeScaleComponent self)
    {
        if (self.isTimePause) return;
        self.timeScaleValue = 1;
        EntityEventSystem.Instance.Publish(self.DomainScene(), new TimeScaleRefreshEvent());
    }

    public static void Pause(this TimeScaleComponent self)
    {
        self.isTimePause = true;
        EntityEventSystem.Instance.Publish(self.DomainScene(), new TimeScalePauseEvent());
    }

    public static void Restart(this TimeScaleComponent self)
    {
        self.isTimePause = false;
        self.RefreshTimeScale();
        EntityEventSystem.Instance.Publish(self.DomainScene(), new TimeScaleRestartEvent());
    }

    /// <summary>Seconds of this frame at the game's speed.</summary>
    public static float GetDeltaTime(this TimeScaleComponent self) => self.deltaTime * self.timeScaleValue;
}
