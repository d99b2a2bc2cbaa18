namespace Varnholt;

// What the views of lines do when something happens to their lines.

static class LineEvents
{
    [Event]
    public static void ProductionLineAvailableFinishEventViewRefresh(EntityScene scene, ProductionLineAvailableFinishEvent a)
    {
        a.data.GetComponent<ProductionLineView>().Refresh();
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProductionLineAvailable, a.data.DocData.Id);
    }

    /// <summary>Another seed: the line's plants look different.</summary>
    [Event(3)]
    public static void ProductionLineItemChangeEventProducerViewRefresh(EntityScene scene, ProductionLineItemChangeEvent a)
    {
        scene.UpgradePanel()?.Refresh();
        a.data.GetComponent<BigFruit>().GetComponent<BigFruitView>()?.LoadSkin();
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        foreach (var plot in a.data.UnlockedPlots())
        {
            if (plot.GetComponent<ProducerView>() is not { } view) continue;
            view.Refresh();
            view.LoadSkin();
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
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProductionLineUnlock, a.data.DocData.Id);
    }

    // ---------- neighbours and laps

    [Event(7)]
    public static void ProducerLevelUpEventProductionLineReset(EntityScene scene, ProducerLevelUpEvent a)
    {
        if (a.data.GetProductionLine.CheckReset(a.data)) a.data.GetProductionLine.GetComponent<ProductionLineView>().Refresh();
    }

    [Event(8)]
    public static void ProducerUnlockEventProductionLineViewRefresh(EntityScene scene, ProducerUnlockEvent a)
    {
        if (a.data.GetProductionLine.IsUnlock()) a.data.Lines.GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
    }

    [Event(3)]
    public static void ProducerResetEventProductionLineViewRefresh(EntityScene scene, ProducerResetEvent a) =>
        a.data.GetProductionLine.GetComponent<ProductionLineView>().RefreshResetBtn();

    [Event(2)]
    public static void ProductionLineAddLapProducerMaxLevelChange(EntityScene scene, ProductionLineAddLap a) => a.data.RaiseMaxLevels();

    [Event(3)]
    public static void ProductionLineAddLapRefreshProducer(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values)
        {
            if (plot.GetComponent<ProducerView>() is not { } view) continue;
            view.RefreshSprinkle();
            view.Refresh();
        }
        foreach (var line in a.data.AllLines()) line.GetComponent<ProductionLineView>()?.PlaceSH();
    }
}
