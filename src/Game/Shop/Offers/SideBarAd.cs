namespace Varnholt;

/// <summary>Boosts of all income. The game has one, which doubles it.</summary>
[SaveTag(3005), PartOf<Save>(8)]
sealed class SideBarAdComponent : Entity, IAwake, IDeserialize, ISerializeToEntity;

/// <summary>Is offered, at work, or rests until it is offered again. A closed game forgets the rest.</summary>
[SaveTag(3004)]
sealed class SideBarAd : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    /// <summary>Gate and countdown are saved here and again among the children; those are the live ones after a load.</summary>
    [SaveMember(1)] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapRepeatedRestTimer? actionTimer;
    public WrapOnceTimer reappearTimer;
    public DocSideBarAd DocData => Config.TbSideBarAd.Get(this.GetConfigId());
}

/// <summary>The boost is offered, has begun or has ended.</summary>
struct SideBarAdChangeEvent { public SideBarAd data; }

static class SideBarAdSystem
{
    [Awake] public static void SideBarAdComponentAwakeSystem(SideBarAdComponent self) => self.AddNew();
    [Deserialize] public static void SideBarAdComponentDeserializeSystem(SideBarAdComponent self) => self.AddNew();

    static void AddNew(this SideBarAdComponent self) => self.AddOrGetComponent<ConfigIdChildDictComponent>()
        .AddMissing<SideBarAd>(Config.TbSideBarAd.DataList.Select(static row => (int)row.Type));

    [Awake]
    public static void SideBarAdAwakeSystem(SideBarAd self, int type)
    {
        self.AddComponent<ConfigIdComponent, int>(type);
        self.featureComponent = WrapFeatureComponentFactory.NewChild(self, self.DocData.FeatureId);
        self.actionTimer = WrapRepeatedRestTimerFactory.NewChild(self);
        self.reappearTimer = WrapOnceTimerFactory.NewChild(self);
    }

    [Deserialize]
    public static void SideBarAdDeserializeSystem(SideBarAd self)
    {
        self.featureComponent = self.Children.Values.OfType<WrapFeatureComponent>().First();
        self.actionTimer = self.Children.Values.OfType<WrapRepeatedRestTimer>().First();
        self.reappearTimer = WrapOnceTimerFactory.NewChild(self);
        if (self.featureComponent.active) self.actionTimer.ContinueWithTarget(TimerInvokeType.SideBarAdStart, self);
    }

    public static SideBarAd? GetChild(this SideBarAdComponent self, ESideBarAdType type) =>
        self.GetComponent<ConfigIdChildDictComponent>().Get((int)type) as SideBarAd;

    [Gate(1)]
    public static void SideBarFeatureActivate(FeatureOffer offer)
    {
        var ads = offer.Scene.GetComponent<SideBarAdComponent>().GetComponent<ConfigIdChildDictComponent>().dict.Values;
        foreach (var ad in ads.Cast<SideBarAd>())
            if (ad.featureComponent!.Activate(offer.Line, offer.Level)) ad.Tell();
    }

    static void Tell(this SideBarAd self) => self.Publish(new SideBarAdChangeEvent { data = self });

    public static bool Acts(this SideBarAd self) => self.actionTimer!.hasTimer;
    public static bool IsOffered(this SideBarAd self) => self.featureComponent!.active && !self.Acts() && !self.reappearTimer.HasTimer();

    public static void ClaimAdReward(this SideBarAd self)
    {
        self.actionTimer!.AddRestTimeAndCheckStart(TimerInvokeType.SideBarAdStart, self.DocData.RewardDuration * 1000L, self);
        self.Tell();
    }

    [Invoke(TimerInvokeType.SideBarAdStart)]
    public static void SideBarAdStartTimer(SideBarAd self)
    {
        if (!self.actionTimer!.Run()) return;
        self.actionTimer!.Finish();
        self.reappearTimer.Start(TimerInvokeType.SideBarAdReappear, self.DocData.CoolDownDuration * 1000L);
        self.Tell();
    }

    [Invoke(TimerInvokeType.SideBarAdReappear)] public static void SideBarAdReappearTimer(SideBarAd self) => self.Tell();
}
