namespace Varnholt;

sealed class ESAchievementBtnViewComponent : ViewComponent
{
    [Bind("E_AchievementButton")] public Button E_AchievementButton;
    [Bind("E_AchievementButton/E_RedDot")] public Image E_RedDot;
    [Bind("E_AchievementButton/EG_Guide")] public Node EG_Guide;
}
sealed class ESAchievementBtn : Widget<ESAchievementBtnViewComponent>;
