namespace Varnholt;

/// <summary>What has to come first where an offer would bring nothing yet.</summary>
/// <param name="Thing">Where that is bought; null where nothing is needed.</param>
/// <param name="Levels">What the tower lacks, if it is that.</param>
/// <param name="Together">Both help as soon as both are there, whichever is bought first: nothing holds the offer's button. Else a larger tank would seem to lock the next car.</param>
/// <param name="Number">The one in the words: of a car, a level, how many beds are missing, or the gems that the tower takes.</param>
/// <param name="Other">What else the words name: a crop, or what a car will earn.</param>
readonly record struct Need(string Key, Entity? Thing = null, EBigWaterTankLevelType[]? Levels = null, bool Together = false, int Number = 0, string Other = "")
{
    public static readonly Need None = new("common/not-needed");

    public string Words => L10NHelper.Text(Key, Number, Other);

    /// <summary>A press on the words leads there, away from the window.</summary>
    public void LeadFrom(Button words)
    {
        words.Node.Active = Thing != null;
        if (this is not { Thing: { } thing, Levels: var levels }) return;
        string wish = L10NHelper.Text("need/tower").Replace("<sprite name=next_arrow>", "");      // which leads there
        words.SetListener(() =>
        {
            AudioHelper.Click();
            thing.DomainScene().GetComponent<UIComponent>().UncoverFarm();
            if (thing is BigWaterTankComponent tower && levels?.Any(tower.CanPay) == false && GemsAtHand.Answer(thing.DomainScene(), wish)) return;
            Advice.Go(thing.DomainScene(), new(thing, 0, 0));
            if (levels != null) UIHelper.Visible<UIBigTankUpgrade>()?.PointAt(levels);
        });
    }
}

/// <summary>What has to come first where more water or more hands along the track would bring nothing yet.</summary>
static class TrackNeeds
{
    /// <summary>Less of the further water is picked as fruits.</summary>
    const double Hardly = .2;
    /// <summary>More water would be left lying: what was bought meanwhile brings all that the beds want.</summary>
    static readonly Need Enough = new("need/enough");
    /// <summary>Something else does more, or the tower gives too little for it, and would take more gems than it is worth.</summary>
    static readonly Need Little = new("need/little");
    /// <summary>More hands would find nothing ripe.</summary>
    public static readonly Need Picked = new("need/picked");

    public static Need Find(TrainUpgrade upgrade) => upgrade.Train.GetParent<World>() is var farm && upgrade.Type == ETrainLevelType.UnlockHarvest ? Find(farm)
        : upgrade.Type == ETrainLevelType.UnlockSprinkle ? FindStart(farm) ?? FindBeforeCar(upgrade) ?? FindOther(farm, upgrade.Then) : Find(farm, upgrade.Then);

    /// <param name="then">The way of the water with what is offered; null if that only picks.</param>
    public static Need Find(World farm, WaterWay? then = null)
    {
        if (FindStart(farm) is { } start) return start;
        var tower = farm.GetComponent<BigWaterTankComponent>();
        if (then is not { } way || tower.FindMissing(way) is not { } missing || missing.Values.Sum() == 0) return FindOther(farm, then);
        // How many levels it takes is not said: each purchase for the train would change it, up or down. He is asked for those that earn something by themselves.
        EBigWaterTankLevelType[] levels = [.. missing.Keys.Where(level => missing[level] > 0 && tower.GetLevelGain(level) > 0)];
        return levels.Length > 0 ? new("need/tower", tower, levels) : Little;
    }

    /// <summary>Levels of the tower may bring nothing before the car, nor the car before them: who is asked for them hears what all of them cost, and what for.</summary>
    static Need? FindBeforeCar(TrainUpgrade car)
    {
        if (car.Train.FindCheaper() is { } level) return new("need/cheaper", Other: level.Name);
        var tower = car.Train.Tower();
        return tower.FindForCar(car) is var (levels, gems, gain) ? new("need/tower-for-car", tower, [.. levels.Keys.Where(level => levels[level] > 0)], Number: gems, Other: RichTextHelper.Earns(gain).Trim())
            : car.Income > 0 || tower.FindMissing(car.Then)?.Values.Sum() > 0 ? Little : null;
    }

    static Need FindOther(World farm, WaterWay? then)
    {
        if (then is { } quick && WaitsForTank(farm, quick)) return new("need/tank", Together: true);
        return farm.GetComponent<Earnings>().GetTaken() < Hardly && FindHands(farm) is { } hands ? new("need/hands", hands, Together: true) : then != null ? FindThirst(farm) : Picked;
    }

    /// <summary>Nobody believes in enough water beside something that promises coins for more of it.</summary>
    static Need FindThirst(World farm) => farm.GetComponent<BigWaterTankComponent>().HasUse()
        || TrainUpgrade.All(farm.GetComponent<TrainComponent>()).Any(static upgrade => upgrade is { IsOpen: true, Type: not ETrainLevelType.UnlockHarvest, Promise: > 0 }) ? Little : Enough;

    /// <summary>Its cars would only shed the same water sooner, but more of it with a larger tank, if need be from a better tower.</summary>
    static bool WaitsForTank(World farm, WaterWay then)
    {
        var (train, tower, now) = (farm.GetComponent<TrainComponent>(), farm.GetComponent<BigWaterTankComponent>(), WaterWay.Of(farm));
        int levels = train.maxLevels![ETrainLevelType.WaterTank] - train.levels![ETrainLevelType.WaterTank];
        return Enumerable.Range(1, levels).Select(ahead => train.GetWaterTankMaxValue(ahead)).Any(tank => tower.AtBest(then with { Tank = tank }).GetAhead(farm, tower.AtBest(now with { Tank = tank })) > 0);
    }

    /// <summary>Why a level of the tower brings nothing by itself. Where the train asks for it, it says what for, but no sum: that comes only with the car. Never does it send to the train, which sends to the tower: whoever followed the two would go in circles.</summary>
    public static Need FindAtTower(World farm, EBigWaterTankLevelType level)
    {
        if (FindStart(farm) is { } start) return start;
        var (train, tower) = (farm.GetComponent<TrainComponent>(), farm.GetComponent<BigWaterTankComponent>());
        var car = new TrainUpgrade(train, ETrainLevelType.UnlockSprinkle);
        if (car is { IsOpen: true, Promise: <= 0 } && tower.FindForCar(car) is var (missing, _, _) && missing[level] > 0)
            return new("need/for-car", Together: true, Number: car.CarNumber);
        // Another level here comes before a train that itself waits for the tower.
        var asked = TrainUpgrade.All(train).Where(static upgrade => upgrade is { IsOpen: true, Type: not ETrainLevelType.UnlockHarvest, Promise: <= 0 })
            .Select(static upgrade => Find(upgrade).Levels).FirstOrDefault(static levels => levels != null);
        return (tower.FindOpener(level) ?? asked?[0]) is { } first ? new("need/first", Other: L10NHelper.Within(UIBigTankUpgradeSystem.NameOf(first))) : FindThirst(farm);
    }

    /// <summary>Something has to grow along the track, and something to water it.</summary>
    static Need? FindStart(World farm)
    {
        var beds = farm.GetComponent<ProductionLineComponent>().producerDic.Values.Where(static bed => bed.GetProductionLine.DocData.Region == FarmRegion.Track);
        if (!beds.Any(static bed => bed.IsManualAvailable())) return new("need/beds", beds.MaxBy(static bed => bed.IsForSale()));
        return farm.GetComponent<TrainComponent>() is { Sprinklers.list.Count: 0 } train ? new("need/cars", train) : null;
    }

    /// <summary>Where more of them are to be had; null if nowhere.</summary>
    static Entity? FindHands(World farm) => farm.GetComponent<WeakestLink>().Remedy(FarmLack.Hands) switch
    {
        ETrainLevelType => farm.GetComponent<TrainComponent>(),
        AdvancedResearchItemType type => farm.GetComponent<AdvancedResearchComponent>().AllOf(type).First(),
        FarmLack => EmployeeHelper.GetComponent(farm.DomainScene()),
        _ => null,
    };

    /// <summary>What a longer harvest arm waits for: beds in the ring that it would reach next, or first that ring itself. Or fruit that is left over, if it would only pick what is picked already.</summary>
    public static Need FindReach(World farm)
    {
        var (lines, ring) = (farm.GetComponent<ProductionLineComponent>(), farm.GetComponent<RotaryStickComponent>().GetNextReach());
        if (ring > lines.nowUnlockLaps && lines.GetRingOpener() is var (line, level)) return new("need/ring", lines.FindRingOpener(), Number: level, Other: WrapFeatureComponentSystem.Crop(line)!);
        var first = lines.producerDic.Values.Where(bed => bed.GetProductionLine.DocData.Region == FarmRegion.Hub && bed.DocData.InLap == ring).MinBy(static bed => bed.DocData.Id)!;
        if (first.IsUnlock()) return Picked;
        var missing = first.WithThoseBefore().ToList();
        return new("need/reach", missing[^1], Number: missing.Count);
    }
}
