namespace Varnholt;

/// <summary>What a finished quest or chest pays: money as a plain amount, or gems.</summary>
class DocReward : ConfigRecord
{
    [Unused] public readonly int Id;
    public readonly ERewardType Type;
    [Sprite] public readonly string Image;
    public readonly int Count;
    [Unused] public readonly int Param;
}

class DocCurrency : ConfigRecord
{
    public readonly CurrencyType Type;
    public readonly int Value;
    public readonly int ValuePower;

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

class DocCamera : ConfigRecord
{
    public readonly int Id;
    public readonly float PoxY;
    public readonly float Size;
    public readonly float[] XRange;
    public readonly float[] YRange;
    public readonly float[] SizeRange;
}
sealed class TbCamera : MapTable<int, DocCamera>;

class CommonConfig : ConfigRecord
{
    public readonly int FirstWorldId;
    public readonly int OriginMoney;
    public readonly float BaseUnlockCost;
    public readonly float BaseUnlockCostMul;
    public readonly float FloorBalanceMul;
    public readonly float BaseUpgradeCost;
    public readonly float BaseUpgradeCostMul;
    public readonly float BaseIncome;
    public readonly float LevelIncomeMul;
    public readonly int BaseIncomeMul;
    public readonly int FixIncome;
    public readonly int UnitResetBottomNumber;
    [Unused] public readonly string GameShortenedName;
    public readonly float FlyingObjectWaitTime;
    public readonly float FlyingObjectMoveDuration;
    public readonly float FlyingObjectTotalTime;
    [Unused] public readonly int DiamondBankMaxCount;
    [Unused] public readonly int DiamondBankAddGem;
    [Unused] public readonly int DiamondBankInterval;
    public readonly int AdInterstitialShowUICount;
}
sealed class TbCommonConfig : CommonConfig;

class DocItem : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string PrefabPath;
    [Sprite] public readonly string SpritePath;
    [Text] public readonly string ItemName;
    [Unused] public readonly string ItemDesc;
    public readonly string SpineName;
    public readonly int[] WaterNeed;
    [Sprite] public readonly string BigSpritePath;
    [Sprite] public readonly string[] SpriteList;
    public readonly ItemType ItemType;
    public readonly ItemEffectType ItemEffectType;
    public readonly float ItemEffectValue;
    [Sprite] public readonly string[] BigSpriteList;
    [Sprite] public readonly string BigSpineName;
}
sealed class TbItem : MapTable<int, DocItem>;

class DocItemConfig : ConfigRecord
{
    public readonly int[] WaterNeedLevelMul;
}
sealed class TbItemConfig : DocItemConfig;

class OfflineRevenueConfig : ConfigRecord
{
    public readonly int OfflineRevenueCalDuration;
    public readonly int OfflineRevenueMaxDuration;
    public readonly int OfflineRevenueMul;
    public readonly int OfflineRevenueAdMul;
}
sealed class TbOfflineRevenueConfig : OfflineRevenueConfig;

class DocProp : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string Type;
    [Unused] public readonly string Icon;
    [Unused] public readonly int[] Params;
}
sealed class TbProp : MapTable<int, DocProp>;

class DocRewardPack : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string Name;
    [Unused] public readonly DocReward[] Rewards;
}
sealed class TbRewardRewardPack : MapTable<int, DocRewardPack>;

class DocUnit : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly string Name;
    [Template] public readonly string PrefabPath;
    [Unused] public readonly float MoveSpeed;
}
sealed class TbUnit : MapTable<int, DocUnit>;

class DocUnitConfig : ConfigRecord
{
    [Unused] public readonly int PlayerUnitId;
}
sealed class TbUnitConfig : DocUnitConfig;

class DocL10N : ConfigRecord
{
    public readonly string Key;
    [Unused] public readonly string OriginText;
    public readonly string TextCn;
    public readonly string TextEn;
}
sealed class TbL10N : MapTable<string, DocL10N>;

class DocNumberUnit : ConfigRecord
{
    public readonly int Id;
    public readonly string Symbol;
}
sealed class TbNumberUnit : MapTable<int, DocNumberUnit>;
