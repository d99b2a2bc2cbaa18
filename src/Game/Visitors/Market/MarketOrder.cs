namespace Varnholt;

/// <summary>Somebody orders fruits of one kind. From the moment the player accepts, harvests go there first.</summary>
[SaveTag(7041)]
sealed class MarketOrder : Entity, IAwake, ISerializeToEntity
{
    /// <summary>Its grade.</summary>
    [SaveMember(0), RefersTo<TbTransactionTicket>(orNone: true)] public int levelId;
    /// <summary>Delivered so far.</summary>
    [SaveMember(1)] public int curCount;
    [SaveMember, RefersTo<TbItem>(orNone: true)] public int itemId;
    [SaveMember] public bool accept;
    /// <summary>The seed that it pays; 0 if its grade pays none, or if the one that was drawn is of no use to the farm.</summary>
    [SaveMember, RefersTo<TbItem>(orNone: true)] public int rewardItemId;
    /// <summary>What a fruit was worth when the order came, was accepted, got the last ones or was read, or when prices were doubled.</summary>
    [SaveMember] public double itemPrice;
    /// <summary>It asks for giants.</summary>
    [SaveMember] public bool isBigFruit;
    /// <summary>Prices were doubled when <see cref="itemPrice"/> was promised.</summary>
    [SaveMember] public bool boosted;
    /// <summary>Fruits that are on their way to it.</summary>
    public int flyCount;
    /// <summary>How often it was drawn: fruits may arrive when it asks for something else.</summary>
    public int draws;

    public DocTransactionTicket DocTransactionTicket => Config.TbTransactionTicket.Get(levelId);
    public DocItem DocItem => Config.TbItem.Get(itemId);
    public MarketComponent Market => GetParent<MarketComponent>();
}

struct MarketOrderAcceptEvent { public MarketOrder data; }
struct MarketOrderAddProgressEvent { public MarketOrder data; }
/// <summary>It has been paid, and is there for the last time.</summary>
struct MarketOrderFinishEvent { public MarketOrder data; }

static class MarketOrderSystem
{
    public static int GetTotalCount(this MarketOrder self) => self.isBigFruit ? self.DocTransactionTicket.BigFruitCount : self.DocTransactionTicket.Count;
    public static bool CanComplete(this MarketOrder self) => self.curCount >= self.GetTotalCount();
    static bool IsBegun(this MarketOrder self) => self.curCount > 0;
    /// <summary>So much has been delivered that nobody would like to lose it. The first fruits come within seconds, while the player still chooses.</summary>
    public static bool IsWellBegun(this MarketOrder self) => 4 * self.curCount >= self.GetTotalCount();
    /// <summary>It can be accepted or delivered.</summary>
    public static bool WantsPlayer(this MarketOrder self) => !self.accept || self.CanComplete();
    public static int GetNeedCount(this MarketOrder self) => Math.Max(0, self.GetTotalCount() - self.curCount - self.flyCount);

    /// <summary>The farm does not bear what it asks for; or far too little, unless some has been delivered all the same.</summary>
    public static bool IsHopeless(this MarketOrder self) =>
        !self.CanComplete() && !ProducerHelper.Grows(self.DomainScene(), self.itemId, self.isBigFruit, inPlenty: self.curCount == 0);

    public static bool CanTakeGiants(this MarketOrder self) =>
        self.IsBegun() && !self.isBigFruit && ProducerHelper.Grows(self.DomainScene(), self.itemId, isBigFruit: true, inPlenty: true);

    /// <summary>It wants giants from now on. What was delivered counts for at least as large a part of them, and it pays what it has promised.</summary>
    public static void TakeGiants(this MarketOrder self)
    {
        double money = self.GetPrice() * self.GetTotalCount(), part = (double)self.curCount / self.GetTotalCount();
        self.isBigFruit = true;
        self.draws++;      // single fruits on their way to it are no giants
        self.curCount = (int)Math.Ceiling(part * self.GetTotalCount());
        self.itemPrice = money / self.GetTotalCount();
        self.Publish(new MarketOrderRefreshEvent { data = self.Market, child = self });
    }

    public static void Accept(this MarketOrder self)
    {
        self.Promise();
        self.accept = true;
        self.Publish(new MarketOrderAcceptEvent { data = self });
    }

    public static void AddItem(this MarketOrder self, int count)
    {
        self.Promise();
        self.curCount = Math.Min(self.curCount + count, self.GetTotalCount());
        self.Publish(new MarketOrderAddProgressEvent { data = self });
    }

    /// <summary>
    /// Fruits get dearer as the farm grows, and so does what has been ordered: it would be a bad bargain before it is full.
    /// What was promised once stays promised, also when a boost ends.
    /// </summary>
    static double GetPrice(this MarketOrder self) => Math.Max(self.itemPrice, Math.Max(self.GetCartPrice(), self.GetLeastPrice()));

    static double GetCartPrice(this MarketOrder self) => ProducerHelper.GetIncomeByItem(self.DomainScene(), self.itemId, self.isBigFruit);

    /// <summary>Carrots are worth next to nothing to a farm that has long grown beyond them, but the way to the market is not. A boost raises it like all prices.</summary>
    static double GetLeastPrice(this MarketOrder self) =>
        FarmBonus.DoubleIncome(self.DomainScene()) * NumericalCalculationComponent.Instance.GetLastingIncome() * self.DocTransactionTicket.IncomeReward / (self.GetTotalCount() * self.GetTicketFactor());

    static double GetTicketFactor(this MarketOrder self) => (double)self.DocTransactionTicket.MoneyReward / self.DocTransactionTicket.Count;

    /// <summary>How many times as much it pays as the cart would for the fruits that it gets.</summary>
    public static double GetMoneyFactor(this MarketOrder self) => self.GetTicketFactor() * self.GetPrice() / ProducerHelper.GetMeanPrice(self.DomainScene(), self.itemId, self.isBigFruit);
    /// <summary>That holds for all of them together: some may sell for more at the cart.</summary>
    public static bool IsMixed(this MarketOrder self) => !self.isBigFruit && ProducerHelper.HasPrices(self.DomainScene(), self.itemId);
    public static double GetMoneyReward(this MarketOrder self) => self.GetPrice() * self.GetTotalCount() * self.GetTicketFactor();

    /// <summary>One stands in for a seed that was drawn in vain.</summary>
    public static int GetGemReward(this MarketOrder self) =>
        self.DocTransactionTicket.GemReward + (self.rewardItemId == 0 && self.DocTransactionTicket.RewardItemType != ItemType.None ? 1 : 0);

    /// <summary>It pays so much because prices were doubled when that was promised, or are now.</summary>
    public static bool IsBoosted(this MarketOrder self) => self.GetPrice() > self.itemPrice ? FarmBonus.DoubleIncome(self.DomainScene()) > 1 : self.boosted;

    /// <summary>From now on a fruit is worth at least as much as just now.</summary>
    internal static void Promise(this MarketOrder self) => (self.boosted, self.itemPrice) = (self.IsBoosted(), self.GetPrice());

    /// <summary>Pays, once.</summary>
    public static void Complete(this MarketOrder self)
    {
        if (self.IsDisposed || !self.CanComplete()) return;
        NumericHelper.AddCurrency(CurrencyInfo.Money(self.GetMoneyReward()));
        NumericHelper.AddCurrency(CurrencyInfo.Gem(self.GetGemReward()));
        if (self.rewardItemId != 0) BagHelper.GetComponent(self.DomainScene()).AddItem(self.rewardItemId, 1);
        self.Publish(new MarketOrderFinishEvent { data = self });
        self.Market.Finish(self);
    }

    /// <summary>Exchanges it for another one. What was delivered is gone.</summary>
    public static void Cancel(this MarketOrder self) => self.Market.Cancel(self);
}
