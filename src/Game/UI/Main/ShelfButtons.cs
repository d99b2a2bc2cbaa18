namespace Varnholt;

// The buttons on the shelf at the bottom. Their features show them and say what they do.

sealed class ESResearchBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchButton")] public Button E_ResearchButton;
    [Bind("E_ResearchButton/E_ResearchRedDotImage")] public Image E_ResearchRedDotImage;
    [Bind("E_ResearchButton/EG_Guide")] public Node EG_Guide;
}
sealed class ESResearchBtn : Widget<ESResearchBtnViewComponent>;

sealed class ESAdvancedResearchViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}
sealed class ESAdvancedResearch : Widget<ESAdvancedResearchViewComponent>;

sealed class ESIllustratedViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}
/// <summary>The collection book.</summary>
sealed class ESIllustrated : Widget<ESIllustratedViewComponent>;

sealed class ESAchievementBtnViewComponent : ViewComponent
{
    [Bind("E_AchievementButton")] public Button E_AchievementButton;
    [Bind("E_AchievementButton/E_RedDot")] public Image E_RedDot;
    [Bind("E_AchievementButton/EG_Guide")] public Node EG_Guide;
}
sealed class ESAchievementBtn : Widget<ESAchievementBtnViewComponent>;

sealed class ESSeedStoreViewComponent : ViewComponent
{
    [Bind("E_SeedStoreButton")] public Button E_SeedStoreButton;
    [Bind("E_SeedStoreButton/E_SeedStoreDotImage")] public Image E_SeedStoreDotImage;
    [Bind("E_SeedStoreButton/EG_Guide")] public Node EG_Guide;
}
sealed class ESSeedStore : Widget<ESSeedStoreViewComponent>;

sealed class ESBagViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
}
sealed class ESBag : Widget<ESBagViewComponent>;
