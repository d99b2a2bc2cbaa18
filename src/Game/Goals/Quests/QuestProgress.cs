namespace Varnholt;

// What counts for quests. Each event comes here once, whichever quests there are.

[Event]
sealed class ProducerBeHarvestEventQuestAddProgress : AQuickEvent<ProducerBeHarvest>
{
    protected override void Do(EntityScene scene, ProducerBeHarvest a)
    {
        if (a.type == 0) QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestFruit, a.data.DocItem!.Id, a.count);
        else if (a.type == 1) QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestGrass, 0, 1);      // a weed in flower counts when it has become a flower
    }
}

[Event]
sealed class BigFruitBeHarvestEventQuestAddProgress : AQuickEvent<BigFruitBeHarvest>
{
    protected override void Do(EntityScene scene, BigFruitBeHarvest a)
    {
        int item = a.data.DocItem!.Id;
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestBigFruit, item, 1);
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestFruit, item, Config.TbQuestConfig.BigFruitHarvestQuestCount);
    }
}

[Event]
sealed class ProducerUnlockEventQuestAddProgress : AQuickEvent<ProducerUnlockEvent>
{
    protected override void Do(EntityScene scene, ProducerUnlockEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Unlock, a.data.DocData.Id, 1);
        QuestHelper.HandleHarvestQuest(scene);
    }
}

[Event]
sealed class ProducerUpgradeEventQuestAddProgress : AQuickEvent<ProducerLevelUpEvent>
{
    protected override void Do(EntityScene scene, ProducerLevelUpEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Upgrade, a.data.DocData.Id, 1);
}

[Event]
sealed class ProducerStarEventAddQuest : AQuickEvent<ProducerStarEvent>
{
    protected override void Do(EntityScene scene, ProducerStarEvent a) => QuestHelper.CurrentQuestAddProgress(scene, QuestType.GetStar, 0, 1);
}

[Event]
sealed class RotaryStickUpgradeSprinkleEventQuestAddProgress : AQuickEvent<RotaryUpgradeSprinkleEvent>
{
    protected override void Do(EntityScene scene, RotaryUpgradeSprinkleEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UpgradeSprinkle, 0, 1);
}

[Event]
sealed class RotaryUpgradeHarvestEventQuestAddProgress : AQuickEvent<RotaryUpgradeHarvestEvent>
{
    protected override void Do(EntityScene scene, RotaryUpgradeHarvestEvent a) =>
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UpgradeHarvest, 0, 1);
}

[Event]
sealed class FlowerAddEventQuestAddProgress : AQuickEvent<FlowerAddEvent>
{
    protected override void Do(EntityScene scene, FlowerAddEvent a) => QuestHelper.CurrentQuestAddProgress(scene, QuestType.Flower, 0, 1);
}
