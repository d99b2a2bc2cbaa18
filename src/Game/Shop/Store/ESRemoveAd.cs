namespace Varnholt;

sealed class ESRemoveAdViewComponent : ViewComponent
{
    [Bind("E_Icon")] public Button E_Icon;
}
sealed class ESRemoveAd : Widget<ESRemoveAdViewComponent>;
