namespace Varnholt;

/// <summary>A fluffy guest that comes back after a while, whatever was done with it.</summary>
[SaveTag(7026), PartOf<World>(16), ShownBy<SeedMonsterComponentView>(13, "种子怪")]
sealed class SeedMonsterComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The first giant crop that it dug was free.</summary>
    [SaveMember(0)] public bool hasFreeEvolve;
    public WrapFeatureComponent wrapFeatureComponent;
    /// <summary>It is away as long as it runs.</summary>
    public WrapRepeatedRestTimer reappearTimer;
}

struct SeedMonsterStartCooldownEvent { public SeedMonsterComponent data; }
struct SeedMonsterSpawnEvent { public SeedMonsterComponent data; }

static class SeedMonsterComponentSystem
{
    static TbSeedMonsterConfig Rules => Config.TbSeedMonsterConfig;

    [Awake]
    public static void SeedMonsterComponentAwakeSystem(SeedMonsterComponent self)
    {
        self.wrapFeatureComponent = WrapFeatureComponentFactory.NewComponent(self, Rules.SeedMonsterFeatureId);
        self.reappearTimer = WrapRepeatedRestTimerFactory.NewComponent(self);
    }

    [Deserialize]
    public static void SeedMonsterComponentDeserializeSystem(SeedMonsterComponent self)
    {
        self.wrapFeatureComponent = self.GetComponent<WrapFeatureComponent>();
        if (self.GetComponent<WrapRepeatedRestTimer>() is { } saved)
            (self.reappearTimer = saved).ContinueWithTarget(TimerInvokeType.SeedMonsterComponentReappear, self);
        else
        {
            self.reappearTimer = WrapRepeatedRestTimerFactory.NewComponent(self);
            if (self.wrapFeatureComponent.active) self.StartReappear();
        }
    }

    [Gate(17)]
    public static void SeedMonsterComponentFeatureActivate(FeatureOffer offer)
    {
        var self = offer.World.GetComponent<SeedMonsterComponent>();
        if (self.wrapFeatureComponent.Activate(offer.Line, offer.Level)) self.StartReappear();
    }

    /// <summary>It is away until its time has passed.</summary>
    public static void StartReappear(this SeedMonsterComponent self)
    {
        self.reappearTimer.Start(TimerInvokeType.SeedMonsterComponentReappear, Rules.SeedMonsterCooldown * 1000L, self);
        self.Publish(new SeedMonsterStartCooldownEvent { data = self });
    }

    [Invoke(TimerInvokeType.SeedMonsterComponentReappear)]
    public static void SeedMonsterComponentReappearTimer(SeedMonsterComponent self)
    {
        if (self.reappearTimer.Run()) self.Publish(new SeedMonsterSpawnEvent { data = self });
    }

    public static bool IsShow(this SeedMonsterComponent self) => self.wrapFeatureComponent.active && !self.reappearTimer.HasTimer();

    // ---------- what can be done with it

    public static CurrencyInfo GetMoneyReward(this SeedMonsterComponent self) => CurrencyInfo.OfIncome(Rules.SeedMonsterMoneyReward);

    /// <summary>It coughs up a fine seed. Returns which.</summary>
    public static int Research(this SeedMonsterComponent self)
    {
        int item = BagHelper.GetRandomItem(ItemType.Advanced);
        BagHelper.GetComponent(self.DomainScene()).AddItem(item, 1);
        return item;
    }

    /// <summary>A row has grown to its top, and bears no giant yet.</summary>
    public static bool CanEvolve(this SeedMonsterComponent self) => ProducerHelper.GetMaxLevelProductionLine(self.DomainScene()) != null;

    public static void Evolve(this SeedMonsterComponent self)
    {
        if (ProducerHelper.GetMaxLevelProductionLine(self.DomainScene()) is not { } line) return;
        self.hasFreeEvolve = true;
        line.DoBigFruit();
    }
}
