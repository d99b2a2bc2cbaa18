namespace Varnholt;

/// <summary>Something that coins or gems buy, and what it adds to the income.</summary>
/// <param name="Thing">A bed, its place for one more slide, the sprinkler, the gate of its harvest arms, the train, the water
/// tower, the workers, the dice, an idea of the research, an item of the lab, a source of power, or an award that waits to be claimed; null
/// if there is nothing to gain.</param>
/// <param name="Part">Which of the train's or the tower's upgrades, or which solar panels get better; of a bed, whether it is named for the land that it opens.</param>
/// <param name="Gems">Its price is in gems.</param>
/// <param name="Ad">It costs an advertisement.</param>
readonly record struct Purchase(Entity? Thing, double Price, double Gain, int Part = 0, bool Gems = false, bool Ad = false)
{
    /// <summary>Whatever it is paid with. Where there are no advertisements, what costs one is free.</summary>
    public Purchase(Entity thing, CurrencyInfo price, double gain, int part = 0)
        : this(thing, price.type switch { CurrencyType.Money => price.doubleValue, CurrencyType.Gem => price.value, _ => 0 }, gain, part,
            Gems: price.type == CurrencyType.Gem, Ad: price.type == CurrencyType.Ad && AdComponent.Instance.IsRewardAdEnable()) { }

    public bool Coins => !Gems && !Ad;

    /// <summary>What it costs in coins or gems, where an advertisement is as tiresome as a price of some coins.</summary>
    public double Cost => Ad ? BargainsSystem.GetTedium(Thing!) : Price;

    /// <summary>What it adds for each coin, and for the press: trifles are no bargain however cheap they are. Or for each gem.</summary>
    public double Worth => Thing != null && Gain > 0 ? Gain / (Cost + (Gems ? 0 : BargainsSystem.GetEffort(Thing))) : 0;

    public bool IsSameAs(Purchase other) => Thing == other.Thing && Part == other.Part && Gems == other.Gems;

    public static Purchase Of(Producer plot)
    {
        if (plot.GetProductionLine.IsUnlockBigFruit()) return default;
        var prices = NumericalCalculationComponent.Instance;
        return plot.IsManualAvailable() ? !plot.IsMax() ? new(plot, plot.GetLevelUpCost(), prices.GetLevelGain(plot)) : default
            : plot.IsForSale() ? new(plot, plot.GetUnlockCost(), prices.GetNewBedGain(plot)) : default;
    }

    /// <summary>One more slide; what makes them better comes from the dice alone.</summary>
    public static Purchase Of(SprinkleSliderComponent slides) =>
        slides.GetParent<Producer>().IsManualAvailable() && !slides.IsMax() ? new(slides, new CurrencyInfo(CurrencyType.Ad, 1), slides.GetNextGain()) : default;

    public static Purchase Of(RotaryStickComponent hub) =>
        hub.isUnlock && !hub.IsMaxSprinkleLevel() ? new(hub, hub.GetCostAddSprinkleLevel(), hub.GetLevelGain()) : default;

    public static Purchase OfArms(RotaryStickComponent hub) =>
        hub.CanAddHarvestLength() && hub.GetHarvestStep() is { Pieces: > 0 } step ? new(hub.harvestFeature, step.Price, step.Gain) : default;

    public static Purchase Of(TrainUpgrade upgrade) =>
        !upgrade.IsOpen || upgrade.IsCheaperInLab ? default : new(upgrade.Train, upgrade.Price, upgrade.Promise, PartOf(upgrade));

    public static Purchase Of(BigWaterTankComponent tower, EBigWaterTankLevelType type) =>
        tower.isUnlock && !tower.IsMaxLevel(type) ? new(tower, tower.GetLevelUpCost(type), tower.GetLevelGain(type), (int)type) : default;

    /// <summary>The cars' levels come last.</summary>
    public static int PartOf(TrainUpgrade upgrade) => (int)upgrade.Type + upgrade.Index;

    /// <summary>Not for a crop that the player had better replace: his seeds are there already.</summary>
    public static Purchase Of(ResearchItem idea) => idea.IsMax() || idea.IsOutgrown() ? default : new(idea, idea.GetCostValue(CurrencyType.Money), idea.GetGain());

    public static Purchase Of(EmployeeComponent workers) => workers.CanUnlock() && !workers.IsAdUnlock()
        ? new(workers, workers.GetCostInfo(), workers.GetGain()) : default;

    /// <summary>What only leads on to something is no bargain yet.</summary>
    public static Purchase Of(AdvancedResearchItem item) => item.CanUnlock() ? new(item, item.GetCostValue(), LabGain.Income(item) ?? 0) : default;

    public static Purchase Of(PowerOffer offer) => offer.Price.type == CurrencyType.Gem && offer.Source.GetParent<ElectricityComponent>().IsShort()
        ? new(offer.Source, offer.Price, offer.Source.GetParent<ElectricityComponent>().GetGain(offer.Kilowatts), offer.Panels) : default;

    /// <summary>A throw. While one is in the air the next is on offer all the same, or the mark would leave for a few seconds.</summary>
    public static Purchase Of(DiceComponent dice, CurrencyInfo price) => dice.IsActivate() ? new(dice, price, dice.GetMeanGain()) : default;

    public static Purchase Of(AchievementComponent awards) =>
        awards.childList.Find(AchievementSystem.CanLevelUp) is { } award ? new(award, 0, award.GetGain()) : default;

    /// <summary>Along the railway any seed grows in any bed, and they are bought one after the other: who saves for one is not sent to a dearer one.</summary>
    static bool IsOneOfMany(Producer plot) => plot.GetProductionLine.ChoosesSeed && (plot.IsForSale() || plot.IsForSaleSoon());

    /// <summary>All that the farm offers just now.</summary>
    public static IEnumerable<Purchase> All(World farm)
    {
        var plots = farm.GetComponent<ProductionLineComponent>().producerDic.Values;
        var next = plots.Where(IsOneOfMany).MinBy(static plot => plot.GetUnlockCost().doubleValue);
        foreach (var plot in plots)
        {
            if (plot == next || !IsOneOfMany(plot)) yield return Of(plot);
            if (plot.GetComponent<SprinkleSliderComponent>() is { } slides) yield return Of(slides);
        }
        var hub = farm.GetComponent<RotaryStickComponent>();
        yield return Of(hub);
        yield return OfArms(hub);
        if (farm.GetComponent<TrainComponent>() is { isUnlockTrain: true } train)
        {
            foreach (var upgrade in TrainUpgrade.All(train)) yield return Of(upgrade);
            foreach (var type in Enum.GetValues<EBigWaterTankLevelType>()) yield return Of(train.Tower(), type);
        }
        yield return Of(EmployeeHelper.GetComponent(farm.DomainScene()));
        foreach (var offer in farm.GetComponent<ElectricityComponent>().GetOffers()) yield return Of(offer);
        yield return Of(farm.GetComponent<AchievementComponent>());
        var dice = farm.GetComponent<DiceComponent>();
        yield return Of(dice, dice.hasUseFree ? dice.GetMoneyCost() : CurrencyInfo.Money(0));
        if (dice.hasUseFree) yield return Of(dice, dice.GetGemCost());
        if (farm.GetComponent<ResearchComponent>() is { featureComponent.active: true } research)
            foreach (var idea in research.GetPage(ResearchPageType.One)!.Offer()) yield return Of(idea);
        if (farm.GetComponent<AdvancedResearchComponent>() is var lab && lab.IsActive())
            foreach (var item in lab.All()) yield return Of(item);
    }
}
