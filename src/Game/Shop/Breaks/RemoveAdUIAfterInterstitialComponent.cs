namespace Varnholt;

/// <summary>Offers peace to whoever has seen some cards of sponsors between two pieces of play. The store keeps the count.</summary>
[PartOf<AdComponent>(2)]
sealed class RemoveAdUIAfterInterstitialComponent : Entity, IAwake
{
    /// <summary>Cards that the player has asked for, at this sitting.</summary>
    public int watched;
}

static class RemoveAdUIAfterInterstitialSystem
{
    /// <summary>After so many of them a note tells, once, that the store gives peace away.</summary>
    const int Many = 3;

    [Awake] public static void RemoveAdUIAfterInterstitialAwakeSystem(RemoveAdUIAfterInterstitialComponent self) => ADSdkWrapper.OnRewardCloseEvent(self.AddWatched);

    static void AddWatched(this RemoveAdUIAfterInterstitialComponent self)
    {
        var (scene, stats) = (self.DomainScene(), self.DomainScene().GetComponent<GameStatsComponent>());
        StoreGifts.TellOfTickets(scene);
        if (++self.watched < Many || stats.GetBool(GameStatsType.HasHeardOfPeace) || !CanShow() || !StoreHelper.GetStore(scene).IsActive()) return;
        stats.SetBool(GameStatsType.HasHeardOfPeace);
        scene.Tell(new("icon_noads", L10NHelper.Text("store/quiet/note"), () => UIHelper.Show<UIAdRemove>(), CanShow));
    }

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
    public static Task ShowPurchaseUI(this RemoveAdUIAfterInterstitialComponent self) => self.DomainScene().GetComponent<UIComponent>().ShowInTurn<UIAdRemove>(wanted: CanShow);
}
