namespace Varnholt;

/// <summary>Whether the bag holds something better for a row.</summary>
static class BetterSeed
{
    /// <summary>How much more a row would earn with this seed in place of the present one, 1 for twice as much; null where nothing grows.</summary>
    public static double? GetGain(this ProductionLine row, DocItem seed) =>
        row.DocItem is { } now && row.UnlockedPlots().FirstOrDefault() is { } bed ? Worth(bed, seed) / Worth(bed, now) - 1 : null;

    /// <summary>Of each drop of water.</summary>
    static double Worth(Producer bed, DocItem seed) =>
        NumericalCalculationComponentProducerSystem.GetProducerIncome(bed, seed) / NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(bed, seed);

    /// <summary>The best in the bag for a row, and how much more it would earn.</summary>
    public static (DocItem? Seed, double Gain) FindBest(this ProductionLine row)
    {
        (DocItem? Seed, double Gain) best = default;
        foreach (var seed in row.InBag())
            if (row.GetGain(seed) is { } gain && gain > best.Gain) best = (seed, gain);
        return best;
    }

    /// <summary>The seed in the bag that would earn most where nothing grows yet, also while no water comes there; null if there is none.</summary>
    /// <param name="next">A bed that is for sale, as if it were there.</param>
    /// <param name="more">What might come into the bag.</param>
    public static DocItem? FindFirst(this ProductionLine row, Producer? next = null, params DocItem[] more) => row.InBag().Concat(more).MaxBy(seed => (row.GetIncomeChange(seed, next), row.GetWorth(seed, next)));

    /// <summary>The seeds that could be planted there. A packet that came with the price of another bed, which is still bare, is not promised twice.</summary>
    public static IEnumerable<DocItem> InBag(this ProductionLine row) => BagHelper.GetComponent(row.DomainScene()).list
        .Where(packet => packet.DocItem is { } seed && packet.count > row.GetParent<ProductionLineComponent>().UnlockedLines().Count(other => other != row && other.WaitsFor(seed)))
        .Select(static packet => packet.DocItem!);

    static bool WaitsFor(this ProductionLine row, DocItem seed) => row.promised == seed.Id && row.DocItem != seed && row.BareBeds().Any();

    /// <summary>Seeds are compared by it: the dearer fruit is not the better one if another needs much less water.</summary>
    /// <param name="next">Stands for the row as long as that has no bed.</param>
    public static double GetWorth(this ProductionLine row, DocItem seed, Producer? next = null) => (row.UnlockedPlots().FirstOrDefault() ?? next) is { } bed ? Worth(bed, seed) : 0;

    /// <summary>The player chooses the row's seed without an advertisement: nothing grows there, or a new bed is still bare.</summary>
    public static bool ChoosesFreely(this ProductionLine row) =>
        !AdComponent.Instance.IsRewardAdEnable() || row.DocItem == null || row.HasBareBed();

    /// <summary>A new bed beside planted ones is still bare: the row's own seed grows there, too, and takes no packet, unless the player chooses another for all of them.</summary>
    public static bool HasBareBed(this ProductionLine row) => row.DocItem != null && !row.IsUnlockBigFruit() && row.BareBeds().Any();

    public static IEnumerable<Producer> BareBeds(this ProductionLine row) => row.UnlockedPlots().Where(static bed => !bed.IsManualAvailable());

    /// <summary>What grows there gives something that no coins make up for, and no row before it gives the same: nobody is talked out of such a plant.</summary>
    public static bool KeepsGift(this ProductionLine row) => row.DocItem is { } own && own.IsPriceless()
        && row.GetParent<ProductionLineComponent>().UnlockedLines().First(other => other.DocItem?.ItemEffectType == own.ItemEffectType) == row;

    /// <summary>What grows there cost gems, and this seed adds too little for the player to notice it: he would only miss what is gone.</summary>
    /// <param name="next">One that is for sale, as if it were there.</param>
    public static bool KeepsJewel(this ProductionLine row, DocItem seed, Producer? next = null) => row.DocItem is { } own && own != seed
        && Config.TbSeedStoreItem.DataList.Any(sold => sold.ItemId == own.Id && sold.CurrencyType == CurrencyType.Gem)
        && row.GetIncomeChange(seed, next) - row.GetIncomeChange(own, next) is > 0 and var gain && !SeedGround.IsNoticed(gain);

    /// <summary>What a seed would add to the income in a second in place of the present one, or where nothing grows yet; less than 0 if it takes some away.</summary>
    public static double GetChange(this Producer bed, DocItem seed) => bed.DocItem != null && bed.IsManualAvailable()
        ? (bed.GetProductionLine.GetGain(seed) ?? 0) * NumericalCalculationComponent.Instance.GetBedGain(bed)
        : NumericalCalculationComponent.Instance.GetBedGain(bed, seed);

    /// <summary>The same in all beds of the row, with what a faster or slower train does for the whole farm.</summary>
    /// <param name="next">One that is for sale, as if it were there.</param>
    public static double GetIncomeChange(this ProductionLine row, DocItem seed, Producer? next = null) =>
        row.UnlockedPlots().Union(next == null ? [] : [next]).Sum(bed => bed.GetChange(seed)) + (row.GetWay(seed)?.Gain(row.GetWorld()) ?? 0);

    /// <summary>How the water would come to the beds along the track; null if the train would run as it does, or has nothing to water with yet.</summary>
    public static WaterWay? GetWay(this ProductionLine row, DocItem seed) =>
        seed.TrainSpeed() - (row.DocItem?.TrainSpeed() ?? 0) is not 0 and var faster && row.GetWorld().GetComponent<TrainComponent>() is { isUnlockTrain: true, Sprinklers.list.Count: > 0 } train
            ? WaterWay.Of(row.GetWorld()) with { Lap = train.GetUsualLap(seeds: faster) } : null;

    static float TrainSpeed(this DocItem seed) => seed.ItemEffectType == ItemEffectType.TrainSpeed ? seed.ItemEffectValue : 0;

    /// <summary>Without any water nothing that is planted there brings anything, whatever it sells for.</summary>
    public static bool IsDry(this ProductionLine row, DocItem seed) => row.UnlockedPlots().All(bed => NumericalCalculationComponent.Instance.GetBedGain(bed, seed) == 0);

    /// <summary>
    /// What is proposed first for a row: the seed with which all its beds together earn most. A gift that no coins make up for stays, unless another
    /// seed earns so much more that the player would wonder, and so does what cost gems. Null where nothing grows and the bag is empty.
    /// </summary>
    /// <param name="next">One that is for sale, as if it were there.</param>
    public static DocItem? FindProposed(this ProductionLine row, Producer? next = null)
    {
        if (!row.ChoosesSeed) return row.DocItem;
        if (row.DocItem is not { } own) return row.FindFirst(next);
        var (seed, gain) = row.FindBest();
        if (row.KeepsGift() && 1 + gain < Appraisal.Clearly) return own;
        var best = seed ?? own;
        DocItem[] rivals = [best, own, .. row.InBag().Where(static seed => seed.TrainSpeed() > 0)];      // in its own beds none earns more than the best: only the train can
        if (rivals.Any(static seed => seed.TrainSpeed() != 0)) best = rivals.MaxBy(seed => row.GetIncomeChange(seed, next))!;
        return row.KeepsJewel(best, next) ? own : best;
    }
}
