namespace Varnholt;

sealed class ESLittleSprinklerAdBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_Tag/ES_AdMark")] public ESAdMark ESAdMark;
    [Bind("E_Button/E_Icon")] public Image E_Icon;
    [Bind("E_MoneyButton")] public Button E_MoneyButton;
    [Bind("E_MoneyButton/E_Plate/E_MoneyValue")] public Label E_MoneyValue;
    [Bind("E_MoneyButton/E_Plate")] public Button E_Plate;
    [Bind("E_MoneyButton/E_Plate/E_Gain")] public Label E_Gain;
    [Bind("E_MoneyButton/E_MoneyIcon")] public Image E_MoneyIcon;
}
/// <summary>Starts a line's little sprinkler: the farm's first run is bought, all others cost an advertisement.</summary>
sealed class ESLittleSprinklerAdBtn : Widget<ESLittleSprinklerAdBtnViewComponent> { public ProductionLine data; }

static class ESLittleSprinklerAdBtnSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESLittleSprinklerAdBtn self)
    {
        self.View.E_MoneyButton.AddListener(self.OnMoney);
        self.View.E_Plate.AddListener(self.OnMoney);
        self.View.E_Button.AddListener(self.OnAd);
    }

    public static void ShowWindow(this ESLittleSprinklerAdBtn self, ProductionLine line)
    {
        self.data = line;
        self.Refresh();
    }

    public static void Refresh(this ESLittleSprinklerAdBtn self)
    {
        self.SetActive(self.data.activeSH && !self.data.SHHasTimer());
        bool first = self.data.IsFirstSH();
        self.View.E_Button.SetActive(!first);
        self.View.E_MoneyButton.SetActive(first && NumericHelper.CanCurrencyCost(LittleSprinklerSystem.Price));
        if (!first) return;
        self.View.E_MoneyValue.Text = RichTextHelper.Price(LittleSprinklerSystem.Price);
        self.View.E_Gain.SetTextByKey(TextKey.HudIncomeFor, Gain.Text(self.data.GainOfSH()), TimeFormat.Soon(self.data.GetNextDuration()));
    }

    static void OnMoney(this ESLittleSprinklerAdBtn self)
    {
        AudioHelper.Click();
        if (!self.View.E_Plate.Node.Get<Legible>()!.IsSeen && CameraHelper.Approach(self.DomainScene(), self.View.uiTransform)) return;
        self.data.BuySH();
    }

    static void OnAd(this ESLittleSprinklerAdBtn self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SHReward, Config.TbDesignEventConfig.SpecialAd, self.data.UnlockSH,
            Config.TbAdEventConfig.SHReward);
    }
}
