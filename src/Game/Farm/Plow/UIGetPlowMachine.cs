namespace Varnholt;

sealed class UIGetPlowMachine : NoticeCard;

[AUIEvent(typeof(UIGetPlowMachine), "UI_GetPlowMachine")]
sealed class UIGetPlowMachineEventHandler : NoticeCardEventHandler<UIGetPlowMachine>;

static class UIGetPlowMachineEvents
{
    /// <summary>The plow comes when its card is on screen.</summary>
    [Event(6)]
    public static async Task AdvancedResearchUpgradeEventUnlockCultivators(EntityScene scene, AdvancedResearchUpgradeEvent a)
    {
        if (a.data.DocData.Type != AdvancedResearchItemType.PlantNewGround) return;
        await scene.GetComponent<UIComponent>().ShowWindow<UIGetPlowMachine>();
        WorldHelper.GetCurrentWorld(scene).GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>().Unlock();
    }
}
