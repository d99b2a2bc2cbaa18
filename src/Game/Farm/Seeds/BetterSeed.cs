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
        foreach (var item in BagHelper.GetComponent(row.DomainScene()).list)
            if (item.DocItem is { } seed && row.GetGain(seed) is { } gain && gain > best.Gain) best = (seed, gain);
        return best;
    }

    /// <summary>The seed in the bag that would earn most where nothing grows yet, also while no water comes there; null if there is none.</summary>
    public static DocItem? FindFirst(this ProductionLine row) => BagHelper.GetComponent(row.DomainScene()).list.Select(static item => item.DocItem).OfType<DocItem>().MaxBy(row.GetWorth);

    /// <summary>Seeds are compared by it: the dearer fruit is not the better one if another needs much less water.</summary>
    public static double GetWorth(this ProductionLine row, DocItem seed) => row.UnlockedPlots().FirstOrDefault() is { } bed ? Worth(bed, seed) : 0;

    /// <summary>The player chooses the row's seed without an advertisement: nothing grows there, or a new bed is still bare.</summary>
    public static bool ChoosesFreely(this ProductionLine row) =>
        !AdComponent.Instance.IsRewardAdEnable() || row.DocItem == null || row.HasBareBed();

    /// <summary>A new bed beside planted ones is still bare: the row's own seed grows there, too, and takes no packet, unless the player chooses another for all of them.</summary>
    public static bool HasBareBed(this ProductionLine row) => row.DocItem != null && !row.IsUnlockBigFruit() && row.BareBeds().Any();

    public static IEnumerable<Producer> BareBeds(this ProductionLine row) => row.UnlockedPlots().Where(static bed => !bed.IsManualAvailable());

    /// <summary>What grows there gives something that no coins make up for.</summary>
    public static bool HasGift(this ProductionLine row) => row.DocItem?.HasGift() == true;

    /// <summary>Nobody is talked out of such a plant where no row before it gives the same. All others live on a faster train.</summary>
    public static bool KeepsGift(this ProductionLine row) => row.HasGift()
        && (row.DocItem!.ItemEffectType == ItemEffectType.TrainSpeed || row.GetParent<ProductionLineComponent>().UnlockedLines().First(other => other.DocItem?.ItemEffectType == row.DocItem.ItemEffectType) == row);

    /// <summary>What a seed would add to the income in a second in place of the present one, or where nothing grows yet; less than 0 if it takes some away.</summary>
    public static double GetChange(this Producer bed, DocItem seed) => bed.IsManualAvailable()
        ? (bed.GetProductionLine.GetGain(seed) ?? 0) * NumericalCalculationComponent.Instance.GetBedGain(bed)
        : NumericalCalculationComponent.Instance.GetBedGain(bed, seed);

    /// <summary>The same in all beds of the row.</summary>
    public static double GetIncomeChange(this ProductionLine row, DocItem seed) => row.UnlockedPlots().Sum(bed => bed.GetChange(seed));

    /// <summary>What is proposed first for a row where something grows: the seed with which all its beds together earn most.</summary>
    public static DocItem? FindProposed(this ProductionLine row) => !row.ChoosesSeed || row.KeepsGift() ? row.DocItem : row.FindBest().Seed ?? row.DocItem;
}
