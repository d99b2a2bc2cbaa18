namespace Varnholt;

/// <summary>Shows advertisements and lets the game stand still meanwhile.</summary>
sealed class AdViewComponent : Entity, IAwake;

/// <summary>
/// Leads to the store. Type 1: the player wants gems. Type 0: a card of a sponsor is about to come, and now and then an offer to be rid of
/// them.
/// </summary>
struct ShowGemStoreEvent { public int type; }

static class AdViewComponentSystem
{
    [Awake]
    public static void AdViewComponentAwakeSystem(AdViewComponent self)
    {
        ADSdkWrapper.OnRewardShownEvent(Begin);
        ADSdkWrapper.OnRewardLoadFailEvent(End);
        ADSdkWrapper.OnRewardFailedToShowEvent(End);
        ADSdkWrapper.OnRewardCloseEvent(End);
        ADSdkWrapper.OnInterstitialShownEvent(Begin);
        ADSdkWrapper.OnInterstitialLoadFailEvent(End);
        ADSdkWrapper.OnInterstitialFailedToShowEvent(End);
        ADSdkWrapper.OnInterstitialCloseEvent(End);
    }

    static readonly CurrencyInfo ticket = new() { type = CurrencyType.Ad, value = 1 };

    /// <summary>
    /// Grants something that costs an advertisement: at once if these are removed, else for a ticket, else after the card of a sponsor.
    /// True if it has been granted when the call returns.
    /// </summary>
    /// <param name="eventName">One of <see cref="TbAdEventConfig"/>.</param>
    public static bool ShowRewarded(this AdViewComponent self, string eventName, Action? successAction, Action? failAction = null,
        bool doActionIfAdRemoved = true, bool notAffectedByRemovingAds = false)
    {
        if (string.IsNullOrEmpty(eventName))
        {
            LogPrinter.Error("ShowRewarded eventName 不可为空!!!!!!!!!!!!!!!!!!!!!!!");
            return false;
        }
        bool free = !self.GetParent<AdComponent>().IsRewardAdEnable() && doActionIfAdRemoved && !notAffectedByRemovingAds;
        if (free || NumericHelper.HasAd() && NumericHelper.CostCurrency(ticket))
        {
            successAction?.Invoke();
            return true;
        }
        if (ADSdkWrapper.IsRewardADReady()) ADSdkWrapper.ShowRewardAD(eventName, successAction, failAction);
        else UIHelper.Show<UIAdNotReady>();
        return false;
    }

    /// <summary>An advertisement that pays nothing. False if there is none.</summary>
    public static bool ShowInterstitial(this AdViewComponent self)
    {
        if (!ADSdkWrapper.IsInterstitialADReady()) return false;
        self.Publish(new ShowGemStoreEvent { type = 0 });
        ADSdkWrapper.ShowInterstitialAD();
        return true;
    }

    static void Begin() => TimeScaleComponent.Instance.Pause();
    static void End() => TimeScaleComponent.Instance.Restart();
}

static class AdHelper
{
    /// <summary>From anywhere: grants something for an advertisement, see <see cref="AdViewComponentSystem.ShowRewarded"/>.</summary>
    /// <param name="designEvent">One of <see cref="TbDesignEventConfig"/>, reported with the values when it is granted.</param>
    public static bool ShowRewarded(string eventName, string designEvent, Action successAction, params object[] values) =>
        AdComponent.Instance.GetComponent<AdViewComponent>().ShowRewarded(eventName, () =>
        {
            ADSdkWrapper.TrackCustomEvent(designEvent, values);
            successAction();
        });
}
