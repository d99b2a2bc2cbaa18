namespace Varnholt;

sealed class UIGetFlowerViewComponent : ViewComponent
{
    [Bind("Panel/ES_FlowerCollect")] public ESFlowerCollect ESFlowerCollect;
    [Bind("Panel/E_FlowerChanceText")] public Label E_FlowerChanceText;
    [Bind("Panel/E_FlowerChanceAddText")] public Label E_FlowerChanceAddText;
    [Bind("Panel/E_PetalChanceText")] public Label E_PetalChanceText;
    [Bind("Panel/EG_ExtraReward/EG_Rewards/E_RewardGrid1")] public Image E_RewardGrid1;
    [Bind("Panel/EG_ExtraReward/EG_Rewards/E_RewardGrid2/E_MoneyNum")] public Label E_MoneyNum;
    [Bind("Panel/EG_ExtraReward/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/EG_ExtraReward/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_NoThanksBtn")] public ESNoThanksBtn ESNoThanksBtn;
    [Bind("Panel/E_InfoBtn")] public Button E_InfoBtn;
}
/// <summary>What a find has added to the basket, what the next one may be, and more of it for an advertisement.</summary>
sealed class UIGetFlower : WindowModel<UIGetFlowerViewComponent> { public CurrencyInfo offered; }

[AUIEvent(typeof(UIGetFlower), "UI_GetFlower")]
sealed class UIGetFlowerEventHandler : AUIEventHandler<UIGetFlower>
{
    public override UIWindowType WindowType => UIWindowType.Other;

    protected override void RegisterUIEvent(UIGetFlower self)
    {
        self.View.ESGetBtn.AddListener(self.OnGet);
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESNoThanksBtn.AddListener(UIGetFlowerSystem.OnNoThanks);
        self.View.E_InfoBtn.AddListener(UIGetFlowerSystem.OnInfo);
    }

    protected override void Show(UIGetFlower self, Entity? contextData)
    {
        FlowerHelper.GetComponent(self.DomainScene()).getting = true;
        self.View.ESFlowerCollect.ShowWindowAsync(showNew: true).Forget();
        bool forAd = AdComponent.Instance.IsRewardAdEnable();
        self.View.ESAdBtn.SetActive(forAd);
        self.View.ESGetBtn.SetActive(!forAd);
        self.View.ESNoThanksBtn.SetActive(forAd);
        self.RefreshChances();
        self.View.E_RewardGrid1.SetActive(!FlowerHelper.GetComponent(self.DomainScene()).IsMax());      // a full basket takes no flower
        self.offered = FlowerHelper.GetComponent(self.DomainScene()).GetExtraMoney();
        self.View.E_MoneyNum.Text = NumberUnitConversion.ToUnit(self.offered.doubleValue);
    }

    protected override void HideWindow(UIGetFlower self) => FlowerFind.End(self);
}

static class UIGetFlowerSystem
{
    const int Coins = 10;

    /// <summary>A chance as players read it, without the stray digits of single precision.</summary>
    internal static string Percent(float chance) => $"{MathF.Max(0, chance) * 100:G6}%";

    internal static void RefreshChances(this UIGetFlower self)
    {
        var flowers = FlowerHelper.GetComponent(self.DomainScene());
        float chance = flowers.GetBaseFlowerRandom(), more = flowers.GetAddFlowerRandom();
        self.View.E_FlowerChanceText.Text = Percent(chance);
        self.View.E_FlowerChanceAddText.SetActive(more > 0);
        self.View.E_FlowerChanceAddText.Text = "+" + Percent(more);
        self.View.E_PetalChanceText.Text = Percent(1 - (chance + more));
    }

    internal static void OnGet(this UIGetFlower self)
    {
        AudioHelper.Click();
        self.OnGetReward();
        UIHelper.Hide<UIGetFlower>();
    }

    /// <summary>The window makes way for the advertisement and does not wait for its end.</summary>
    internal static void OnAd(this UIGetFlower self)
    {
        AudioHelper.Click();
        string placement = Config.TbAdEventConfig.FlowerAddMoney;
        AdHelper.ShowRewarded(placement, Config.TbDesignEventConfig.SpecialAd, self.OnGetReward, placement);
        UIHelper.Hide<UIGetFlower>();
    }

    static void OnGetReward(this UIGetFlower self)
    {
        var from = self.View.ESAdBtn.View.uiTransform.Box!.Middle;
        UIUtil.FlyCurrency(self.DomainScene(), from, Coins, CurrencyType.Money);
        FlowerHelper.GetExtra(self.DomainScene(), from, self.offered);
    }

    internal static void OnNoThanks()
    {
        AudioHelper.Click();
        UIHelper.Hide<UIGetFlower>();
    }

    internal static void OnInfo()
    {
        AudioHelper.Click();
        UIHelper.Show<UIGetFlowerInfo>();
    }
}

sealed class UIGetFlowerInfoViewComponent : ViewComponent
{
    [Bind("Panel/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_GreatBtn")] public ESGreatBtn ESGreatBtn;
}
/// <summary>Explains how likely a whole flower is.</summary>
sealed class UIGetFlowerInfo : WindowModel<UIGetFlowerInfoViewComponent>;

[AUIEvent(typeof(UIGetFlowerInfo), "UI_GetFlowerInfo")]
sealed class UIGetFlowerInfoEventHandler : AUIEventHandler<UIGetFlowerInfo>
{
    public override UIWindowType WindowType => UIWindowType.Other;

    protected override void RegisterUIEvent(UIGetFlowerInfo self) => self.View.ESGreatBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Hide<UIGetFlowerInfo>();
    });

    protected override void Show(UIGetFlowerInfo self, Entity? contextData)
    {
        self.View.E_Desc.SetTextL10N(UIGetFlowerSystem.Percent(FlowerHelper.GetComponent(self.DomainScene()).GetFlowerRandom()));
    }
}
