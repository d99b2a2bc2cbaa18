namespace Varnholt;

/// <summary>What is free in the store: a dot leads there, and one press takes it all.</summary>
static class StoreGifts
{
    /// <summary>One for each tab, in their order.</summary>
    public static bool[] OnPages(EntityScene scene)
    {
        var seeds = StoreHelper.GetSeedStoreComponent(scene);
        return
        [
            HasGems(scene) || HasTickets(scene) || RemoveAdStoreComponentSystem.HasGift(scene),
            false,      // single seeds all have their price
            seeds.IsActive() && (!seeds.IsTaken(fine: false) || !seeds.IsTaken(fine: true)),
            !StoreHelper.GetGemStoreComponent(scene).hasBuyGoldSH,
        ];
    }

    static bool HasGems(EntityScene scene) => StoreHelper.GetGemStoreComponent(scene).list.Exists(GemStoreItemSystem.IsFree);

    static bool HasTickets(EntityScene scene) => AdComponent.Instance.IsRewardAdEnable() && StoreHelper.GetAdTicketStoreComponent(scene).list.Exists(static pack => !pack.IsDayMax());

    /// <summary>All gems, tickets and seeds of today. What changes the farm for good, the player takes for himself.</summary>
    public static void TakeAll(EntityScene scene)
    {
        AudioHelper.Click();
        var (seeds, got, gems, tickets) = (StoreHelper.GetSeedStoreComponent(scene), new List<ItemCount>(), 0, 0);
        foreach (var pack in StoreHelper.GetGemStoreComponent(scene).list.Where(GemStoreItemSystem.IsFree))
        {
            gems += pack.GetGemCount();
            if (pack.DocData.IapDataId != 0) Take(pack.DocData.IapDataId);
            else
            {
                pack.Buy();
                DailyQuestHelper.CurrentQuestAddProgress(scene, QuestType.ShopBuy, 1);
            }
        }
        if (HasTickets(scene))
            foreach (var pack in StoreHelper.GetAdTicketStoreComponent(scene).list.Where(static pack => !pack.IsDayMax()))
            {
                tickets += pack.GetAdTicketCount();
                Take(pack.DocData.IapDataId);
            }
        if (gems > 0) got.Add(new() { count = gems, rewardType = ERewardType.Gem });
        if (tickets > 0) got.Add(new() { count = tickets, rewardType = ERewardType.AdTicket });
        foreach (bool fine in (bool[])[true, false])
        {
            if (!seeds.IsActive() || seeds.IsTaken(fine)) continue;
            got.AddRange(SeedStoreComponentSystem.GetBundle(fine).Select(static seed => new ItemCount { itemId = seed, count = 1, rewardType = ERewardType.Prop }));
            Take(fine ? Config.TbSeedStoreConfig.SeedGiftIapDataId : Config.TbSeedStoreConfig.CommonSeedGiftIapDataId);
        }
        StoreHelper.RefreshWindow();
        if (got.Count > 0) ItemHelper.ShowUIGetItems(got).Forget();
    }

    static void Take(int product) => PurchaseHelper.Purchase(IAPDataHelper.GetProductId(product));
}
