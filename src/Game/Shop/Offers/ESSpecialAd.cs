namespace Varnholt;

sealed class ESSpecialAdViewComponent : ViewComponent
{
    [Bind("E_SpecialAdsBtn")] public Button E_SpecialAdsBtn;
    [Bind("E_SpecialAdsBtn/E_TimeText")] public Label E_TimeText;
    [Bind("E_SpecialAdsBtn/E_AdImg")] public Image E_AdImg;
    [Bind("E_SpecialAdsBtn/E_AdTicketText")] public Label E_AdTicketText;
    [Bind("E_SpecialAdsEffect")] public Image E_SpecialAdsEffect;
    [Bind("E_SpecialAdsEffect/E_CountDown")] public Label E_CountDown;
}
sealed class ESSpecialAd : Widget<ESSpecialAdViewComponent>;
