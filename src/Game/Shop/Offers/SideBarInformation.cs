namespace Varnholt;

/// <summary>Small offers at the side of the screen, one after the other. One that lay about when the game was closed gives way to another.</summary>
[SaveTag(5001), PartOf<Save>(9)]
sealed class SideBarInformationComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>What can still be drawn.</summary>
    public readonly List<DocSideBarInformation> pool = [];
}

/// <summary>An offer on the screen or in its window.</summary>
sealed class SideBarInformation : Entity, IAwake<int>
{
    public int configId;
    public DocSideBarInformation DocData => Config.TbSideBarInformation.Get(configId);
}

/// <summary>An offer lies about, for the first time or again.</summary>
struct SideBarInformationSpawnEvent { public SideBarInformation data; }
/// <summary>An offer that belongs to no farm: it waits until it is pressed, whichever farm is on screen.</summary>
struct CommonSideBarInformationSpawnEvent { public SideBarInformation data; }

static class SideBarInformationSystem
{
    static TbSideBarInformationConfig Rules => Config.TbSideBarInformationConfig;

    [Awake]
    public static void SideBarInformationComponentAwakeSystem(SideBarInformationComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Rules.SideBarInformationFeatureId);
        WrapRepeatedRestTimerFactory.NewComponent(self);
        self.pool.AddRange(Config.TbSideBarInformation.DataList);
    }

    [Deserialize]
    public static void SideBarInformationComponentDeserializeSystem(SideBarInformationComponent self)
    {
        self.pool.AddRange(Config.TbSideBarInformation.DataList);
        if (self.GetComponent<WrapRepeatedRestTimer>() is not { } timer)
        {
            WrapRepeatedRestTimerFactory.NewComponent(self);
            self.StartSpawn(Rules.SideBarInformationInterval);
        }
        else if (!timer.ContinueWithTarget(TimerInvokeType.SideBarInformationSpawn, self)) self.StartSpawn(1);
    }

    [Awake] public static void SideBarInformationAwakeSystem(SideBarInformation self, int configId) => self.configId = configId;

    [Gate(5)]
    public static void SideBarInformationFeatureActivate(FeatureOffer offer)
    {
        var self = offer.Scene.GetComponent<SideBarInformationComponent>();
        if (self.GetComponent<WrapFeatureComponent>().Activate(offer.Line, offer.Level)) self.StartSpawn(Rules.SideBarInformationInterval);
    }

    static void StartSpawn(this SideBarInformationComponent self, int seconds)
    {
        int shown = self.Children.Values.OfType<SideBarInformation>().Count();
        if (!self.GetComponent<WrapFeatureComponent>().active || shown >= Rules.SideBarInformationMaxCount) return;
        self.GetComponent<WrapRepeatedRestTimer>().Start(TimerInvokeType.SideBarInformationSpawn, seconds * 1000L, self);
    }

    [Invoke(TimerInvokeType.SideBarInformationSpawn)]
    public static void SideBarInformationComponentSpawnTimer(SideBarInformationComponent self)
    {
        if (!self.GetComponent<WrapRepeatedRestTimer>().Run()) return;
        self.Spawn();
        self.StartSpawn(Rules.SideBarInformationInterval);
    }

    public static void Spawn(this SideBarInformationComponent self)
    {
        int world = WorldHelper.GetCurrentWorld(self.DomainScene()).DocData.Id;
        var rows = self.pool.Where(row => row.WorldId == world).ToList();
        if (rows.Count == 0) return;
        var drawn = RandomGenerator.RandomArray(rows);
        self.pool.Remove(drawn);
        var offer = self.AddChild<SideBarInformation, int>(drawn.Id);
        self.Publish(new SideBarInformationSpawnEvent { data = offer });
    }

    /// <summary>It was taken or declined, and may come again.</summary>
    public static void Remove(this SideBarInformation self)
    {
        if (self.GetParent<SideBarInformationComponent>() is not { } all) return;
        all.pool.Add(self.DocData);
        self.Dispose();
        all.StartSpawn(Rules.SideBarInformationInterval);
    }

    public static bool HasGet(this DocSideBarInformation row) => row.Type is ESideBarInformationType.Get or ESideBarInformationType.GetAndAd;
    public static bool HasAd(this DocSideBarInformation row) => row.Type is ESideBarInformationType.Ad or ESideBarInformationType.GetAndAd;

    /// <summary>What it gives without an advertisement, if anything. Whoever has none any more gets at once what they would have paid.</summary>
    public static CurrencyInfo? GetPlainReward(this SideBarInformation self)
    {
        bool paid = self.DocData.HasAd() && !AdComponent.Instance.IsRewardAdEnable();
        return paid || self.DocData.HasGet() ? self.GetReward(forAd: paid) : null;
    }

    /// <param name="forAd">The larger one.</param>
    public static CurrencyInfo GetReward(this SideBarInformation self, bool forAd) => CurrencyInfo.OfIncome(self.DocData.Value * (forAd ? self.DocData.RewardValue : 1));
}
