namespace Varnholt;

sealed class ESFlowerBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
sealed class ESFlowerBtn : Widget<ESFlowerBtnViewComponent>;
