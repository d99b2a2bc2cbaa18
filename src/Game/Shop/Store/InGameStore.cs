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
        if (store.GetComponent<WrapFeatureComponent>().Activate(offer.Line, offer.Level)) store.Publish(new SeedStoreFeatureActivateEvent());
        store.GetComponent<SeedStoreComponent>().Activate(offer.Line, offer.Level);
    }

    public static bool IsActive(this InGameStoreComponent self) => self.GetComponent<WrapFeatureComponent>().active;
}

static class StoreHelper
{
    public static InGameStoreComponent GetStore(EntityScene scene) => scene.GetComponent<InGameStoreComponent>();
    /// <summary>While there is no store yet: that gems are for it, and what opens it.</summary>
    public static string TellOfGems(EntityScene scene) => GetGemQuest(scene) is { } quest ? L10NHelper.Text("hud/gems-quest", quest.DocData!.Reward.Count)
        : L10NHelper.Text("hud/gems", GetStore(scene).GetComponent<WrapFeatureComponent>().GetOpener());

    public static void LeadToOpener(EntityScene scene)
    {
        if (GetGemQuest(scene) != null) QuestWay.Show(UIHelper.Get<UIMain>()!.View.ESQuestBar);
        else QuestWay.LeadToLine(scene, GetStore(scene).GetComponent<WrapFeatureComponent>().FindOpener().Line);
    }

    /// <summary>A quest that brings more gems is a nearer aim than the store, which may be hours away.</summary>
    static Quest? GetGemQuest(EntityScene scene) => QuestHelper.GetCurQuest(scene) is { DocData.Reward.Type: ERewardType.Gem } quest ? quest : null;

    public static GemStoreComponent GetGemStoreComponent(EntityScene scene) => GetStore(scene).GetComponent<GemStoreComponent>();
    public static SeedStoreComponent GetSeedStoreComponent(EntityScene scene) => GetStore(scene).GetComponent<SeedStoreComponent>();
    public static AdTicketStoreComponent GetAdTicketStoreComponent(EntityScene scene) => GetStore(scene).GetComponent<AdTicketStoreComponent>();

    /// <summary>A price in real money, or an advertisement for what has none.</summary>
    public static CurrencyInfo Dollars(float amount) => amount > 0 ? new(CurrencyType.Dollar, 0) { doubleValue = amount } : new(CurrencyType.Ad, 0);

    /// <summary>What was bought has changed what the store shows.</summary>
    public static void RefreshWindow() => UIHelper.Visible<UISeedStore>()?.Refresh();
}

static class IAPDataHelper
{
    public static string GetProductId(int id) => Config.TbIAPData.Get(id).ProductId;
    /// <summary>0 is no product at all.</summary>
    public static bool Sells(int id, string productId) => id != 0 && GetProductId(id) == productId;
}
