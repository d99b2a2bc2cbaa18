namespace Varnholt;

sealed class ESElectricityBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Image1")] public Image E_Image1;
    [Bind("E_Image2")] public Image E_Image2;
    [Bind("E_Image3")] public Image E_Image3;
    [Bind("E_Image4")] public Image E_Image4;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>Leads to the solar panels; its picture is that of the level that can be had.</summary>
sealed class ESElectricityBtn : Widget<ESElectricityBtnViewComponent>;
