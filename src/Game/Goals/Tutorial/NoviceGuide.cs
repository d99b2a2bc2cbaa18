namespace Varnholt;

/// <summary>
/// Hints outside the tutorial's chain: how to harvest, what weeds are for, where seeds are chosen. Each goes for good
/// once it was heeded.
/// </summary>
static class NoviceGuide
{
    static GameStatsComponent Stats => Root.Instance.EntityScene.GetComponent<GameStatsComponent>();

    /// <summary>The first harvest.</summary>
    public static void Guide_4(Producer plot)
    {
        if (!Stats.GetBool(GameStatsType.HasHarvest) || !Stats.GetBool(GameStatsType.HasHarvest2)) LeadHarvester(plot);
    }

    /// <summary>A weed has come up. During the tutorial there is enough else to learn.</summary>
    public static void Guide_6(Producer plot)
    {
        if (plot.DomainScene().GetComponent<GuideComponent>().IsFinish() && !Stats.GetBool(GameStatsType.HasHarvestGrass)
            && !Arrows(plot).Any()) LeadHarvester(plot);
    }

    /// <summary>A weed was pulled, whichever it was.</summary>
    public static void Guide_7(Producer plot)
    {
        if (Stats.GetBool(GameStatsType.HasHarvestGrass)) return;
        Stats.SetBool(GameStatsType.HasHarvestGrass);
        foreach (var arrow in Arrows(plot).ToArray()) arrow.Dispose();
    }

    [FarmShown(12)] public static void RemindOfSeeds(World farm) => Guide_SelectSeed(farm.DomainScene());

    /// <summary>There are seeds, and a line that waits for one.</summary>
    public static void Guide_SelectSeed(EntityScene scene)
    {
        if (!Stats.GetBool(GameStatsType.HasGetSeed) || Stats.GetBool(GameStatsType.HasSelectSeed)) return;
        var lines = WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().LinesOf(FarmRegion.Track);
        lines.FirstOrDefault(line => line.Plots().GetFirstChild()!.IsUnlock())?.GetComponent<ProductionLineView>()?.ShowSelectGuild();
    }

    static IEnumerable<BeginnerGuideArrowView> Arrows(Producer plot) =>
        plot.Lines.producerDic.Values.Select(p => p.GetComponent<ProducerView>()?.GetComponent<BeginnerGuideArrowView>())
        .OfType<BeginnerGuideArrowView>();

    static void LeadHarvester(Producer plot)
    {
        var harvester = plot.GetWorld.GetComponent<RotaryStickComponent>().manualRotaryStick!.GetComponent<RotaryStickView>();
        harvester.templateObjTransform.Active = true;
        plot.GetComponent<ProducerView>().ShowHarvestGuide(harvester.guildTransform);
    }
}
