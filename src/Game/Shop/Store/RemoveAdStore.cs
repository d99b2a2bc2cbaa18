namespace Varnholt;

[SaveTag(7022), PartOf<InGameStoreComponent>(3)] sealed class RemoveAdStoreComponent : Entity, IAwake, ISerializeToEntity;

static class RemoveAdStoreComponentSystem
{
    /// <summary>Something that this pack removes is still there. Each can be taken once: there is no second peace to be had.</summary>
    public static bool IsOffered(DocRemoveAdStoreItem pack) =>
        AdComponent.Instance.IsRewardAdEnable() && (pack.RemoveAll || AdComponent.Instance.IsInterstitialAdEnable());

    /// <summary>Without any advertisement the farm earns so much more that only a grown one keeps its measure.</summary>
    public static bool IsOpen(EntityScene scene, DocRemoveAdStoreItem pack) =>
        !pack.RemoveAll || DiceHelper.GetComponent(scene).IsActivate();

    public static bool Buy(EntityScene scene, DocRemoveAdStoreItem pack)
    {
        if (!IsOffered(pack) || !IsOpen(scene, pack)) return false;
        var (ads, got) = (AdComponent.Instance, new List<ItemCount>());
        if (pack.AdCount > 0) got.Add(new() { count = pack.AdCount, rewardType = ERewardType.AdTicket });
        if (pack.GemCount > 0) got.Add(new() { count = pack.GemCount, rewardType = ERewardType.Gem });
        NumericHelper.AddCurrency(new CurrencyInfo(CurrencyType.Ad, pack.AdCount));
        NumericHelper.AddCurrency(CurrencyInfo.Gem(pack.GemCount));
        ads.isRemoveInterstitial |= pack.RemoveInterstitial;
        ads.isRemoveReward |= pack.RemoveAll;
        ads.Publish(new AdCountRefreshEvent());
        if (got.Count > 0) ItemHelper.ShowUIGetItems(got).Forget();
        return true;
    }

    [Event(3)]
    public static void IAPPurchaseSuccessEventRemoveAd(EntityScene scene, IAPPurchaseSuccessEvent a)
    {
        if (Config.TbRemoveAdStoreItem.DataList.FirstOrDefault(row => IAPDataHelper.Sells(row.IapDataId, a.id)) is not { } pack) return;
        Buy(scene, pack);
        StoreHelper.RefreshWindow();
        if (UIHelper.Visible<UIAdRemove>() != null) UIHelper.Hide<UIAdRemove>();
    }
}
