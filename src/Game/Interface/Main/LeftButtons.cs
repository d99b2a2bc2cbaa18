namespace Varnholt;

// The left column: where something waits on the farm, and gifts at work. Their features show them and say what they do.

sealed class ESMarketBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>Leads to the market when there is something to do.</summary>
sealed class ESMarketBtn : Widget<ESMarketBtnViewComponent>;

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

sealed class ESDailyQuestBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
}
sealed class ESDailyQuestBtn : Widget<ESDailyQuestBtnViewComponent>;

sealed class ESRemoveAdViewComponent : ViewComponent
{
    [Bind("E_Icon")] public Button E_Icon;
}
sealed class ESRemoveAd : Widget<ESRemoveAdViewComponent>;

sealed class ESFlyingObjectCountDownViewComponent : ViewComponent
{
    [Bind("E_CountDown")] public Image E_CountDown;
    [Bind("E_CountDown/E_TimeCountDownText")] public Label E_TimeCountDownText;
}
/// <summary>How long a gift will go on.</summary>
sealed class ESFlyingObjectCountDown : Widget<ESFlyingObjectCountDownViewComponent>;
