namespace Varnholt;

sealed class ESRemoveAdViewComponent : ViewComponent
{
    [Bind("E_Icon")] public Button E_Icon;
}

/// <summary>The way to peace from advertisements, until the player has it.</summary>
sealed class ESRemoveAd : Widget<ESRemoveAdViewComponent>;

static class ESRemoveAdSystem
{
    [Bound] public static void RegisterUIEvent(this ESRemoveAd self) => self.View.E_Icon.AddListener(OnClick);

    [Redraw]
    public static void Refresh(this ESRemoveAd self) =>
        self.SetActive(StoreHelper.GetStore(self.DomainScene()).IsActive() && AdComponent.Instance.IsRewardAdEnable());

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UIAdRemove>();
    }

    [Event]
    public static void AdCountRefreshEventUIMainAdRemoveRefresh(EntityScene scene, AdCountRefreshEvent a) =>
        MainScreen.Refresh<ESRemoveAd>();
}
