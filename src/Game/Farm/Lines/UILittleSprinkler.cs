namespace Varnholt;

sealed class UILittleSprinklerViewComponent : ViewComponent
{
    [Bind("Panel/EG_MiddleArea/E_Icon")] public Image E_Icon;
    [Bind("Panel/EG_MiddleArea/E_Crop1")] public Image E_Crop1;
    [Bind("Panel/EG_MiddleArea/E_Crop2")] public Image E_Crop2;
    [Bind("Panel/EG_MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/EG_MiddleArea/E_Gain")] public Label E_Gain;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_FreeBtn")] public ESFreeBtn ESFreeBtn;
}

/// <summary>Says what a little sprinkler does before it costs anything: money the first time, later an advertisement.</summary>
sealed class UILittleSprinkler : WindowModel<UILittleSprinklerViewComponent> { public ProductionLine data; }

[AUIEvent(typeof(UILittleSprinkler), "UI_LittleSprinkler")]
sealed class UILittleSprinklerEventHandler : AUIEventHandler<UILittleSprinkler>
{
    protected override void RegisterUIEvent(UILittleSprinkler self)
    {
        self.View.ESMoneyBtn.AddListener(self.OnMoney);
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESFreeBtn.AddListener(self.OnAd);
    }

    /// <param name="contextData">The line that it stands on.</param>
    protected override void Show(UILittleSprinkler self, Entity? contextData)
    {
        self.data = contextData as ProductionLine ?? WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>().GetChild(3)!;
        self.Refresh();
    }
}

static class UILittleSprinklerSystem
{
    public static void Refresh(this UILittleSprinkler self)
    {
        var view = self.View;
        var lines = self.data.LinesOfSH().ToArray();
        view.E_Icon.Sprite = view.E_Icon.Stage.Assets.Sprite(LittleSprinklerSystem.GetSHSprite(self.DomainScene()), self);
        self.Show(view.E_Crop1, lines[0]);
        self.Show(view.E_Crop2, lines[^1]);
        bool first = self.data.IsFirstSH(), forAd = AdComponent.Instance.IsRewardAdEnable();
        view.E_Desc.SetTextByKey(first ? "little-sprinkler/profit" : "little-sprinkler/what", TimeFormat.MinFormat(self.data.GetNextDuration()));
        view.E_Gain.Text = " " + RichTextHelper.GetMoneyFormat($"+{NumberUnitConversion.ToUnit(self.data.GetSHPromise())}");

        var price = LittleSprinklerSystem.Price;
        view.ESMoneyBtn.SetText(price.doubleValue);
        view.ESMoneyGrayBtn.SetText(price.doubleValue);
        view.ESMoneyBtn.SetActive(first && NumericHelper.CanCurrencyCost(price));
        view.ESMoneyGrayBtn.SetActive(first && !NumericHelper.CanCurrencyCost(price));
        view.ESAdBtn.SetActive(!first && forAd);
        view.ESFreeBtn.SetActive(!first && !forAd);
    }

    static void Show(this UILittleSprinkler self, Image picture, ProductionLine line)
    {
        picture.SetActive(line.DocItem != null);
        if (line.DocItem is { } crop) picture.Sprite = picture.Stage.Assets.Sprite(crop.BigSpritePath, self);
    }

    internal static void OnMoney(this UILittleSprinkler self)
    {
        AudioHelper.Click();
        if (self.data.BuySH()) UIHelper.Hide<UILittleSprinkler>();
    }

    /// <summary>The window makes way for the advertisement.</summary>
    internal static void OnAd(this UILittleSprinkler self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SHReward, Config.TbDesignEventConfig.SpecialAd, self.data.UnlockSH, Config.TbAdEventConfig.SHReward);
        UIHelper.Hide<UILittleSprinkler>();
    }
}
