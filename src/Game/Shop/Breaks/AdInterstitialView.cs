namespace Varnholt;

/// <summary>Brings a break that is due before the player, politely: announced, and in its turn.</summary>
sealed class AdInterstitialViewComponent : Entity, IAwake
{
    /// <summary>Of the announcement that runs.</summary>
    public CancellationTokenSource? announcement;
}

static class AdInterstitialViewComponentSystem
{
    [Awake]
    public static void AdInterstitialViewComponentAwakeSystem(AdInterstitialViewComponent self)
    {
        foreach (var tell in (Action<Action>[])[ADSdkWrapper.OnInterstitialCloseEvent, ADSdkWrapper.OnInterstitialFailedToShowEvent,
            ADSdkWrapper.OnRewardCloseEvent, ADSdkWrapper.OnRewardFailedToShowEvent])
            tell(AdInterstitialSystem.Reset);
    }

    static AdInterstitialViewComponent? Of(EntityScene scene) =>
        scene.GetComponent<AdComponent>()?.GetComponent<AdInterstitialViewComponent>();

    /// <summary>Whoever has a window open gets the break unannounced, once that has closed.</summary>
    [Event]
    public static async Task AdInterstitialShowEventRefresh(EntityScene scene, AdInterstitialShowEvent a)
    {
        if (Of(scene) is not { announcement: null } self || !AdComponent.Instance.IsInterstitialAdEnable()) return;
        var windows = scene.GetComponent<UIComponent>();
        if (!windows.IsFarmCovered()) await self.Announce(windows);
        await windows.ShowInTurn<UIRest>(wanted: AdComponent.Instance.IsInterstitialAdEnable);
    }

    /// <summary>Until its time is over or another window opens.</summary>
    static async Task Announce(this AdInterstitialViewComponent self, UIComponent windows)
    {
        self.announcement = new();
        try
        {
            await windows.ShowWindow<UIAdInterstitialTip>();
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Config.TbAdConfig.AdInterstitialUITipDuration,
                self.announcement.Token);
        }
        finally
        {
            self.announcement = null;
            windows.HideWindow<UIAdInterstitialTip>();
        }
    }

    [Event(3)]
    public static void ShowWindowEventEventAdInterstitialShow(EntityScene scene, ShowWindowEvent a)
    {
        if (a.data.WindowId != typeof(UIAdInterstitialTip)) Of(scene)?.announcement?.Cancel();
    }
}
