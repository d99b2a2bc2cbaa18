using static Varnholt.NumericalCalculationComponentProducerSystem;

namespace Varnholt;

static class SeedText
{
    /// <summary>How many times as much something makes of it: ×1.25, ×146.</summary>
    static string Times(double times) => "×" + (times < 10 ? $"{times:0.##}" : NumberUnitConversion.ToUnit(Math.Round(times)));

    /// <summary>In a word or two what makes a seed better than others, with what has been researched for it.</summary>
    public static string Effect(this DocItem seed)
    {
        if (!SaysPrice(seed)) return OtherEffect(seed);
        float times = (1 + seed.ItemEffectValue)
            * (1 + FarmBonus.Research(WorldHelper.GetCurrentWorld(Root.Instance.EntityScene), ResearchItemType.ProductionLinePrice, seed.Id));
        return times > 1 ? L10NHelper.Text(TextKey.SeedPrice, Times(times)) : OtherEffect(seed);
    }

    static bool SaysPrice(DocItem seed) => seed.ItemEffectType is ItemEffectType.None or ItemEffectType.Income;

    /// <summary>By how much it would change the income on a line, and what else it does.</summary>
    public static string Effect(this DocItem seed, ProductionLine line)
    {
        if (seed == line.DocItem) return L10NHelper.Text(TextKey.SeedGrows);
        double gain = Gain.Of(line, seed);
        if (gain == 0 && line.UnlockedPlots().All(static bed => GetLastingIncome(bed) == 0)) return seed.Effect();      // no water yet
        return SaysPrice(seed) ? Gain.Text(gain) : $"{Gain.Text(gain)}\n{OtherEffect(seed)}";
    }

    static string OtherEffect(DocItem seed) => L10NHelper.Text(seed.ItemEffectType switch
    {
        ItemEffectType.NeedWater => TextKey.SeedWater,
        ItemEffectType.TrainSpeed => TextKey.SeedTrain,
        ItemEffectType.Business => TextKey.SeedMerchant,
        ItemEffectType.Flower => TextKey.SeedFlowers,
        _ => TextKey.SeedPlain,
    }, Percent(seed));

    static float Percent(DocItem seed) => MathF.Round(Share(seed) * 100);

    /// <summary>Only flowers have a chance of their own that the seed adds to.</summary>
    static float Share(DocItem seed) =>
        seed.ItemEffectType == ItemEffectType.Flower
            ? seed.ItemEffectValue / Config.TbProducerConfig.WeedToFlowersPbl
            : seed.ItemEffectValue;
}
