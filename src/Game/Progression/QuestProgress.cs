namespace Varnholt;

// What counts for quests. Each event comes here once, whichever quests there are.

[Event]
sealed class ProducerBeHarvestEventQuestAddProgress : AEvent<ProducerBeHarvest>
{
    protected override Task Run(EntityScene scene, ProducerBeHarvest a)
    {
        if (a.type == 0) QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestFruit, a.data.DocItem!.Id, a.count);
        else if (a.type == 1) QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestGrass, 0, 1);
        return Task.CompletedTask;      // a weed in flower counts when it has become a flower
    }
}

[Event]
sealed class BigFruitBeHarvestEventQuestAddProgress : AEvent<BigFruitBeHarvest>
{
    protected override Task Run(EntityScene scene, BigFruitBeHarvest a)
    {
        int item = a.data.DocItem!.Id;
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestBigFruit, item, 1);
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.HarvestFruit, item, Config.TbQuestConfig.BigFruitHarvestQuestCount);
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProducerUnlockEventQuestAddProgress : AEvent<ProducerUnlockEvent>
{
    protected override Task Run(EntityScene scene, ProducerUnlockEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Unlock, a.data.DocData.Id, 1);
        QuestHelper.HandleHarvestQuest(scene);
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProducerUpgradeEventQuestAddProgress : AEvent<ProducerLevelUpEvent>
{
    protected override Task Run(EntityScene scene, ProducerLevelUpEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Upgrade, a.data.DocData.Id, 1);
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProducerStarEventAddQuest : AEvent<ProducerStarEvent>
{
    protected override Task Run(EntityScene scene, ProducerStarEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.GetStar, 0, 1);
        return Task.CompletedTask;
    }
}

[Event]
sealed class RotaryStickUpgradeSprinkleEventQuestAddProgress : AEvent<RotaryUpgradeSprinkleEvent>
{
    protected override Task Run(EntityScene scene, RotaryUpgradeSprinkleEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UpgradeSprinkle, 0, 1);
        return Task.CompletedTask;
    }
}

[Event]
sealed class RotaryUpgradeHarvestEventQuestAddProgress : AEvent<RotaryUpgradeHarvestEvent>
{
    protected override Task Run(EntityScene scene, RotaryUpgradeHarvestEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.UpgradeHarvest, 0, 1);
        return Task.CompletedTask;
    }
}

[Event]
sealed class FlowerAddEventQuestAddProgress : AEvent<FlowerAddEvent>
{
    protected override Task Run(EntityScene scene, FlowerAddEvent a)
    {
        QuestHelper.CurrentQuestAddProgress(scene, QuestType.Flower, 0, 1);
        return Task.CompletedTask;
    }
}
