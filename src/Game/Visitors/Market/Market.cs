namespace Varnholt;

/// <summary>The market hall. It always has some orders open, and the better it is known the better they are.</summary>
[SaveTag(7040), PartOf<World>(23), ShownBy<MarketComponentView>(14, "市场")]
sealed class MarketComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>How well known it is.</summary>
    [SaveMember(0), RefersTo<TbPopularityLevel>(orNone: true)] public int curLevelId;
    /// <summary>Towards the next level.</summary>
    [SaveMember(1)] public int exp;
    /// <summary>Orders in a row that were worse than the market's own grade.</summary>
    [SaveMember] public int notMaxCount;
    /// <summary>The open orders, the oldest first.</summary>
    public readonly List<MarketOrder> list = [];
}

struct MarketComponentUnlockEvent { public MarketComponent data; }
struct MarketComponentAddExpEvent { public MarketComponent data; }
struct MarketComponentLevelUpEvent { public MarketComponent data; }
struct MarketOrderSpawnEvent { public MarketComponent data; public MarketOrder child; }
/// <summary>An order was exchanged for another one.</summary>
struct MarketOrderRefreshEvent { public MarketComponent data; public MarketOrder child; }

static class MarketComponentSystem
{
    /// <summary>After so many worse orders in a row one of the market's own grade is due.</summary>
    const int Patience = 5;

    [Awake]
    public static void MarketComponentAwakeSystem(MarketComponent self)
    {
        self.curLevelId = 1;
        WrapFeatureComponentFactory.NewComponent(self, Config.TbMarketConfig.MarketFeatureId);
    }

    [Deserialize]
    public static void MarketComponentDeserializeSystem(MarketComponent self)
    {
        self.list.AddRange(self.Children.Values.OfType<MarketOrder>().OrderBy(static order => order.Id));
        // Older saves don't tell what was agreed, so what has been delivered will do.
        foreach (var order in self.list.Where(static order => order is { accept: true, totalCount: 0 }))
            order.totalCount = order.curCount > 0 ? order.curCount : order.GetTotalCount();
    }

    public static bool IsUnlock(this MarketComponent self) => self.GetComponent<WrapFeatureComponent>().IsActivate();

    [Gate(18)]
    public static void MarketFeatureActivate(FeatureOffer offer) =>
        offer.World.GetComponent<MarketComponent>().Unlock(offer.Line, offer.Level);

    public static void Unlock(this MarketComponent self, int lineId, int level)
    {
        if (!self.GetComponent<WrapFeatureComponent>().Activate(lineId, level)) return;
        self.Publish(new MarketComponentUnlockEvent { data = self });
        self.SpawnOrders();
    }

    // ---------- orders

    [FarmShown(10)]
    public static void FillUpOrders(World farm)
    {
        var market = farm.GetComponent<MarketComponent>();
        foreach (var order in market.list.Where(static order => order.isBigFruit && order.itemPrice > 4 * order.GetPresentPrice()))
            order.itemPrice = order.GetPresentPrice();      // older saves hold the price of a giant, dozens of times that of a fruit
        market.CheckOrders();
        market.SpawnOrders();
    }

    [Event(2)]
    public static void BigFruitUnlockEventCheckOrders(EntityScene scene, BigFruitUnlockEvent a) =>
        MarketHelper.GetComponent(scene).CheckOrders();
    [Event(4)]
    public static void ProductionLineItemChangeEventCheckOrders(EntityScene scene, ProductionLineItemChangeEvent a) =>
        MarketHelper.GetComponent(scene).CheckOrders();

    /// <summary>
    /// Another seed or a giant may grow now where somebody's fruits did. What he has got already will do; who has nothing gives way to
    /// somebody else.
    /// </summary>
    static void CheckOrders(this MarketComponent self)
    {
        foreach (var order in self.list.Where(MarketOrderSystem.IsHopeless))
            if (order.curCount > 0) order.BeContent();
            else self.Cancel(order);
    }

    public static void SpawnOrders(this MarketComponent self)
    {
        if (!self.IsUnlock()) return;
        while (self.list.Count < Config.TbMarketConfig.MarketOrderMaxCount) self.SpawnOrder();
    }

    static void SpawnOrder(this MarketComponent self)
    {
        var order = self.AddChild<MarketOrder>();
        self.SetOrderInfo(order);
        self.list.Add(order);
        self.Publish(new MarketOrderSpawnEvent { data = self, child = order });
    }

    static void SetOrderInfo(this MarketComponent self, MarketOrder order)
    {
        var scene = self.DomainScene();
        order.draws++;
        order.levelId = self.DrawGrade();
        order.curCount = order.totalCount = 0;
        order.accept = false;
        (order.itemId, order.isBigFruit) = ProducerHelper.GetRandomBigFruitItem(scene);
        var seed = order.DocTransactionTicket.RewardItemType;
        // Without the seed store nobody could tell what a seed is for.
        order.rewardItemId = seed == ItemType.None || !FarmBonus.SeedStore(scene) ? 0 : BagHelper.GetRandomItem(seed);
        order.RefreshPrice();
    }

    static int DrawGrade(this MarketComponent self)
    {
        var level = self.GetCurPopularityLevel()!;
        int grade = Grade(level.ProbabilityList, RandomGenerator.RandFloat01());
        if (grade > level.Id) return grade;
        if (grade < level.Id && ++self.notMaxCount < Patience) return grade;
        self.notMaxCount = 0;
        return level.Id;
    }

    internal static int Grade(float[] chances, float drawn)
    {
        float sum = 0;
        for (int i = 0; i < chances.Length; i++) if (drawn <= (sum += chances[i])) return i + 1;
        return 1;
    }

    /// <summary>The first order that still takes such fruits.</summary>
    public static MarketOrder? GetMarketOrder(this MarketComponent self, int itemId, bool isBigFruit) =>
        self.list.FirstOrDefault(order => order.accept && order.itemId == itemId && order.isBigFruit == isBigFruit && !order.CanComplete());

    public static bool HasItemOrder(this MarketComponent self, int itemId) => self.list.Exists(order => order.itemId == itemId);

    /// <summary>An order can be accepted or delivered.</summary>
    public static bool HasRedDot(this MarketComponent self) => self.list.Exists(static order => !order.accept || order.CanComplete());

    /// <summary>The order has been paid, and a new one takes its place.</summary>
    internal static void Finish(this MarketComponent self, MarketOrder order)
    {
        self.AddExp(order.DocTransactionTicket.Exp);
        self.Cancel(order);
    }

    internal static void Cancel(this MarketComponent self, MarketOrder order)
    {
        self.SetOrderInfo(order);
        self.Publish(new MarketOrderRefreshEvent { data = self, child = order });
    }

    // ---------- popularity

    public static DocPopularityLevel? GetCurPopularityLevel(this MarketComponent self) =>
        Config.TbPopularityLevel.GetOrDefault(self.curLevelId);

    /// <summary>What is more than a level needs is not carried over.</summary>
    internal static void AddExp(this MarketComponent self, int exp)
    {
        self.exp += exp;
        self.Publish(new MarketComponentAddExpEvent { data = self });
        if (self.GetCurPopularityLevel() is not { NextId: not 0 } level || self.exp < level.NeedExp) return;
        (self.exp, self.curLevelId) = (0, level.NextId);
        self.Publish(new MarketComponentLevelUpEvent { data = self });
    }
}

static class MarketHelper
{
    public static MarketComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<MarketComponent>();
    public static bool HasItemOrder(EntityScene scene, int itemId) => GetComponent(scene).HasItemOrder(itemId);

    /// <summary>An accepted order as one that wants such fruits, if there is any.</summary>
    public static FruitBuyer? Buyer(EntityScene scene, int itemId, bool isBigFruit)
    {
        if (GetComponent(scene).GetMarketOrder(itemId, isBigFruit) is not { } order) return null;
        int draw = order.draws;
        return new(order, order.GetNeedCount(), change => order.flyCount += change, Take);

        bool Take(int count)
        {
            if (order.draws != draw || order.CanComplete()) return false;
            order.AddItem(count);
            return true;
        }
    }
}
