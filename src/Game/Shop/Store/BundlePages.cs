namespace Varnholt;

// The store's last two pages: bundles of seeds, and the golden sprinkler.

sealed class ESSeedPackageViewComponent : ViewComponent
{
    [Bind("ES_DollarBtn")] public ESDollarBtn ESDollarBtn;
    [Bind("EG_SoldOut")] public Node EG_SoldOut;
}
/// <summary>A bundle of seeds, once a day.</summary>
sealed class ESSeedPackage : Widget<ESSeedPackageViewComponent>;

sealed class ESSeedStorePackageViewComponent : ViewComponent
{
    [Bind("ES_SeedPackageCommon")] public ESSeedPackage ESSeedPackageCommon;
    [Bind("ES_SeedPackageSuperFull")] public ESSeedPackage ESSeedPackageSuperFull;
}
sealed class ESSeedStorePackage : Widget<ESSeedStorePackageViewComponent>;

static class ESSeedStorePackageSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESSeedStorePackage self)
    {
        self.View.ESSeedPackageCommon.View.ESDollarBtn.AddListener(() => self.OnBuy(fine: false));
        self.View.ESSeedPackageSuperFull.View.ESDollarBtn.AddListener(() => self.OnBuy(fine: true));
    }

    public static void Refresh(this ESSeedStorePackage self)
    {
        var (view, store) = (self.View, StoreHelper.GetSeedStoreComponent(self.DomainScene()));
        view.ESSeedPackageCommon.View.EG_SoldOut.Active = store.IsTaken(fine: false);
        view.ESSeedPackageSuperFull.View.EG_SoldOut.Active = store.IsTaken(fine: true);
    }

    static void OnBuy(this ESSeedStorePackage self, bool fine)
    {
        var (store, rules) = (StoreHelper.GetSeedStoreComponent(self.DomainScene()), Config.TbSeedStoreConfig);
        if (store.IsTaken(fine)) return;
        AudioHelper.Click();
        PurchaseHelper.Purchase(IAPDataHelper.GetProductId(fine ? rules.SeedGiftIapDataId : rules.CommonSeedGiftIapDataId));
    }
}

sealed class ESStorePropsViewComponent : ViewComponent
{
    [Bind("ES_DollarBtn")] public ESDollarBtn ESDollarBtn;
    [Bind("EG_SoldOut")] public Node EG_SoldOut;
}
/// <summary>The golden sprinkler. There is one.</summary>
sealed class ESStoreProps : Widget<ESStorePropsViewComponent>;

sealed class ESPropsViewComponent : ViewComponent
{
    [Bind("ES_StoreProps")] public ESStoreProps ESStoreProps;
}
sealed class ESProps : Widget<ESPropsViewComponent>;

static class ESPropsSystem
{
    [Bound] public static void RegisterUIEvent(this ESProps self) => self.View.ESStoreProps.View.ESDollarBtn.AddListener(self.OnBuySH);

    public static void Refresh(this ESProps self) =>
        self.View.ESStoreProps.View.EG_SoldOut.Active = StoreHelper.GetGemStoreComponent(self.DomainScene()).hasBuyGoldSH;

    static void OnBuySH(this ESProps self)
    {
        if (StoreHelper.GetGemStoreComponent(self.DomainScene()).hasBuyGoldSH) return;
        AudioHelper.Click();
        PurchaseHelper.Purchase(IAPDataHelper.GetProductId(Config.TbStoreSpecialItemConfig.GoldSHIapDataId));
    }
}
