namespace Varnholt;

sealed class ESResearchBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchButton")] public Button E_ResearchButton;
    [Bind("E_ResearchButton/E_ResearchRedDotImage")] public Image E_ResearchRedDotImage;
    [Bind("E_ResearchButton/EG_Guide")] public Node EG_Guide;
}
sealed class ESResearchBtn : Widget<ESResearchBtnViewComponent>;
