namespace Varnholt;

sealed class ESDailyQuestBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
}
sealed class ESDailyQuestBtn : Widget<ESDailyQuestBtnViewComponent>;
