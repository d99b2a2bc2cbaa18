namespace Varnholt;

sealed class ESResearchTipBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchTipBtn")] public Button E_ResearchTipBtn;
}
/// <summary>Reminds of what could be researched.</summary>
sealed class ESResearchTipBtn : Widget<ESResearchTipBtnViewComponent>;
