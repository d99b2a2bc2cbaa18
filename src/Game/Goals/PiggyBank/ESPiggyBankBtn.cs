namespace Varnholt;

sealed class ESPiggyBankBtnViewComponent : ViewComponent
{
    [Bind("E_PiggybanButton")] public Button E_PiggybanButton;
    [Bind("E_PiggybanButton/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("E_PiggybanButton/E_Progress_Max")] public Image E_Progress_Max;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("E_BgLight1")] public Image E_BgLight1;
    [Bind("EG_Guide")] public Node EG_Guide;
}
sealed class ESPiggyBankBtn : Widget<ESPiggyBankBtnViewComponent>;
