namespace Varnholt;

/// <summary>The merchant, who comes with his van, wants some fruits of one kind and pays what he has promised.</summary>
[SaveTag(7027), PartOf<World>(17), ShownBy<BusinessComponentView>(9, "商人")]
sealed class BusinessComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public WrapFeatureComponent wrapFeatureComponent;
    /// <summary>He is away as long as it runs.</summary>
    public WrapRepeatedRestTimer reappearTimer;

    /// <summary>The player has called him since he last came by himself: a call brings him once more, not without end.</summary>
    [SaveMember] public bool called;

    /// <summary>The fruit he wants; 0 when he has no wish.</summary>
    [SaveMember, RefersTo<TbItem>(orNone: true)] public int curFruit;
    [SaveMember] public int curTotalCount, curCount;
    /// <summary>Fruits that are on their way to him.</summary>
    public int flyCount;
    /// <summary>The player has agreed.</summary>
    [SaveMember] public bool accept;
    /// <summary>What he promises to pay: gems, or else money.</summary>
    [SaveMember] public int gems;
    [SaveMember] public double money;
    public CurrencyInfo currencyInfo => gems > 0 ? CurrencyInfo.Gem(gems) : CurrencyInfo.Money(money);
    /// <summary>Tells his wishes apart: fruits may arrive when he has another one.</summary>
    public int wishes;
    /// <summary>He found a gem to add when he paid last.</summary>
    public bool addedGem;

    public DocItem DocItem => Config.TbItem.Get(curFruit);
}

/// <summary>He has left and will come again.</summary>
struct BusinessComponentReappearStartEvent { public BusinessComponent data; }
/// <summary>He comes with a new wish.</summary>
struct BusinessComponentReappearFinishEvent { public BusinessComponent data; }
struct BusinessComponentAcceptEvent { public BusinessComponent data; }
/// <summary>He has got some, or needs no more.</summary>
struct BusinessComponentAddCountEvent { public BusinessComponent data; }
/// <summary>He has got all he wanted and has paid.</summary>
struct BusinessComponentFinishEvent { public BusinessComponent data; }

static class BusinessComponentSystem
{
    [Awake]
    public static void BusinessComponentAwakeSystem(BusinessComponent self)
    {
        self.wrapFeatureComponent = WrapFeatureComponentFactory.NewComponent(self, Config.TbBusinessConfig.BusinessmanFeatureId);
        self.reappearTimer = WrapRepeatedRestTimerFactory.NewComponent(self);
    }

    [Deserialize]
    public static void BusinessComponentDeserializeSystem(BusinessComponent self)
    {
        self.wrapFeatureComponent = self.GetComponent<WrapFeatureComponent>();
        self.reappearTimer = self.GetComponent<WrapRepeatedRestTimer>();
        if (self.IsActivate() && !self.reappearTimer.ContinueWithTarget(TimerInvokeType.BusinessComponentReappear, self) && !self.IsHere()) self.StartReappear();
    }

    // ---------- coming and going

    public static bool IsActivate(this BusinessComponent self) => self.wrapFeatureComponent.IsActivate();

    /// <summary>A bed's level opens the way for him, or a region, as the table says.</summary>
    [Gate(14)]
    public static void BusinessComponentFeatureActivate(FeatureOffer offer)
    {
        var self = offer.World.GetComponent<BusinessComponent>();
        if (self.wrapFeatureComponent.DocData.Type == EFeatureUnlockType.RegionUnlock) self.Activate(offer.World.DocData.Id, offer.Region);
        else self.Activate(offer.Line, offer.Level);
    }

    /// <param name="id">What his gate counts: a line, or the world.</param>
    /// <param name="value">The level of a bed there, or the region.</param>
    public static void Activate(this BusinessComponent self, int id, int value)
    {
        if (self.wrapFeatureComponent.Activate(id, value)) self.StartReappear();
    }

    /// <summary>He has a wish, and has not packed it yet.</summary>
    public static bool IsHere(this BusinessComponent self) => self.curFruit != 0 && !self.reappearTimer.HasTimer();

    /// <summary>Whole seconds until he comes; 0 if he is here.</summary>
    public static long GetSecondsAway(this BusinessComponent self) => self.reappearTimer is { hasTimer: true } timer ? timer.restTime / 1000 : 0;

    /// <summary>He is away for a while.</summary>
    public static void StartReappear(this BusinessComponent self)
    {
        self.accept = false;
        self.reappearTimer.AddRestTimeAndCheckStart(TimerInvokeType.BusinessComponentReappear, Config.TbBusinessConfig.BusinessmanCooldown * 1000L, self);
        self.Publish(new BusinessComponentReappearStartEvent { data = self });
    }

    [Invoke(TimerInvokeType.BusinessComponentReappear)]
    public static void BusinessComponentReappearTimer(BusinessComponent self)
    {
        if (!self.reappearTimer.Run()) return;
        self.called = false;
        self.FinishReappear();
    }

    public static bool CanBeCalled(this BusinessComponent self) => self.reappearTimer.HasTimer() && self.CanSpawn() && !self.called;

    /// <summary>Whoever has no advertisements any more calls him for nothing.</summary>
    public static bool ComesFreely(this BusinessComponent self) => self.CanBeCalled() && !AdComponent.Instance.IsRewardAdEnable();

    /// <summary>He need not be waited for.</summary>
    /// <param name="wages">What he was called for, if anything was promised: one of them he pays.</param>
    public static void Call(this BusinessComponent self, CurrencyInfo[]? wages = null)
    {
        if (!self.CanBeCalled()) return;
        self.called = true;
        self.FinishReappear(wages);
    }

    /// <summary>He comes, unless there is nothing but giants, which his crate cannot hold.</summary>
    public static void FinishReappear(this BusinessComponent self, CurrencyInfo[]? wages = null)
    {
        self.reappearTimer.Finish();
        if (!self.CanSpawn()) { self.StartReappear(); return; }
        self.SetBusinessInfo(wages);
        self.accept = false;
        self.Publish(new BusinessComponentReappearFinishEvent { data = self });
    }

    public static bool CanSpawn(this BusinessComponent self) => !ProducerHelper.IsAllBigFruit(self.DomainScene());

    /// <summary>Nobody grows any more what he waits for. What he has got already will do, and he pays in full; if it is nothing he thinks of something else, and pays the same for it.</summary>
    public static void CheckOrder(this BusinessComponent self)
    {
        if (!self.IsHere() || self.CanFinish() || ProducerHelper.HasItemNoBigFruit(self.DomainScene(), self.curFruit)) return;
        if (self.curCount > 0) self.BeContent();
        else self.FinishReappear([self.currencyInfo]);
    }

    static void BeContent(this BusinessComponent self)
    {
        self.curTotalCount = self.curCount;
        self.Publish(new BusinessComponentAddCountEvent { data = self });
    }

    // ---------- his wish

    public static void SetBusinessInfo(this BusinessComponent self, CurrencyInfo[]? wages = null)
    {
        var rules = Config.TbBusinessConfig;
        self.wishes++;
        self.curFruit = ProducerHelper.GetRandomItem(self.DomainScene(), 10);
        self.curCount = 0;
        self.curTotalCount = RandomGenerator.RandomNumber(rules.BusinessmanFruitMinCount, rules.BusinessmanFruitMaxCount);
        self.DrawReward(wages ?? self.GetWages());
    }

    /// <summary>Money or gems, as a coin falls.</summary>
    static void DrawReward(this BusinessComponent self, CurrencyInfo[] wages)
    {
        var wage = wages[RandomGenerator.RandomBool() ? 0 : ^1];
        (self.money, self.gems) = wage.type == CurrencyType.Money ? (wage.doubleValue, 0) : (0, wage.value);
    }

    /// <summary>One of the two is what he will pay. Whoever has treated him to tea gets more of either: parts of a gem count as one.</summary>
    /// <param name="later">As it is told long before he comes.</param>
    public static CurrencyInfo[] GetWages(this BusinessComponent self, bool later = false)
    {
        var rules = Config.TbBusinessConfig;
        float factor = self.GetGenerosity();
        double seconds = rules.BusinessmanMoney * factor;
        return [CurrencyInfo.OfIncome(seconds), CurrencyInfo.Gem((int)MathF.Ceiling(rules.BusinessmanGem * factor))];
    }

    static float GetGenerosity(this BusinessComponent self) => 1 + FarmBonus.AdvancedResearch(self.DomainScene(), AdvancedResearchItemType.BusinessReward);

    /// <summary>Tea also improves the price that he has named already: it was to be every parcel.</summary>
    [Event(8)]
    public static void AdvancedResearchUpgradeEventBusinessRefresh(EntityScene scene, AdvancedResearchUpgradeEvent a)
    {
        if (a.data.DocData.Type != AdvancedResearchItemType.BusinessReward || BusinessmanHelper.GetComponent(scene) is not { curFruit: not 0 } merchant) return;
        float now = merchant.GetGenerosity();
        merchant.money = Math.Round(merchant.money * now / (now - a.data.DocData.AddValue));
        if (merchant.gems > 0) merchant.gems = Math.Max(merchant.gems, merchant.GetWages()[^1].value);
    }

    public static void Accept(this BusinessComponent self)
    {
        self.accept = true;
        self.Publish(new BusinessComponentAcceptEvent { data = self });
    }

    public static int GetNeedCount(this BusinessComponent self) => Math.Max(0, self.curTotalCount - self.curCount - self.flyCount);

    public static void AddCount(this BusinessComponent self, int count)
    {
        self.curCount += count;
        self.Publish(new BusinessComponentAddCountEvent { data = self });
    }

    public static bool CanFinish(this BusinessComponent self) => self.curFruit != 0 && self.curCount >= self.curTotalCount;

    /// <summary>Pays at once what was promised: the coins may fly later, but nobody who ends the game meanwhile loses them.</summary>
    public static void Finish(this BusinessComponent self)
    {
        if (!self.CanFinish()) return;
        self.curFruit = 0;
        self.addedGem = self.IsCanAddOneGem();
        NumericHelper.AddCurrency(self.currencyInfo);
        if (self.addedGem) NumericHelper.AddCurrency(CurrencyInfo.Gem(1));
        self.Publish(new BusinessComponentFinishEvent { data = self });
    }

    /// <summary>Special seeds on the farm make him generous.</summary>
    static bool IsCanAddOneGem(this BusinessComponent self) => RandomGenerator.RandFloat01() < ProducerHelper.GetItemTypeValue(self.DomainScene(), ItemEffectType.Business);

    [Event(1)] public static void BigFruitUnlockEventRefreshBusiness(EntityScene scene, BigFruitUnlockEvent a) => BusinessmanHelper.GetComponent(scene).CheckOrder();
    [Event(2)] public static void ProductionLineItemChangeEventBusinessRefresh(EntityScene scene, ProductionLineItemChangeEvent a) => BusinessmanHelper.GetComponent(scene).CheckOrder();
}

static class BusinessmanHelper
{
    public static BusinessComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<BusinessComponent>();

    /// <summary>He takes fruits of this kind just now.</summary>
    public static bool IsHarvestToBusinessman(EntityScene scene, int itemId)
    {
        var merchant = GetComponent(scene);
        return merchant.accept && merchant.curFruit == itemId && merchant.curCount < merchant.curTotalCount;
    }

    /// <summary>The merchant as one who wants such fruits, if he does.</summary>
    public static FruitBuyer? Buyer(EntityScene scene, int itemId)
    {
        if (!IsHarvestToBusinessman(scene, itemId)) return null;
        var merchant = GetComponent(scene);
        int wish = merchant.wishes;
        return new(merchant, merchant.GetNeedCount(), change => merchant.flyCount += change, Take);

        bool Take(int count)
        {
            if (merchant.wishes != wish || !IsHarvestToBusinessman(scene, itemId)) return false;
            merchant.AddCount(count);
            return true;
        }
    }
}
