namespace Varnholt;

sealed class UIGetBigWaterTank : NoticeCard;

[AUIEvent(typeof(UIGetBigWaterTank), "UI_GetBigWaterTank")]
sealed class UIGetBigWaterTankEventHandler : NoticeCardEventHandler<UIGetBigWaterTank>;

static class UIGetBigWaterTankEvents
{
    [Event(2)]
    public static Task BigWaterTankUnlockChildEventShowGetUI(EntityScene scene, BigWaterTankUnlockEvent a) =>
        scene.GetComponent<UIComponent>().ShowWindow<UIGetBigWaterTank>();
}
