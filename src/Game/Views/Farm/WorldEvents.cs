namespace Varnholt;

// What the farm as a whole does when something happens.

static class CurrentFarm
{
    /// <summary>The picture of the farm that is played; null before it is there.</summary>
    public static WorldView? View(EntityScene scene) => scene.GetComponent<WorldComponent>()?.GetCurrent()?.GetComponent<WorldView>();
}

// ---------- the wallet: prices turn grey or payable

[Event]
sealed class MoneyRefreshEventWorldViewRefresh : AEvent<MoneyRefreshEvent>
{
    protected override Task Run(EntityScene scene, MoneyRefreshEvent a)
    {
        if (CurrentFarm.View(scene) is not { data: not null } farm) return Task.CompletedTask;
        farm.esUnlockFirstChild?.Refresh();
        farm.RefreshSH();
        farm.data.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();
        return Task.CompletedTask;
    }
}

[Event]
sealed class MoneyRefreshEventProducerViewRefresh : AEvent<MoneyRefreshEvent>
{
    protected override Task Run(EntityScene scene, MoneyRefreshEvent a)
    {
        scene.UpgradePanel()?.Refresh();
        CurrentFarm.View(scene)?.RefreshProducer();
        return Task.CompletedTask;
    }
}

[Event]
sealed class GemRefreshEventProducerViewRefresh : AEvent<GemRefreshEvent>
{
    protected override Task Run(EntityScene scene, GemRefreshEvent a)
    {
        CurrentFarm.View(scene)?.RefreshProducer();
        return Task.CompletedTask;
    }
}

[Event]
sealed class GemRefreshEventProductionLineViewRefresh : AEvent<GemRefreshEvent>
{
    protected override Task Run(EntityScene scene, GemRefreshEvent a)
    {
        CurrentFarm.View(scene)?.RefreshProductionLine();
        return Task.CompletedTask;
    }
}

[Event]
sealed class AdCountRefreshEventWorldViewRefresh : AEvent<AdCountRefreshEvent>
{
    protected override Task Run(EntityScene scene, AdCountRefreshEvent a)
    {
        CurrentFarm.View(scene)?.RefreshSH();
        return Task.CompletedTask;
    }
}

// ---------- the first button

[Event]
sealed class ProducerManualAvailableEventWorldViewRefresh : AEvent<ProducerManualAvailableEvent>
{
    protected override Task Run(EntityScene scene, ProducerManualAvailableEvent a)
    {
        a.data.GetWorld.GetComponent<WorldView>()?.esUnlockFirstChild?.Refresh();
        return Task.CompletedTask;
    }
}

[Event]
sealed class ProducerUnlockEventWorldViewRefresh : AEvent<ProducerUnlockEvent>
{
    protected override Task Run(EntityScene scene, ProducerUnlockEvent a)
    {
        a.data.GetWorld.GetComponent<WorldView>()?.esUnlockFirstChild?.Refresh();
        return Task.CompletedTask;
    }
}

// ---------- the camera sees more as the farm grows

[Event]
sealed class ProductionLineAddLapRefreshWorld : AEvent<ProductionLineAddLap>
{
    protected override Task Run(EntityScene scene, ProductionLineAddLap a)
    {
        CurrentFarm.View(a.data.DomainScene())!.RefreshCameraMoveRange(isLoad: false, move: false);
        return Task.CompletedTask;
    }
}

[Event]
sealed class RegionUnlockEventRefreshWorld : AEvent<RegionUnlockEvent>
{
    protected override Task Run(EntityScene scene, RegionUnlockEvent a)
    {
        CurrentFarm.View(a.data.DomainScene())!.RefreshCameraMoveRange(isLoad: false, move: true);
        return Task.CompletedTask;
    }
}

// ---------- music, pauses, fingers

[Event]
sealed class ShowWorldEventViewRefresh : AEvent<ShowWorldEvent>
{
    protected override Task Run(EntityScene scene, ShowWorldEvent a)
    {
        scene.GetComponent<AudioPlayerViewComponent>()?.PlayBgm(ResourcesPathWrap.BGM);
        return Task.CompletedTask;
    }
}

[Event]
sealed class TimeScalePauseEventItemRefresh : AEvent<TimeScalePauseEvent>
{
    protected override Task Run(EntityScene scene, TimeScalePauseEvent a)
    {
        Global.Instance.Stage.TimeScale = 0;
        return Task.CompletedTask;
    }
}

[Event]
sealed class TimeScaleRestartEventItemViewRefresh : AEvent<TimeScaleRestartEvent>
{
    protected override Task Run(EntityScene scene, TimeScaleRestartEvent a)
    {
        Global.Instance.Stage.TimeScale = 1;
        return Task.CompletedTask;
    }
}

[Event]
sealed class TouchFingerUpEventProducerUpgradeViewRefresh : AEvent<TouchFingerUpEvent>
{
    protected override Task Run(EntityScene scene, TouchFingerUpEvent a)
    {
        scene.UpgradePanel()?.HideUpgrade(a.screenPosition);
        return Task.CompletedTask;
    }
}
