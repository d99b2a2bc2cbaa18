namespace Varnholt;

/// <summary>What has to come first where an offer would bring nothing yet.</summary>
/// <param name="Thing">Where that is bought; null where nothing is needed.</param>
/// <param name="Level">The level that something needs to have, beside its highest one; or all further levels of the tower.</param>
/// <param name="Upgrade">Which upgrade of the tower that is.</param>
/// <param name="For">What waits for it, where that is not the offer itself.</param>
readonly record struct Need(string Key, Entity? Thing = null, string Level = "", EBigWaterTankLevelType? Upgrade = null, string For = "")
{
    public static readonly Need None = new("common/not-needed");

    public string Words => L10NHelper.Text(Key, Level, For);

    /// <summary>A press on the words leads there, away from the window.</summary>
    public void LeadFrom(Button words)
    {
        words.Node.Active = Thing != null;
        if (this is not { Thing: { } thing, Upgrade: var upgrade }) return;
        words.SetListener(() =>
        {
            AudioHelper.Click();
            thing.DomainScene().GetComponent<UIComponent>().UncoverFarm();
            Advice.Go(thing.DomainScene(), new(thing, 0, 0));
            if (upgrade is { } type) UIHelper.Visible<UIBigTankUpgrade>()?.PointAt(type);
        });
    }
}

/// <summary>What has to come first where more water or more hands along the track would bring nothing yet.</summary>
static class TrackNeeds
{
    /// <summary>Less of the further water is picked as fruits.</summary>
    const double Hardly = .2;

    /// <param name="then">The way of the water with what is offered; null if that only picks.</param>
    public static Need Find(World farm, WaterWay? then = null)
    {
        if (FindStart(farm) is { } start) return start;
        var tower = farm.GetComponent<BigWaterTankComponent>();
        if (then is { } way && tower.FindMissing(way) is { } missing && Lack(tower, missing) is { } levels) return levels;
        if (then is { } quick && WaitsForTank(farm, quick)) return new("need/tank");
        return farm.GetComponent<Earnings>().GetTaken() < Hardly ? new("need/hands", FindHands(farm)) : Need.None;
    }

    /// <summary>All that the tower lacks is named at once: who has bought it is asked for nothing else.</summary>
    static Need? Lack(BigWaterTankComponent tower, Dictionary<EBigWaterTankLevelType, int> missing)
    {
        var lacking = missing.Where(static level => level.Value > 0).ToList();
        if (lacking.Count == 0) return null;
        string levels = lacking.Select(static level => L10NHelper.Text($"need/tower-{level.Key}", level.Value)).Aggregate(static (all, next) => L10NHelper.Text("need/and", all, next));
        return new("need/tower", tower, levels, lacking[0].Key);
    }

    /// <summary>Its cars would only shed the same water sooner, but more of it with a larger tank.</summary>
    static bool WaitsForTank(World farm, WaterWay then)
    {
        var (train, now) = (farm.GetComponent<TrainComponent>(), WaterWay.Of(farm));
        int levels = train.maxLevels![ETrainLevelType.WaterTank] - train.levels![ETrainLevelType.WaterTank];
        return Enumerable.Range(1, levels).Select(ahead => train.GetWaterTankMaxValue(ahead)).Any(tank => (then with { Tank = tank }).GetAhead(farm, now with { Tank = tank }) > 0);
    }

    /// <summary>Why an upgrade of the tower that brings nothing by itself is needed all the same: something about the train waits for it.</summary>
    public static Need FindAtTower(World farm, EBigWaterTankLevelType type)
    {
        if (FindStart(farm) is { } start) return start;
        var (tower, train) = (farm.GetComponent<BigWaterTankComponent>(), farm.GetComponent<TrainComponent>());
        var (steps, first) = TrainUpgrade.All(train).Where(static upgrade => upgrade is { IsOpen: true, Type: not ETrainLevelType.UnlockHarvest, Income: 0 })
            .Select(upgrade => (Steps: tower.FindMissing(upgrade.Then)?[type] ?? 0, Upgrade: upgrade)).Where(static wait => wait.Steps > 0).DefaultIfEmpty().MinBy(static wait => wait.Steps);
        return steps > 0 ? new("need/by-train", Level: LevelOf(tower, type, steps), Upgrade: type, For: first.Name) : Need.None;
    }

    /// <summary>As the tower's window tells it.</summary>
    static string LevelOf(BigWaterTankComponent tower, EBigWaterTankLevelType type, int steps) => TextFormat.TwoVarSplash($"{tower.levels![type] + steps}", $"{tower.maxLevels![type]}");

    /// <summary>Something has to grow along the track, and something to water it.</summary>
    static Need? FindStart(World farm)
    {
        var beds = farm.GetComponent<ProductionLineComponent>().producerDic.Values.Where(static bed => bed.GetProductionLine.DocData.Region == 2);
        if (!beds.Any(static bed => bed.IsManualAvailable())) return new("need/beds", beds.MaxBy(static bed => bed.IsForSale()));
        return farm.GetComponent<TrainComponent>() is { Sprinklers.list.Count: 0 } train ? new("need/cars", train) : null;
    }

    static Entity FindHands(World farm) => farm.GetComponent<WeakestLink>().Remedy(FarmLack.Hands) switch
    {
        ETrainLevelType => farm.GetComponent<TrainComponent>(),
        AdvancedResearchItemType type => farm.GetComponent<AdvancedResearchComponent>().AllOf(type).First(),
        _ => EmployeeHelper.GetComponent(farm.DomainScene()),
    };

    /// <summary>The next bed, where a longer harvest arm would reach none.</summary>
    public static Need FindReach(World farm) => new("need/reach", farm.GetComponent<ProductionLineComponent>().producerDic.Values.FirstOrDefault(static bed => bed.IsForSale()));
}
