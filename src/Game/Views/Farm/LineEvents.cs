namespace Varnholt;

// What the views of lines do when something happens to their lines.

[Event]
sealed class ProductionLineAvailableFinishEventViewRefresh : AEvent<ProductionLineAvailableFinishEvent>
{
    protected override Task Run(EntityScene scene, ProductionLineAvailableFinishEvent a)
    {
        a.data.GetComponent<ProductionLineView>().Refresh();
        return Task.CompletedTask;
    }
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
sealed class ProductionLineManuelAvailableEventViewRefresh : AEvent<ProductionLineManuelAvailableEvent>
{
    protected override Task Run(EntityScene scene, ProductionLineManuelAvailableEvent a)
    {
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        a.data.GetParent<ProductionLineComponent>().GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
        foreach (var plot in a.data.AllPlots()) plot.GetComponent<ProducerView>()?.Refresh();
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProductionLineUnlockEventProductionLineViewRefresh : AEvent<ProductionLineUnlockEvent>
{
    protected override Task Run(EntityScene scene, ProductionLineUnlockEvent a)
    {
        a.data.GetComponent<ProductionLineView>()?.Refresh();
        a.data.GetParent<ProductionLineComponent>().GetComponent<ProductionLineComponentView>()?.RefreshNextUnlockChild();
        return Task.CompletedTask;
    }
}

// ---------- the little sprinkler

/// <summary>Some plots bring the offer of a little sprinkler to their line.</summary>
[Event]
sealed class ProducerUnlockEventActiveSH : AEvent<ProducerUnlockEvent>
{
    protected override Task Run(EntityScene scene, ProducerUnlockEvent a)
    {
        var line = a.data.GetProductionLine;
        if (line.activeSH || !Config.TbProductionLineConfig.SHProductionLineIds.Contains(a.data.DocData.Id)) return Task.CompletedTask;
        line.activeSH = true;
        line.GetComponent<ProductionLineView>().RefreshSH();
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProductionLineSHStartProductionLineViewRefresh : AEvent<ProductionLineSHStart>
{
    protected override Task Run(EntityScene scene, ProductionLineSHStart a)
    {
        a.data.GetComponent<ProductionLineView>()?.RefreshSH();
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProductionLineSHFinishEventProductionLineViewRefresh : AEvent<ProductionLineSHFinish>
{
    protected override Task Run(EntityScene scene, ProductionLineSHFinish a)
    {
        a.data.GetComponent<ProductionLineView>()?.RefreshSH();
        return Task.CompletedTask;
    }
}

// ---------- neighbours and laps

[Event]
sealed class ProducerUnlockEventProductionLineViewRefresh : AEvent<ProducerUnlockEvent>
{
    protected override Task Run(EntityScene scene, ProducerUnlockEvent a)
    {
        if (a.data.GetProductionLine.IsUnlock()) a.data.Lines.GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProducerResetEventProductionLineViewRefresh : AEvent<ProducerResetEvent>
{
    protected override Task Run(EntityScene scene, ProducerResetEvent a)
    {
        a.data.GetProductionLine.GetComponent<ProductionLineView>().RefreshResetBtn();
        return Task.CompletedTask;
    }
}

/// <summary>Every new lap lets all plots rise further, also those of older laps.</summary>
[Event]
sealed class ProductionLineAddLapProducerMaxLevelChange : AEvent<ProductionLineAddLap>
{
    protected override Task Run(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values) plot.SetMaxLevel();
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProductionLineAddLapRefreshProducer : AEvent<ProductionLineAddLap>
{
    protected override Task Run(EntityScene scene, ProductionLineAddLap a)
    {
        foreach (var plot in a.data.producerDic.Values)
        {
            if (plot.GetComponent<ProducerView>() is not { } view) continue;
            view.RefreshSprinkle();
            view.Refresh();
        }
        return Task.CompletedTask;
    }
}
