namespace Varnholt;

/// <summary>Whether the bag holds something better for a row.</summary>
static class BetterSeed
{
    /// <summary>From so much more on it is worth planting anew.</summary>
    const double Better = .1;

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

    /// <summary>What grows there gives something that no coins make up for: nobody is talked out of it.</summary>
    public static bool HasGift(this ProductionLine row) => row.DocItem is { ItemEffectType: ItemEffectType.TrainSpeed or ItemEffectType.Business or ItemEffectType.Flower };

    /// <summary>What a seed would add to the income in a second; 0 if it is hardly worth planting the row anew.</summary>
    public static double GetIncomeGain(this ProductionLine row, DocItem? seed) =>
        seed == null || row.GetGain(seed) < Better ? 0 : row.GetGain(seed) * row.Earns() ?? row.GetIncomeChange(seed);

    /// <summary>The same of any seed, with what it brings in beds that are still bare; less than 0 if the present one earns more.</summary>
    public static double GetIncomeChange(this ProductionLine row, DocItem seed) => (row.GetGain(seed) * row.Earns() ?? 0)
        + row.BareBeds().Sum(bed => NumericalCalculationComponent.Instance.GetBedGain(bed, seed));

    static double Earns(this ProductionLine row) => row.UnlockedPlots().Where(ProducerSystem.IsManualAvailable).Sum(static bed => NumericalCalculationComponent.Instance.GetBedGain(bed));

    /// <summary>The same as far as the player is called for it: not where the present seed has its use, nor where he has left the better one in the bag.</summary>
    public static double GetSeedGain(this ProductionLine row) => row.FindMissed() is { Seed: not null, Gain: var gain } ? gain * row.Earns() : 0;

    /// <summary>The seed that the player is called for, and how much more the row would earn with it.</summary>
    public static (DocItem? Seed, double Gain) FindMissed(this ProductionLine row)
    {
        if (row.DocData.Region == 1 || row.IsUnlockBigFruit() || row.DocItem == null || row.HasGift()) return default;
        var best = row.FindBest();
        return best.Gain < Better || best.Seed!.Id == row.leftInBag ? default : best;
    }

    /// <summary>The player has looked through his seeds for this row. What he has left in the bag he is not called for again; if it costs an advertisement, that goes for all rows.</summary>
    public static void HasChosen(this ProductionLine row)
    {
        row.leftInBag = row.FindBest().Seed?.Id ?? 0;
        if (row.leftInBag == 0 || row.ChoosesFreely()) return;
        foreach (var other in row.GetParent<ProductionLineComponent>().AllLines()) other.leftInBag = row.leftInBag;
    }
}
