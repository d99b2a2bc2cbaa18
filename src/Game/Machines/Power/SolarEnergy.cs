namespace Varnholt;

/// <summary>
/// The solar panels. They are built one after the other. One at a time gets a level more: giant crops are brought for it, and in
/// the end the player pays.
/// </summary>
[SaveTag(7039), PartOf<ElectricityComponent>(1)]
sealed class SolarEnergyComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The level from which a panel is being raised; 0 if none is.</summary>
    [SaveMember(0), RefersTo<TbSolarEnergyLevel>(orNone: true)] public int curUpgradeLevel;
    /// <summary>Giant crops that have been brought for that.</summary>
    [SaveMember(1)] public int curBigFruitCount;
    /// <summary>Solar energy was researched; up to which level, research knows.</summary>
    [SaveMember] public bool isUnlock;
    /// <summary>Giant crops that are on their way here.</summary>
    public int flyCount;
    /// <summary>All places, in the order in which panels are built on them.</summary>
    public readonly List<SolarEnergy> list = [];
    /// <summary>The panels of each level, the one that reached it first at the head.</summary>
    public readonly Dictionary<int, List<SolarEnergy>> dict = [];
}

/// <summary>A place for a panel.</summary>
[SaveTag(7047)]
sealed class SolarEnergy : Entity, IAwake, ISerializeToEntity
{
    /// <summary>0 as long as there is no panel.</summary>
    [SaveMember(0), RefersTo<TbSolarEnergyLevel>(orNone: true)] public int curLevel;
    public DocSolarEnergyLevel DocSolarEnergyLevel => Config.TbSolarEnergyLevel.Get(curLevel);
}

/// <summary>There is solar energy now, or a panel more.</summary>
struct SolarEnergyComponentUnlockEvent { public SolarEnergyComponent data; }

/// <summary>The raising of a panel has begun or got further.</summary>
struct SolarEnergyComponentLevelUpEvent
{
    public SolarEnergyComponent data;
    /// <summary>The panel, once it has its new level.</summary>
    public SolarEnergy? solarEnergy;
}

static class GeSolarEnergySystem
{
    public static bool IsUnlock(this SolarEnergy self) => self.curLevel > 0;

    /// <summary>It is the one that would get its level now.</summary>
    public static bool CanFinishUpgrade(this SolarEnergy self) =>
        self.GetParent<SolarEnergyComponent>() is var roof && roof.CanLevelUpCost() && roof.First(roof.curUpgradeLevel) == self;
}

static class SolarEnergyComponentSystem
{
    [Awake]
    public static void SolarEnergyComponentAwakeSystem(SolarEnergyComponent self)
    {
        for (int i = 0; i < Config.TbElectricityConfig.SolarEnergyMaxCount; i++) self.list.Add(self.AddChild<SolarEnergy>());
    }

    [Deserialize]
    public static void SolarEnergyComponentDeserializeSystem(SolarEnergyComponent self)
    {
        self.list.AddRange(self.Children.Values.OfType<SolarEnergy>());
        foreach (var panel in self.list) if (panel.IsUnlock()) self.AddToDict(panel);
    }

    static void AddToDict(this SolarEnergyComponent self, SolarEnergy panel)
    {
        if (!self.dict.TryGetValue(panel.curLevel, out var level)) self.dict.Add(panel.curLevel, level = []);
        level.Add(panel);
    }

    public static int GetCount(this SolarEnergyComponent self) => self.dict.Values.Sum(level => level.Count);
    public static int GetCount(this SolarEnergyComponent self, int level) => self.dict.GetValueOrDefault(level)?.Count ?? 0;
    public static SolarEnergy? First(this SolarEnergyComponent self, int level) => self.dict.GetValueOrDefault(level)?.FirstOrDefault();

    public static int GetSpawnValue(this SolarEnergyComponent self)
    {
        int sum = 0;
        foreach (var (level, panels) in self.dict) sum += panels.Count * Config.TbSolarEnergyLevel.Get(level).SpawnValue;
        return sum;
    }

    // ---------- research

    [Event(3)]
    public static void AdvancedResearchUpgradeEventUnlockSolarEnergy(EntityScene scene, AdvancedResearchUpgradeEvent a)
    {
        if (a.data.DocData.Type == AdvancedResearchItemType.UnlockSolarEnergy) ElectricityHelper.GetComponent(scene).Solar.Unlock();
    }

    static void Unlock(this SolarEnergyComponent self)
    {
        self.isUnlock = true;
        self.Publish(new SolarEnergyComponentUnlockEvent { data = self });
    }

    /// <summary>Research knows panels of this level.</summary>
    public static bool IsUnlock(this SolarEnergyComponent self, int level) =>
        FarmBonus.AdvancedResearch(self.DomainScene(), AdvancedResearchItemType.UnlockSolarEnergy) >= level;

    public static bool IsMaxLevel(this SolarEnergyComponent self, int level) =>
        Config.TbSolarEnergyLevel.Get(level).NextId is var next && (next == 0 || !self.IsUnlock(next));

    // ---------- building panels

    public static bool CanUnlockChild(this SolarEnergyComponent self) => self.IsUnlock(1) && self.GetCount() < self.list.Count;
    public static CurrencyInfo GetUnlockCurrencyInfo(this SolarEnergyComponent self) =>
        Price(Config.TbElectricityConfig.SolarEnergyFirstLevelId);
    public static bool CanUnlockCost(this SolarEnergyComponent self) =>
        self.CanUnlockChild() && NumericHelper.CanCurrencyCost(self.GetUnlockCurrencyInfo());

    /// <summary>The place whose turn it is.</summary>
    public static SolarEnergy? Next(this SolarEnergyComponent self) =>
        self.CanUnlockChild() ? self.list.Find(panel => !panel.IsUnlock()) : null;

    /// <summary>Buys the next panel.</summary>
    public static bool UnlockChild(this SolarEnergyComponent self)
    {
        if (self.Next() is not { } panel || !NumericHelper.CostCurrency(self.GetUnlockCurrencyInfo())) return false;
        panel.curLevel = Config.TbElectricityConfig.SolarEnergyFirstLevelId;
        self.AddToDict(panel);
        self.Publish(new SolarEnergyComponentUnlockEvent { data = self });
        self.GetParent<ElectricityComponent>().Rebalance();
        return true;
    }

    static CurrencyInfo Price(int level) =>
        CurrencyInfo.Of(Config.TbSolarEnergyLevel.Get(level).CurrencyType, Config.TbSolarEnergyLevel.Get(level).CostValue);

    // ---------- raising one

    /// <summary>What the panel that is being raised will be.</summary>
    static DocSolarEnergyLevel? Target(this SolarEnergyComponent self) =>
        self.curUpgradeLevel == 0 ? null : Config.TbSolarEnergyLevel.Get(Config.TbSolarEnergyLevel.Get(self.curUpgradeLevel).NextId);

    public static bool CanStartLevelUp(this SolarEnergyComponent self, int level) =>
        self.curUpgradeLevel == 0 && self.GetCount(level) > 0 && !self.IsMaxLevel(level);

    public static bool CanStartLevelUp(this SolarEnergyComponent self)
    {
        foreach (int level in self.dict.Keys) if (self.CanStartLevelUp(level)) return true;
        return false;
    }

    public static void StartLevelUp(this SolarEnergyComponent self, int level)
    {
        if (!self.CanStartLevelUp(level)) return;
        self.curUpgradeLevel = level;
        self.Publish(new SolarEnergyComponentLevelUpEvent { data = self });
    }

    public static bool BigFruitEnough(this SolarEnergyComponent self) =>
        self.Target() is { } target && self.curBigFruitCount >= target.CostBigFruit;

    /// <summary>Giant crops are wanted.</summary>
    public static bool CanCollection(this SolarEnergyComponent self) => self.curUpgradeLevel != 0 && !self.BigFruitEnough();

    /// <summary>The panels as one who wants giant crops, if a level waits for them.</summary>
    public static FruitBuyer? Buyer(this SolarEnergyComponent self)
    {
        if (!self.CanCollection()) return null;
        int missing = Math.Max(0, self.Target()!.CostBigFruit - self.curBigFruitCount - self.flyCount);
        return new(self, missing, change => self.flyCount += change, self.AddBigFruitCount);
    }

    /// <summary>False if they are not wanted any more.</summary>
    public static bool AddBigFruitCount(this SolarEnergyComponent self, int count = 1)
    {
        if (!self.CanCollection()) return false;
        self.curBigFruitCount += count;
        self.Publish(new SolarEnergyComponentLevelUpEvent { data = self });
        return true;
    }

    /// <summary>All crops are there and the price can be paid.</summary>
    public static bool CanLevelUpCost(this SolarEnergyComponent self) =>
        self.BigFruitEnough() && NumericHelper.CanCurrencyCost(Price(self.Target()!.Id));

    /// <summary>Pays, and the oldest panel of the level gets its new one.</summary>
    public static bool FinishLevelUp(this SolarEnergyComponent self)
    {
        if (!self.BigFruitEnough() || self.First(self.curUpgradeLevel) is not { } panel
            || !NumericHelper.CostCurrency(Price(self.Target()!.Id))) return false;
        self.dict[panel.curLevel].Remove(panel);
        panel.curLevel = self.Target()!.Id;
        self.AddToDict(panel);
        (self.curUpgradeLevel, self.curBigFruitCount) = (0, 0);
        self.Publish(new SolarEnergyComponentLevelUpEvent { data = self, solarEnergy = panel });
        self.GetParent<ElectricityComponent>().Rebalance();
        return true;
    }
}
