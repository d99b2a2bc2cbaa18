namespace Varnholt;

sealed class ESMenuViewComponent : ViewComponent
{
    [Bind("EG_Active")] public Node EG_Active;
    [Bind("EG_NoActive")] public Node EG_NoActive;
    [Bind("EG_NoActive/E_Button")] public Button E_Button;
}
/// <summary>A tab, chosen or not.</summary>
sealed class ESMenu : Widget<ESMenuViewComponent>;

sealed class ESMenuGroupViewComponent : ViewComponent
{
    [Bind("ES_MenuGoldTicket")] public ESMenu ESMenuGoldTicket;
    [Bind("ES_MenuSeed")] public ESMenu ESMenuSeed;
    [Bind("ES_MenuPackage")] public ESMenu ESMenuPackage;
    [Bind("ES_MenuProps")] public ESMenu ESMenuProps;
    [Bind("ES_MenuClost")] public ESMenu ESMenuClost;

    public ESMenu[] Tabs => [ESMenuGoldTicket, ESMenuSeed, ESMenuPackage, ESMenuProps];
}

/// <summary>The tabs of the store. It opens where it was left.</summary>
sealed class ESMenuGroup : Widget<ESMenuGroupViewComponent>
{
    /// <summary>One for each tab.</summary>
    public Node[] pages = [];
    public int curPage;
}

static class ESMenuGroupSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESMenuGroup self)
    {
        foreach (var (page, tab) in self.View.Tabs.Index()) tab.View.E_Button.AddListener(() =>
        {
            AudioHelper.Click();
            self.OnChangePage(page);
        });
        self.View.ESMenuClost.View.E_Button.AddListener(() =>
        {
            AudioHelper.Click();
            UIHelper.Hide<UISeedStore>();
        });
    }

    public static void Refresh(this ESMenuGroup self)
    {
        for (int i = 0; i < self.pages.Length; i++)
        {
            self.pages[i].Active = self.View.Tabs[i].View.EG_Active.Active = i == self.curPage;
            self.View.Tabs[i].View.EG_NoActive.Active = i != self.curPage;
        }
    }

    public static void OnChangePage(this ESMenuGroup self, int page)
    {
        self.curPage = page;
        UIHelper.Get<UISeedStore>()?.Refresh();
    }
}
