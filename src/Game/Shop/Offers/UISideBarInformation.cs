namespace Varnholt;

sealed class UISideBarInformationViewComponent : ViewComponent
{
    [Bind("Panel/MiddleArea/ES_MoneyTextInformation")] public ESMoneyText ESMoneyTextInformation;
    [Bind("Panel/Btn/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/Btn/ES_AdCurrencyValueBtnInformation")] public ESAdCurrencyValueBtn ESAdCurrencyValueBtnInformation;
    [Bind("Panel/ES_NoThanksBtn")] public ESNoThanksBtn ESNoThanksBtn;
    [Bind("Panel/ES_GreatBtn")] public ESGreatBtn ESGreatBtn;
    [Bind("Panel/MiddleArea/E_BigImage")] public Image E_BigImage;
    [Bind("Panel/Bg/E_TitleBg/E_Title")] public Label E_Title;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
}

/// <summary>What was lying about: money, more of it for an advertisement, or only a word.</summary>
sealed class UISideBarInformation : WindowModel<UISideBarInformationViewComponent>
{
    public SideBarInformation? data;
    /// <summary>Outlives the offer: an advertisement pays when it has ended.</summary>
    public DocSideBarInformation row;
    public CurrencyInfo offered, offeredForAd;
}

[AUIEvent(typeof(UISideBarInformation), "UI_SideBarInformation")]
sealed class UISideBarInformationEventHandler : AUIEventHandler<UISideBarInformation>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UISideBarInformation self)
    {
        self.View.ESNoThanksBtn.AddListener(self.OnClose);
        self.View.ESGreatBtn.AddListener(self.OnClose);
        self.View.ESGetBtn.AddListener(self.OnGet);
        self.View.ESAdCurrencyValueBtnInformation.AddListener(self.OnGetAdReward);
    }

    protected override void Show(UISideBarInformation self, Entity? contextData)
    {
        self.data = contextData as SideBarInformation;
        self.row = self.data?.DocData ?? Config.TbSideBarInformation.DataList[0];
        self.offeredForAd = self.row.GetAdRewardValue();
        self.offered = self.row.HasAd() && !AdComponent.Instance.IsRewardAdEnable() ? self.offeredForAd : self.row.GetRewardValue();
        self.Refresh();
    }

    /// <summary>However it was closed, the offer is over.</summary>
    protected override void HideWindow(UISideBarInformation self)
    {
        self.data?.Remove();
        self.data = null;
    }
}

static class UISideBarInformationSystem
{
    const int Coins = 10, AdCoins = 15;

    internal static void Refresh(this UISideBarInformation self)
    {
        var (view, row) = (self.View, self.row);
        bool ads = AdComponent.Instance.IsRewardAdEnable(), get = row.HasGet(), ad = row.HasAd();
        view.ESGreatBtn.SetActive(!get && !ad);
        view.ESNoThanksBtn.SetActive(ad && !get && ads);
        view.ESMoneyTextInformation.SetActive(get || ad && !ads);
        view.ESGetBtn.SetActive(get || ad && !ads);
        view.ESMoneyTextInformation.SetText(self.offered.doubleValue);
        var more = view.ESAdCurrencyValueBtnInformation;
        more.SetActive(ad && ads);
        more.SetText(self.offeredForAd.doubleValue);
        more.View.E_MulBg.SetActive(get);
        more.SetMulText(row.RewardValue);
        view.E_BigImage.Sprite = view.E_BigImage.Stage.Assets.Sprite(row.SpritePath, self);
        view.E_Title.SetTextByKey(row.Title);
        view.E_Desc.SetTextByKey(row.Desc);
    }

    internal static void OnGet(this UISideBarInformation self)
    {
        self.Pay(self.offered, Coins);
        self.OnClose();
    }

    /// <summary>The window does not wait for the advertisement; what was promised is paid when that has ended.</summary>
    internal static void OnGetAdReward(this UISideBarInformation self)
    {
        var money = self.offeredForAd;      // the next offer may come meanwhile
        AdHelper.ShowRewarded(Config.TbAdEventConfig.InformationAdReward, Config.TbDesignEventConfig.SideBarInformationAd,
            () => self.Pay(money, AdCoins), self.row.Type);
        self.OnClose();
    }

    static void Pay(this UISideBarInformation self, CurrencyInfo money, int coins)
    {
        NumericHelper.AddCurrency(money);
        UIUtil.FlyCurrency(self.DomainScene(), self.View.ESMoneyTextInformation.View.uiTransform.Box!.Middle, coins, CurrencyType.Money);
        AudioHelper.Money();
    }

    internal static void OnClose(this UISideBarInformation self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UISideBarInformation>();
    }
}
