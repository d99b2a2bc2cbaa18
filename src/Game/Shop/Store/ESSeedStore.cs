namespace Varnholt;

sealed class ESSeedStoreViewComponent : ViewComponent
{
    [Bind("E_SeedStoreButton")] public Button E_SeedStoreButton;
    [Bind("E_SeedStoreButton/E_SeedStoreDotImage")] public Image E_SeedStoreDotImage;
    [Bind("E_SeedStoreButton/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the store. A finger points at it until the player has his first seed.</summary>
sealed class ESSeedStore : Widget<ESSeedStoreViewComponent>, IFollowsWallet { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESSeedStoreSystem
{
    [Bound] public static void RegisterUIEvent(this ESSeedStore self) => self.View.E_SeedStoreButton.AddListener(OnClick);

    [Redraw]
    public static void Refresh(this ESSeedStore self)
    {
        var (scene, seeds) = (self.DomainScene(), StoreHelper.GetSeedStoreComponent(self.DomainScene()));
        self.SetActive(StoreHelper.GetStore(scene).IsActive());
        self.View.E_SeedStoreDotImage.SetActive(seeds.GetTotalRedDotCount() > 0);
        bool hint = seeds.IsActive() && !scene.HasReached(GameStatsType.HasGetSeed);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UISeedStore>();
    }

    [Event] public static void SeedStoreBuyEventUIMainRefresh(EntityScene scene, SeedStoreBuyEvent a) => MainScreen.Refresh<ESSeedStore>();

    [Event]
    public static void SeedStoreFeatureActivateEventUIMainRefresh(EntityScene scene, SeedStoreFeatureActivateEvent a)
    {
        MainScreen.Refresh<ESSeedStore>();
        MainScreen.Refresh<ESBag>();
        MainScreen.Refresh<ESRemoveAd>();
        CurrentFarm.View(scene)?.RefreshProductionLine();      // lines without a seed ask for one
    }
}
