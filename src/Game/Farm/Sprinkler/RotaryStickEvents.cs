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
        if (a.stick.stickType == StickType.Sprinkle && index == 2) await scene.GetComponent<UIComponent>().ShowWindow<UINewPipe>();
        else if (a.stick.stickType == StickType.Sprinkle && index > 2)      // by now the player knows what that means, and goes on buying
        {
            AudioHelper.Play("s_win");
            scene.Tell(new("icon_arm", L10NHelper.Text("sprinkler/new-arm")));
        }
        await hub.AddStickView(a.stick, index);
        hub.ResetPosition(a.stick.stickType);
    }

    [Event]
    public static void RotaryStickRemoveEventRefresh(EntityScene scene, RotaryStickRemoveEvent a) =>
        a.stickComponent.GetComponent<RotaryStickComponentView>()?.ResetPosition(StickType.Sprinkle);

    [Event]
    public static void RotaryStickStarEventPiggyAddStar(EntityScene scene, RotaryStickStarEvent a)
    {
        if (a.data.GetComponent<RotaryStickComponentView>() is { } hub) scene.GetComponent<PiggyBankComponent>().AddStar(hub.templateTransform);
    }

    /// <summary>Nothing changes the farm as much as the first harvest arm, and it is sold where only water was: Marta tells of it.</summary>
    [Event]
    public static void RotaryStickComponentActiveEventRefreshRotaryStickView(EntityScene scene, RotaryStickComponentActiveEvent a)
    {
        if (a.data.GetComponent<RotaryStickComponentView>() is not { } hub) return;
        hub.Refresh();
        if (a.data.harvestLevel == 0) scene.Tell(new("icon_harvester", L10NHelper.Text("harvester/new"), hub.OpenHarvestArms, Holds: () => a.data.harvestLevel == 0) { FromMarta = true });
    }

    [Event]
    public static void RotaryStickComponentUpgradeStartEventRefreshRotaryStickView(EntityScene scene, UpgradeAdStartCoolDown a) => a.data.GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();

    [Event]
    public static void RotaryStickComponentUpgradeFinishEventRefreshRotaryStickView(EntityScene scene, UpgradeAdFinishCoolDown a) => a.data.GetComponent<RotaryStickComponentView>()?.RefreshLevelRedDot();

    [Event]
    public static void ProductionLineAddLapRotaryStickRefresh(EntityScene scene, ProductionLineAddLap a)
    {
        var hub = a.data.GetParent<World>().GetComponent<RotaryStickComponent>();
        hub.LengthenArms();
        hub.GetComponent<RotaryStickComponentView>()?.RefreshAllRotaryStickLength();
    }

    /// <summary>The first plant has grown: now there is something to harvest.</summary>
    [Event]
    public static void ProducerPlantLevelUpEventShowHarvester(EntityScene scene, ProducerPlantLevelUp a) =>
        a.data.GetWorld.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()?.RefreshManualHarvest();
}
