namespace Varnholt;

sealed class ESSeedStoreViewComponent : ViewComponent
{
    [Bind("E_SeedStoreButton")] public Button E_SeedStoreButton;
    [Bind("E_SeedStoreButton/E_SeedStoreDotImage")] public Image E_SeedStoreDotImage;
    [Bind("E_SeedStoreButton/EG_Guide")] public Node EG_Guide;
}
sealed class ESSeedStore : Widget<ESSeedStoreViewComponent>;
