namespace Varnholt;

// What the views of lines do when something happens to their lines.

[Event]
sealed class ProductionLineAvailableFinishEventViewRefresh : AQuickEvent<ProductionLineAvailableFinishEvent>
{
    protected override void Do(EntityScene scene, ProductionLineAvailableFinishEvent a) => a.data.GetComponent<ProductionLineView>().Refresh();
}

/// <summary>Another seed: the line's plants look different.</summary>
[Event]
sealed class ProductionLineItemChangeEventProducerViewRefresh : AEvent<ProductionLineItemChangeEvent>
{
    protected override async Task Run(EntityScene scene, ProductionLineItemChangeEvent a)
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
}

[Event]
sealed class ProductionLineManuelAvailableEventViewRefresh : AQuickEvent<ProductionLineManuelAvailableEvent>
{
    protected override void Do(EntityScene scene, ProductionLineManuelAvailableEvent a)
    {
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        a.data.GetParent<ProductionLineComponent>().GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
        foreach (var plot in a.data.AllPlots()) plot.GetComponent<ProducerView>()?.Refresh();
    }
}

[Event]
sealed class ProductionLineUnlockEventProductionLineViewRefresh : AQuickEvent<ProductionLineUnlockEvent>
{
    protected override void Do(EntityScene scene, ProductionLineUnlockEvent a)
    {
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        a.data.GetParent<ProductionLineComponent>().GetComponent<ProductionLineComponentView>()?.RefreshNextUnlockChild();
    }
}

// ---------- the little sprinkler

/// <summary>Some plots bring the offer of a little sprinkler to their line.</summary>
[Event]
sealed class ProducerUnlockEventActiveSH : AQuickEvent<ProducerUnlockEvent>
{
    protected override void Do(EntityScene scene, ProducerUnlockEvent a)
    {
        var line = a.data.GetProductionLine;
        if (line.activeSH || !Config.TbProductionLineConfig.SHProductionLineIds.Contains(a.data.DocData.Id)) return;
        line.activeSH = true;
        line.GetComponent<ProductionLineView>().RefreshSH();
    }
}

[Event]
sealed class ProductionLineSHStartProductionLineViewRefresh : AQuickEvent<ProductionLineSHStart>
{
    protected override void Do(EntityScene scene, ProductionLineSHStart a) => a.data.GetComponent<ProductionLineView>()?.RefreshSH();
}

[Event]
sealed class ProductionLineSHFinishEventProductionLineViewRefresh : AQuickEvent<ProductionLineSHFinish>
{
    protected override void Do(EntityScene scene, ProductionLineSHFinish a) => a.data.GetComponent<ProductionLineView>()?.RefreshSH();
}

// ---------- neighbours and laps

[Event]
sealed class ProducerUnlockEventProductionLineViewRefresh : AQuickEvent<ProducerUnlockEvent>
{
    protected override void Do(EntityScene scene, ProducerUnlockEvent a)
    {
        if (a.data.GetProductionLine.IsUnlock()) a.data.Lines.GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
    }
}

[Event]
sealed class ProducerResetEventProductionLineViewRefresh : AQuickEvent<ProducerResetEvent>
{
    protected override void Do(EntityScene scene, ProducerResetEvent a) =>
        a.data.GetProductionLine.GetComponent<ProductionLineView>().RefreshResetBtn();
}

/// <summary>Every new lap lets all plots rise further, also those of older laps.</summary>
[Event]
sealed class ProductionLineAddLapProducerMaxLevelChange : AQuickEvent<ProductionLineAddLap>
{
    protected override void Do(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values) plot.SetMaxLevel();
    }
}

[Event]
sealed class ProductionLineAddLapRefreshProducer : AQuickEvent<ProductionLineAddLap>
{
    protected override void Do(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values)
        {
            if (plot.GetComponent<ProducerView>() is not { } view) continue;
            view.RefreshSprinkle();
            view.Refresh();
        }
    }
}
