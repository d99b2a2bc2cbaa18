namespace Varnholt;

/// <summary>The counters at which fruits become money. They take turns: after each collection the next one's cart drives up.</summary>
[SaveTag(7007), PartOf<World>(7), ShownBy<CashierCounterComponentView>(2, "收银")]
sealed class CashierCounterComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    /// <summary>The counter that opens next; 0 when all are open.</summary>
    [SaveMember(0)] public int curId;
    [SaveMember(1)] public int curCashierCounterIndex;
    /// <summary>The one that sells now; none before the first is open.</summary>
    public CashierCounter? curCashierCounter;
    /// <summary>In the order in which they were opened.</summary>
    public readonly List<CashierCounter> list = [];

    public DocCashierCounter DocData => Config.TbCashierCounter.Get(curId);
}

[SaveTag(7006)]
sealed class CashierCounter : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    /// <summary>There is room for so many fruits on a cart; further ones are sold all the same.</summary>
    public const int MostFruits = 17;

    [SaveMember(1)] public bool isShow;
    /// <summary>Sales since the last collection.</summary>
    [SaveMember] public int moneyCount;
    /// <summary>All that is owed to the player: what was on its way when the game ended lies at the counter afterwards.</summary>
    [SaveMember] double owed;
    /// <summary>What lies on the cart, in order of arrival.</summary>
    [SaveMember] public List<int> itemIdList = [];

    double atCounter, onItsWay;

    /// <summary>The takings that wait to be collected.</summary>
    public double saleMoney { get => atCounter; set => owed = (atCounter = value) + onItsWay; }
    /// <summary>Sold while the cart was away; paid when it stands at the counter again.</summary>
    public double flyDurationMoney { get => onItsWay; set => owed = atCounter + (onItsWay = value); }

    public DocCashierCounter DocData => Config.TbCashierCounter.Get(this.GetConfigId());

    internal void TakeUp() => (atCounter, itemIdList) = (owed, itemIdList ?? []);
}

/// <summary>A counter is open from now on.</summary>
struct CashierCounterShowEvent { public CashierCounter data; }

/// <summary>It is this counter's turn.</summary>
struct CashierCounterRefreshEvent { public CashierCounter data; }

static class CashierCounterComponentSystem
{
    [Awake] public static void CashierCounterComponentAwakeSystem(CashierCounterComponent self) => self.curId = self.GetParent<World>().DocData.CasterCountId;

    [Deserialize]
    public static void CashierCounterComponentAwakeDeserializeSystem(CashierCounterComponent self)
    {
        self.list.AddRange(self.Children.Values.OfType<CashierCounter>());
        if (self.list.Count > 0) self.curCashierCounter = self.list[self.curCashierCounterIndex];
    }

    /// <summary>Opens the first counter, which sells from then on. Later calls do nothing.</summary>
    public static void UnlockFirst(this CashierCounterComponent self)
    {
        if (!self.CanUnlock() || self.DocData.PreId != 0) return;
        self.Unlock();
        self.curCashierCounter = self.list[0];
    }

    /// <summary>Opens the next counter, if there is one; it waits for its turn.</summary>
    public static void Unlock(this CashierCounterComponent self)
    {
        if (!self.CanUnlock()) return;
        var counter = self.AddChild<CashierCounter, int>(self.curId);
        int next = self.DocData.NextId;
        counter.Unlock();
        self.list.Add(counter);
        self.curId = next;
    }

    public static bool CanUnlock(this CashierCounterComponent self) => self.curId != 0;

    /// <summary>Passes the turn on; the last counter passes it to the first.</summary>
    public static void Change(this CashierCounterComponent self)
    {
        if (self.list.Count < 2) return;
        self.curCashierCounterIndex = (self.curCashierCounterIndex + 1) % self.list.Count;
        self.curCashierCounter = self.list[self.curCashierCounterIndex];
        self.Publish(new CashierCounterRefreshEvent { data = self.curCashierCounter });
    }
}

static class CashierCounterSystem
{
    [Awake] public static void CashierCounterAwakeSystem(CashierCounter self, int configId) => self.AddComponent<ConfigIdComponent, int>(configId);
    [Deserialize] public static void CashierCounterAwakeDeserializeSystem(CashierCounter self) => self.TakeUp();

    public static void Unlock(this CashierCounter self)
    {
        if (self.isShow) return;
        self.isShow = true;
        self.Publish(new CashierCounterShowEvent { data = self });
    }

    public static bool IsCur(this CashierCounter self) =>
        self.GetParent<CashierCounterComponent>().curCashierCounter is not { } current || current.GetConfigId() == self.GetConfigId();

    public static void Change(this CashierCounter self) => self.GetParent<CashierCounterComponent>().Change();
}
