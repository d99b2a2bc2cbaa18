namespace Varnholt;

/// <summary>Shows every gate of the game how far the farm is, each time a plot is planted or gains a level.</summary>
static class FeatureContext
{
    /// <summary>What one step offers: the plot's line and level, and the current world with its region.</summary>
    readonly record struct Offer(EntityScene Scene, World World, int Line, int Level)
    {
        public int Region => World.GetComponent<RegionComponent>().region;
    }

    /// <summary>The order counts: what a new region opens is asked after the region itself.</summary>
    static readonly Action<Offer>[] steps =
    [
        o => { if (o.Scene.GetComponent<RateComponent>().featureComponent.Activate(o.Line, o.Level)) o.Scene.Publish(new RateFeatureActivateEvent()); },
        o => o.Scene.GetComponent<PiggyBankComponent>().Activate(o.Line, o.Level),
        o => o.World.GetComponent<RotaryStickComponent>().Activate(o.Line, o.Level),
        o => o.World.GetComponent<RegionComponent>().UnlockRegion(o.Line, o.Level),
    ];

    public static void AllFeatureActivate(Producer plot)
    {
        var scene = plot.DomainScene();
        var offer = new Offer(scene, WorldHelper.GetCurrentWorld(scene), plot.GetProductionLine.DocData.Id, plot.GetLevel());
        foreach (var step in steps)
        {
            try { step(offer); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }

    /// <summary>A gate that came late, or was missed, opens by itself if the plot it waits for is far enough.</summary>
    public static bool SelfCheckActivate(WrapFeatureComponent gate)
    {
        if (gate.active || Config.TbProducer.GetOrDefault(gate.DocData.ActiveId) is not { } row) return false;
        var world = gate.DomainScene().GetComponent<WorldComponent>()?.GetChild(row.WorldId);
        if (world?.IsUnlock() != true || world.GetComponent<ProductionLineComponent>().GetProducer(row.Id) is not { } plot || !plot.IsUnlock()) return false;
        return gate.DocData.Type switch
        {
            EFeatureUnlockType.ProducerLevel => gate.Activate(plot.GetProductionLine.DocData.Id, plot.GetLevel()),
            EFeatureUnlockType.RegionUnlock => gate.Activate(world.DocData.Id, world.GetComponent<RegionComponent>().region),
            _ => false,
        };
    }

    [Event] public static void ProducerLevelUpEventFeatureActivate(EntityScene scene, ProducerLevelUpEvent a) => FeatureContext.AllFeatureActivate(a.data);
    [Event] public static void ProducerManualAvailableEventFeatureActive(EntityScene scene, ProducerManualAvailableEvent a) => FeatureContext.AllFeatureActivate(a.data);
}
