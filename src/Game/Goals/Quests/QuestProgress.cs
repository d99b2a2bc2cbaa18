namespace Varnholt;

// What counts for quests, a line for each. A feature whose events belong here adds its own; they come once, whichever quests there are.

static class QuestProgress
{
    [Event(2)]
    public static void ProducerBeHarvestEventQuestAddProgress(EntityScene scene, ProducerBeHarvest a)
    {
        if (a.type == 0) QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestFruit, a.data.DocItem!.Id, a.count);
        // one in bloom counts as a flower
        else if (a.type == 1) QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestGrass, 0, 1);
    }

    [Event(1)]
    public static void BigFruitBeHarvestEventQuestAddProgress(EntityScene scene, BigFruitBeHarvest a)
    {
        int item = a.data.DocItem!.Id;
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestBigFruit, item, 1);
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestFruit, item, Config.TbQuestConfig.BigFruitHarvestQuestCount);
    }

    [Event(3)]
    public static void ProducerUnlockEventQuestAddProgress(EntityScene scene, ProducerUnlockEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Unlock, a.data.DocData.Id, 1);
        QuestHelper.HandleHarvestQuest(scene);
    }

    [Event(4)]
    public static void ProducerUpgradeEventQuestAddProgress(EntityScene scene, ProducerLevelUpEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Upgrade, a.data.DocData.Id, 1);

    [Event(1)]
    public static void ProducerStarEventAddQuest(EntityScene scene, ProducerStarEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.GetStar, 0, 1);
        QuestHelper.HandleHarvestQuest(scene);
    }

    [Event(1)]
    public static void ResearchUpgradeEventQuestAddProgress(EntityScene scene, ResearchUpgradeEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Research, 0, 1);
        QuestHelper.HandleHarvestQuest(scene);
    }

    [Event(1)]
    public static void IllustratedGetRewardEventAddQuest(EntityScene scene, IllustratedGetRewardEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UnlockIllustrated, 0, 1);
        QuestHelper.HandleHarvestQuest(scene);
    }

    [Event]
    public static void RotaryStickUpgradeSprinkleEventQuestAddProgress(EntityScene scene, RotaryUpgradeSprinkleEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UpgradeSprinkle, 0, 1);

    [Event]
    public static void RotaryUpgradeHarvestEventQuestAddProgress(EntityScene scene, RotaryUpgradeHarvestEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UpgradeHarvest, 0, 1);

    [Event(1)]
    public static void BusinessComponentFinishEventQuestAddProgress(EntityScene scene, BusinessComponentFinishEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Package, 0, 1);

    /// <summary>A quest of the week was claimed.</summary>
    [Event(1)]
    public static void DailyQuestFinishEventAddQuest(EntityScene scene, DailyQuestFinishEvent a)
    {
        if (a.data?.DocData.DailyQuestType == DailyQuestType.Weekly)
            QuestHelper.CurrentQuestAddProgress(scene, QuestType.FinishWeekQuest, 0, 1);
    }

    [Event(4)]
    public static void BigFruitUnlockEventCheckQuests(EntityScene scene, BigFruitUnlockEvent a) =>
        QuestHelper.HandleHarvestQuest(scene);
    [Event(1)]
    public static void MarketOrderFinishEventQuestAddProgress(EntityScene scene, MarketOrderFinishEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Market, 0, 1);
    [Event]
    public static void FlowerAddEventQuestAddProgress(EntityScene scene, FlowerAddEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Flower, 0, 1);
    [Event(1)]
    public static void SeedStoreBuyEventAddProgress(EntityScene scene, SeedStoreBuyEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.ShopBuy, 0, 1);
    [Event(5)]
    public static void IAPPurchaseSuccessEventAddQuest(EntityScene scene, IAPPurchaseSuccessEvent a) =>
        DailyQuestHelper.CurrentQuestAddProgress(scene, QuestType.ShopBuy, 1);
    [Event(1)]
    public static void EmployeeUnlockChildEventQuestAddProgress(EntityScene scene, EmployeeUnlockChildEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Employee, 0, 1);
}
