namespace Varnholt;

/// <summary>On which pages of the store something waits that can be had now: a dot leads there.</summary>
static class StoreGifts
{
    /// <summary>The tab whose marks are for what can be paid; those of the others are for what is free.</summary>
    public const int Seeds = 1;

    /// <summary>One for each tab, in their order.</summary>
    public static bool[] OnPages(EntityScene scene)
    {
        var seeds = StoreHelper.GetSeedStoreComponent(scene);
        return
        [
            HasGems(scene) || HasTickets(scene) || RemoveAdStoreComponentSystem.HasGift(scene),
            seeds.GetTotalRedDotCount() > 0,
            seeds.IsActive() && (!seeds.IsTaken(fine: false) || !seeds.IsTaken(fine: true)),
            !StoreHelper.GetGemStoreComponent(scene).hasBuyGoldSH,
        ];
    }

    /// <summary>Without an advertisement.</summary>
    static bool HasGems(EntityScene scene) => StoreHelper.GetGemStoreComponent(scene).list.Exists(static pack =>
        !pack.IsDayMax() && (pack.GetCostValue().type == CurrencyType.Dollar || !AdComponent.Instance.IsRewardAdEnable()));

    static bool HasTickets(EntityScene scene) => AdComponent.Instance.IsRewardAdEnable() && StoreHelper.GetAdTicketStoreComponent(scene).list.Exists(static pack => !pack.IsDayMax());
}
