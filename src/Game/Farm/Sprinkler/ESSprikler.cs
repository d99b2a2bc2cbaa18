namespace Varnholt;

sealed class ESSpriklerViewComponent : ViewComponent
{
    [Bind("E_StatsBg/Second")] public Node SecondArm;
    [Bind("E_StatsBg/E_Arms")] public Label E_Arms;
    [Bind("E_Level")] public Label E_Level;
    [Bind("ES_StarBar")] public ESStarBar ESStarBar;
    [Bind("ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("E_Water")] public Label E_Water;
    [Bind("EG_Upgrade")] public Node EG_Upgrade;
    [Bind("EG_Upgrade/E_IrrigationVolumeBefore")] public Label E_IrrigationVolumeBefore;
    [Bind("EG_Upgrade/E_IrrigationVolumeAfter")] public Label E_IrrigationVolumeAfter;
    [Bind("EG_Upgrade/Buttons/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("EG_Upgrade/Buttons/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("EG_Upgrade/Buttons/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("EG_Upgrade/Best")] public BestMark best;
    [Bind("EG_Upgrade/Best/E_Press")] public Button E_ArrowPress;
    [Bind("EG_Upgrade/EG_Guild")] public Node EG_Guild;
    [Bind("EG_Max")] public Node EG_Max;
    [Bind("EG_Max/E_IrrigationVolumeMax")] public Label E_IrrigationVolumeMax;
}
/// <summary>The sprinkler's levels: more water with each, a star and an arm with every tenth.</summary>
sealed class ESSprikler : Widget<ESSpriklerViewComponent>
{
    public RotaryStickComponent data;
    public BeginnerGuideFingerView? finger;
    /// <summary>The level at which an advertisement has been offered since the window opened: that offer stays, be there coins by now.</summary>
    public int? offered;
}

static class ESSpriklerSystem
{
    const int LevelsPerStar = 10;

    [Bound]
    public static void RegisterUIEvent(this ESSprikler self)
    {
        self.View.ESMoneyBtn.AddRepeatingListener(self.OnGet, () => Purchase.Of(self.data), () => (self.data.sprinkleLevel + 1) % LevelsPerStar == 0);
        self.View.E_ArrowPress.MeansPrice(self.View.ESMoneyBtn, self.View.ESMoneyGrayBtn);
        self.View.ESAdBtn.AddListener(self.OnAd);
    }

    public static void ShowWindow(this ESSprikler self, RotaryStickComponent hub) => (self.data, self.offered) = (hub, null);

    public static void Refresh(this ESSprikler self)
    {
        var (hub, view) = (self.data, self.View);
        bool top = hub.IsMaxSprinkleLevel();
        int level = hub.sprinkleLevel;
        view.EG_Max.Active = top;
        view.EG_Upgrade.Active = !top;
        view.E_IrrigationVolumeMax.Text = view.E_IrrigationVolumeBefore.Text = $"{hub.GetWaterCount()}";
        view.E_IrrigationVolumeAfter.Text = $"{hub.GetNextWaterCount()}";
        var (gain, byHand) = top ? default : Picking.GetTold(hub.GetParent<World>(), hub.GetLevelGain(), hub.GetLevelGain(reached: true));
        bool wanted = top || BargainsSystem.IsBest(hub) || QuestHelper.IsAskedFor(hub) || !hub.HasRipeCropsWaiting();
        string earns = gain > 0 ? RichTextHelper.Earns(gain, byHand).Trim() : "";
        view.E_Water.Text = wanted ? $"{L10NHelper.Text("sprinkler/water")}  {earns}" : L10NHelper.Text(WhatHelps(hub), gain > 0 ? earns : RichTextHelper.PerSecond(0));
        view.E_Level.Text = string.Format(TextFormat.levelFormat2, level);
        int arms = hub.rotaryStickSprinkle.Count;
        view.SecondArm.Active = arms > 1;
        view.E_Arms.SetActive(arms > 2);
        view.E_Arms.Text = L10NHelper.Text("sprinkler/count", arms);
        view.ESStarBar.Refresh_NowStar(level / LevelsPerStar);
        view.ESProgressBar.SetActive(!top);
        view.ESProgressBar.SetFillAmount((float)(level % LevelsPerStar) / LevelsPerStar, anim: true);

        bool affordable = hub.CanCostAddSprinkleLevel(), tooDear = self.offered == level || BargainsSystem.IsTooDear(self.DomainScene(), hub.GetCostAddSprinkleLevel());
        bool forAd = tooDear && hub.IsEnableUpgradeAd();
        self.offered = forAd ? level : null;
        UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, affordable, hub.GetCostAddSprinkleLevel());
        view.ESAdBtn.SetActive(forAd, alone: true);
        view.best.Show(BargainsSystem.IsBest(hub));
        self.RefreshGuideUpgrade();
    }

    /// <summary>Ripe fruit waits already: longer arms pick more of it, and with each star a plant holds more until they come.</summary>
    static string WhatHelps(RotaryStickComponent hub) => hub.harvestLevel > 0 && Purchase.OfArms(hub).Gain > 0 ? "sprinkler/enough-arm"
        : hub.GetParent<World>().GetComponent<ProductionLineComponent>().producerDic.Values.Any(static bed => bed.GetProductionLine.DocData.Region == FarmRegion.Hub && bed.IsManualAvailable() && bed.CanReachStar()) ? "sprinkler/enough-star"
        : "sprinkler/enough";

    static void RefreshGuideUpgrade(this ESSprikler self)
    {
        bool wanted = BargainsSystem.IsBest(self.data) && self.data.CanCostAddSprinkleLevel() && !self.HasReached(GameStatsType.HasUpgradeSprikler);
        GuideFinger.Show(self, ref self.finger, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guild);
    }

    /// <returns>False at a dear star.</returns>
    static bool OnGet(this ESSprikler self)
    {
        AudioHelper.Level();
        self.Learn();
        self.data.AddSprinkleLevel();
        self.RefreshAll();
        UIUtil.Jump(self.View.E_IrrigationVolumeBefore.Node);
        return self.data.sprinkleLevel % LevelsPerStar != 0 || self.View.ESMoneyBtn.SayStar(Purchase.Of(self.data), "+1<sprite name=icon_arm>");
    }

    static void OnAd(this ESSprikler self)
    {
        AudioHelper.Click();
        self.Learn();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SprinklerAdReward, Config.TbDesignEventConfig.SprinkleAd, () =>
        {
            self.data.AddSprinkleLevelByAd();
            self.RefreshAll();
        });
    }

    static void Learn(this ESSprikler self) => self.Reach(GameStatsType.HasUpgradeSprikler);

    /// <summary>The hub on the farm, and through it this window.</summary>
    static void RefreshAll(this ESSprikler self) => self.data.GetComponent<RotaryStickComponentView>().Refresh();
}
