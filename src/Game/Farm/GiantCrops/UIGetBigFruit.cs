namespace Varnholt;

sealed class UIGetBigFruit : NoticeCard;

[AUIEvent(typeof(UIGetBigFruit), "UI_GetBigFruit")]
sealed class UIGetBigFruitEventHandler : NoticeCardEventHandler<UIGetBigFruit>;

static class UIGetBigFruitEvents
{
    /// <summary>From now on lines that have grown to their top offer a giant crop.</summary>
    [Event(5)]
    public static void AdvancedResearchUpgradeEventUnlockBigFruit(EntityScene scene, AdvancedResearchUpgradeEvent a)
    {
        if (a.data.DocData.Type != AdvancedResearchItemType.BigFruit) return;
        UIHelper.Show<UIGetBigFruit>();
        CurrentFarm.View(scene)?.RefreshProductionLine();
    }
}
