namespace Varnholt;

sealed class ESIrrigationVolumeTextViewComponent : ViewComponent { [Bind("E_IrrigationVolumeText")] public Label E_IrrigationVolumeText; }

/// <summary>An amount of water.</summary>
sealed class ESIrrigationVolumeText : Widget<ESIrrigationVolumeTextViewComponent>;

static class ESIrrigationVolumeTextSystem
{
    public static void SetText(this ESIrrigationVolumeText self, object value) => self.View.E_IrrigationVolumeText.SetTextL10N(value);
}

sealed class ESSprinkleSliderItemViewComponent : ViewComponent
{
    [Bind("ES_LevelText")] public ESLevelText ESLevelText;
    [Bind("ES_IrrigationVolumeText")] public ESIrrigationVolumeText ESIrrigationVolumeText;
    [Bind("ES_TimeText")] public ESTimeText ESTimeText;
}
/// <summary>One slide: its level, what it pours and how long it takes.</summary>
sealed class ESSprinkleSliderItem : Widget<ESSprinkleSliderItemViewComponent>;

static class ESSprinkleSliderItemSystem
{
    public static void Refresh(this ESSprinkleSliderItem self, SprinkleSlider? slide)
    {
        self.SetActive(slide != null);
        if (slide == null) return;
        self.View.ESLevelText.SetText(slide.DocLevel.Id);
        self.View.ESIrrigationVolumeText.SetText(slide.GetWaterCount());
        self.View.ESTimeText.SetText(ETimeFormatType.One, slide.GetDuration());
    }
}

sealed class ESSprinkleSliderViewComponent : ViewComponent
{
    [Bind("Slides/ES_SprinkleSliderItem1")] public ESSprinkleSliderItem ESSprinkleSliderItem1;
    [Bind("Slides/ES_SprinkleSliderItem2")] public ESSprinkleSliderItem ESSprinkleSliderItem2;
    [Bind("Slides/ES_SprinkleSliderItem3")] public ESSprinkleSliderItem ESSprinkleSliderItem3;
    [Bind("Slides/EG_BtnGroup")] public Node EG_BtnGroup;
    [Bind("Slides/EG_BtnGroup/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Slides/EG_BtnGroup/ES_FreeBtn")] public ESFreeBtn ESFreeBtn;
}
/// <summary>The slides of a plot in the third region; as long as there is room, an advertisement brings one more.</summary>
sealed class ESSprinkleSlider : Widget<ESSprinkleSliderViewComponent> { public Producer data; }

static class ESSprinkleSliderSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESSprinkleSlider self)
    {
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESFreeBtn.AddListener(self.OnFree);
    }

    public static void ShowWindow(this ESSprinkleSlider self, Producer plot)
    {
        self.data = plot;
        self.Refresh();
    }

    public static void Refresh(this ESSprinkleSlider self)
    {
        var slides = self.data.GetComponent<SprinkleSliderComponent>();
        self.SetActive(slides != null);
        if (slides == null) return;
        var view = self.View;
        ESSprinkleSliderItem[] rows = [view.ESSprinkleSliderItem1, view.ESSprinkleSliderItem2, view.ESSprinkleSliderItem3];
        for (int i = 0; i < rows.Length; i++) rows[i].Refresh(slides.list.ElementAtOrDefault(i));
        view.EG_BtnGroup.Active = !slides.IsMax();
        bool forAd = AdComponent.Instance.IsRewardAdEnable();
        view.ESAdBtn.SetActive(forAd);
        view.ESFreeBtn.SetActive(!forAd);
    }

    static void OnFree(this ESSprinkleSlider self)
    {
        AudioHelper.Click();
        self.Add(self.data);
    }

    static void OnAd(this ESSprinkleSlider self)
    {
        AudioHelper.Click();
        var plot = self.data;      // the window may show another one when the advertisement ends
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SprinkleSliderUnlockAdReward, Config.TbDesignEventConfig.SprinkleSliderUnlockAd,
            () => self.Add(plot));
    }

    static void Add(this ESSprinkleSlider self, Producer plot)
    {
        plot.GetComponent<SprinkleSliderComponent>().AddSprinkleSlider();
        self.Refresh();
    }
}
