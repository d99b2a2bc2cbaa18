namespace Varnholt;

/// <summary>Hints outside the tutorial's chain: how to harvest, what weeds are for, where seeds are chosen. Each goes for good once it was heeded.</summary>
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
        if (!plot.DomainScene().GetComponent<GuideComponent>().IsFinish() || Stats.GetBool(GameStatsType.HasHarvestGrass) || Arrows(plot).Any()) return;
        plot.DomainScene().Tell(new("icon_weed", L10NHelper.Text("farm/weed"), Holds: () => plot.haveWeed && !Stats.GetBool(GameStatsType.HasHarvestGrass)) { FromMarta = true, Shows = () => LeadHarvester(plot, yields: true) });
    }

    /// <summary>A weed was pulled, whichever it was.</summary>
    public static void Guide_7(Producer plot)
    {
        if (Stats.GetBool(GameStatsType.HasHarvestGrass)) return;
        Stats.SetBool(GameStatsType.HasHarvestGrass);
        EndHints(plot);
    }

    /// <summary>The player asks how to harvest something: he is told and shown the way, however often he has gone it.</summary>
    public static void ShowHarvester(Producer plot)
    {
        EndHints(plot);
        LeadHarvester(plot);
        Explain(plot.DomainScene());
        LeaveSoon(plot).Forget();
    }

    /// <summary>Seconds in which whoever asked has seen the way: then the hand no longer covers the beds.</summary>
    const int Seen = 10;

    static async Task LeaveSoon(Producer plot)
    {
        var hints = Arrows(plot).ToArray();
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Seen * 1000);
        foreach (var hint in hints) if (!hint.IsDisposed) hint.Dispose();
    }

    static void EndHints(Producer plot)
    {
        foreach (var arrow in Arrows(plot).ToArray()) arrow.Dispose();
    }

    /// <summary>He has tapped the harvester, which wants to be dragged: to the nearest weed if there is one.</summary>
    public static void ExplainHarvester(World farm, Vector2 home)
    {
        if (!farm.DomainScene().GetComponent<GuideComponent>().IsFinish()) return;      // it is just being taught
        var weeds = farm.GetComponent<ProductionLineComponent>().producerDic.Values.Where(static plot => plot.haveWeed);
        if (weeds.MinBy(plot => Vector2.Distance(plot.GetComponent<ProducerView>().flyTransform.WorldPosition, home)) is { } weed) ShowHarvester(weed);
        else Explain(farm.DomainScene());
    }

    /// <summary>He has swept over the farm, and nothing came of it.</summary>
    public static void ExplainVainSweep(RotaryStickComponent hub)
    {
        var scene = hub.DomainScene();
        if (!scene.GetComponent<GuideComponent>().IsFinish()) return;
        string words = L10NHelper.Text(hub.rotaryStickHarvest.Count > 0 ? "farm/nothing-left" : "farm/nothing-ripe");
        scene.Answer(new("harvester", words) { FromMarta = true });
    }

    static void Explain(EntityScene scene) => scene.Answer(new("harvester", L10NHelper.Text("farm/harvester")) { FromMarta = true });

    /// <summary>So many gems without a store make wonder what they are for.</summary>
    const int Heap = 10;

    /// <summary>They come long before what they buy.</summary>
    [Refresh]
    public static void GemRefreshEventTellOfGems(EntityScene scene, GemRefreshEvent a)
    {
        if (Stats.GetBool(GameStatsType.HasHeardOfGems) || NumericHelper.GetGem() < Heap || StoreHelper.GetStore(scene).IsActive()) return;
        Stats.SetBool(GameStatsType.HasHeardOfGems);
        scene.Tell(new("gem", StoreHelper.TellOfGems(scene), () => StoreHelper.LeadToOpener(scene)) { FromMarta = true });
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
        plot.Lines.producerDic.Values.Select(p => p.GetComponent<ProducerView>()?.GetComponent<BeginnerGuideArrowView>()).OfType<BeginnerGuideArrowView>();

    static void LeadHarvester(Producer plot, bool yields = false)
    {
        plot.DomainScene().UpgradePanel()?.Hide();      // it may lie over harvester and way
        var harvester = plot.GetWorld.GetComponent<RotaryStickComponent>().manualRotaryStick!.GetComponent<RotaryStickView>();
        harvester.templateObjTransform.Active = true;
        plot.GetComponent<ProducerView>().ShowHarvestGuide(harvester.guildTransform, yields);
    }
}
