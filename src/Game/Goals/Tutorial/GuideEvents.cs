namespace Varnholt;

/// <summary>Ends a step when what it waits for happens, wherever on the farm that is. At other steps it means nothing.</summary>
abstract class GuideStepEnd<T>(GuideStep step) : AQuickEvent<T> where T : struct
{
    protected override void Do(EntityScene scene, T a)
    {
        if (scene.GetComponent<GuideComponent>() is { } guide && guide.Is(step)) guide.NextGuild();
    }
}

[Event] sealed class ProducerUnlockEventGuideFinish() : GuideStepEnd<ProducerUnlockEvent>(GuideStep.WakeBed);
[Event] sealed class ProducerManualAvailableEventGuideFinish() : GuideStepEnd<ProducerManualAvailableEvent>(GuideStep.Plant);
[Event] sealed class RotaryStickUnlockEventGuideFinish() : GuideStepEnd<RotaryStickComponentUnlockEvent>(GuideStep.StartSprinkler);
[Event] sealed class ManualFollowDownEventGuideFinish() : GuideStepEnd<ManualFollowDown>(GuideStep.TakeHarvester);
[Event] sealed class ProducerBeHarvestEventGuideFinish() : GuideStepEnd<ProducerBeHarvest>(GuideStep.Harvest);
[Event] sealed class SaleMoneyClearEventGuideFinish() : GuideStepEnd<WorldSaleMoneyRefreshEvent>(GuideStep.Collect);
[Event] sealed class ProducerLevelUpEventProducerGuideFinish() : GuideStepEnd<ProducerLevelUpEvent>(GuideStep.Upgrade);

/// <summary>The first plot is built: the step that waited for it begins.</summary>
[Event]
sealed class ProducerFinishAvailableEventGuideFinish : AQuickEvent<ProducerFinishAvailableEvent>
{
    protected override void Do(EntityScene scene, ProducerFinishAvailableEvent a)
    {
        if (scene.GetComponent<GuideComponent>() is { } guide && guide.Is(GuideStep.Plant)) guide.Action();
    }
}

/// <summary>A plant that grows while the player still watches the sprinkler saves the wait for it.</summary>
[Event]
sealed class ProducerPlantLevelUpEventGuideFinish : AQuickEvent<ProducerPlantLevelUp>
{
    protected override void Do(EntityScene scene, ProducerPlantLevelUp a)
    {
        if (scene.GetComponent<GuideComponent>() is not { } guide) return;
        if (guide.Is(GuideStep.Watch)) guide.curId = (int)GuideStep.Grow;
        if (guide.Is(GuideStep.Grow)) guide.NextGuild();
    }
}
