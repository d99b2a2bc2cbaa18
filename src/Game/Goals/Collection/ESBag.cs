namespace Varnholt;

sealed class ESBagViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
}
sealed class ESBag : Widget<ESBagViewComponent>;
