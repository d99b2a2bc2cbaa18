namespace Varnholt;

sealed class UISeedStoreViewComponent : ViewComponent
{
    [Bind("Panel/ES_MenuGroup")] public ESMenuGroup ESMenuGroup;
    [Bind("Panel/ES_GoldTicket")] public ESGoldTicket ESGoldTicket;
    [Bind("Panel/ES_SeedStoreGroup_ScrollView")] public ESSeedStoreGroupScrollView ESSeedStoreGroupScrollView;
    [Bind("Panel/ES_SeedStorePackage")] public ESSeedStorePackage ESSeedStorePackage;
    [Bind("Panel/ES_Props")] public ESProps ESProps;
    [Bind("ES_CurrencyBar")] public ESCurrencyBar ESCurrencyBar;
}

/// <summary>The store: gems and tickets, seeds, bundles of seeds, and a tool.</summary>
sealed class UISeedStore : WindowModel<UISeedStoreViewComponent>;

[AUIEvent(typeof(UISeedStore), "UI_SeedStore")]
sealed class UISeedStoreEventHandler : AUIEventHandler<UISeedStore>
{
    protected override void RegisterUIEvent(UISeedStore self)
    {
        var view = self.View;
        view.ESMenuGroup.pages = [view.ESGoldTicket.View.uiTransform, view.ESSeedStoreGroupScrollView.View.uiTransform,
            view.ESSeedStorePackage.View.uiTransform, view.ESProps.View.uiTransform];
        view.ESCurrencyBar.View.ESGemBar.disableBtn = true;
    }

    protected override void Show(UISeedStore self, Entity? contextData)
    {
        bool seeds = FarmBonus.SeedStore(self.DomainScene());
        var tabs = self.View.ESMenuGroup;
        tabs.View.ESMenuSeed.SetActive(seeds);
        tabs.View.ESMenuPackage.SetActive(seeds);
        bool firstSeed = seeds && !self.HasReached(GameStatsType.HasGetSeed);
        if (firstSeed) tabs.curPage = UISeedStoreSystem.SeedPage;
        self.Refresh();
    }
}

static class UISeedStoreSystem
{
    internal const int GemPage = 0, SeedPage = 1, BundlePage = 2;

    /// <summary>Shows the chosen page, and the purse, as they are now.</summary>
    public static void Refresh(this UISeedStore self)
    {
        var view = self.View;
        view.ESMenuGroup.Refresh();
        switch (view.ESMenuGroup.curPage)
        {
            case GemPage: view.ESGoldTicket.Refresh(); break;
            case SeedPage: view.ESSeedStoreGroupScrollView.Refresh(); break;
            case BundlePage: view.ESSeedStorePackage.Refresh(); break;
            default: view.ESProps.Refresh(); break;
        }
        view.ESCurrencyBar.Refresh();
    }

    [Refresh] public static void GemRefreshEventUISeedStoreRefresh(EntityScene scene, GemRefreshEvent a) => StoreHelper.RefreshWindow();
    [Refresh] public static void MoneyRefreshEventUISeedStoreRefresh(EntityScene scene, MoneyRefreshEvent a) => StoreHelper.RefreshWindow();
    [Event] public static void GemStoreResetEventUISeedStoreRefresh(EntityScene scene, GemStoreResetEvent a) => StoreHelper.RefreshWindow();
    [Event] public static void SeedStoreBuyEventUISeedStoreRefresh(EntityScene scene, SeedStoreBuyEvent a) => StoreHelper.RefreshWindow();

    /// <summary>At the top of a page, wherever that was left.</summary>
    public static async Task Open(int page)
    {
        await Root.Instance.EntityScene.GetComponent<UIComponent>().ShowWindow<UISeedStore>();
        var tabs = UIHelper.Get<UISeedStore>()!.View.ESMenuGroup;
        tabs.OnChangePage(page);
        tabs.pages[page].Get<ScrollArea>()?.ScrollTo(Vector2.Zero);
    }

    /// <summary>Leads to the gems, or counts a card of a sponsor.</summary>
    [Event]
    public static async Task ShowGemStoreEventUISeedStoreRefresh(EntityScene scene, ShowGemStoreEvent a)
    {
        if (!StoreHelper.GetStore(scene).IsActive()) return;
        if (a.type == 1)
        {
            await Open(GemPage);
            return;
        }
        var peace = AdComponent.Instance.GetComponent<RemoveAdUIAfterInterstitialComponent>();
        if (peace.Add()) await peace.ShowPurchaseUI();
    }
}
