namespace Varnholt;

static class SeedText
{
    /// <summary>The best first: that is what the player looks for.</summary>
    public static List<BagItem> BestFirst(this BagComponent bag) =>
        [.. bag.list.Where(seed => seed.DocItem != null).OrderByDescending(seed => seed.DocItem!.ItemType).ThenByDescending(seed => seed.DocItem!.ItemEffectValue)];

    /// <summary>In a word or two what makes a seed better than others.</summary>
    public static string Effect(this DocItem seed) => L10NHelper.Text(seed.ItemEffectType switch
    {
        ItemEffectType.Income => "seed/price",
        ItemEffectType.NeedWater => "seed/water",
        ItemEffectType.TrainSpeed => "seed/train",
        ItemEffectType.Business => "seed/merchant",
        ItemEffectType.Flower => "seed/flowers",
        _ => "seed/plain",
    }, MathF.Round(Share(seed) * 100));

    /// <summary>Only flowers have a chance of their own that the seed adds to.</summary>
    static float Share(DocItem seed) => seed.ItemEffectType == ItemEffectType.Flower ? seed.ItemEffectValue / Config.TbProducerConfig.WeedToFlowersPbl : seed.ItemEffectValue;
}
