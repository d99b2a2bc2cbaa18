namespace Varnholt;

sealed class UIFlyingObjectGiftExtendViewComponent : ViewComponent
{
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_NothanksBtn")] public ESNoThanksBtn ESNoThanksBtn;
    [Bind("Panel/Bg/E_TitleBg/E_Title")] public Label E_Title;
    [Bind("Panel/MiddleArea/E_UIIfnfo/E_BigImage")] public Image E_BigImage;
    [Bind("Panel/ES_TimeImg")] public ESTimeImg ESTimeImg;
}

/// <summary>A gift's help has run out: once, it can be had for longer.</summary>
sealed class UIFlyingObjectGiftExtend : WindowModel<UIFlyingObjectGiftExtendViewComponent>
{
    /// <summary>Null while nothing is offered.</summary>
    public FlyingObject? data;
}

[AUIEvent(typeof(UIFlyingObjectGiftExtend), "UI_FlyingObjectGiftExtend")]
sealed class UIFlyingObjectGiftExtendEventHandler : AUIEventHandler<UIFlyingObjectGiftExtend>
{
    protected override void RegisterUIEvent(UIFlyingObjectGiftExtend self)
    {
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnGet);
        self.View.ESNoThanksBtn.AddListener(self.OnCloseBtn);
    }

    protected override void Show(UIFlyingObjectGiftExtend self, Entity? contextData)
    {
        var gift = self.data = contextData as FlyingObject
            ?? self.DomainScene().GetComponent<FlyingObjectComponent>().GetChild(EFlyingObjectType.Speed)!;
        var view = self.View;
        bool ad = AdComponent.Instance.IsRewardAdEnable();
        view.ESAdBtn.SetActive(ad);
        view.ESGetBtn.SetActive(!ad);
        view.ESNoThanksBtn.SetActive(ad);
        view.E_Title.SetTextByKey(gift.DocData.UITitle);
        view.E_BigImage.Sprite = view.E_BigImage.Stage.Assets.Sprite(gift.DocData.SpritePath, self);
        view.ESTimeImg.View.ESTimeText.View.E_TimeText.SetTextL10N(TimeFormat.MinFormat(gift.DocData.ExtendDuration));
    }

    protected override void HideWindow(UIFlyingObjectGiftExtend self) => self.data = null;
}

static class UIFlyingObjectGiftExtendSystem
{
    /// <summary>One offer at a time.</summary>
    [Event(1)]
    public static void FlyingObjectActionStopEventUICheckShow(EntityScene scene, FlyingObjectActionStopEvent a)
    {
        var windows = scene.GetComponent<UIComponent>();
        if (!a.data.alreadyExtendTime && !windows.IsComing<UIFlyingObjectGiftExtend>())
            windows.ShowInTurn<UIFlyingObjectGiftExtend>(a.data).Forget();
    }

    internal static void OnAd(this UIFlyingObjectGiftExtend self)
    {
        AudioHelper.Click();
        var gift = self.data!;
        AdHelper.ShowRewarded(gift.AdRewardExtendEvent(), Config.TbDesignEventConfig.FlyingObjectExtendAd, () => self.Extend(gift),
            gift.Type);
    }

    internal static void OnGet(this UIFlyingObjectGiftExtend self)
    {
        AudioHelper.Click();
        self.Extend(self.data!);
    }

    static void Extend(this UIFlyingObjectGiftExtend self, FlyingObject gift)
    {
        gift.ClaimExtendAdReward();
        gift.Land(self.View.E_BigImage);
        UIHelper.Hide<UIFlyingObjectGiftExtend>();
    }

    internal static void OnCloseBtn(this UIFlyingObjectGiftExtend self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UIFlyingObjectGiftExtend>();
    }
}
