namespace Varnholt;

sealed class UIPiggyBankViewComponent : ViewComponent
{
    [Bind("Panel/ES_StarBar")] public ESStarBar ESStarBar;
    [Bind("Panel/ButtonGroup/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ButtonGroup/ES_AdCurrencyValueBtn")] public ESAdCurrencyValueBtn ESAdCurrencyValueBtn;
    [Bind("Panel/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
    [Bind("Panel/MiddleArea/E_BigImage/Coins")] public Node Coins;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
}

/// <summary>The stars in the piggy bank. Full, it pays as it is, or more for an advertisement.</summary>
sealed class UIPiggyBank : WindowModel<UIPiggyBankViewComponent>
{
    public CurrencyInfo offered, offeredForAd;
}

[AUIEvent(typeof(UIPiggyBank), "UI_PiggyBank")]
sealed class UIPiggyBankEventHandler : AUIEventHandler<UIPiggyBank>
{
    protected override void RegisterUIEvent(UIPiggyBank self)
    {
        self.View.ESGetBtn.AddListener(self.OnGet);
        self.View.ESAdCurrencyValueBtn.AddListener(self.OnAdGet);
    }

    protected override void Show(UIPiggyBank self, Entity? contextData)
    {
        var (view, bank) = (self.View, self.Bank());
        var coins = view.Coins.Children;
        int stars = (int)(bank.GetFillAmount() * coins.Count);
        view.ESStarBar.Refresh_NowStar(stars);
        view.E_Desc.SetTextL10N(bank.GetMaxStarCount());
        for (int i = 0; i < coins.Count; i++) coins[i].Active = i < stars;
        view.ESGetBtn.SetActive(bank.IsMaxStar());
        (self.offered, self.offeredForAd) = (bank.GetValue(), bank.GetAdValue());
        view.ESGetBtn.SetText(self.offered.doubleValue);
        view.ESGrayGetBtn.SetActive(!bank.IsMaxStar());
        view.ESAdCurrencyValueBtn.SetActive(bank.IsMaxStar() && AdComponent.Instance.IsRewardAdEnable());
        view.ESAdCurrencyValueBtn.SetText(self.offeredForAd.doubleValue);
        view.ESAdCurrencyValueBtn.SetMulText(Config.TbPiggyBankConfig.RewardValue);
    }
}

static class UIPiggyBankSystem
{
    const int Coins = 10;

    internal static PiggyBankComponent Bank(this UIPiggyBank self) => self.DomainScene().GetComponent<PiggyBankComponent>();

    internal static void OnGet(this UIPiggyBank self) => self.Break(self.offered);

    internal static void OnAdGet(this UIPiggyBank self) =>
        AdHelper.ShowRewarded(Config.TbAdEventConfig.PiggyBankAdReward, Config.TbDesignEventConfig.PiggyBankAd,
        () => self.Break(self.offeredForAd));

    static void Break(this UIPiggyBank self, CurrencyInfo money)
    {
        if (!self.Bank().IsMaxStar()) return;
        NumericHelper.AddCurrency(money);
        self.Bank().TakeOutMoney();
        UIUtil.FlyCurrency(self.DomainScene(), self.View.E_Desc.Node.Box!.Middle, Coins, CurrencyType.Money);
        AudioHelper.Money();
        UIHelper.Hide<UIPiggyBank>();
    }
}
