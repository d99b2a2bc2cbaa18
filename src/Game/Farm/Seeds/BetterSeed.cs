namespace Varnholt;

/// <summary>Whether the bag holds something better for a row.</summary>
static class BetterSeed
{
    /// <summary>From so much more on it is clearly better, whatever else the present seed is good for.</summary>
    const double Clearly = .5;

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

    /// <summary>What it would add to the income if the row were planted with the best seed; 0 if that is not clearly better, or the player has left it in the bag.</summary>
    public static double GetSeedGain(this ProductionLine row)
    {
        if (row.DocData.Region == 1 || row.IsUnlockBigFruit() || row.DocItem == null) return 0;
        if (row.DocItem.ItemEffectType == ItemEffectType.TrainSpeed) return 0;      // it brings all other rows more water
        var (seed, gain) = row.FindBest();
        return gain < Clearly || seed!.Id == row.leftInBag ? 0 : gain * row.UnlockedPlots().Where(ProducerSystem.IsManualAvailable).Sum(NumericalCalculationComponent.Instance.GetBedGain);
    }

    /// <summary>The player has looked through his seeds for this row. What he has left in the bag he is not called for again; if it costs an advertisement, that goes for all rows.</summary>
    public static void HasChosen(this ProductionLine row)
    {
        row.leftInBag = row.FindBest().Seed?.Id ?? 0;
        if (row.leftInBag == 0 || !AdComponent.Instance.IsRewardAdEnable()) return;
        foreach (var other in row.GetParent<ProductionLineComponent>().AllLines()) other.leftInBag = row.leftInBag;
    }

    /// <summary>The row of the same ground that gains most; null if all have the best.</summary>
    public static ProductionLine? FindNext(this ProductionLine row) =>
        row.GetParent<ProductionLineComponent>().LinesOf(row.DocData.Region).Where(static other => other.GetSeedGain() > 0).MaxBy(GetSeedGain);
}
