namespace Varnholt;

/// <summary>Offers a break now and then: money for a rest. Whoever refuses many offers sees the card of a sponsor.</summary>
[SaveTag(3003), PartOf<AdComponent>(1)]
sealed class AdInterstitialComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public AdInterstitialLoopComponent loop;
    /// <summary>Refusals since the last card.</summary>
    public WrapCounter noThanks;
}

/// <summary>Runs until the next break is due, and faster while nobody touches the game. A closed game forgets it.</summary>
sealed class AdInterstitialLoopComponent : Entity, IAwake
{
    public WrapRepeatedRestTimer spawnTimer, idleTimer;
    /// <summary>Milliseconds that each second takes off.</summary>
    public long dt = AdInterstitialSystem.Second;
    /// <summary>Who wants no break meanwhile. As long as there is anybody, none comes nearer.</summary>
    public readonly List<long> blockKeyList = [];
}

/// <summary>A break is due.</summary>
struct AdInterstitialShowEvent;

static class AdInterstitialSystem
{
    internal const long Second = 1000;
    static TbAdConfig Rules => Config.TbAdConfig;

    [Awake]
    public static void AdInterstitialComponentAwakeSystem(AdInterstitialComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Rules.AdInterstitialFeatureId);
        self.AddTimers();
    }

    [Deserialize] public static void AdInterstitialComponentDeserializeSystem(AdInterstitialComponent self) => self.AddTimers();

    static void AddTimers(this AdInterstitialComponent self)
    {
        self.noThanks = self.AddChild<WrapCounter, int, bool>(Rules.NoThanksCount, true);
        self.loop = self.AddComponent<AdInterstitialLoopComponent>();
    }

    [Awake]
    public static void AdInterstitialLoopComponentAwakeSystem(AdInterstitialLoopComponent self) =>
        (self.spawnTimer, self.idleTimer) = (WrapRepeatedRestTimerFactory.NewChild(self), WrapRepeatedRestTimerFactory.NewChild(self));

    [Gate(4)]
    public static void AdInterstitialFeatureActivate(FeatureOffer offer)
    {
        var self = Of(offer.Scene);
        if (self.GetComponent<WrapFeatureComponent>().Activate(offer.Line, offer.Level)) self.loop.Start();
    }

    public static AdInterstitialComponent Of(EntityScene scene) =>
        scene.GetComponent<AdComponent>().GetComponent<AdInterstitialComponent>();

    // ---------- the loop

    static bool CanStart(this AdInterstitialLoopComponent self) =>
        !self.HasBlockKey() && self.GetParent<AdInterstitialComponent>().GetComponent<WrapFeatureComponent>().active;

    public static void Start(this AdInterstitialLoopComponent self)
    {
        if (!self.CanStart()) return;
        self.spawnTimer.Start(TimerInvokeType.AdInterstitialLoopSpawn, Rules.AdInterstitialLoopSpawnDuration, self);
        self.idleTimer.Start(TimerInvokeType.AdInterstitialLoopSpeedUp, Rules.AdInterstitialLoopIdleSpeedUpDuration, self);
    }

    public static void Stop(this AdInterstitialLoopComponent self) => self.spawnTimer.Stop();

    /// <summary>A full period from now on.</summary>
    public static void ReStart(this AdInterstitialLoopComponent self)
    {
        self.Stop();
        self.Start();
    }

    public static bool HasBlockKey(this AdInterstitialLoopComponent self) => self.blockKeyList.Count > 0;

    public static void AddBlockKey(this AdInterstitialLoopComponent self, long key)
    {
        self.blockKeyList.Add(key);
        self.Stop();
    }

    /// <summary>Whoever has asked twice has to let go twice.</summary>
    public static void RemoveBlockKey(this AdInterstitialLoopComponent self, long key)
    {
        if (self.blockKeyList.Remove(key)) self.Start();
    }

    [Invoke(TimerInvokeType.AdInterstitialLoopSpawn)]
    public static void AdInterstitialSpawnTimer(AdInterstitialLoopComponent self)
    {
        if (!self.spawnTimer.Run(self.dt)) return;
        self.spawnTimer.Finish();
        self.Publish(new AdInterstitialShowEvent());
    }

    [Invoke(TimerInvokeType.AdInterstitialLoopSpeedUp)]
    public static void AdInterstitialLoopIdleSpeedUpComponentTimer(AdInterstitialLoopComponent self)
    {
        if (!self.idleTimer.Run()) return;
        self.idleTimer.Finish();
        self.dt = Rules.SpeedUpMulValue * Second;
    }

    /// <summary>Somebody is there.</summary>
    [Event(5)]
    public static void TouchFingerDownEventAdInterstitialRefresh(EntityScene scene, TouchFingerDownEvent a)
    {
        if (scene.GetComponent<AdComponent>()?.GetComponent<AdInterstitialComponent>()?.loop is not { } loop || !loop.CanStart()) return;
        loop.dt = Second;
        loop.idleTimer.Stop();
        loop.idleTimer.Start(TimerInvokeType.AdInterstitialLoopSpeedUp, Rules.AdInterstitialLoopIdleSpeedUpDuration, loop);
    }

    // ---------- refusals

    /// <summary>An offer was declined.</summary>
    public static void AddRefusal(EntityScene scene)
    {
        var self = Of(scene);
        if (self.GetComponent<WrapFeatureComponent>().active && self.noThanks.AddCount(1) && AdComponent.Instance.IsInterstitialAdEnable())
            AdComponent.Instance.GetComponent<AdViewComponent>().ShowInterstitial();
    }

    /// <summary>After any card: neither refusals before it nor the time since the last break count.</summary>
    public static void Reset()
    {
        var self = Of(Root.Instance.EntityScene);
        self.noThanks.ResetCount();
        self.loop.ReStart();
    }
}
