namespace Varnholt;

enum ItemType { None, Common, Advanced, Special }

enum ItemEffectType { None, Income, NeedWater, TrainSpeed, Business, Flower }

/// <summary>A crop, its fruit and its seed.</summary>
class DocItem : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string PrefabPath;
    [Sprite, Sprite(key: "unripe_{0}")] public readonly string SpritePath;
    [Text] public readonly string ItemName;
    [Unused] public readonly string ItemDesc;
    [Sprite] public readonly string SpineName; // the fruit in the cashier's cart
    [Length(6), Positive] public readonly int[] WaterNeed; // for a plant's first level, by the plot's lap
    [Sprite] public readonly string BigSpritePath;
    [Length(7, 7), Sprite] public readonly string[] SpriteList; // by plant level
    public readonly ItemType ItemType;
    public readonly ItemEffectType ItemEffectType;
    public readonly float ItemEffectValue; // a share: 0.2 is 20 %
    [Length(2, 2), Sprite] public readonly string[] BigSpriteList; // the giant crop growing and ripe
    [Sprite] public readonly string BigSpineName; // the giant fruit when it is carried

    /// <summary>
    /// Its first plant near by, where hands look for what is ripe: the fruit is still green. From afar each crop keeps
    /// its colour.
    /// </summary>
    public string UnripePath => "unripe_" + SpritePath;

    public string GetName(bool giant) =>
        giant ? L10NHelper.Text(TextKey.MarketGiant, L10NHelper.Within(ItemName)) : L10NHelper.Text(ItemName);
}
[CountedFrom(1)] sealed class TbItem : MapTable<int, DocItem>;

class DocItemConfig : ConfigRecord
{
    [Length(6), Positive] public readonly int[] WaterNeedLevelMul; // by plant level
}
sealed class TbItemConfig : DocItemConfig;
