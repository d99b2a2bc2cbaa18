namespace Varnholt;

/// <summary>Where the camera may go, by the number of open laps; 3 laps take the fourth row once the second region is open.</summary>
class DocCamera : ConfigRecord
{
    public readonly int Id;
    [Within(-100)] public readonly float PoxY;
    [Positive] public readonly float Size; // half the height that it shows
    [Length(2, 2), Rising, Within(-100)] public readonly float[] XRange;
    [Length(2, 2), Rising, Within(-100)] public readonly float[] YRange;
    [Length(2, 2), Rising, Positive] public readonly float[] SizeRange;

    /// <summary>Of a tall window's lower half: the rest lies under the quest, which has gone aside in a wide one.</summary>
    const float WithoutQuest = .85f;

    /// <summary>
    /// How the farm is seen until the player moves it. A wide window has room beside it, so there its height decides: all
    /// that can be reached from near.
    /// </summary>
    public (Vector2 Place, float Size) Opening(Point window)
    {
        if (!UIMainSystem.IsWide(window)) return (new(0, PoxY), Size);
        const float counters = 2, menu = .7f;      // so much of the farm lies under them
        float top = YRange[1] + SizeRange[0] + counters, bottom = MathF.Max(YRange[0] - SizeRange[0], PoxY - WithoutQuest * Size) - menu;
        return (new(0, (top + bottom) / 2), (top - bottom) / 2);
    }
}
[CountedFrom(1), Rows(6)] sealed class TbCamera : MapTable<int, DocCamera>;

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

/// <summary>The names of reported events.</summary>
class DocDesignEventConfig : ConfigRecord
{
    [Unused] public readonly string UseProp, WorldReset, StageComplete;
    [Filled] public readonly string ProducerLevelUp, ProducerReset, ProducerUnlock, ProducerAvailable, ProducerManuelAvailable;
    [Filled]
    public readonly string ProductionLineUnlock, ProductionLineAvailable, SideBarInformationAd, FlyingObjectAd, SideBarAd, ResearchAd;
    [Filled] public readonly string PiggyBankAd, FlyingObjectExtendAd, SpecialAd, TurntableAd, OfflineRevenueAd, SprinkleAd, HarvestAd;
    [Filled]
    public readonly string TrainTrackSpeedUpAd, BusinessmanCooldownSkipAd, EmployeeUnlockAd, TrainSprinkleUnlockAd, BuyGoldenTicketAd;
    [Filled] public readonly string SeedMonsterResearchAd, SeedMonsterEvolveAd, SprinkleSliderUnlockAd, MarketOrderReturnAd, SelectSeedAd;
    [Filled] public readonly string DailyQuestCurrencyAd, AdvancedResearchUpgrade, QuestFinish;
}
sealed class TbDesignEventConfig : DocDesignEventConfig;

class DocRateConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int RateFeatureId;
}
sealed class TbRateConfig : DocRateConfig;
