namespace Varnholt;

sealed class ESSideBarAdViewComponent : ViewComponent
{
    [Bind("ES_AdCountBtn")] public ESAdCountBtn ESAdCountBtn;
    [Bind("EG_TimeInfo")] public Node EG_TimeInfo;
    [Bind("EG_TimeInfo/Bg/ES_TimeText")] public ESTimeText ESTimeText;
}

/// <summary>An offer, and how long it will go on once it was taken.</summary>
sealed class ESSideBarAd : Widget<ESSideBarAdViewComponent> { public SideBarAd? data; public long shown; }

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
        if (self.data?.Acts() != true || self.data.actionTimer!.restTime == self.shown) return;
        self.shown = self.data.actionTimer.restTime;
        self.View.ESTimeText.SetText(ETimeFormatType.Five, self.shown / 1000);
    }

    static void OnAdDouble(this ESSideBarAd self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIBoost>(self.data);
    }

    [Event]
    public static void SideBarAdChangeEventUIMainRefresh(EntityScene scene, SideBarAdChangeEvent a)
    {
        MainScreen.Refresh<ESSideBarAd>();
        if (a.ended) scene.Tell(new("icon_double", L10NHelper.Text("boost/income/over")));
    }
}
