using static Varnholt.Step;

namespace Varnholt;

/// <summary>From an empty scene to the running game: <see cref="Steps"/>, from top to bottom.</summary>
sealed class Startup
{
    /// <summary>Makes up for midnights that passed while nothing ran; also when the computer wakes.</summary>
    public static readonly Step CatchUpDays = Call("DailyMidnightCycleComponentSystem.CheckExpired");

    /// <summary>The order counts: later steps read what earlier ones made.</summary>
    public static readonly Step[] Steps =
    [
        // what everything stands on
        Add("GlobalComponent"),
        Add("ResourcesComponent"),
        Add("ObjectWait"),
        Add("TemplatePoolContainer"),
        Add("SaveIOComponent"),

        // tables and texts
        Add("ConfigTablesComponent"),
        Call("ConfigTablesComponentSystem.Load"),
        Call("ConfigTablesComponentSystem.SwitchLanguage", () => [Global.Instance.languageType]),

        // the loading window, and behind it the services
        Add("UIComponent"),
        Show("UILoading"),
        Picture,
        Add("TimeScaleComponent"),
        Add("DeviceViewComponent"),
        Add("InputViewComponent"),
        Add("AudioViewComponent"),
        Add("CameraViewComponent"),
        Add("UnitComponent"),
        Add("CanvasViewComponent"),

        // the saved game, or a new one
        Add("SaveComponent"),
        Call("LoginHelper.LoadData"),
        Picture,
        Add("AdViewComponent", to: "AdComponent"),
        Add("AdInterstitialViewComponent", to: "AdComponent"),
        Add("NumericalCalculationComponent"),
        Add("OfflineRevenueComponent"),

        // the farm
        Add("GuideComponentView", to: "GuideComponent"),
        Call("GuideComponentViewSystem.Load"),
        Add("WorldComponentView", to: "WorldComponent"),
        Call("WorldComponentViewSystem.Load"),

        // the curtain rises
        AllPictures,
        Hide("UILoading"),
        Call("TimeScaleComponentSystem.RefreshTimeScale"),
        CatchUpDays,
        Show("UIMain"),
        Call("UISaveDamagedSystem.TellDamagedSaves"),
        Add("OfflineRevenueViewComponent", to: "OfflineRevenueComponent"),
        Call("OfflineRevenueViewComponentSystem.ShowOfflineRevenue"),
        Call("AdInterstitialLoopComponentSystem.Start"),
        Call("SaveIOComponentSystem.StartSaveTimer"),
        Add("AudioPlayerViewComponent"),
        Call("AudioPlayerViewComponentSystem.PlayBgm", () => [ResourcesPathWrap.BGM]),
    ];

    public bool Finished { get; private set; }
    public Step? At { get; private set; }
    /// <summary>From 0 to 1.</summary>
    public float Progress => Finished ? 1 : Math.Max(0, Array.IndexOf(Steps, At)) / (float)Steps.Length;
    /// <summary>What stopped the start, in words for the player.</summary>
    public string? Error { get; private set; }

    public async Task Run(EntityScene scene)
    {
        var missing = Steps.Select(step => step.Missing).OfType<string>().Distinct().ToList();
        if (missing.Count > 0) LogPrinter.Info($"start-up leaves out what is not written yet: {string.Join(", ", missing)}");
        foreach (var step in Steps)
        {
            if (step.Missing != null) continue;
            At = step;
            try { await step.Run(scene); }
            catch (Exception e)
            {
                LogPrinter.Error($"start-up ended at '{step}': {e}");
                Error = Global.Instance.languageType == LanguageType.Cn
                    ? $"游戏无法启动。你的存档没有改动。\n{e.Message}"
                    : $"The game could not start. Your saved farm has not been touched.\n{e.Message}";
                return;
            }
        }
        Finished = true;
    }
}
