namespace Varnholt;

sealed class ESSpecialAdViewComponent : ViewComponent
{
    [Bind("E_SpecialAdsBtn")] public Button E_SpecialAdsBtn;
    [Bind("E_SpecialAdsBtn/ES_AdMark")] public ESAdMark ESAdMark;
    [Bind("E_SpecialAdsEffect")] public Image E_SpecialAdsEffect;
    [Bind("E_SpecialAdsEffect/E_CountDown")] public Label E_CountDown;
}

/// <summary>A boost of the watering, and how long it will go on once it was taken.</summary>
sealed class ESSpecialAd : Widget<ESSpecialAdViewComponent>
{
    public SpecialAd? data;
    /// <summary>The second that it shows.</summary>
    public long shown;
}

static class ESSpecialAdSystem
{
    [Bound] public static void RegisterUIEvent(this ESSpecialAd self) => self.View.E_SpecialAdsBtn.AddListener(self.OnAd);

    /// <summary>The main screen has one for each boost, in the order of their types.</summary>
    static SpecialAd Boost(ESSpecialAd self)
    {
        var main = UIHelper.Get<UIMain>()!.View;
        var type = self == main.ESSpecialAd1 ? ESpecialAdType.DoublingDown
            : self == main.ESSpecialAd2 ? ESpecialAdType.AddSprinklers : ESpecialAdType.SprayFertilizer;
        return WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<SpecialAdComponent>().GetChild(type)!;
    }

    [Redraw]
    public static void Refresh(this ESSpecialAd self)
    {
        var ad = self.data ??= Boost(self);
        var view = self.View;
        self.SetActive(ad.Acts() || ad.IsOffered());
        view.E_SpecialAdsBtn.SetActive(!ad.Acts());
        view.E_SpecialAdsEffect.SetActive(ad.Acts());
    }

    [Update]
    public static void ESSpecialAdUpdateSystem(ESSpecialAd self)
    {
        if (self.data?.Acts() != true || self.data.actionTimer.restTime / 1000 is var second && second == self.shown) return;
        self.shown = second;
        self.View.E_CountDown.Text = TimeFormat.MinuteSecondFormat(second);
    }

    static void OnAd(this ESSpecialAd self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(self.data!.AdRewardEvent(), Config.TbDesignEventConfig.SpecialAd, self.data!.ClaimReward,
            self.data!.DocData.Id, self.data!.DocData.Type);
    }

    [Event]
    public static void SpecialAdChangeEventUIMainRefresh(EntityScene scene, SpecialAdChangeEvent a) => MainScreen.Refresh<ESSpecialAd>();
    [Event(1)]
    public static void SpecialAdActionStartEventUIMainRefresh(EntityScene scene, SpecialAdActionStartEvent a) =>
        MainScreen.Refresh<ESSpecialAd>();
}
