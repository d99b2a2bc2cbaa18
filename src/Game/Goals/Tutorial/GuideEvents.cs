namespace Varnholt;

/// <summary>A step ends when what it waits for happens, wherever on the farm that is. At other steps it means nothing.</summary>
static class GuideEvents
{
    [Event(1)] public static void ProducerUnlockEventGuideFinish(EntityScene scene, ProducerUnlockEvent a) => End(scene, GuideStep.WakeBed);
    [Event(1)]
    public static void ProducerManualAvailableEventGuideFinish(EntityScene scene, ProducerManualAvailableEvent a) =>
        End(scene, GuideStep.Plant);
    [Event]
    public static void RotaryStickUnlockEventGuideFinish(EntityScene scene, RotaryStickComponentUnlockEvent a) =>
        End(scene, GuideStep.StartSprinkler);
    [Event(1)]
    public static void ManualFollowDownEventGuideFinish(EntityScene scene, ManualFollowDown a) => End(scene, GuideStep.TakeHarvester);
    [Event(1)]
    public static void ProducerBeHarvestEventGuideFinish(EntityScene scene, ProducerBeHarvest a) => End(scene, GuideStep.Harvest);
    [Event]
    public static void SaleMoneyClearEventGuideFinish(EntityScene scene, WorldSaleMoneyRefreshEvent a) => End(scene, GuideStep.Collect);
    [Event(1)]
    public static void ProducerLevelUpEventProducerGuideFinish(EntityScene scene, ProducerLevelUpEvent a) =>
        End(scene, GuideStep.Upgrade);

    static void End(EntityScene scene, GuideStep step)
    {
        if (scene.GetComponent<GuideComponent>() is { } guide && guide.Is(step)) guide.NextGuild();
    }

    /// <summary>The first plot is built: the step that waited for it begins.</summary>
    [Event(1)]
    public static void ProducerFinishAvailableEventGuideFinish(EntityScene scene, ProducerFinishAvailableEvent a)
    {
        if (scene.GetComponent<GuideComponent>() is { } guide && guide.Is(GuideStep.Plant)) guide.Action();
    }

    /// <summary>A plant that grows while the player still watches the sprinkler saves the wait for it.</summary>
    [Event(1)]
    public static void ProducerPlantLevelUpEventGuideFinish(EntityScene scene, ProducerPlantLevelUp a)
    {
        if (scene.GetComponent<GuideComponent>() is not { } guide) return;
        if (guide.Is(GuideStep.Watch)) guide.curId = (int)GuideStep.Grow;
        if (guide.Is(GuideStep.Grow)) guide.NextGuild();
    }
}
