namespace Varnholt;

static class SeedText
{
    /// <summary>How many times as much something makes of it: ×1.25, ×146.</summary>
    static string Times(double times) => "×" + (times < 10 ? $"{times:0.##}" : NumberUnitConversion.ToUnit(Math.Round(times)));

    /// <summary>In a word or two what makes a seed better than others.</summary>
    public static string Effect(this DocItem seed) =>
        seed.ItemEffectType == ItemEffectType.Income
        ? L10NHelper.Text(TextKey.SeedPrice, Times(1 + seed.ItemEffectValue))
        : OtherEffect(seed);

    /// <summary>What a fruit of it sells for, and what else it does.</summary>
    public static string Effect(this DocItem seed, double price)
    {
        string sells = L10NHelper.Text(TextKey.SeedSells, NumberUnitConversion.ToUnit(price));
        return seed.ItemEffectType is ItemEffectType.None or ItemEffectType.Income ? sells : $"{sells}\n{OtherEffect(seed)}";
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
