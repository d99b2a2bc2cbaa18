namespace Varnholt;

/// <summary>Offers peace to whoever has seen some cards of sponsors between two pieces of play. The store keeps the count.</summary>
[PartOf<AdComponent>(2)]
sealed class RemoveAdUIAfterInterstitialComponent : Entity, IAwake;

static class RemoveAdUIAfterInterstitialSystem
{
    static GemStoreComponent Store(this RemoveAdUIAfterInterstitialComponent self) => StoreHelper.GetGemStoreComponent(self.DomainScene());

    /// <summary>One more card was shown; true when the offer is due.</summary>
    public static bool Add(this RemoveAdUIAfterInterstitialComponent self)
    {
        if (++self.Store().adCount < Config.TbCommonConfig.AdInterstitialShowUICount) return false;
        self.Reset();
        return CanShow();
    }

    public static bool CanShow() => AdComponent.Instance.IsInterstitialAdEnable();
    public static void Reset(this RemoveAdUIAfterInterstitialComponent self) => self.Store().adCount = 0;
    public static Task ShowPurchaseUI(this RemoveAdUIAfterInterstitialComponent self) =>
        self.DomainScene().GetComponent<UIComponent>().ShowInTurn<UIAdRemove>(wanted: CanShow);
}
