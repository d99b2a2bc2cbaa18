namespace Varnholt;

/// <summary>What a gift brings.</summary>
static class FlyingObjectSystem
{
    [Awake]
    public static void FlyingObjectAwakeSystem(FlyingObject self, int type)
    {
        self.AddComponent<ConfigIdComponent, int>(type);
        self.featureComponent = WrapFeatureComponentFactory.NewChild(self, self.DocData.FeatureId);
        self.actionTimer = WrapRepeatedRestTimerFactory.NewChild(self);
    }

    [Deserialize]
    public static void FlyingObjectDeserializeSystem(FlyingObject self)
    {
        self.featureComponent = self.Children.Values.OfType<WrapFeatureComponent>().First();
        self.actionTimer = self.Children.Values.OfType<WrapRepeatedRestTimer>().First();
    }

    /// <summary>Its help is at work.</summary>
    public static bool Acts(this FlyingObject self) => self.actionTimer!.hasTimer;

    /// <summary>Back among the kinds that may fly next.</summary>
    public static void AddTemp(this FlyingObject self) => self.GetParent<FlyingObjectComponent>().AddTemp(self);

    public static string AdRewardEvent(this FlyingObject self) => self.Type switch
    {
        EFlyingObjectType.FreeMoney => Config.TbAdEventConfig.FlyingObjectFreeMoneyAdReward,
        EFlyingObjectType.AutomaticCollection => Config.TbAdEventConfig.FlyingObjectAutomaticCollectionAdReward,
        _ => Config.TbAdEventConfig.FlyingObjectSpeedUpAdReward,
    };

    public static string AdRewardExtendEvent(this FlyingObject self) => self.Type == EFlyingObjectType.AutomaticCollection
        ? Config.TbAdEventConfig.FlyingObjectAutomaticCollectionAdRewardExtend
        : Config.TbAdEventConfig.FlyingObjectSpeedUpAdRewardExtend;

    // ---------- claiming

    /// <summary>The first one of a kind is free.</summary>
    public static bool CostsAd(this FlyingObject self) => AdComponent.Instance.IsRewardAdEnable() && self.firstTimeFreeAction;

    public static CurrencyInfo GetMoneyReward(this FlyingObject self) => CurrencyInfo.OfIncome(self.DocData.RewardValue);

    /// <summary>Pays it out, or lets its help begin or last longer.</summary>
    /// <param name="free">The first one of a kind is free.</param>
    /// <param name="money">What was offered, if it brings money.</param>
    public static void Claim(this FlyingObject self, bool free, CurrencyInfo money)
    {
        if (self.Type == EFlyingObjectType.FreeMoney)
        {
            NumericHelper.AddCurrency(money);
            self.AddTemp();
        }
        else if (self.AddTime(self.DocData.RewardDuration)) self.alreadyExtendTime = false;
        self.firstTimeFreeAction |= free;
    }

    public static void ClaimExtendAdReward(this FlyingObject self)
    {
        self.alreadyExtendTime = true;
        self.GetParent<FlyingObjectComponent>().RemoveTemp(self);
        self.AddTime(self.DocData.ExtendDuration);
    }

    /// <summary>Whole seconds. True if the help began with them.</summary>
    static bool AddTime(this FlyingObject self, float seconds)
    {
        if (!self.actionTimer!.AddRestTimeAndCheckStart(TimerInvokeType.FlyingObjectStart, (int)seconds * 1000L, self)) return false;
        self.Publish(new FlyingObjectActionStartEvent { data = self });
        return true;
    }

    // ---------- at work

    [Invoke(TimerInvokeType.FlyingObjectStart)]
    public static void FlyingObjectAdStartTimer(FlyingObject self)
    {
        if (self.Type == EFlyingObjectType.AutomaticCollection)
            WorldHelper.GetCurrentWorld(self.DomainScene())
                .GetComponent<CashierCounterComponent>().curCashierCounter?.ClearMoneyAndCountByAuto();
        if (self.actionTimer!.Run()) self.FinishAction();
    }

    static void FinishAction(this FlyingObject self)
    {
        self.actionTimer!.Finish();
        self.AddTemp();
        self.Publish(new FlyingObjectActionStopEvent { data = self });
    }

    internal static void ContinueActionTimer(this FlyingObject self)
    {
        if (!self.actionTimer!.ContinueWithTarget(TimerInvokeType.FlyingObjectStart, self)) return;
        self.GetParent<FlyingObjectComponent>().RemoveTemp(self);
        self.Publish(new FlyingObjectActionStartEvent { data = self });
    }
}
