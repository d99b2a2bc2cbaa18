namespace Varnholt;

// Research, achievements, offers and stores as saves hold them. Each class moves to a file of its own together with its rules.

[SaveTag(3003)] sealed class AdInterstitialComponent : Entity, ISerializeToEntity;
[SaveTag(3005)] sealed class SideBarAdComponent : Entity, ISerializeToEntity;
[SaveTag(3004)]
sealed class SideBarAd : Entity, ISerializeToEntity
{
    [SaveMember(1)] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapRepeatedRestTimer? actionTimer;
}
[SaveTag(3007)] sealed class SpecialAdComponent : Entity, ISerializeToEntity;
[SaveTag(3006)] sealed class SpecialAd : Entity, ISerializeToEntity;
[SaveTag(5001)] sealed class SideBarInformationComponent : Entity, ISerializeToEntity;

[SaveTag(4001)]
sealed class ResearchComponent : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public WrapFeatureComponent? featureComponent;
    [SaveMember] public WrapFeatureComponent? addOptionFeatureComponent;
}
[SaveTag(4003)] sealed class ResearchPage : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }
[SaveTag(4002)] sealed class ResearchItem : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }

[SaveTag(7017)] sealed class AdvancedResearchComponent : Entity, ISerializeToEntity;
[SaveTag(7018)]
sealed class AdvancedResearchItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isComplete;
}

[SaveTag(7001)] sealed class AchievementComponent : Entity, ISerializeToEntity;
[SaveTag(7002)]
sealed class Achievement : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public double totalAchievementPoint;
}

[SaveTag(5003)] sealed class IllustratedComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int rewardCount; }
[SaveTag(5004)]
sealed class Illustrated : Entity, ISerializeToEntity
{
    [SaveMember(1)] public bool hasGetReward;
    [SaveMember] public bool isUnlock;
}

[SaveTag(5007)]
sealed class DailyQuestComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int dailyCurrencyCount;
    [SaveMember(1)] public int weeklyCurrencyCount;
}
[SaveTag(5008)]
sealed class DailyQuest : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isFinish;
    [SaveMember] public double progress;
    [SaveMember] public double totalProgress;
}
[SaveTag(5009)]
sealed class DailyQuestReward : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isFinish;
}

[SaveTag(7043)] sealed class InGameStoreComponent : Entity, ISerializeToEntity;
[SaveTag(7019)] sealed class SeedStoreComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int commonBuyCount; }
[SaveTag(7020)] sealed class SeedStoreItem : Entity, ISerializeToEntity { [SaveMember(1)] public int configId; }
[SaveTag(7021)]
sealed class GemStoreComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int buyAdCount;
    [SaveMember(1)] public bool hasBuyGoldSH;
    [SaveMember] public int adCount;
}
[SaveTag(7030)]
sealed class GemStoreItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
}
[SaveTag(7022)] sealed class RemoveAdStoreComponent : Entity, ISerializeToEntity;
[SaveTag(7048)] sealed class AdTicketStoreComponent : Entity, ISerializeToEntity;
[SaveTag(7049)]
sealed class AdTicketStoreItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
}

[SaveTag(7058)] sealed class GreenhouseCoinStoreComponent : Entity, ISerializeToEntity;
[SaveTag(7059)]
sealed class GreenhouseCoinStoreItem : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int buyCount;
    [SaveMember] public int dayBuyCount;
}
[SaveTag(7060)]
sealed class FreeTreasureChests : Entity, ISerializeToEntity
{
    [SaveMember(0)] public long lastOpenTime;
    [SaveMember] public bool hasAd;
}
