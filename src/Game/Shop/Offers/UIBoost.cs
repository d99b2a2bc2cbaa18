namespace Varnholt;

sealed class UIBoostViewComponent : ViewComponent
{
    [Bind("Panel/Bg/E_TitleBg/E_Title")] public Label E_Title;
    /// <summary>One for each boost.</summary>
    [Bind("Panel/Scene/EG_Pictures")] public Node EG_Pictures;
    [Bind("Panel/E_What")] public Label E_What;
    /// <summary>What it brings in until it ends.</summary>
    [Bind("Panel/E_Gain")] public Label E_Gain;
    /// <summary>What it costs, in words.</summary>
    [Bind("Panel/E_Price")] public Label E_Price;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Says what a boost does and costs before it begins.</summary>
sealed class UIBoost : WindowModel<UIBoostViewComponent> { public Boost data; }

[AUIEvent(typeof(UIBoost), "UI_Boost")]
sealed class UIBoostEventHandler : AUIEventHandler<UIBoost>
{
    protected override void RegisterUIEvent(UIBoost self)
    {
        self.View.ESAdBtn.AddListener(self.OnStart);
        self.View.ESGetBtn.AddListener(self.OnStart);
    }

    /// <param name="contextData">What <see cref="Boost.Of"/> knows.</param>
    protected override void Show(UIBoost self, Entity? contextData)
    {
        self.data = Boost.Of(contextData ?? self.DomainScene().GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!);
        self.Refresh();
    }
}

static class UIBoostSystem
{
    internal static void Refresh(this UIBoost self)
    {
        var (view, boost, ads, tickets) = (self.View, self.data, AdComponent.Instance.IsRewardAdEnable(), NumericHelper.GetAd());
        view.E_Title.SetTextByKey($"boost/{boost.Name}");
        view.E_What.SetTextByKey($"boost/{boost.Name}/what", boost.Values);
        view.E_Gain.SetActive(boost.Gain != null);
        if (boost.Gain is { } gain) view.E_Gain.Text = " " + RichTextHelper.GetMoneyFormat($"+{NumberUnitConversion.ToUnit(gain)}");
        foreach (var picture in view.EG_Pictures.Children) picture.Active = picture.Name == boost.Name;
        view.E_Price.SetActive(ads);
        view.E_Price.SetTextByKey(!NumericHelper.HasAd() ? "boost/card" : tickets == 1 ? "boost/last-ticket" : "boost/ticket", tickets);
        view.ESAdBtn.SetActive(ads);
        view.ESGetBtn.SetActive(!ads);
        view.ESAdBtn.SetText(L10NHelper.Text(boost.Start));
        view.ESGetBtn.SetText(L10NHelper.Text(boost.Start));
    }

    /// <summary>Nobody pays for what has come meanwhile.</summary>
    [Update]
    public static void UIBoostUpdateSystem(UIBoost self)
    {
        if (UIHelper.Visible<UIBoost>() == self && !self.data.IsWanted()) UIHelper.Hide<UIBoost>();
    }

    /// <summary>The window makes way for the advertisement.</summary>
    internal static void OnStart(this UIBoost self)
    {
        var boost = self.data;
        AudioHelper.Click();
        UIHelper.Hide<UIBoost>();
        if (boost.IsWanted()) AdHelper.ShowRewarded(boost.Placement, boost.Report, boost.Take, boost.Name);
    }
}
