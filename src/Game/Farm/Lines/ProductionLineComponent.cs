namespace Varnholt;

/// <summary>The lines of a world, its open laps, and what is counted over all of them.</summary>
[SaveTag(6031), PartOf<World>(4), ShownBy<ProductionLineComponentView>(1, "生产线")]
[Holds(typeof(ConfigIdChildDictComponent))]
sealed class ProductionLineComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>Rings of plots that are open.</summary>
    [SaveMember(1), Within(1, 6)] public int nowUnlockLaps = 1;
    [SaveMember] public int weedCount;
    /// <summary>The last of the lines that have been planted.</summary>
    [SaveMember, RefersTo<TbProductionLine>(orNone: true)] public int lastUnlockId;
    /// <summary>Little sprinklers bought so far.</summary>
    [SaveMember] public int unlockSHCount;

    public readonly Dictionary<int, Producer> producerDic = [];
    public readonly Dictionary<int, Dictionary<int, ProductionLine>> worldProductionLines = [];
}

/// <summary>One more ring of plots has opened.</summary>
struct ProductionLineAddLap { public ProductionLineComponent data; }

static class ProductionLineComponentSystem
{
    [Awake]
    public static void ProductionLineComponentAwakeSystem(ProductionLineComponent self)
    {
        self.AddComponent<ConfigIdChildDictComponent>().AddComponent<ConfigIdUnlockChildDictComponent>();
        self.AddNew();
    }

    [Deserialize]
    public static void ProductionLineComponentDeserializeSystem(ProductionLineComponent self)
    {
        self.AddNew();
        self.GetChildDict().AddComponent<ConfigIdUnlockChildDictComponent>();
        self.weedCount = self.producerDic.Values.Count(plot => plot.haveWeed);      // a wrong number would keep weeds away for good
    }

    /// <summary>Also a farm begun long ago gets the lines that have been written since.</summary>
    static void AddNew(this ProductionLineComponent self)
    {
        var index = self.GetChildDict();
        index.SetFirstConfigId(self.GetParent<World>().DocData.ProductionLineId);
        var rows = Config.TbProductionLine;
        for (var row = rows.GetOrDefault(index.firstConfigId); row != null; row = rows.GetOrDefault(row.NextId))
            if (index.Get(row.Id) == null) index.AddToDict<ProductionLine>(self, row.Id);
    }

    public static ConfigIdChildDictComponent GetChildDict(this ProductionLineComponent self) =>
        self.GetComponent<ConfigIdChildDictComponent>();
    public static ConfigIdUnlockChildDictComponent GetUnlockChildDict(this ProductionLineComponent self) =>
        self.GetChildDict().GetComponent<ConfigIdUnlockChildDictComponent>();
    public static ProductionLine? GetChild(this ProductionLineComponent self, int configId) =>
        self.GetChildDict().Get(configId) as ProductionLine;
    public static ProductionLine? GetFirstChild(this ProductionLineComponent self) => self.GetChildDict().GetFirst() as ProductionLine;
    public static Producer? GetProducer(this ProductionLineComponent self, int plotId) => self.producerDic.GetValueOrDefault(plotId);
    public static IEnumerable<ProductionLine> AllLines(this ProductionLineComponent self) =>
        self.GetChildDict().dict.Values.Cast<ProductionLine>();

    /// <summary>In the order in which they were unlocked.</summary>
    public static IEnumerable<ProductionLine> UnlockedLines(this ProductionLineComponent self) =>
        self.GetUnlockChildDict().list.Cast<ProductionLine>();

    /// <summary>All lines of a region, locked or not.</summary>
    public static IEnumerable<ProductionLine> LinesOf(this ProductionLineComponent self, int region) =>
        self.worldProductionLines.TryGetValue(region, out var lines) ? lines.Values : [];

    internal static void AddProductionLine(this ProductionLineComponent self, ProductionLine line)
    {
        if (!self.worldProductionLines.TryGetValue(line.DocData.Region, out var lines))
            self.worldProductionLines[line.DocData.Region] = lines = [];
        lines.Add(line.DocData.Id, line);
    }

    // ---------- laps

    /// <summary>The top level of plots with the laps that are open.</summary>
    public static int GetNowMaxLevel(this ProductionLineComponent self) =>
        Config.TbProductionLineConfig.LapUnlockMaxLevel[Math.Min(self.nowUnlockLaps, 3) - 1];

    /// <summary>Opens the second and third ring of plots when a plot on a late enough line has reached their level.</summary>
    [Event(3)]
    public static void ProducerLevelUpEventLapAdd(EntityScene scene, ProducerLevelUpEvent a)
    {
        var rules = Config.TbProductionLineConfig;
        int line = a.data.GetProductionLine.DocData.Id, level = a.data.GetLevel();
        if (line >= rules.SecondLapId && level >= rules.SecondLapLevel) a.data.Lines.OpenLaps(2);
        if (line >= rules.ThirdLapId && level >= rules.ThirdLapLevel) a.data.Lines.OpenLaps(3);
    }

    /// <summary>Opens what is missing of the first so many laps.</summary>
    public static void OpenLaps(this ProductionLineComponent self, int laps)
    {
        while (self.nowUnlockLaps < laps) self.AddLap();
    }

    public static void AddLap(this ProductionLineComponent self)
    {
        self.nowUnlockLaps++;
        self.Publish(new ProductionLineAddLap { data = self });
    }

    /// <summary>Every new lap lets all plots rise further, also those of older laps.</summary>
    public static void RaiseMaxLevels(this ProductionLineComponent self)
    {
        foreach (var plot in self.producerDic.Values) plot.SetMaxLevel();
    }

    // ---------- unlocking

    /// <summary>The line before it is unlocked and built.</summary>
    public static bool CanNextChildShowUnlockInfo(this ProductionLineComponent self, int configId) =>
        self.GetChildDict().GetPre(configId) is not { } pre || FeatureGroup.IsAvailable(pre);

    public static bool CanUnlockChild(this ProductionLineComponent self, int configId) =>
        self.CanNextChildShowUnlockInfo(configId) && self.GetChild(configId)!.CanUnlock();

    public static bool UnlockChild(this ProductionLineComponent self, int configId) =>
        self.CanUnlockChild(configId) && self.GetChild(configId)!.Unlock(self);

    /// <summary>The first tap of a new game: opens the first line and its first plot.</summary>
    public static void UnlockFirstChild(this ProductionLineComponent self)
    {
        var first = self.GetFirstChild()!;
        self.UnlockChild(first.DocData.Id);
        first.ManualAvailable();
        first.Plots().UnlockFirstChild();
    }

    [FarmShown(1)] public static void CheckFirstPlot(World farm) => farm.GetComponent<ProductionLineComponent>().CheckFirstChildManual();
    public static void CheckFirstChildManual(this ProductionLineComponent self) => self.GetFirstChild()?.Plots().CheckFirstChildManual();

    /// <summary>
    /// A plot of this line was planted. What follows from it opens with the line furthest along, whatever is planted
    /// later.
    /// </summary>
    public static void UpdateLastUnlockChild(this ProductionLineComponent self, ProductionLine line) =>
        self.lastUnlockId = Math.Max(self.lastUnlockId, line.DocData.Id);

    public static ProductionLine? GetLastUnlockChild(this ProductionLineComponent self) =>
        self.GetUnlockChildDict().GetChild(self.lastUnlockId) as ProductionLine;
    public static ProductionLine? GetNextUnlockChild(this ProductionLineComponent self) =>
        self.GetUnlockChildDict().GetNextUnlockChild() as ProductionLine;

    // ---------- how far the farm is

    public static IEnumerable<Producer> PlantedPlots(this ProductionLineComponent self) =>
        self.producerDic.Values.Where(plot => plot.IsManualAvailable());

    /// <summary>There is nothing left to buy or to plant.</summary>
    public static bool AllUnlock(this ProductionLineComponent self) => self.producerDic.Values.All(plot => plot.IsManualAvailable());

    /// <summary>The last line of which every plot is planted.</summary>
    public static ProductionLine? GetLastManualAvailableCount(this ProductionLineComponent self) =>
        self.UnlockedLines().LastOrDefault(line => line.AllPlots().All(plot => plot.IsManualAvailable()));

    public static Producer? GetRandomProducer(this ProductionLineComponent self)
    {
        var plots = self.PlantedPlots().ToList();
        return plots.Count == 0 ? null : RandomGenerator.RandomArray(plots);
    }

    /// <summary>Money lies ready for another level somewhere.</summary>
    public static bool HasRedDot(this ProductionLineComponent self) => self.PlantedPlots().Any(plot => plot.CanLevelUp());

    /// <summary>How often plots have begun anew, all together.</summary>
    public static int GetProducerResetTimes(this ProductionLineComponent self) => self.PlantedPlots().Sum(plot => plot.GetReset());
}
