namespace Varnholt;

sealed class UIFlyingObjectGiftViewComponent : ViewComponent
{
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_NoThanksBtn")] public ESNoThanksBtn ESNoThanksBtn;
    [Bind("Panel/Bg/E_TitleBg/E_Title")] public Label E_Title;
    [Bind("Panel/MiddleArea/E_UIIfnfo/E_BigImage")] public Image E_BigImage;
    [Bind("Panel/MiddleArea/E_UIIfnfo/E_Desc")] public Label E_Desc;
    [Bind("Panel/MiddleArea/E_UIIfnfo/ES_MoneyText")] public ESMoneyText ESMoneyText;
    [Bind("Panel/ES_TimeImg")] public ESTimeImg ESTimeImg;
}

/// <summary>A gift that was caught: the first of its kind is free, later ones cost an advertisement.</summary>
sealed class UIFlyingObjectGift : WindowModel<UIFlyingObjectGiftViewComponent>
{
    public FlyingObject data;
    public CurrencyInfo offered;
}

[AUIEvent(typeof(UIFlyingObjectGift), "UI_FlyingObjectGift")]
sealed class UIFlyingObjectGiftEventHandler : AUIEventHandler<UIFlyingObjectGift>
{
    protected override void RegisterUIEvent(UIFlyingObjectGift self)
    {
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnGet);
        self.View.ESNoThanksBtn.AddListener(self.OnCloseBtn);
    }

    /// <param name="contextData">The gift; without one the first kind.</param>
    protected override void Show(UIFlyingObjectGift self, Entity? contextData)
    {
        self.data = contextData as FlyingObject ?? self.data
            ?? self.DomainScene().GetComponent<FlyingObjectComponent>().GetChild(EFlyingObjectType.FreeMoney)!;
        self.offered = self.data.GetMoneyReward();
        self.Refresh();
    }
}

static class UIFlyingObjectGiftSystem
{
    const int Coins = 10;

    internal static void Refresh(this UIFlyingObjectGift self)
    {
        var (view, row) = (self.View, self.data.DocData);
        bool ad = self.data.CostsAd();
        view.ESAdBtn.SetActive(ad);
        view.ESGetBtn.SetActive(!ad);
        view.ESNoThanksBtn.SetActive(ad);
        view.E_Title.SetTextByKey(row.UITitle);
        view.E_BigImage.Sprite = view.E_BigImage.Stage.Assets.Sprite(row.SpritePath, self);
        view.E_Desc.SetTextByKey(row.UIDesc, row.RewardValue);
        view.ESTimeImg.SetActive(row.RewardDuration > 0);
        view.ESTimeImg.View.ESTimeText.View.E_TimeText.SetTextL10N(TimeFormat.MinFormat(row.RewardDuration));
        view.ESMoneyText.SetActive(row.Type == EFlyingObjectType.FreeMoney);
        view.ESMoneyText.SetText(self.offered.doubleValue);
    }

    internal static void OnGet(this UIFlyingObjectGift self)
    {
        AudioHelper.Click();
        self.Claim(free: !self.data.CostsAd());
    }

    /// <summary>The window stays until the advertisement has paid: it can be tried again or refused.</summary>
    internal static void OnAd(this UIFlyingObjectGift self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(self.data.AdRewardEvent(), Config.TbDesignEventConfig.FlyingObjectAd, () => self.Claim(free: false),
            self.data.Type);
    }

    static void Claim(this UIFlyingObjectGift self, bool free)
    {
        self.data.Claim(free, self.offered);
        if (self.data.Type == EFlyingObjectType.FreeMoney)
        {
            AudioHelper.Money();
            UIUtil.FlyCurrency(self.DomainScene(), self.View.ESAdBtn.View.uiTransform.Box!.Middle, Coins, CurrencyType.Money);
        }
        else self.data.Land(self.View.E_BigImage);
        UIHelper.Hide<UIFlyingObjectGift>();
    }

    internal static void OnCloseBtn(this UIFlyingObjectGift self)
    {
        AudioHelper.Click();
        self.data.AddTemp();
        UIHelper.Hide<UIFlyingObjectGift>();
    }
}
