namespace Varnholt;

sealed class ESElectricityBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Generator")] public Image E_Generator;
    [Bind("E_Image1")] public Image E_Image1;
    [Bind("E_Image2")] public Image E_Image2;
    [Bind("E_Image3")] public Image E_Image3;
    [Bind("E_Image4")] public Image E_Image4;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>Leads to the cheapest way to more power when the farm lacks it: the generator, or the solar panels. Its picture is that of what waits.</summary>
sealed class ESElectricityBtn : Widget<ESElectricityBtnViewComponent>, IFollowsWallet, IShortcut
{
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    public bool IsNeeded { get; set; }
    public Node? Place { get; set; }
}

static class ESElectricityBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESElectricityBtn self) => self.View.E_Button.AddListener(self.OnClick);

    static ElectricityComponent Power(this ESElectricityBtn self) => ElectricityHelper.GetComponent(self.DomainScene());

    [Redraw]
    public static void Refresh(this ESElectricityBtn self)
    {
        var (view, offer, roof) = (self.View, self.Power().GetBestOffer(), self.Power().Solar);
        bool generates = offer is { Source: GeneratorComponent };
        self.Place = offer == null ? null : generates ? self.Power().Generator.GetComponent<GeneratorComponentView>()?.upgradeBtn?.Node : roof.Site()?.upgradeBtn?.Node;
        bool shown = self.IsNeeded && offer is { } best && NumericHelper.CanCurrencyCost(best.Price);
        int level = generates ? 0 : roof.CanLevelUpCost() ? roof.curUpgradeLevel : 1;
        self.SetActive(shown);
        view.E_Generator.SetActive(generates);
        Image[] levels = [view.E_Image1, view.E_Image2, view.E_Image3, view.E_Image4];
        for (int i = 0; i < levels.Length; i++) levels[i].SetActive(level == i + 1);
        bool knows = self.HasReached(generates ? GameStatsType.HasClickGeneratorUpgrade : GameStatsType.HasLevelUpSolarEnergy);      // who has been there needs no hand that goes with the button
        bool hint = shown && !knows && !self.HasReached(GameStatsType.HasGoElectricity);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    /// <summary>Goes there and opens what sells it.</summary>
    static void OnClick(this ESElectricityBtn self)
    {
        AudioHelper.Click();
        if (self.Power().GetBestOffer()?.Source is GeneratorComponent generator) self.LeadToGenerator(generator);
        else self.Power().Solar.LeadTo();
        self.Reach(GameStatsType.HasGoElectricity);
        self.Refresh();
    }

    static void LeadToGenerator(this ESElectricityBtn self, GeneratorComponent generator)
    {
        if (generator.GetComponent<GeneratorComponentView>() is { } view) CameraHelper.LeadTo(self.DomainScene(), view.upgradeBtn.Node);
        UIHelper.Show<UIGeneratorUpgrade>();
    }
}
