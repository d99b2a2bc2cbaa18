namespace Varnholt;

sealed class ESBusinessBtnViewComponent : ViewComponent
{
    [Bind("E_AcceptButton")] public Button E_AcceptButton;
    [Bind("E_AcceptButton/E_Text")] public Label E_Text;
    [Bind("E_PackButton")] public Button E_PackButton;
    [Bind("EG_XingXingLight")] public Node EG_XingXingLight;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>Leads to the merchant: to accept his wish, or to pack it.</summary>
sealed class ESBusinessBtn : Widget<ESBusinessBtnViewComponent>;
