namespace Varnholt;

static class SeedText
{
    /// <summary>What a fruit would sell for, in a bed or else in the row's first one; a giant is sold whole. It says so: a mere sum beside a seed looks like its price.</summary>
    public static string Price(this DocItem seed, ProductionLine row, Producer? bed = null)
    {
        double price = row.IsUnlockBigFruit() ? row.GetComponent<BigFruit>().GetIncome(seed) : NumericalCalculationComponentProducerSystem.GetProducerIncome(bed ?? row.UnlockedPlots().First(), seed);
        return L10NHelper.Text("seed-select/sells", NumberUnitConversion.ToUnit(FarmBonus.Lasting(row.DomainScene(), price)));
    }

    /// <summary>How many times as much something makes of it: ×1.25, ×146.</summary>
    public static string Times(double times) => "×" + (times < 10 ? $"{times:0.##}" : NumberUnitConversion.ToUnit(Math.Round(times)));

    /// <summary>It gives something besides what its fruits sell for.</summary>
    public static bool HasGift(this DocItem seed) => seed.ItemEffectType == ItemEffectType.TrainSpeed || seed.IsPriceless();

    /// <summary>No coins make up for that. A faster train does bring coins, and they are counted. Flowers are no gift where no weed comes up any more.</summary>
    public static bool IsPriceless(this DocItem seed) =>
        seed.ItemEffectType == ItemEffectType.Business || seed.ItemEffectType == ItemEffectType.Flower && ProducerHelper.CanSpawnGrass(NumericalCalculationComponent.Instance.DomainScene());

    /// <summary>In a word or two what makes a seed better than others.</summary>
    public static string Effect(this DocItem seed) =>
        seed.ItemEffectType == ItemEffectType.Income ? L10NHelper.Text("seed/price", Times(1 + seed.ItemEffectValue)) : OtherEffect(seed);

    /// <summary>What it gives besides coins, behind its sign and so that it explains the corner of its packet.</summary>
    public static string Gift(this DocItem seed) => Sign(seed) + seed.ItemEffectType switch
    {
        ItemEffectType.TrainSpeed => L10NHelper.Text("seed/gift/train", Percent(seed)),
        ItemEffectType.Business => L10NHelper.Text("seed/gift/merchant", MathF.Round(1 / seed.ItemEffectValue)),
        _ => L10NHelper.Text("seed/gift/flowers", Percent(seed)),
    };

    static string Sign(DocItem seed) => $"<sprite name={seed.ItemEffectType switch
    {
        ItemEffectType.TrainSpeed => "train_sign",
        ItemEffectType.Business => "gem",
        _ => "Flower_Petal5",
    }}>";

    static string OtherEffect(DocItem seed) => L10NHelper.Text(seed.ItemEffectType switch
    {
        ItemEffectType.NeedWater => "seed/water",
        ItemEffectType.TrainSpeed => "seed/train",
        ItemEffectType.Business => "seed/merchant",
        ItemEffectType.Flower => "seed/flowers",
        _ => "seed/plain",
    }, Percent(seed));

    static float Percent(DocItem seed) => MathF.Round(Share(seed) * 100);

    /// <summary>Only flowers have a chance of their own that the seed adds to.</summary>
    static float Share(DocItem seed) => seed.ItemEffectType == ItemEffectType.Flower ? seed.ItemEffectValue / Config.TbProducerConfig.WeedToFlowersPbl : seed.ItemEffectValue;
}
