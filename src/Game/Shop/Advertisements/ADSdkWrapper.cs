namespace Varnholt;

/// <summary>The game's only way to advertisements and to the counting of what is played. Names go out behind the game's own.</summary>
static class ADSdkWrapper
{
    static Sponsors Sponsors => Sponsors.Instance;

    static string Prefixed(string name) => $"{Global.GameShortenedName}_{name}";

    public static bool IsRewardADReady() => Sponsors.IsReady;
    /// <summary>Returns at once; later exactly one of the two follows.</summary>
    public static void ShowRewardAD(string eventName, Action? successAction, Action? failAction) =>
        Sponsors.Show(Sponsors.Rewarded, Prefixed(eventName), successAction, failAction);

    public static void OnRewardShownEvent(Action action) => Sponsors.Rewarded.Shown += action;
    public static void OnRewardCloseEvent(Action action) => Sponsors.Rewarded.Closed += action;
    public static void OnRewardLoadFailEvent(Action action) => Sponsors.Rewarded.LoadFailed += action;
    public static void OnRewardFailedToShowEvent(Action action) => Sponsors.Rewarded.ShowFailed += action;

    public static bool IsInterstitialADReady() => Sponsors.IsReady;
    public static void ShowInterstitialAD() => Sponsors.Show(Sponsors.Interstitial, "interstitial");

    public static void OnInterstitialShownEvent(Action action) => Sponsors.Interstitial.Shown += action;
    public static void OnInterstitialCloseEvent(Action action) => Sponsors.Interstitial.Closed += action;
    public static void OnInterstitialLoadFailEvent(Action action) => Sponsors.Interstitial.LoadFailed += action;
    public static void OnInterstitialFailedToShowEvent(Action action) => Sponsors.Interstitial.ShowFailed += action;

    /// <summary>Nothing leaves the player's computer: the log is all there is.</summary>
    public static void TrackCustomEvent(string eventName, params object[] objs) =>
        LogPrinter.Info($"event {Prefixed(eventName)} {string.Join(' ', objs)}");
    /// <summary>One more level of whatever bed.</summary>
    public static void LevelTotalEvent() => LogPrinter.Info("event level total");
}
