namespace Varnholt;

// The store's last two pages: bundles of seeds, and the golden sprinkler.

sealed class ESSeedPackageViewComponent : ViewComponent
{
    /// <summary>What its seeds are good for, or that the player needs none of them.</summary>
    [Bind("E_Desc")] public Label E_Desc;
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
        self.View.ESSeedPackageCommon.View.ESDollarBtn.AddListener(() => StoreGifts.TakeSeeds(fine: false));
        self.View.ESSeedPackageSuperFull.View.ESDollarBtn.AddListener(() => StoreGifts.TakeSeeds(fine: true));
    }

    public static void Refresh(this ESSeedStorePackage self)
    {
        var (view, store) = (self.View, StoreHelper.GetSeedStoreComponent(self.DomainScene()));
        view.ESSeedPackageCommon.View.ESDollarBtn.View.E_Value.SetTextByKey(ResourcesPathWrap.FreeText);
        view.ESSeedPackageSuperFull.View.ESDollarBtn.View.E_Value.SetTextByKey(ResourcesPathWrap.FreeText);
        view.ESSeedPackageCommon.View.EG_SoldOut.Active = store.IsTaken(fine: false);
        view.ESSeedPackageSuperFull.View.EG_SoldOut.Active = store.IsTaken(fine: true);
    }
}

sealed class ESStorePropsViewComponent : ViewComponent
{
    [Bind("ES_DollarBtn")] public ESDollarBtn ESDollarBtn;
    [Bind("E_RightDesc")] public Label E_RightDesc;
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

    public static void Refresh(this ESProps self)
    {
        var store = StoreHelper.GetGemStoreComponent(self.DomainScene());
        self.View.ESStoreProps.View.EG_SoldOut.Active = store.hasBuyGoldSH;
        var words = self.View.ESStoreProps.View.E_RightDesc;
        words.SetTextByKey("store/golden/what");
    }

    static void OnBuySH(this ESProps self)
    {
        if (StoreHelper.GetGemStoreComponent(self.DomainScene()).hasBuyGoldSH) return;
        AudioHelper.Click();
        PurchaseHelper.Purchase(IAPDataHelper.GetProductId(Config.TbStoreSpecialItemConfig.GoldSHIapDataId));
    }
}
