namespace Varnholt;

enum QuestType
{
    HarvestFruit, Income, HarvestGrass, Package, Upgrade, UpgradeSprinkle, Research, Unlock, Guide, UpgradeHarvest, Flower, Employee,
    Market, GameTime, ShopBuy, GetStar, BuyBlindBox, FinishWeekQuest, HarvestBigFruit, SellFlower, UnlockIllustrated
}

class DocQuestConfig : ConfigRecord
{
    [Unused] public readonly int QuestFeatureId;
    [RefersTo<TbQuest>(orNone: true)] public readonly int FirstQuest;
    [RefersTo<TbFeature>] public readonly int DailyQuestFeatureId;
    public readonly int DailyQuestCurrencyRewardCount; // at just this many points an ad offers more
    [Positive] public readonly int DailyQuestCurrencyReward;
    [Unused] public readonly int DailyQuestCurrencyRewardOneCount;
    [Unused] public readonly int DailyQuestCurrencyRewardTwoCount;
    [Unused] public readonly int DailyQuestCurrencyRewardOne;
    [Unused] public readonly int DailyQuestCurrencyRewardTwo;
    public readonly int BigFruitHarvestQuestCount; // fruits that a giant one counts for
}
sealed class TbQuestConfig : DocQuestConfig;

/// <summary>A quest of the main chain.</summary>
class DocQuest : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    public readonly QuestType Type;
    [Text] public readonly string Info;
    [Sprite] public readonly string RewardIcon;
    [Positive] public readonly double Count;
    public readonly int Param; // the crop to harvest (0: any), or the plot to level or unlock
    public readonly DocReward Reward;
}
sealed class TbQuest : MapTable<int, DocQuest>;
