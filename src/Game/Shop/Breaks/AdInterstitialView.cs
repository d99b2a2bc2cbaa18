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
        foreach (var tell in (Action<Action>[])[ADSdkWrapper.OnInterstitialCloseEvent, ADSdkWrapper.OnInterstitialFailedToShowEvent, ADSdkWrapper.OnRewardCloseEvent, ADSdkWrapper.OnRewardFailedToShowEvent])
            tell(AdInterstitialSystem.Reset);
    }

    static AdInterstitialViewComponent? Of(EntityScene scene) => scene.GetComponent<AdComponent>()?.GetComponent<AdInterstitialViewComponent>();

    /// <summary>Announced when the player is free for it. If he opens another window meanwhile, the break follows that one.</summary>
    [Event]
    public static async Task AdInterstitialShowEventRefresh(EntityScene scene, AdInterstitialShowEvent a)
    {
        var windows = scene.GetComponent<UIComponent>();
        if (Of(scene) is not { announcement: null } self || !AdComponent.Instance.IsInterstitialAdEnable() || windows.IsComing<UIRest>()) return;
        if (!await windows.Turn<UIRest>() || !AdComponent.Instance.IsInterstitialAdEnable()) return;
        await self.Announce(windows);
        await windows.ShowInTurn<UIRest>(wanted: AdComponent.Instance.IsInterstitialAdEnable, soon: true);
    }

    /// <summary>Until its time is over or another window opens.</summary>
    static async Task Announce(this AdInterstitialViewComponent self, UIComponent windows)
    {
        self.announcement = new();
        try
        {
            await windows.ShowWindow<UIAdInterstitialTip>();
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Config.TbAdConfig.AdInterstitialUITipDuration, self.announcement.Token);
        }
        finally
        {
            self.announcement = null;
            windows.HideWindow<UIAdInterstitialTip>();
        }
    }

    [Event]
    public static void ShowWindowEventEventAdInterstitialShow(EntityScene scene, ShowWindowEvent a)
    {
        if (a.data.WindowId != typeof(UIAdInterstitialTip)) Of(scene)?.announcement?.Cancel();
    }
}
