namespace Varnholt;

[SaveTag(7022), PartOf<InGameStoreComponent>(3)] sealed class RemoveAdStoreComponent : Entity, IAwake, ISerializeToEntity;

static class RemoveAdStoreComponentSystem
{
    /// <summary>
    /// Something that this pack removes is still there. Each can be taken once: there is no second peace to be had. One is there at a time: the
    /// whole one comes later and costs no more, and beside each other they would only make the player wonder.
    /// </summary>
    static bool IsOfUse(EntityScene scene, DocRemoveAdStoreItem pack) =>
        AdComponent.Instance.IsRewardAdEnable() && pack.RemoveAll == IsWholeOpen(scene) && (pack.RemoveAll || AdComponent.Instance.IsInterstitialAdEnable());

    /// <summary>And none that is free as well removes the same and gives more.</summary>
    public static bool IsOffered(EntityScene scene, DocRemoveAdStoreItem pack) =>
        IsOfUse(scene, pack) && pack == Config.TbRemoveAdStoreItem.DataList.Where(other => other.RemoveAll == pack.RemoveAll).MaxBy(static other => other.GemCount + other.AdCount);

    /// <summary>Without any advertisement the farm earns so much more that only a grown one keeps its measure.</summary>
    static bool IsWholeOpen(EntityScene scene) => DiceHelper.GetComponent(scene).IsActivate();

    /// <summary>The gems that come with it, also for the tickets that nobody will need any more: as many as the store has at the price of a ticket.</summary>
    public static int GetGems(DocRemoveAdStoreItem pack)
    {
        double ticket = Config.TbAdTicketStoreItem.DataList[0].CostValue;
        return pack.GemCount + (pack.RemoveAll ? NumericHelper.GetAd() * Config.TbGemStoreItem.DataList.First(gems => gems.CostValue >= ticket).GemCount : 0);
    }

    public static bool Buy(EntityScene scene, DocRemoveAdStoreItem pack)
    {
        if (!IsOfUse(scene, pack)) return false;
        int gems = GetGems(pack);
        if (pack.RemoveAll) scene.GetComponent<PlayerInfoComponent>().AdCount = 0;
        var (ads, got) = (AdComponent.Instance, new List<ItemCount>());
        if (pack.AdCount > 0) got.Add(new() { count = pack.AdCount, rewardType = ERewardType.AdTicket });
        if (gems > 0) got.Add(new() { count = gems, rewardType = ERewardType.Gem });
        NumericHelper.AddCurrency(new CurrencyInfo(CurrencyType.Ad, pack.AdCount));
        NumericHelper.AddCurrency(CurrencyInfo.Gem(gems));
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
