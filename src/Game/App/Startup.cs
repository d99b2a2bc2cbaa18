using static Varnholt.Step;

namespace Varnholt;

/// <summary>From an empty scene to the running game: <see cref="Steps"/>, from top to bottom.</summary>
sealed class Startup
{
    /// <summary>The order counts: later steps read what earlier ones made.</summary>
    public static readonly Step[] Steps =
    [
        // what everything stands on
        Add<GlobalComponent>(),
        Add<ResourcesComponent>(),
        Add<AddressedAssetComponent>(),
        Add<ObjectWait>(),
        Add<TemplatePoolContainer>(),
        Add<SaveIOComponent>(),

        // tables and texts
        Add<ConfigTablesComponent>(),
        Do("load tables", scene => scene.GetComponent<ConfigTablesComponent>().Load()),
        Do("choose language", scene => scene.GetComponent<ConfigTablesComponent>().SwitchLanguage(Global.Instance.languageType)),

        // the loading window, and behind it the services
        Add<UIComponent>(),
        Show<UILoading>(),
        Picture,
        Add<TimeScaleComponent>(),
        Add<DeviceViewComponent>(),
        Add<InputViewComponent>(),
        Add<AudioViewComponent>(),
        Add<CameraViewComponent>(),
        Add<UnitComponent>(),
        Add<CanvasViewComponent>(),

        // the saved game, or a new one
        Add<SaveComponent>(),
        Do("load farm", LoginHelper.LoadData),
        Picture,
        Add<AdViewComponent, AdComponent>(),
        Add<AdInterstitialViewComponent, AdComponent>(),
        Add<NumericalCalculationComponent>(),
        Do("resume quests", LoginHelper.ResumeQuests),
        Add<OfflineRevenueComponent>(),

        // the farm
        Add<GuideComponentView, GuideComponent>(),
        Wait("show tutorial", scene => scene.GetComponent<GuideComponent>().GetComponent<GuideComponentView>().Load()),
        Add<WorldComponentView, WorldComponent>(),
        Wait("show farm", scene => scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().Load()),

        // the curtain rises
        AllPictures,
        Wait("fetch the welcome's pictures", UIOfflineIncomeHelper.FetchPictures),
        Hide<UILoading>(),
        Do("start time", scene => scene.GetComponent<TimeScaleComponent>().RefreshTimeScale()),
        Do("catch up days", scene => scene.GetComponent<TimeCycleComponent>().GetComponent<DailyMidnightCycleComponent>().CheckExpired()),
        Show<UIMain>(),
        Do("open late gates", FeatureContext.OpenLateGates),
        Do("accept farm", LoginHelper.AcceptFarm),
        Wait("tell damaged saves", scene => scene.GetComponent<UIComponent>().TellDamagedSaves()),
        Add<OfflineRevenueViewComponent, OfflineRevenueComponent>(),
        Do("offer absence pay",
            scene => scene.GetComponent<OfflineRevenueComponent>().GetComponent<OfflineRevenueViewComponent>().ShowOfflineRevenue()),
        Do("breaks", scene => AdInterstitialSystem.Of(scene).loop.Start()),
        Do("autosave", scene => scene.GetComponent<SaveIOComponent>().StartSaveTimer()),
        Add<AudioPlayerViewComponent>(),
        Do("music", scene => scene.GetComponent<AudioPlayerViewComponent>().PlayBgm(ResourcesPathWrap.BGM)),
    ];

    public bool Finished { get; private set; }
    public Step? At { get; private set; }
    /// <summary>From 0 to 1.</summary>
    public float Progress => Finished ? 1 : Math.Max(0, Array.IndexOf(Steps, At)) / (float)Steps.Length;
    /// <summary>The saved farm made trouble, and there is something else to begin with.</summary>
    public bool WantsOtherSave { get; private set; }
    /// <summary>What stopped the start, in words for the player.</summary>
    public string? Error { get; private set; }

    public async Task Run(EntityScene scene)
    {
        foreach (var step in Steps)
        {
            At = step;
            try { await step.Run(scene); }
            catch (Exception e)
            {
                if (GameHost.Current!.Saves?.Accepted == true)
                {
                    LogPrinter.Error(e);      // what is left to do must not keep the player from a farm that stands
                    continue;
                }
                WantsOtherSave = GameHost.Current.Saves?.Drop(e) == true;
                if (WantsOtherSave)
                {
                    LogPrinter.Warning($"the game begins anew with another save: '{step}' ended with {e}");
                    return;
                }
                LogPrinter.Error($"start-up ended at '{step}': {e}");
                Error = e is NewerSaveException ? L10NHelper.Text(TextKey.SaveNewer)
                    : Global.Instance.languageType == LanguageType.Cn ? "游戏无法启动。你的存档没有改动。"
                    : $"The game could not start. Your saved farm has not been touched.\n{e.Message}";
                return;
            }
        }
        Finished = true;
    }
}
