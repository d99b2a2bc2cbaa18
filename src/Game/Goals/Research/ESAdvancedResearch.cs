namespace Varnholt;

sealed class ESAdvancedResearchViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}
sealed class ESAdvancedResearch : Widget<ESAdvancedResearchViewComponent>;
