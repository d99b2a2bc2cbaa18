namespace Varnholt;

sealed class ESMarketBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>Leads to the market when there is something to do.</summary>
sealed class ESMarketBtn : Widget<ESMarketBtnViewComponent>;
