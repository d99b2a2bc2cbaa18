namespace Varnholt;

sealed class ESDiceBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("EG_Guide")] public Node EG_Guide;
}
sealed class ESDiceBtn : Widget<ESDiceBtnViewComponent>;
