namespace Varnholt;

/// <summary>
/// Small offers at the side of the screen, one after the other. None is saved: each start begins with all of them to come.
/// </summary>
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
        self.OnInit();
    }

    [Deserialize]
    public static void SideBarInformationComponentDeserializeSystem(SideBarInformationComponent self)
    {
        self.OnInit();
        self.StartSpawn();
    }

    static void OnInit(this SideBarInformationComponent self)
    {
        WrapRepeatedTimerFactory.NewComponent(self);
        self.pool.AddRange(Config.TbSideBarInformation.DataList);
    }

    [Awake] public static void SideBarInformationAwakeSystem(SideBarInformation self, int configId) => self.configId = configId;

    [Gate(5)]
    public static void SideBarInformationFeatureActivate(FeatureOffer offer)
    {
        var self = offer.Scene.GetComponent<SideBarInformationComponent>();
        if (self.GetComponent<WrapFeatureComponent>().Activate(offer.Line, offer.Level)) self.StartSpawn();
    }

    static void StartSpawn(this SideBarInformationComponent self)
    {
        int shown = self.Children.Values.OfType<SideBarInformation>().Count();
        if (!self.GetComponent<WrapFeatureComponent>().active || shown >= Rules.SideBarInformationMaxCount) return;
        self.GetComponent<WrapRepeatedTimer>().Start(TimerInvokeType.SideBarInformationSpawn, Rules.SideBarInformationInterval * 1000L);
    }

    [Invoke(TimerInvokeType.SideBarInformationSpawn)]
    public static void SideBarInformationComponentSpawnTimer(SideBarInformationComponent self)
    {
        int world = WorldHelper.GetCurrentWorld(self.DomainScene()).DocData.Id;
        var rows = self.pool.Where(row => row.WorldId == world).ToList();
        if (rows.Count == 0) return;
        var drawn = RandomGenerator.RandomArray(rows);
        self.pool.Remove(drawn);
        var offer = self.AddChild<SideBarInformation, int>(drawn.Id);
        self.Publish(new SideBarInformationSpawnEvent { data = offer });
        self.GetComponent<WrapRepeatedTimer>().Stop();
        self.StartSpawn();
    }

    /// <summary>It was taken or declined, and may come again.</summary>
    public static void Remove(this SideBarInformation self)
    {
        if (self.GetParent<SideBarInformationComponent>() is not { } all) return;
        all.pool.Add(self.DocData);
        self.Dispose();
        all.StartSpawn();
    }

    public static bool HasGet(this DocSideBarInformation row) =>
        row.Type is ESideBarInformationType.Get or ESideBarInformationType.GetAndAd;
    public static bool HasAd(this DocSideBarInformation row) => row.Type is ESideBarInformationType.Ad or ESideBarInformationType.GetAndAd;

    public static CurrencyInfo GetRewardValue(this DocSideBarInformation row) => CurrencyInfo.OfIncome(row.Value);
    /// <summary>For an advertisement, or once there are none any more.</summary>
    public static CurrencyInfo GetAdRewardValue(this DocSideBarInformation row) => CurrencyInfo.OfIncome(row.Value * row.RewardValue);
}
