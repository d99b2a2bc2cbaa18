namespace Varnholt;

sealed class UIFlowerBasketViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/ES_FlowerCollect")] public ESFlowerCollect ESFlowerCollect;
    [Bind("Panel/EG_Content/ES_SellItem1")] public ESSellItem ESSellItem1;
    [Bind("Panel/EG_Content/ES_SellItem2")] public ESSellItem ESSellItem2;
    [Bind("Panel/EG_Content/ES_SellItem3")] public ESSellItem ESSellItem3;
}

/// <summary>The flowers that were found, and who would buy them.</summary>
sealed class UIFlowerBasket : WindowModel<UIFlowerBasketViewComponent>;

[AUIEvent(typeof(UIFlowerBasket), "UI_FlowerBasket")]
sealed class UIFlowerBasketEventHandler : AUIEventHandler<UIFlowerBasket>
{
    protected override void Show(UIFlowerBasket self, Entity? contextData) => self.Refresh();
}

static class UIFlowerBasketSystem
{
    internal static ESSellItem[] Offers(this UIFlowerBasket self) => [self.View.ESSellItem1, self.View.ESSellItem2, self.View.ESSellItem3];

    public static void Refresh(this UIFlowerBasket self)
    {
        self.View.ESFlowerCollect.ShowWindowAsync(showNew: false).Forget();
        var offers = self.Offers();
        for (int i = 0; i < offers.Length; i++) offers[i].Refresh(Config.TbFlowerSell.DataList[i]);
    }

    [Event]
    public static void FlowerChangeEventUIFlowerBasketRefresh(EntityScene scene, FlowerChangeEvent a) =>
        UIHelper.Visible<UIFlowerBasket>()?.Refresh();
}
