namespace Varnholt;

sealed class ESFlyingObjectCountDownViewComponent : ViewComponent
{
    [Bind("E_CountDown")] public Image E_CountDown;
    [Bind("E_CountDown/E_TimeCountDownText")] public Label E_TimeCountDownText;
}
/// <summary>How long a gift will go on.</summary>
sealed class ESFlyingObjectCountDown : Widget<ESFlyingObjectCountDownViewComponent>;
