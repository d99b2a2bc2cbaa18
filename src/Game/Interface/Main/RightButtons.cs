namespace Varnholt;

// The right column: offers and games; below it, reminders. Their features show them and say what they do.

sealed class ESAdCountBtnViewComponent : ViewComponent
{
    [Bind("E_AdCountButton")] public Button E_AdCountButton;
    [Bind("E_AdCountButton/E_Text")] public Label E_Text;
    [Bind("E_AdCountButton/E_AdIcon")] public Image E_AdIcon;
    [Bind("E_AdCountButton/E_AdTicketText")] public Label E_AdTicketText;
}
/// <summary>An offer for an advertisement or a ticket, with a text of its holder's.</summary>
sealed class ESAdCountBtn : Widget<ESAdCountBtnViewComponent>;

sealed class ESSideBarAdViewComponent : ViewComponent
{
    [Bind("ES_AdCountBtn")] public ESAdCountBtn ESAdCountBtn;
    [Bind("EG_TimeInfo")] public Node EG_TimeInfo;
    [Bind("EG_TimeInfo/Bg/ES_TimeText")] public ESTimeText ESTimeText;
}
/// <summary>An offer, and how long it will go on once it was taken.</summary>
sealed class ESSideBarAd : Widget<ESSideBarAdViewComponent>;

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

sealed class ESSlewingBtnViewComponent : ViewComponent
{
    [Bind("E_SlewingButton")] public Button E_SlewingButton;
    [Bind("E_SlewingButton/EG_Guide")] public Node EG_Guide;
}
/// <summary>The lucky wheel.</summary>
sealed class ESSlewingBtn : Widget<ESSlewingBtnViewComponent>;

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

sealed class ESFlowerBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
sealed class ESFlowerBtn : Widget<ESFlowerBtnViewComponent>;

sealed class ESEmployeeViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
sealed class ESEmployee : Widget<ESEmployeeViewComponent>;

sealed class ESDiceBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("EG_Guide")] public Node EG_Guide;
}
sealed class ESDiceBtn : Widget<ESDiceBtnViewComponent>;

sealed class ESResearchTipBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchTipBtn")] public Button E_ResearchTipBtn;
}
/// <summary>Reminds of what could be researched.</summary>
sealed class ESResearchTipBtn : Widget<ESResearchTipBtnViewComponent>;

sealed class ESTurnTableTipBtnViewComponent : ViewComponent
{
    [Bind("E_TurnTableTipBtn")] public Button E_TurnTableTipBtn;
}
/// <summary>Reminds of the lucky wheel.</summary>
sealed class ESTurnTableTipBtn : Widget<ESTurnTableTipBtnViewComponent>;
