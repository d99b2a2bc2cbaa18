namespace Varnholt;

sealed class UIPiggyBankViewComponent : ViewComponent
{
    [Bind("Panel/ES_StarBar")] public ESStarBar ESStarBar;
    [Bind("Panel/ButtonGroup/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ButtonGroup/ES_AdCurrencyValueBtn")] public ESAdCurrencyValueBtn ESAdCurrencyValueBtn;
    /// <summary>Leads to the bed that earns the next star, or to what has to come first.</summary>
    [Bind("Panel/ES_StarBtn")] public ESGetBtn ESStarBtn;
    [Bind("Panel/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
    [Bind("Panel/MiddleArea/E_BigImage/Coins")] public Node Coins;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
}

/// <summary>The stars in the piggy bank. Full, it pays as it is, or more for an advertisement.</summary>
sealed class UIPiggyBank : WindowModel<UIPiggyBankViewComponent>
{
    public CurrencyInfo offered, offeredForAd;
    /// <summary>The bed that its button names: it bears the next star, or opens the ring that all further stars wait for.</summary>
    public Producer? next;
}

[AUIEvent(typeof(UIPiggyBank), "UI_PiggyBank")]
sealed class UIPiggyBankEventHandler : AUIEventHandler<UIPiggyBank>
{
    protected override void RegisterUIEvent(UIPiggyBank self)
    {
        self.View.ESGetBtn.AddListener(self.OnGet);
        self.View.ESAdCurrencyValueBtn.AddListener(self.OnAdGet);
        self.View.ESStarBtn.AddListener(self.OnStar);
    }

    protected override void Show(UIPiggyBank self, Entity? contextData)
    {
        var (view, bank) = (self.View, self.Bank());
        var coins = view.Coins.Children;
        int stars = (int)(bank.GetFillAmount() * coins.Count);
        view.ESStarBar.Refresh_NowStar(stars);
        for (int i = 0; i < coins.Count; i++) coins[i].Active = i < stars;
        view.ESGetBtn.SetActive(bank.IsMaxStar());
        (self.offered, self.offeredForAd) = (bank.GetValue(), bank.GetAdValue());
        view.ESGetBtn.SetText(self.offered.doubleValue);
        view.E_Desc.SetTextByKey(bank.GetFullWords() ?? "piggy/what", bank.GetMaxStarCount(), RichTextHelper.Price(self.offered), bank.GetMinutes());
        var farm = WorldHelper.GetCurrentWorld(self.DomainScene());
        var (star, lines) = (QuestWay.NextStar(farm), farm.GetComponent<ProductionLineComponent>());
        var next = self.next = bank.IsMaxStar() ? null : star ?? lines.FindRingOpener();
        view.ESStarBtn.SetActive(next != null);
        if (next != null) view.ESStarBtn.View.E_GetText.Text = star != null ? L10NHelper.Text("piggy/next", L10NHelper.GetTextByLanguage(star.DocItem!.ItemName)) : lines.DescribeRingOpener();
        view.ESGrayGetBtn.SetActive(!bank.IsMaxStar() && next == null);
        view.ESAdCurrencyValueBtn.SetActive(bank.IsMaxStar() && AdComponent.Instance.IsRewardAdEnable());
        view.ESAdCurrencyValueBtn.SetText(self.offeredForAd.doubleValue);
        view.ESAdCurrencyValueBtn.SetMulText(Config.TbPiggyBankConfig.RewardValue);
    }
}

static class UIPiggyBankSystem
{
    const int Coins = 10;

    internal static PiggyBankComponent Bank(this UIPiggyBank self) => self.DomainScene().GetComponent<PiggyBankComponent>();

    /// <summary>The star is bought on the bed's card, so that opens.</summary>
    internal static void OnStar(this UIPiggyBank self)
    {
        AudioHelper.Click();
        if (self.next is { } bed) QuestWay.LeadTo(bed.IsManualAvailable() ? bed : bed.WithThoseBefore().Last());
    }

    internal static void OnGet(this UIPiggyBank self) => self.Break(self.offered);

    internal static void OnAdGet(this UIPiggyBank self) =>
        AdHelper.ShowRewarded(Config.TbAdEventConfig.PiggyBankAdReward, Config.TbDesignEventConfig.PiggyBankAd, () => self.Break(self.offeredForAd));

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
