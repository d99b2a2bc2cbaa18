namespace Varnholt;

sealed class UIPurchaseViewComponent : ViewComponent
{
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/E_Name")] public Label E_Name;
    [Bind("Panel/E_Price/E_PriceText")] public Label E_PriceText;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
}

/// <summary>The shop counter. It shows prices and takes no money.</summary>
sealed class UIPurchase : WindowModel<UIPurchaseViewComponent>
{
    /// <summary>What lies on the counter; nothing once it has been taken.</summary>
    public DocIAPData? product;
}

/// <summary>The player has got a product of <see cref="TbIAPData"/>.</summary>
struct IAPPurchaseSuccessEvent
{
    /// <summary>The product's <see cref="DocIAPData.ProductId"/>.</summary>
    public string id;
    public int count;
}

[AUIEvent(typeof(UIPurchase), "UI_Purchase")]
sealed class UIPurchaseEventHandler : AUIEventHandler<UIPurchase>
{
    public override UIWindowType WindowType => UIWindowType.Other;

    protected override void RegisterUIEvent(UIPurchase self) => self.View.ESGetBtn.AddListener(self.OnGet);

    protected override void Show(UIPurchase self, Entity? contextData)
    {
        var product = self.product ??= Config.TbIAPData.DataList[0];      // opened by itself, it shows its first
        self.View.E_Icon.Sprite = self.View.E_Icon.Stage.Assets.Sprite(product.IconStr, self);
        self.View.E_Name.SetTextByKey(product.Desc);
        self.View.E_PriceText.Text = string.Format(TextFormat.dollarFormat, product.Price);
    }
}

static class UIPurchaseSystem
{
    internal static void OnGet(this UIPurchase self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UIPurchase>();
        if (self.product is not { } product) return;
        self.product = null;
        self.Publish(new IAPPurchaseSuccessEvent { id = product.ProductId, count = 1 });
    }
}

static class PurchaseHelper
{
    /// <summary>Lays a product on the counter. If the player takes it, <see cref="IAPPurchaseSuccessEvent"/> follows once.</summary>
    public static void Purchase(string productId)
    {
        var windows = Root.Instance.EntityScene.GetComponent<UIComponent>();
        windows.Prepare(typeof(UIPurchase))!.GetComponent<UIPurchase>().product = Config.TbIAPData.DataList.First(row => row.ProductId == productId);
        windows.ShowWindow<UIPurchase>().Forget();
    }
}
