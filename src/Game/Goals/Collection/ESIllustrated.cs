namespace Varnholt;

sealed class ESIllustratedViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}
/// <summary>The collection book.</summary>
sealed class ESIllustrated : Widget<ESIllustratedViewComponent>;
