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
sealed class UIBoost : WindowModel<UIBoostViewComponent> { public Entity data; }

[AUIEvent(typeof(UIBoost), "UI_Boost")]
sealed class UIBoostEventHandler : AUIEventHandler<UIBoost>
{
    protected override void RegisterUIEvent(UIBoost self)
    {
        self.View.ESAdBtn.AddListener(self.OnStart);
        self.View.ESGetBtn.AddListener(self.OnStart);
    }

    /// <param name="contextData">A <see cref="SideBarAd"/> or a <see cref="SpecialAd"/>.</param>
    protected override void Show(UIBoost self, Entity? contextData)
    {
        self.data = contextData ?? self.DomainScene().GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!;
        self.Refresh();
    }
}

static class UIBoostSystem
{
    static (string Name, int Seconds, float Times) Look(Entity boost) => boost switch
    {
        SideBarAd { DocData: var row } => ("income", row.RewardDuration, row.RewardValue),
        SpecialAd { DocData: var row } => (row.Type switch { ESpecialAdType.DoublingDown => "water", ESpecialAdType.AddSprinklers => "arm", _ => "fertilizer" }, row.RewardDuration, row.RewardValue),
        _ => throw new ArgumentException($"{boost} is no boost"),
    };

    internal static void Refresh(this UIBoost self)
    {
        var (view, (name, seconds, times), ads) = (self.View, Look(self.data), AdComponent.Instance.IsRewardAdEnable());
        view.E_Title.SetTextByKey($"boost/{name}");
        view.E_What.SetTextByKey($"boost/{name}/what", TimeFormat.MinFormat(seconds), times);
        view.E_Gain.Text = " " + RichTextHelper.GetMoneyFormat($"+{NumberUnitConversion.ToUnit(self.data is SpecialAd water ? water.GetYield() : ((SideBarAd)self.data).GetYield())}");
        foreach (var picture in view.EG_Pictures.Children) picture.Active = picture.Name == name;
        view.E_Price.SetActive(ads);
        view.E_Price.SetTextByKey(NumericHelper.HasAd() ? "boost/ticket" : "boost/card", NumericHelper.GetAd());
        view.ESAdBtn.SetActive(ads);
        view.ESGetBtn.SetActive(!ads);
    }

    /// <summary>The window makes way for the advertisement.</summary>
    internal static void OnStart(this UIBoost self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UIBoost>();
        if (self.data is SideBarAd income) AdHelper.ShowRewarded(Config.TbAdEventConfig.SidebarAdDoubleIncomeReward, Config.TbDesignEventConfig.SideBarAd, income.ClaimAdReward, income.DocData.Type);
        else if (self.data is SpecialAd water) AdHelper.ShowRewarded(water.AdRewardEvent(), Config.TbDesignEventConfig.SpecialAd, water.ClaimReward, water.DocData.Id, water.DocData.Type);
    }
}
