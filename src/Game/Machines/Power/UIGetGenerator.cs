namespace Varnholt;

sealed class UIGetGenerator : NoticeCard;

[AUIEvent(typeof(UIGetGenerator), "UI_GetGenerator")]
sealed class UIGetGeneratorEventHandler : NoticeCardEventHandler<UIGetGenerator>;

static class UIGetGeneratorEvents
{
    [Event]
    public static void GeneratorComponentUnlockEventShowGetUI(EntityScene scene, GeneratorComponentUnlockEvent a) =>
        UIHelper.Show<UIGetGenerator>();
}
