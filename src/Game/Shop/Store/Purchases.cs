namespace Varnholt;

/// <summary>The player has got a product of <see cref="TbIAPData"/>.</summary>
struct IAPPurchaseSuccessEvent
{
    /// <summary>The product's <see cref="DocIAPData.ProductId"/>.</summary>
    public string id;
    public int count;
}

static class PurchaseHelper
{
    /// <summary>The shop shows prices and takes no money, so there is nothing to confirm.</summary>
    public static void Purchase(string productId) =>
        Root.Instance.EntityScene.Publish(new IAPPurchaseSuccessEvent { id = productId, count = 1 });
}
