namespace Varnholt;

/// <summary>What every gate is shown: the line and level of a plot, and the farm with its region.</summary>
readonly record struct FeatureOffer(EntityScene Scene, World World, int Line, int Level)
{
    public int Region => World.GetComponent<RegionComponent>().region;
}

/// <summary>
/// A feature looks whether its gate opens, in the order of the numbers: what a new region opens is asked after the region
/// itself, which is 16.
/// </summary>
sealed class GateAttribute(int order) : StepAttribute(order);

/// <summary>Shows every gate of the game how far the farm is, each time a plot is planted or gains a level.</summary>
static class FeatureContext
{
    public static void AllFeatureActivate(Producer plot)
    {
        var scene = plot.DomainScene();
        Registry.OfGame.Run<GateAttribute, FeatureOffer>(new(scene, WorldHelper.GetCurrentWorld(scene), plot.GetProductionLine.DocData.Id,
            plot.GetLevel()));
    }

    /// <summary>
    /// A farm may be past gates that are new to its save, or that stand elsewhere now. They open as they do in play, so that
    /// what lies behind them starts.
    /// </summary>
    public static void OpenLateGates(EntityScene scene)
    {
        foreach (var plot in WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().producerDic.Values)
            if (plot.IsManualAvailable()) AllFeatureActivate(plot);
    }

    [Event(2)]
    public static void ProducerLevelUpEventFeatureActivate(EntityScene scene, ProducerLevelUpEvent a) => AllFeatureActivate(a.data);
    [Event(2)]
    public static void ProducerManualAvailableEventFeatureActive(EntityScene scene, ProducerManualAvailableEvent a) =>
        AllFeatureActivate(a.data);
}
