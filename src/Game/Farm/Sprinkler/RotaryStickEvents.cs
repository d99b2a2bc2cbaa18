namespace Varnholt;

static class RotaryStickEvents
{
    /// <summary>There is a new arm: all of its kind move up for it.</summary>
    [Event]
    public static async Task RotaryStickCreateEventAddView(EntityScene scene, RotaryStickCreateEvent a)
    {
        if (a.stickComponent.GetComponent<RotaryStickComponentView>() is not { } hub) return;
        int index = a.index != 0 ? a.index : a.stick.stickType switch
        {
            StickType.Sprinkle => a.stickComponent.rotaryStickSprinkle.Count,
            StickType.Harvest => a.stickComponent.rotaryStickHarvest.Count,
            _ => 0,
        };
        if (a.stick.stickType == StickType.Sprinkle && index > 1) await scene.GetComponent<UIComponent>().ShowWindow<UINewPipe>();
        await hub.AddStickView(a.stick, index);
        hub.ResetPosition(a.stick.stickType);
    }

    [Event]
    public static void RotaryStickRemoveEventRefresh(EntityScene scene, RotaryStickRemoveEvent a) =>
        a.stickComponent.GetComponent<RotaryStickComponentView>()?.ResetPosition(StickType.Sprinkle);

    [Event]
    public static void RotaryStickStarEventPiggyAddStar(EntityScene scene, RotaryStickStarEvent a)
    {
        if (a.data.GetComponent<RotaryStickComponentView>() is { } hub)
            scene.GetComponent<PiggyBankComponent>().AddStar(hub.templateTransform);
    }

    [Event]
    public static void RotaryStickComponentActiveEventRefreshRotaryStickView(EntityScene scene, RotaryStickComponentActiveEvent a) =>
        a.data.GetComponent<RotaryStickComponentView>()?.Refresh();

    [Event]
    public static void RotaryStickComponentUpgradeStartEventRefreshRotaryStickView(EntityScene scene, UpgradeAdStartCoolDown a) =>
        a.data.GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();

    [Event]
    public static void RotaryStickComponentUpgradeFinishEventRefreshRotaryStickView(EntityScene scene, UpgradeAdFinishCoolDown a) =>
        a.data.GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();

    [Event(4)]
    public static void ProductionLineAddLapRotaryStickRefresh(EntityScene scene, ProductionLineAddLap a)
    {
        var hub = a.data.GetParent<World>().GetComponent<RotaryStickComponent>();
        hub.LengthenArms();
        hub.GetComponent<RotaryStickComponentView>()?.RefreshAllRotaryStickLength();
    }

    /// <summary>The first plant has grown: now there is something to harvest.</summary>
    [Event(4)]
    public static void ProducerPlantLevelUpEventShowHarvester(EntityScene scene, ProducerPlantLevelUp a) =>
        a.data.GetWorld.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()?.RefreshManualHarvest();
}
