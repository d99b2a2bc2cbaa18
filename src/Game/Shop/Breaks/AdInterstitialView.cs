namespace Varnholt;

/// <summary>Brings a break that is due before the player, politely: announced, and only when he rests already.</summary>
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

    /// <summary>Announced when the player has rested for a while. If he goes on with anything meanwhile, the break waits for his next rest.</summary>
    [Event]
    public static async Task AdInterstitialShowEventRefresh(EntityScene scene, AdInterstitialShowEvent a)
    {
        var windows = scene.GetComponent<UIComponent>();
        if (Of(scene) is not { announcement: null } self || !AdComponent.Instance.IsInterstitialAdEnable() || windows.IsComing<UIRest>()) return;
        if (!await windows.Turn<UIRest>() || !AdComponent.Instance.IsInterstitialAdEnable()) return;
        await self.Announce(windows);
        await windows.ShowInTurn<UIRest>(wanted: AdComponent.Instance.IsInterstitialAdEnable);
    }

    /// <summary>Until its time is over, another window opens or anything is pressed.</summary>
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

    [Event(6)] public static void TouchFingerDownEventAdInterstitialTakeBack(EntityScene scene, TouchFingerDownEvent a) => Of(scene)?.announcement?.Cancel();

    [Event(3)]
    public static void ShowWindowEventEventAdInterstitialShow(EntityScene scene, ShowWindowEvent a)
    {
        if (a.data.WindowId != typeof(UIAdInterstitialTip)) Of(scene)?.announcement?.Cancel();
    }
}
