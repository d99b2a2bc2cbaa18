namespace Varnholt;

/// <summary>The kind of every price and grant. Dollar prices are never charged to the wallet.</summary>
enum CurrencyType { None, Money, Gem, Ad, Dollar, GemOrAd }

/// <summary>Only Money and Gem are ever granted.</summary>
enum ERewardType { None, Money, Gem, Prop, Gift, AdTicket, Exp }

/// <summary>What opens a feature: a plot's level, or a region.</summary>
enum EFeatureUnlockType { ProducerLevel, RegionUnlock, GreenhouseSlotUnlock }

/// <summary>What a finished quest or chest pays: money as a plain amount, or gems. Other kinds pay nothing.</summary>
class DocReward : ConfigRecord
{
    [Unused] public readonly int Id;
    [OneOf(ERewardType.Money, ERewardType.Gem)] public readonly ERewardType Type;
    [Sprite] public readonly string Image;
    public readonly int Count;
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

/// <summary>
/// The economy's constants. assets/config/README.md tells how a bed's prices come about; <see cref="PlotPrices"/> has the
/// formulas.
/// </summary>
class CommonConfig : ConfigRecord
{
    [RefersTo<TbWorld>] public readonly int FirstWorldId;
    public readonly int OriginMoney;
    [Positive] public readonly float BaseUnlockCost; // how many times as much a bed costs as one a floor lower
    [Positive] public readonly float BaseUnlockCostMul; // coins
    public readonly float FloorBalanceMul; // what each floor adds to the price besides, as a part of it
    [Positive] public readonly float BaseUpgradeCost; // how many times as much a level costs as one a floor lower
    [Positive] public readonly float BaseUpgradeCostMul; // coins
    [Positive] public readonly float BaseIncome; // how many times as much a fruit sells for as one a floor lower
    public readonly float LevelIncomeMul; // what each level adds to BaseIncome
    [Positive] public readonly int BaseIncomeMul; // coins
    public readonly int FixIncome; // coins that every fruit sells for besides
    [Positive] public readonly int UnitResetBottomNumber; // how many times as much everything is after a bed has begun anew
    [Unused] public readonly string GameShortenedName;
    public readonly float FlyingObjectWaitTime; // s between two passes of a flying gift
    [Positive] public readonly float FlyingObjectMoveDuration; // s for one pass
    [Positive] public readonly float FlyingObjectTotalTime; // s until it leaves unclaimed
    [Unused] public readonly int DiamondBankMaxCount;
    [Unused] public readonly int DiamondBankAddGem;
    [Unused] public readonly int DiamondBankInterval;
    public readonly int AdInterstitialShowUICount; // cards of sponsors between two offers to be rid of them
}
sealed class TbCommonConfig : CommonConfig;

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
sealed class TbUnit : MapTable<int, DocUnit>;

class DocUnitConfig : ConfigRecord
{
    [Unused] public readonly int PlayerUnitId;
}
[Unused] sealed class TbUnitConfig : DocUnitConfig;

/// <summary>A timed build that gems can end early.</summary>
class DocAvailable : ConfigRecord
{
    public readonly int Id;
    public readonly int CostTime; // ms
    public readonly CurrencyType CostType;
    public readonly int Cost;
    public readonly int CostReduce; // less for each whole minute gone by
}
sealed class TbAvailable : MapTable<int, DocAvailable>;

/// <summary>A gate: opens when a plot of a line from ActiveId on reaches ActiveValue, or with a region of a world.</summary>
class DocFeature : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbProducer>] public readonly int ActiveId; // a line or a world, but also looked up as a plot
    public readonly int ActiveValue;
    public readonly EFeatureUnlockType Type;

    /// <param name="id">A line, or a world for what a region opens.</param>
    /// <param name="value">A plot's level, or the region.</param>
    public bool Opens(int id, int value) => id >= ActiveId && value >= ActiveValue;
}
sealed class TbFeature : MapTable<int, DocFeature>;

class DocUnlockCondition : ConfigRecord
{
    public readonly int PreUnlockId;
    [Unused] public readonly bool IsSelfUnlock;
    public readonly bool IsFree;
    public readonly DocCurrency Cost;
    public readonly DocAdBool AdBool;
    [Unused] public readonly int[] Params;
}
sealed class TbUnlockCondition : MapTable<int, DocUnlockCondition>;
