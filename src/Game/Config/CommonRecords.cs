namespace Varnholt;

/// <summary>What a finished quest or chest pays: money as a plain amount, or gems. Other kinds pay nothing.</summary>
class DocReward : ConfigRecord
{
    [Unused] public readonly int Id;
    [OneOf(ERewardType.Money, ERewardType.Gem)] public readonly ERewardType Type;
    [Sprite] public readonly string Image;
    [Positive] public readonly int Count;
    [Unused] public readonly int Param;
}

class DocCurrency : ConfigRecord
{
    public readonly CurrencyType Type;
    public readonly int Value;
    public readonly int ValuePower; // money only: times ten to this power

    /// <summary>The price; empty for currencies other than gems and money.</summary>
    public CurrencyInfo Info { get; private set; }

    public override void PostInit()
    {
        if (Type == CurrencyType.Gem) Info = new() { type = Type, value = Value };
        if (Type == CurrencyType.Money) Info = new() { type = Type, doubleValue = Value * Math.Pow(10, Math.Max(0, ValuePower)) };
    }
}

/// <summary>A condition that a rewarded ad meets.</summary>
class DocAdBool : ConfigRecord
{
    public readonly bool IsAd;
}

/// <summary>Where the camera may go, by the number of open laps; 3 laps take the fourth row once the second region is open.</summary>
class DocCamera : ConfigRecord
{
    public readonly int Id;
    [Within(-100)] public readonly float PoxY;
    [Positive] public readonly float Size; // half the height that it shows
    [Length(2, 2), Rising, Within(-100)] public readonly float[] XRange;
    [Length(2, 2), Rising, Within(-100)] public readonly float[] YRange;
    [Length(2, 2), Rising, Positive] public readonly float[] SizeRange;
}
[CountedFrom(1), Rows(6)] sealed class TbCamera : MapTable<int, DocCamera>;

/// <summary>The economy's constants; NumericalCalculation holds the formulas.</summary>
class CommonConfig : ConfigRecord
{
    [RefersTo<TbWorld>] public readonly int FirstWorldId;
    public readonly int OriginMoney;
    [Positive] public readonly float BaseUnlockCost;
    [Positive] public readonly float BaseUnlockCostMul;
    public readonly float FloorBalanceMul;
    [Positive] public readonly float BaseUpgradeCost;
    [Positive] public readonly float BaseUpgradeCostMul;
    [Positive] public readonly float BaseIncome;
    public readonly float LevelIncomeMul;
    [Positive] public readonly int BaseIncomeMul;
    public readonly int FixIncome;
    [Positive] public readonly int UnitResetBottomNumber;
    [Unused] public readonly string GameShortenedName;
    [Within(1)] public readonly float FlyingObjectWaitTime; // s between two passes of a flying gift
    [Positive] public readonly float FlyingObjectMoveDuration; // s for one pass
    [Positive] public readonly float FlyingObjectTotalTime; // s until it leaves unclaimed
    [Unused] public readonly int DiamondBankMaxCount;
    [Unused] public readonly int DiamondBankAddGem;
    [Unused] public readonly int DiamondBankInterval;
    [Positive] public readonly int AdInterstitialShowUICount;
}
sealed class TbCommonConfig : CommonConfig;

/// <summary>A crop, its fruit and its seed.</summary>
class DocItem : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string PrefabPath;
    [Sprite] public readonly string SpritePath;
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
}
[CountedFrom(1)] sealed class TbItem : MapTable<int, DocItem>;

class DocItemConfig : ConfigRecord
{
    [Length(6), Positive] public readonly int[] WaterNeedLevelMul; // by plant level
}
sealed class TbItemConfig : DocItemConfig;

class OfflineRevenueConfig : ConfigRecord
{
    [Positive] public readonly int OfflineRevenueCalDuration; // s; only whole periods pay
    [Positive] public readonly int OfflineRevenueMaxDuration; // s
    [Positive] public readonly int OfflineRevenueMul; // seconds of income for each period
    [Within(1)] public readonly int OfflineRevenueAdMul;
}
sealed class TbOfflineRevenueConfig : OfflineRevenueConfig;

class DocProp : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string Type;
    [Unused] public readonly string Icon;
    [Unused] public readonly int[] Params;
}
[Unused] sealed class TbProp : MapTable<int, DocProp>;

class DocRewardPack : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string Name;
    [Unused] public readonly DocReward[] Rewards;
}
[Unused] sealed class TbRewardRewardPack : MapTable<int, DocRewardPack>;

class DocUnit : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string Name;
    [Template] public readonly string PrefabPath;
    [Unused] public readonly float MoveSpeed;
}
[Unused] sealed class TbUnit : MapTable<int, DocUnit>;

class DocUnitConfig : ConfigRecord
{
    [Unused] public readonly int PlayerUnitId;
}
[Unused] sealed class TbUnitConfig : DocUnitConfig;

class DocL10N : ConfigRecord
{
    public readonly string Key;
    [Unused] public readonly string OriginText;
    [Filled] public readonly string TextCn;
    [Filled] public readonly string TextEn;
}
sealed class TbL10N : MapTable<string, DocL10N>;

/// <summary>The unit of 1000 to the power of Id + 1. The last row is never shown.</summary>
class DocNumberUnit : ConfigRecord
{
    public readonly int Id;
    [Filled] public readonly string Symbol;
}

[CountedFrom(0)]
sealed class TbNumberUnit : MapTable<int, DocNumberUnit>
{
    public DocNumberUnit Get(string symbol) => GetOrDefault(symbol) ?? throw new KeyNotFoundException($"there is no unit '{symbol}'");

    public DocNumberUnit? GetOrDefault(string symbol) => Array.Find(DataList, unit => unit.Symbol == symbol);
}
