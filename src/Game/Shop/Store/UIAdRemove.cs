namespace Varnholt;

sealed class ESAdRemoveItemViewComponent : ViewComponent
{
    [Bind("Panel/ES_DollarBtn")] public ESDollarBtn ESDollarBtn;
    /// <summary>In place of the button: what has to come first.</summary>
    [Bind("Panel/Later")] public Node Later;
    [Bind("Panel/E_AdTicketBg/E_AdTicketIcon/E_AdTicketCountText")] public Label E_AdTicketCountText;
    [Bind("Panel/E_GoldTicketBg/E_GoldTicketIcon/E_GoldTicketCountText")] public Label E_GoldTicketCountText;
}
/// <summary>A pack that removes advertisements.</summary>
sealed class ESAdRemoveItem : Widget<ESAdRemoveItemViewComponent> { public DocRemoveAdStoreItem data; }

static class ESAdRemoveItemSystem
{
    [Bound] public static void RegisterUIEvent(this ESAdRemoveItem self) => self.View.ESDollarBtn.AddListener(self.OnBuy);

    public static void Refresh(this ESAdRemoveItem self, DocRemoveAdStoreItem pack)
    {
        self.data = pack;
        bool open = RemoveAdStoreComponentSystem.IsOpen(self.DomainScene(), pack);
        self.SetActive(RemoveAdStoreComponentSystem.IsOffered(pack));
        self.View.ESDollarBtn.SetActive(open);
        self.View.Later.Active = !open;
        self.View.E_AdTicketCountText.Text = $"{pack.AdCount}";
        self.View.E_GoldTicketCountText.Text = $"{pack.GemCount}";
    }

    static void OnBuy(this ESAdRemoveItem self)
    {
        AudioHelper.Click();
        PurchaseHelper.Purchase(IAPDataHelper.GetProductId(self.data.IapDataId));
    }
}

sealed class UIAdRemoveViewComponent : ViewComponent
{
    [Bind("Panel/ES_AdRemoveItem1")] public ESAdRemoveItem ESAdRemoveItem1;
    [Bind("Panel/ES_AdRemoveItem2")] public ESAdRemoveItem ESAdRemoveItem2;
}

/// <summary>Offers peace from advertisements.</summary>
sealed class UIAdRemove : WindowModel<UIAdRemoveViewComponent>;

[AUIEvent(typeof(UIAdRemove), "UI_AdRemove")]
sealed class UIAdRemoveEventHandler : AUIEventHandler<UIAdRemove>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void Show(UIAdRemove self, Entity? contextData)
    {
        var packs = Config.TbRemoveAdStoreItem.DataList;
        self.View.ESAdRemoveItem1.Refresh(packs[0]);
        self.View.ESAdRemoveItem2.Refresh(packs[1]);
    }
}
