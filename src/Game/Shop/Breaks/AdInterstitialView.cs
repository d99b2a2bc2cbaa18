namespace Varnholt;

/// <summary>Brings a break that is due before the player, politely: announced, over no window, never during the tutorial.</summary>
sealed class AdInterstitialViewComponent : Entity, IAwake
{
    public bool prepareToShow;
    /// <summary>Of the announcement that runs.</summary>
    public CancellationTokenSource? announcement;
}

static class AdInterstitialViewComponentSystem
{
    /// <summary>Between a window's closing and a break that waited for it: some windows are followed by the next one.</summary>
    const int Breath = 700;

    static readonly Type[] filterUIList = [typeof(UIMain), typeof(UIAdInterstitialTip), typeof(UICurrencyBar)];

    [Awake]
    public static void AdInterstitialViewComponentAwakeSystem(AdInterstitialViewComponent self)
    {
        foreach (var tell in (Action<Action>[])[ADSdkWrapper.OnInterstitialCloseEvent, ADSdkWrapper.OnInterstitialFailedToShowEvent, ADSdkWrapper.OnRewardCloseEvent, ADSdkWrapper.OnRewardFailedToShowEvent])
            tell(AdInterstitialSystem.Reset);
    }

    static AdInterstitialViewComponent? Of(EntityScene scene) => scene.GetComponent<AdComponent>()?.GetComponent<AdInterstitialViewComponent>();

    static bool IsFree(EntityScene scene) =>
        scene.GetComponent<GuideComponent>().IsFinish() && scene.GetComponent<UIComponent>().visibleWindowsDic.Keys.All(filterUIList.Contains);

    [Event]
    public static async Task AdInterstitialShowEventRefresh(EntityScene scene, AdInterstitialShowEvent a)
    {
        if (Of(scene) is not { announcement: null } self || !AdComponent.Instance.IsInterstitialAdEnable()) return;
        self.prepareToShow = true;
        if (IsFree(scene)) await self.Announce(scene);
    }

    static async Task Announce(this AdInterstitialViewComponent self, EntityScene scene)
    {
        var own = self.announcement = new();
        try
        {
            await scene.GetComponent<UIComponent>().ShowWindow<UIAdInterstitialTip>();
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Config.TbAdConfig.AdInterstitialUITipDuration, own.Token);
        }
        finally
        {
            self.announcement = null;
            UIHelper.Hide<UIAdInterstitialTip>();
        }
        if (!own.IsCancellationRequested) self.RealShow(scene);
    }

    static void RealShow(this AdInterstitialViewComponent self, EntityScene scene)
    {
        if (!self.prepareToShow || !IsFree(scene)) return;
        self.prepareToShow = false;
        UIHelper.Show<UIRest>();
    }

    [Event]
    public static void ShowWindowEventEventAdInterstitialShow(EntityScene scene, ShowWindowEvent a)
    {
        if (!filterUIList.Contains(a.data.WindowId)) Of(scene)?.announcement?.Cancel();
    }

    [Event]
    public static async Task HideWindowEventAdInterstitialShow(EntityScene scene, HideWindowEvent a)
    {
        if (Of(scene) is not { prepareToShow: true, announcement: null } self || !IsFree(scene)) return;
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Breath);
        if (!self.IsDisposed && self.announcement == null) self.RealShow(scene);
    }
}
