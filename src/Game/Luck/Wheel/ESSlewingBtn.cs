namespace Varnholt;

sealed class ESSlewingBtnViewComponent : ViewComponent
{
    [Bind("E_SlewingButton")] public Button E_SlewingButton;
    [Bind("E_SlewingButton/EG_Guide")] public Node EG_Guide;
}
/// <summary>The lucky wheel.</summary>
sealed class ESSlewingBtn : Widget<ESSlewingBtnViewComponent>;
