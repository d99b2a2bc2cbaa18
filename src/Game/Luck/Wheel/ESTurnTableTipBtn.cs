namespace Varnholt;

sealed class ESTurnTableTipBtnViewComponent : ViewComponent
{
    [Bind("E_TurnTableTipBtn")] public Button E_TurnTableTipBtn;
}
/// <summary>Reminds of the lucky wheel.</summary>
sealed class ESTurnTableTipBtn : Widget<ESTurnTableTipBtnViewComponent>;
