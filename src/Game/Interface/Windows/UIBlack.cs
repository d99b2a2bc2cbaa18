namespace Varnholt;

sealed class UIBlackViewComponent : ViewComponent { [Bind("E_BlackBG")] public Image E_BlackBG; }
/// <summary>Nothing to be seen: it keeps all presses away while the farm shows something by itself.</summary>
sealed class UIBlack : WindowModel<UIBlackViewComponent>;

[AUIEvent(typeof(UIBlack), "UI_Black")]
sealed class UIBlackEventHandler : AUIEventHandler<UIBlack>
{
    public override UIWindowType WindowType => UIWindowType.Other;
}
