namespace Varnholt;

static class SeedText
{
    /// <summary>The best first: that is what the player looks for.</summary>
    public static List<BagItem> BestFirst(this BagComponent bag) =>
        [.. bag.list.Where(seed => seed.DocItem != null).OrderByDescending(seed => seed.DocItem!.ItemType).ThenByDescending(seed => seed.DocItem!.ItemEffectValue)];

    /// <summary>How much more a seed would sell for in place of what a line grows now, 1 for twice as much; null where nothing grows.</summary>
    public static double? Gain(this ProductionLine line, DocItem seed) => line.DocItem is { } now && line.UnlockedPlots().FirstOrDefault() is { } bed
        ? NumericalCalculationComponentProducerSystem.GetProducerIncome(bed, seed) / NumericalCalculationComponentProducerSystem.GetProducerIncome(bed, now) - 1 : null;

    /// <summary>With its sign: +33%. What makes much more of something says how many times as much: ×12.</summary>
    public static string Percent(double part) => part >= 10 ? $"×{NumberUnitConversion.ToUnit(Math.Round(1 + part))}" : $"{(part < 0 ? "−" : "+")}{Math.Round(Math.Abs(part) * 100)}%";

    /// <summary>It is not planted for its price.</summary>
    public static bool HasOtherUse(this DocItem seed) => seed.ItemEffectType is not (ItemEffectType.None or ItemEffectType.Income);

    /// <summary>In a word or two what makes a seed better than others.</summary>
    public static string Effect(this DocItem seed) =>
        seed.ItemEffectType == ItemEffectType.Income ? L10NHelper.Text("seed/price", Percent(seed.ItemEffectValue)) : OtherEffect(seed);

    static string OtherEffect(DocItem seed) => L10NHelper.Text(seed.ItemEffectType switch
    {
        ItemEffectType.NeedWater => "seed/water",
        ItemEffectType.TrainSpeed => "seed/train",
        ItemEffectType.Business => "seed/merchant",
        ItemEffectType.Flower => "seed/flowers",
        _ => "seed/plain",
    }, MathF.Round(Share(seed) * 100));

    /// <summary>Only flowers have a chance of their own that the seed adds to.</summary>
    static float Share(DocItem seed) => seed.ItemEffectType == ItemEffectType.Flower ? seed.ItemEffectValue / Config.TbProducerConfig.WeedToFlowersPbl : seed.ItemEffectValue;
}
