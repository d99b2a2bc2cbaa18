namespace Varnholt;

/// <summary>How much of a world is open.</summary>
[SaveTag(7036), PartOf<World>(22), ShownBy<RegionComponentView>(12, "")]
sealed class RegionComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(0), RefersTo<TbRegion>] public int region = FarmRegion.Hub;
    public DocRegion DocRegion => Config.TbRegion.Get(region);
}

/// <summary>The plow. It works through new ground in two stages of three runs, and each stage opens a lap.</summary>
[SaveTag(7042)]
sealed class CultivatorsComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(0)] public bool unlock;
    /// <summary>The stage; beyond <see cref="totalRegion"/> the work is done.</summary>
    [SaveMember(1)] public int region;
    /// <summary>Of the run, 0 to 1. The plow on the field drives it.</summary>
    [SaveMember] public float progress;
    [SaveMember] public int totalRegion;
    /// <summary>Finished runs of the stage.</summary>
    [SaveMember] public int progressCount;
}

struct RegionUnlockEvent { public RegionComponent data; }
struct CultivatorsUnlockEvent { public CultivatorsComponent data; }
struct CultivatorsStartEvent { public CultivatorsComponent data; }
/// <summary>A stage is done.</summary>
struct CultivatorsFinishEvent { public CultivatorsComponent data; }

static class RegionComponentSystem
{
    [Awake]
    public static void RegionComponentAwakeSystem(RegionComponent self) => self.AddComponent<CultivatorsComponent>().totalRegion = 2;

    public static DocRegion? GetNextRegion(this RegionComponent self) =>
        self.DocRegion.NextId == 0 ? null : Config.TbRegion.Get(self.DocRegion.NextId);

    [Gate(16)]
    public static void RegionUnlock(FeatureOffer offer) =>
        offer.World.GetComponent<RegionComponent>().UnlockRegion(offer.Line, offer.Level);

    /// <summary>A plot of this line has reached this level: that may open the next region.</summary>
    public static void UnlockRegion(this RegionComponent self, int lineId, int level)
    {
        if (self.GetNextRegion() is not { UnlockId: not 0 } next) return;      // 0: the plow alone opens it
        if (lineId > next.UnlockId || (lineId == next.UnlockId && level >= next.UnlockLevel)) self.UnlockRegion();
    }

    public static void UnlockRegion(this RegionComponent self)
    {
        if (self.GetNextRegion() is not { } next) return;
        self.region = next.Id;
        self.Publish(new RegionUnlockEvent { data = self });
        if (next.NextId == 0)
        {
            self.GetComponent<CultivatorsComponent>().Finish();
            WorldHelper.AddLap(self.DomainScene());
        }
        WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<CashierCounterComponent>().Unlock();
    }
}

static class CultivatorsComponentSystem
{
    internal const int RunsPerStage = 3;

    /// <summary>The plow comes to a farm whose field is open: whatever is missing of its three laps opens now.</summary>
    public static void Unlock(this CultivatorsComponent self)
    {
        if (self.unlock) return;
        self.unlock = true;
        self.region = 1;
        self.progress = 0;
        self.GetParent<RegionComponent>().GetParent<World>().GetComponent<ProductionLineComponent>().OpenLaps(3);
        self.Publish(new CultivatorsUnlockEvent { data = self });
        self.GetParent<RegionComponent>().UnlockRegion();
        self.Start();
    }

    public static void Start(this CultivatorsComponent self)
    {
        if (self.CanStart()) self.Publish(new CultivatorsStartEvent { data = self });
        ElectricityHelper.RefreshUseValue(self.DomainScene());      // also when its work is done: then the others run faster
    }

    [DrawsPower(7)]
    public static void Draw(PowerDemand demand)
    {
        if (demand.Farm.GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>().CanStart())
            demand.Add(PowerUse.Cultivators, 1, Config.TbElectricityConfig.CultivatorsUsage);
    }

    public static bool CanStart(this CultivatorsComponent self) => self.unlock && !self.IsFinish();
    public static bool IsFinish(this CultivatorsComponent self) => self.region > self.totalRegion;

    /// <summary>So many seconds of plowing.</summary>
    public static void Work(this CultivatorsComponent self, float seconds)
    {
        self.progress += seconds / self.GetDuration();
        if (self.progress >= 1) self.NextProgress();
    }

    /// <summary>A run is done.</summary>
    public static void NextProgress(this CultivatorsComponent self)
    {
        self.progress = 0;
        if (++self.progressCount < RunsPerStage) return;
        WorldHelper.AddLap(self.DomainScene());
        self.NextRegion();
    }

    static void NextRegion(this CultivatorsComponent self)
    {
        self.region++;
        self.Publish(new CultivatorsFinishEvent { data = self });
        self.progress = 0;
        self.progressCount = 0;
        self.Start();
    }

    public static void Finish(this CultivatorsComponent self)
    {
        while (self.CanStart()) self.NextProgress();
    }

    /// <summary>Seconds for a run.</summary>
    public static float GetDuration(this CultivatorsComponent self) => Config.TbWorldConfig.CultivatorsDuration
        / (1 + FarmBonus.AdvancedResearch(self.DomainScene(), AdvancedResearchItemType.CultivatorSpeed))
        / FarmBonus.Electricity(self.DomainScene());
}
