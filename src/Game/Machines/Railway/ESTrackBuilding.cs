namespace Varnholt;

sealed class ESTrackBuildingViewComponent : ViewComponent
{
    [Bind("ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("E_ProgressText")] public Label E_ProgressText;
    [Bind("ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Stands over the track while it is being laid, and can bring more hands.</summary>
sealed class ESTrackBuilding : Widget<ESTrackBuildingViewComponent>
{
    public TrainComponent data;
    /// <summary>How many eighths of the work are to be seen.</summary>
    public int lastStage;
    /// <summary>The second that it shows.</summary>
    public long shown = -1;
}

static class ESTrackBuildingSystem
{
    const int Stages = 8;

    [Bound]
    public static void RegisterUIEvent(this ESTrackBuilding self)
    {
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnGet);
    }

    public static void ShowWindow(this ESTrackBuilding self, TrainComponent train) => self.data = train;

    public static void Refresh(this ESTrackBuilding self)
    {
        self.SetActive(self.data.isUnlock && !self.data.IsAvailable());
        self.View.ESAdBtn.SetActive(!self.data.isSpeedUpAvailable);
        self.View.ESGetBtn.SetActive(!self.data.isSpeedUpAvailable && !AdComponent.Instance.IsRewardAdEnable());
    }

    [Update]
    public static void ESTrackBuildingUpdateSystem(ESTrackBuilding self)
    {
        if (self.data != null && self.View.uiTransform.Active) self.RefreshProgress();
    }

    static void RefreshProgress(this ESTrackBuilding self)
    {
        self.data.Hasten(TimeScaleComponent.Instance.deltaTime);
        long second = self.data.GetComponent<AvailableComponent>().actionTimer.restTime / 1000;
        if (second == self.shown) return;
        self.shown = second;
        float built = self.data.GetBuilt();
        self.View.ESProgressBar.SetFillAmount(built, anim: true);
        self.View.E_ProgressText.Text = TimeFormat.MinuteSecondFormat(second);
        int stage = (int)(built * Stages);
        if (stage <= self.lastStage) return;
        self.lastStage = stage;
        self.data.GetComponent<TrainComponentView>()?.RefreshTrack(fresh: true);
    }

    static void OnAd(this ESTrackBuilding self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.TrainTrackSpeedUpAdReward, Config.TbDesignEventConfig.TrainTrackSpeedUpAd,
            self.data.SpeedUpAvailable);
    }

    static void OnGet(this ESTrackBuilding self)
    {
        AudioHelper.Click();
        self.data.SpeedUpAvailable();
    }
}

sealed class ESWaterValueViewComponent : ViewComponent
{
    [Bind("Words/E_Text")] public Label E_Text;
    [Bind("E_Bar/E_Fill")] public Image E_Fill;
}

/// <summary>How much water the train carries, and how much it could.</summary>
sealed class ESWaterValue : Widget<ESWaterValueViewComponent>;

static class ESWaterValueSystem
{
    public static void SetValue(this ESWaterValue self, int value, int maxValue)
    {
        self.View.E_Text.Text = TextFormat.TwoVarSplash(NumberUnitConversion.ToUnit(value), NumberUnitConversion.ToUnit(maxValue));
        self.View.E_Fill.Fill = value / (float)maxValue;
    }
}
