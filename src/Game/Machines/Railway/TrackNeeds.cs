namespace Varnholt;

/// <summary>What has to come first where an offer would bring nothing yet.</summary>
/// <param name="Thing">Where that is bought; null where nothing is needed.</param>
readonly record struct Need(string Key, Entity? Thing = null)
{
    public static readonly Need None = new("common/not-needed");

    public string Words => L10NHelper.Text(Key);

    /// <summary>A press on the words leads there, away from the window.</summary>
    public void LeadFrom(Button words)
    {
        words.Node.Active = Thing != null;
        if (Thing is not { } thing) return;
        words.SetListener(() =>
        {
            AudioHelper.Click();
            thing.DomainScene().GetComponent<UIComponent>().UncoverFarm();
            Advice.Go(thing.DomainScene(), new(thing, 0, 0));
        });
    }
}

/// <summary>What has to come first where more water or more hands along the track would bring nothing yet.</summary>
static class TrackNeeds
{
    /// <summary>Less of the further water is picked as fruits.</summary>
    const double Hardly = .2;

    /// <param name="atTower">The player is there, and sees which of its upgrades earns something.</param>
    public static Need Find(World farm, bool atTower = false)
    {
        var (tower, train) = (farm.GetComponent<BigWaterTankComponent>(), farm.GetComponent<TrainComponent>());
        var beds = farm.GetComponent<ProductionLineComponent>().producerDic.Values.Where(static bed => bed.GetProductionLine.DocData.Region == 2);
        if (!beds.Any(static bed => bed.IsManualAvailable())) return new("need/beds", beds.MaxBy(static bed => bed.IsForSale()));
        if (train.Sprinklers.list.Count == 0) return new("need/cars", train);
        if (Enum.GetValues<EBigWaterTankLevelType>().Any(level => tower.GetLevelGain(level) > 0)) return atTower ? Need.None : new("need/tower", tower);
        if (train.WaitsForTower(already: false)) return atTower ? new("need/with-train", train) : new("need/with-tower", tower);      // neither helps alone
        return farm.GetComponent<WeakestLink>().GetTaken() < Hardly ? new("need/hands", FindHands(farm)) : Need.None;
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
