namespace Varnholt;

sealed class ESSpecialAdViewComponent : ViewComponent
{
    [Bind("E_SpecialAdsBtn")] public Button E_SpecialAdsBtn;
    [Bind("E_SpecialAdsBtn/E_TimeText")] public Label E_TimeText;
    [Bind("E_SpecialAdsEffect")] public Button E_SpecialAdsEffect;
    [Bind("E_SpecialAdsEffect/Icon")] public Image Icon;
    [Bind("E_SpecialAdsEffect/E_CountDown")] public Label E_CountDown;
}

/// <summary>A boost of the watering. Once it was taken it tells how long it goes on, and then, pale, how long it rests.</summary>
sealed class ESSpecialAd : Widget<ESSpecialAdViewComponent>
{
    public SpecialAd? data;
    public long shown;
    /// <summary>Seconds until it is weighed again.</summary>
    public float wait;
}

static class ESSpecialAdSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESSpecialAd self)
    {
        self.View.E_SpecialAdsBtn.AddListener(self.OnAd);
        BoostClock.Tell(self, self.View.E_SpecialAdsEffect, () => new(self.View.Icon.Sprite!.Key, Boost.NameOf(self.data!.DocData), self.data.DocData.RewardValue, self.data.Acts(), self.data.GetWait()));
    }

    /// <summary>The main screen has one for each boost, in the order of their types.</summary>
    static SpecialAd Find(ESSpecialAd self)
    {
        var main = UIHelper.Get<UIMain>()!.View;
        var type = self == main.ESSpecialAd1 ? ESpecialAdType.DoublingDown : self == main.ESSpecialAd2 ? ESpecialAdType.AddSprinklers : ESpecialAdType.SprayFertilizer;
        return WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<SpecialAdComponent>().GetChild(type)!;
    }

    [Redraw]
    public static void Refresh(this ESSpecialAd self)
    {
        var ad = self.data ??= Find(self);
        var view = self.View;
        bool waits = ad.Acts() || ad.Rests();
        ad.stands = ad.IsOffered();
        self.SetActive(waits || ad.stands);
        view.E_SpecialAdsBtn.SetActive(!waits);
        view.E_SpecialAdsEffect.SetActive(waits);
        view.Icon.Node.GetOrAdd<Fade>().Alpha = ad.Acts() ? 1 : ESSideBarAd.Pale;
    }

    /// <summary>Seconds from one look to the next.</summary>
    const float Looks = 20;

    /// <summary>A boost that was of little use when it was due may have become worth an advertisement since: the farm grows. One that stands stays.</summary>
    static void Weigh(this ESSpecialAd self)
    {
        if (self.data!.stands || (self.wait -= TimeScaleComponent.Instance.deltaTime) > 0) return;
        self.wait = Looks;
        if (self.data.IsOffered()) MainScreen.Refresh<ESSpecialAd>();
    }

    [Update]
    public static void ESSpecialAdUpdateSystem(ESSpecialAd self)
    {
        if (self.data == null) return;
        self.Weigh();
        if (self.data.GetWait() / 1000 is var second && second == self.shown) return;
        self.shown = second;
        self.View.E_CountDown.Text = TimeFormat.MinuteSecondFormat(second);
    }

    static void OnAd(this ESSpecialAd self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIBoost>(self.data);
    }

    [Event]
    public static void SpecialAdChangeEventUIMainRefresh(EntityScene scene, SpecialAdChangeEvent a)
    {
        MainScreen.Refresh<ESSpecialAd>();
        string name = Boost.NameOf(a.data.DocData);
        if (a.ended) BoostClock.TellEnd(scene, $"icon_{name}", $"boost/{name}");
    }

    [Event] public static void SpecialAdActionStartEventUIMainRefresh(EntityScene scene, SpecialAdActionStartEvent a) => MainScreen.Refresh<ESSpecialAd>();
}
