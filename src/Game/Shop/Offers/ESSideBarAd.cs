namespace Varnholt;

sealed class ESSideBarAdViewComponent : ViewComponent
{
    [Bind("ES_AdCountBtn")] public ESAdCountBtn ESAdCountBtn;
    [Bind("EG_TimeInfo")] public Node EG_TimeInfo;
    [Bind("EG_TimeInfo/Bg/ES_TimeText")] public ESTimeText ESTimeText;
}

/// <summary>An offer, and how long it will go on once it was taken.</summary>
sealed class ESSideBarAd : Widget<ESSideBarAdViewComponent>
{
    public SideBarAd? data;
    /// <summary>The second that it shows.</summary>
    public long shown;
}

static class ESSideBarAdSystem
{
    [Bound] public static void RegisterUIEvent(this ESSideBarAd self) => self.View.ESAdCountBtn.AddListener(self.OnAdDouble);

    [Redraw]
    public static void Refresh(this ESSideBarAd self)
    {
        var ad = self.data ??= self.DomainScene().GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!;
        self.SetActive(ad.Acts() || ad.IsOffered());
        self.View.ESAdCountBtn.SetActive(!ad.Acts());
        self.View.EG_TimeInfo.Active = ad.Acts();
    }

    [Update]
    public static void ESSideBarAdUpdateSystem(ESSideBarAd self)
    {
        if (self.data?.Acts() != true || self.data.actionTimer!.restTime / 1000 is var second && second == self.shown) return;
        self.shown = second;
        self.View.ESTimeText.SetText(ETimeFormatType.Five, second);
    }

    static void OnAdDouble(this ESSideBarAd self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SidebarAdDoubleIncomeReward, Config.TbDesignEventConfig.SideBarAd,
            self.data!.ClaimAdReward, self.data!.DocData.Type);
    }

    [Event]
    public static void SideBarAdChangeEventUIMainRefresh(EntityScene scene, SideBarAdChangeEvent a) => MainScreen.Refresh<ESSideBarAd>();
}
