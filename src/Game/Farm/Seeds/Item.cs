namespace Varnholt;

/// <summary>A single fruit that knows its bed and what it is worth.</summary>
sealed class Item : Entity, IAwake<int>
{
    public int configId;
    public double price;
    public Producer? parentProducer;

    public DocItem DocData => Config.TbItem.Get(configId);
}

static class ItemSystem
{
    [Awake]
    public static void ItemAwakeSystem(Item self, int configId) =>
        (self.configId, self.parentProducer) = (configId, self.GetParent<Producer>());
    public static void SetPrice(this Item self, double price) => self.price = price;
}
