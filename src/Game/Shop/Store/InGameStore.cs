namespace Varnholt;

/// <summary>The store with all its shelves. Nobody is charged real money in it: what has such a price is a gift with a limit.</summary>
[SaveTag(7043), PartOf<Save>(17), Holds(typeof(WrapFeatureComponent))]
sealed class InGameStoreComponent : Entity, IAwake, IDeserialize, ISerializeToEntity;

/// <summary>The store has opened, or the seeds in it.</summary>
struct SeedStoreFeatureActivateEvent;

static class InGameStoreComponentSystem
{
    [Awake]
    public static void InGameStoreComponentAwakeSystem(InGameStoreComponent self)
    {
        Parts.AddMissing(self);
        WrapFeatureComponentFactory.NewComponent(self, Config.TbSeedStoreConfig.StoreFeatureId);
    }

    [Deserialize] public static void InGameStoreComponentDeserializeSystem(InGameStoreComponent self) => Parts.AddMissing(self);

    [Gate(13)]
    public static void StoreFeatureActivate(FeatureOffer offer)
    {
        var store = offer.Scene.GetComponent<InGameStoreComponent>();
        if (store.GetComponent<WrapFeatureComponent>().Activate(offer.Line, offer.Level))
            store.Publish(new SeedStoreFeatureActivateEvent());
        store.GetComponent<SeedStoreComponent>().Activate(offer.Line, offer.Level);
    }

    public static bool IsActive(this InGameStoreComponent self) => self.GetComponent<WrapFeatureComponent>().active;
}

static class StoreHelper
{
    public static InGameStoreComponent GetStore(EntityScene scene) => scene.GetComponent<InGameStoreComponent>();

    public static GemStoreComponent GetGemStoreComponent(EntityScene scene) => GetStore(scene).GetComponent<GemStoreComponent>();
    public static SeedStoreComponent GetSeedStoreComponent(EntityScene scene) => GetStore(scene).GetComponent<SeedStoreComponent>();
    public static AdTicketStoreComponent GetAdTicketStoreComponent(EntityScene scene) =>
        GetStore(scene).GetComponent<AdTicketStoreComponent>();

    /// <summary>A price in real money, or an advertisement for what has none.</summary>
    public static CurrencyInfo Dollars(float amount) =>
        amount > 0 ? new(CurrencyType.Dollar, 0) { doubleValue = amount } : new(CurrencyType.Ad, 0);

    /// <summary>What was bought has changed what the store shows.</summary>
    public static void RefreshWindow() => UIHelper.Visible<UISeedStore>()?.Refresh();
}

static class IAPDataHelper
{
    public static string GetProductId(int id) => Config.TbIAPData.Get(id).ProductId;
    /// <summary>0 is no product at all.</summary>
    public static bool Sells(int id, string productId) => id != 0 && GetProductId(id) == productId;
}
