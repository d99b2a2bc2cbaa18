namespace Varnholt;

// What the views of lines do when something happens to their lines.

static class LineEvents
{
    [Event]
    public static void ProductionLineAvailableFinishEventViewRefresh(EntityScene scene, ProductionLineAvailableFinishEvent a) => a.data.GetComponent<ProductionLineView>().Refresh();

    /// <summary>Another seed: the line's plants look different.</summary>
    [Event]
    public static async Task ProductionLineItemChangeEventProducerViewRefresh(EntityScene scene, ProductionLineItemChangeEvent a)
    {
        scene.UpgradePanel()?.Refresh();
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        foreach (var plot in a.data.UnlockedPlots())
        {
            if (plot.GetComponent<ProducerView>() is not { } view) continue;
            view.Refresh();
            await view.LoadSkin();
            view.RefreshPlant();
        }
    }

    [Event]
    public static void ProductionLineManuelAvailableEventViewRefresh(EntityScene scene, ProductionLineManuelAvailableEvent a)
    {
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        a.data.GetParent<ProductionLineComponent>().GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
        foreach (var plot in a.data.AllPlots()) plot.GetComponent<ProducerView>()?.Refresh();
    }

    [Event]
    public static void ProductionLineUnlockEventProductionLineViewRefresh(EntityScene scene, ProductionLineUnlockEvent a)
    {
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        a.data.GetParent<ProductionLineComponent>().GetComponent<ProductionLineComponentView>()?.RefreshNextUnlockChild();
    }

    // ---------- the little sprinkler

    /// <summary>Some plots bring the offer of a little sprinkler to their line.</summary>
    [Event]
    public static void ProducerUnlockEventActiveSH(EntityScene scene, ProducerUnlockEvent a)
    {
        var line = a.data.GetProductionLine;
        if (line.activeSH || !Config.TbProductionLineConfig.SHProductionLineIds.Contains(a.data.DocData.Id)) return;
        line.activeSH = true;
        line.GetComponent<ProductionLineView>().RefreshSH();
    }

    [Event]
    public static void ProductionLineSHStartProductionLineViewRefresh(EntityScene scene, ProductionLineSHStart a) => a.data.GetComponent<ProductionLineView>()?.RefreshSH();

    [Event]
    public static void ProductionLineSHFinishEventProductionLineViewRefresh(EntityScene scene, ProductionLineSHFinish a) => a.data.GetComponent<ProductionLineView>()?.RefreshSH();

    // ---------- neighbours and laps

    [Event]
    public static void ProducerUnlockEventProductionLineViewRefresh(EntityScene scene, ProducerUnlockEvent a)
    {
        if (a.data.GetProductionLine.IsUnlock()) a.data.Lines.GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
    }

    [Event]
    public static void ProducerResetEventProductionLineViewRefresh(EntityScene scene, ProducerResetEvent a) =>
        a.data.GetProductionLine.GetComponent<ProductionLineView>().RefreshResetBtn();

    /// <summary>Every new lap lets all plots rise further, also those of older laps.</summary>
    [Event]
    public static void ProductionLineAddLapProducerMaxLevelChange(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values) plot.SetMaxLevel();
    }

    [Event]
    public static void ProductionLineAddLapRefreshProducer(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values)
        {
            if (plot.GetComponent<ProducerView>() is not { } view) continue;
            view.RefreshSprinkle();
            view.Refresh();
        }
    }
}
