namespace Varnholt;

/// <summary>There is a new arm: all of its kind move up for it.</summary>
[Event]
sealed class RotaryStickCreateEventAddView : AEvent<RotaryStickCreateEvent>
{
    protected override async Task Run(EntityScene scene, RotaryStickCreateEvent a)
    {
        if (a.stickComponent.GetComponent<RotaryStickComponentView>() is not { } hub) return;
        int index = a.index != 0 ? a.index : a.stick.stickType switch
        {
            StickType.Sprinkle => a.stickComponent.rotaryStickSprinkle.Count,
            StickType.Harvest => a.stickComponent.rotaryStickHarvest.Count,
            _ => 0,
        };
        if (a.stick.stickType == StickType.Sprinkle && index > 1) await scene.GetComponent<UIComponent>().ShowWindow<UINewPipe>();
        await a.stick.AddComponent<RotaryStickView>().Load(hub.templateTransform, index);
        hub.ResetPosition(a.stick.stickType);
    }
}

[Event]
sealed class RotaryStickRemoveEventRefresh : AEvent<RotaryStickRemoveEvent>
{
    protected override Task Run(EntityScene scene, RotaryStickRemoveEvent a)
    {
        a.stickComponent.GetComponent<RotaryStickComponentView>()?.ResetPosition(StickType.Sprinkle);
        return Task.CompletedTask;
    }
}

[Event]
sealed class RotaryStickStarEventPiggyAddStar : AEvent<RotaryStickStarEvent>
{
    protected override Task Run(EntityScene scene, RotaryStickStarEvent a)
    {
        if (a.data.GetComponent<RotaryStickComponentView>() is { } hub) scene.GetComponent<PiggyBankComponent>().AddStar(hub.templateTransform);
        return Task.CompletedTask;
    }
}

[Event]
sealed class RotaryStickComponentActiveEventRefreshRotaryStickView : AEvent<RotaryStickComponentActiveEvent>
{
    protected override Task Run(EntityScene scene, RotaryStickComponentActiveEvent a)
    {
        a.data.GetComponent<RotaryStickComponentView>()?.Refresh();
        return Task.CompletedTask;
    }
}

[Event]
sealed class RotaryStickComponentUpgradeStartEventRefreshRotaryStickView : AEvent<UpgradeAdStartCoolDown>
{
    protected override Task Run(EntityScene scene, UpgradeAdStartCoolDown a)
    {
        a.data.GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();
        return Task.CompletedTask;
    }
}

[Event]
sealed class RotaryStickComponentUpgradeFinishEventRefreshRotaryStickView : AEvent<UpgradeAdFinishCoolDown>
{
    protected override Task Run(EntityScene scene, UpgradeAdFinishCoolDown a)
    {
        a.data.GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();
        return Task.CompletedTask;
    }
}

/// <summary>Water arms grow with each lap, up to the third ring.</summary>
[Event]
sealed class ProductionLineAddLapRotaryStickRefresh : AEvent<ProductionLineAddLap>
{
    protected override Task Run(EntityScene scene, ProductionLineAddLap a)
    {
        var hub = scene.GetComponent<WorldComponent>().GetFirstChild()!.GetComponent<RotaryStickComponent>();
        foreach (var arm in hub.rotaryStickSprinkle) arm.length = Math.Min(3, arm.length + 1);
        hub.GetComponent<RotaryStickComponentView>()?.RefreshAllRotaryStickLength();
        return Task.CompletedTask;
    }
}

/// <summary>The first plant has grown: now there is something to harvest.</summary>
[Event]
sealed class ProducerPlantLevelUpEventShowHarvester : AEvent<ProducerPlantLevelUp>
{
    protected override Task Run(EntityScene scene, ProducerPlantLevelUp a)
    {
        a.data.GetWorld.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()?.RefreshManualHarvest();
        return Task.CompletedTask;
    }
}
