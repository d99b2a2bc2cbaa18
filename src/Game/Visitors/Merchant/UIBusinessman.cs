namespace Varnholt;

sealed class UIBusinessmanViewComponent : ViewComponent
{
    [Bind("Panel/E_BuyIcon")] public Image E_BuyIcon;
    [Bind("Panel/E_BuyInfo")] public Label E_BuyInfo;
    [Bind("Panel/E_PayIcon")] public Image E_PayIcon;
    [Bind("Panel/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
}
/// <summary>What the merchant wants and what he pays. Whoever does not agree leaves him waiting at the gate, and loses nothing.</summary>
sealed class UIBusinessman : WindowModel<UIBusinessmanViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

[AUIEvent(typeof(UIBusinessman), "UI_Businessman")]
sealed class UIBusinessmanEventHandler : AUIEventHandler<UIBusinessman>
{
    protected override void RegisterUIEvent(UIBusinessman self) => self.View.ESGetBtn.AddListener(self.OnClose);
    protected override void Show(UIBusinessman self, Entity? contextData) => self.Load();
}

static class UIBusinessmanSystem
{
    public static void Load(this UIBusinessman self)
    {
        var scene = self.DomainScene();
        var (merchant, assets) = (BusinessmanHelper.GetComponent(scene), self.View.E_BuyIcon.Stage.Assets);
        var wage = merchant.currencyInfo;
        self.View.E_BuyInfo.SetTextL10N($"{merchant.curTotalCount}");
        self.View.E_BuyIcon.Sprite = assets.Sprite(merchant.DocItem.BigSpritePath, self);
        self.View.E_Desc.SetTextL10N(RichTextHelper.Price(wage));
        self.View.E_PayIcon.Sprite = assets.Sprite(wage.type == CurrencyType.Money
            ? PictureKey.TradeMarket_Money
            : PictureKey.TradeMarket_GoldenTicket, self);
        if (merchant.GetComponent<BusinessComponentView>() is { } view) CameraHelper.MoveTo(scene, view.Place());
        self.RefreshGuide();
    }

    static void RefreshGuide(this UIBusinessman self)
    {
        bool wanted = !self.HasReached(GameStatsType.HasAcceptBusiness);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guild);
    }

    internal static void OnClose(this UIBusinessman self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasAcceptBusiness);
        BusinessmanHelper.GetComponent(self.DomainScene()).Accept();
        UIHelper.Hide<UIBusinessman>();
    }
}
