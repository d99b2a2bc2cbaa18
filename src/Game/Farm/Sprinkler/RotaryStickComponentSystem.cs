namespace Varnholt;

static class RotaryStickComponentSystem
{
    /// <summary>In rings of beds.</summary>
    internal const int LongestArm = 3;
    const int LevelsPerArm = 10;
    /// <summary>Seconds; research and gifts shorten a turn, but never to nothing.</summary>
    const float FastestTurn = .5f;

    static TbSprinkleConfig Sprinkling => Config.TbSprinkleConfig;
    static TbHarvestConfig Harvesting => Config.TbHarvestConfig;

    [Awake]
    public static void RotaryStickComponentAwakeSystem(RotaryStickComponent self)
    {
        self.harvestFeature = WrapFeatureComponentFactory.NewChild(self, Config.TbHarvestConfig.HarvestUnlockFeatureId);
        self.harvestAddFeature = WrapFeatureComponentFactory.NewChild(self, Config.TbHarvestConfig.HarvestAddLengthUnlockFeatureId);
        (self.harvestFeatureId, self.harvestAddFeatureId) = (self.harvestFeature.Id, self.harvestAddFeature.Id);
        self.upgradeAdRepeatedRestTimer = WrapRepeatedRestTimerFactory.NewComponent(self);
    }

    [Deserialize]
    public static void RotaryStickComponentDeserializeSystem(RotaryStickComponent self)
    {
        self.harvestFeature = self.GetChild<WrapFeatureComponent>(self.harvestFeatureId);
        self.harvestAddFeature = self.GetChild<WrapFeatureComponent>(self.harvestAddFeatureId);
        foreach (long id in self.idList.ToArray()) self.Find(id);
        self.upgradeAdRepeatedRestTimer = self.GetComponent<WrapRepeatedRestTimer>();
        self.upgradeAdRepeatedRestTimer.ContinueWithTarget(TimerInvokeType.SprinkleUpgradeAd, self);
    }

    [Invoke(TimerInvokeType.SprinkleUpgradeAd)]
    public static void SprinkleUpgradeAdTimer(RotaryStickComponent self)
    {
        if (self.upgradeAdRepeatedRestTimer.Run()) self.Publish(new UpgradeAdFinishCoolDown { data = self });
    }

    // ---------- arms

    public static bool IsUnlock(this RotaryStickComponent self) => self.isUnlock;

    public static void Unlock(this RotaryStickComponent self)
    {
        if (self.isUnlock) return;
        self.isUnlock = true;
        self.AddStick(StickType.Sprinkle);
        if (self.manualRotaryStick == null) self.AddStick(StickType.ManualHarvest);
        self.Publish(new RotaryStickComponentUnlockEvent { data = self });
    }

    public static RotaryStick AddStick(this RotaryStickComponent self, StickType type)
    {
        var stick = self.AddChild<RotaryStick>();
        stick.stickType = type;
        if (type == StickType.Sprinkle)
            stick.length = Math.Min(LongestArm, self.GetParent<World>().GetComponent<ProductionLineComponent>().nowUnlockLaps);
        self.idList.Add(stick.Id);
        self.File(stick);
        self.Publish(new RotaryStickCreateEvent { stickComponent = self, stick = stick });
        return stick;
    }

    /// <summary>Water arms grow with each lap, up to the third ring.</summary>
    public static void LengthenArms(this RotaryStickComponent self)
    {
        foreach (var arm in self.rotaryStickSprinkle) arm.length = Math.Min(LongestArm, arm.length + 1);
    }

    static void File(this RotaryStickComponent self, RotaryStick stick)
    {
        if (stick.stickType == StickType.Sprinkle) self.rotaryStickSprinkle.Add(stick);
        if (stick.stickType == StickType.Harvest) self.rotaryStickHarvest.Add(stick);
        if (stick.stickType == StickType.ManualHarvest) self.manualRotaryStick = stick;
    }

    /// <summary>After a load: finds an arm again. There is only one harvester to drag; any further one is let go.</summary>
    internal static void Find(this RotaryStickComponent self, long id)
    {
        var stick = self.GetChild<RotaryStick>(id);
        if (stick != null && (stick.stickType != StickType.ManualHarvest || self.manualRotaryStick == null)) { self.File(stick); return; }
        self.idList.Remove(id);
        stick?.Dispose();
    }

    /// <summary>Takes the newest water arm away again.</summary>
    public static void RemoveStick(this RotaryStickComponent self, StickType type)
    {
        if (type != StickType.Sprinkle || self.rotaryStickSprinkle.Count == 0) return;
        var stick = self.rotaryStickSprinkle[^1];
        self.idList.Remove(stick.Id);
        self.rotaryStickSprinkle.Remove(stick);
        stick.Dispose();
        self.Publish(new RotaryStickRemoveEvent { stickComponent = self, stick = stick });
    }

    [Gate(11)] public static void RotaryStickComponentFeatureActivate(FeatureOffer offer) => offer.World.GetComponent<RotaryStickComponent>().Activate(offer.Line, offer.Level);

    /// <summary>Opens at most one of the two harvest features with each call.</summary>
    public static void Activate(this RotaryStickComponent self, int lineId, int level)
    {
        if (self.harvestFeature.Activate(lineId, level) || self.harvestAddFeature.Activate(lineId, level))
            self.Publish(new RotaryStickComponentActiveEvent { data = self });
    }

    /// <summary>The first one can be paid, or the quest asks for one: the hub shows it.</summary>
    public static bool CallsForHarvestArm(this RotaryStickComponent self) =>
        self.harvestFeature.active && self.harvestLevel < 1 && NumericHelper.CanCurrencyCost(CurrencyInfo.Money(self.GetCostAddHarvestLevel())) || QuestHelper.IsAskedFor(self.harvestFeature);

    // ---------- water

    public static int GetMaxSprinkleLevel(this RotaryStickComponent self) => Sprinkling.MaxLevel;
    public static bool IsMaxSprinkleLevel(this RotaryStickComponent self) => self.sprinkleLevel >= Sprinkling.MaxLevel;

    public static double GetCostAddSprinkleLevel(this RotaryStickComponent self) =>
        self.IsMaxSprinkleLevel() ? 0 : Config.TbSprinkleLevel.Get(self.sprinkleLevel + 1).LevelUpCost;

    public static bool CanCostAddSprinkleLevel(this RotaryStickComponent self) =>
        !self.IsMaxSprinkleLevel() && NumericHelper.CanCurrencyCost(CurrencyInfo.Money(self.GetCostAddSprinkleLevel()));

    /// <summary>Buys a level with money.</summary>
    public static bool AddSprinkleLevel(this RotaryStickComponent self)
    {
        if (self.IsMaxSprinkleLevel() || !NumericHelper.CostCurrency(CurrencyInfo.Money(self.GetCostAddSprinkleLevel()))) return false;
        self.GainSprinkleLevel();
        return true;
    }

    /// <summary>A level for an advertisement: it costs nothing, and the next one has to wait.</summary>
    public static void AddSprinkleLevelByAd(this RotaryStickComponent self)
    {
        self.StartCooldown();
        if (!self.IsMaxSprinkleLevel()) self.GainSprinkleLevel();
    }

    static void GainSprinkleLevel(this RotaryStickComponent self)
    {
        self.sprinkleLevel++;
        self.Publish(new RotaryUpgradeSprinkleEvent { data = self });
        if (self.sprinkleLevel % LevelsPerArm != 0) return;
        self.Publish(new RotaryStickStarEvent { data = self });
        self.AddStick(StickType.Sprinkle);
    }

    /// <summary>What a plot gets from one pass of an arm.</summary>
    public static int GetWaterCount(this RotaryStickComponent self, int addLevel = 0, float idea = 0) =>
        (int)(FarmBonus.DoubleWater(self.GetParent<World>()) * self.GetBaseWater(addLevel, idea));

    static int GetBaseWater(this RotaryStickComponent self, int addLevel, float idea) =>
        Sprinkling.SprinkleWaterBase + Sprinkling.AddWaterCountLevel * (self.sprinkleLevel + addLevel)
        + (int)(FarmBonus.Research(self.GetParent<World>(), ResearchItemType.RotarySprinkleWaterCountAdd, 0) + idea);

    public static int GetNextWaterCount(this RotaryStickComponent self) => self.GetWaterCount(1);

    public static float GetSprinkleRotateTime(this RotaryStickComponent self, float idea = 0) => self.GetBaseTurn(idea, FarmBonus.SprinklerSpeed(self.DomainScene()));

    static float GetBaseTurn(this RotaryStickComponent self, float idea, float faster = 1) =>
        Math.Max(FastestTurn, (Sprinkling.SprinkleTimeBase - FarmBonus.Research(self.GetParent<World>(), ResearchItemType.RotarySprinkleRotateTimeReduce, 0) - idea) / faster);

    /// <summary>How many times as fast it can turn where it is to do so many times: there is an end to that.</summary>
    public static float GetFaster(this RotaryStickComponent self, float times) => Math.Min(times, self.GetSprinkleRotateTime() / FastestTurn);

    /// <summary>Water per second over each plot; a sprinkler without arms counts as if it had one.</summary>
    public static float GetValuePreSecond(this RotaryStickComponent self, int ahead = 0) =>
        self.GetWaterCount(ahead) / self.GetSprinkleRotateTime() * Math.Max(1, self.rotaryStickSprinkle.Count + self.CountNewArms(ahead));

    /// <summary>The same without what boosts and gifts add for some minutes.</summary>
    public static float GetLastingWater(this RotaryStickComponent self, int ahead = 0) =>
        self.GetBaseWater(ahead, idea: 0) / self.GetBaseTurn(idea: 0) * Math.Max(1, self.rotaryStickSprinkle.Count - FarmBonus.ExtraArms(self.GetParent<World>()) + self.CountNewArms(ahead));

    public static float GetWater(this RotaryStickComponent self, bool lasting) => lasting ? self.GetLastingWater() : self.GetValuePreSecond();
    public static bool IsBoosted(this RotaryStickComponent self) => self.GetValuePreSecond() > self.GetLastingWater();

    static int CountNewArms(this RotaryStickComponent self, int ahead) => (self.sprinkleLevel + ahead) / LevelsPerArm - self.sprinkleLevel / LevelsPerArm;

    /// <summary>What falls on each plot in a second besides, once the next arm is there; nothing if so many coins do not pay for all levels up to it.</summary>
    public static float GetWaterOfNextArm(this RotaryStickComponent self, double coins)
    {
        int ahead = LevelsPerArm - self.sprinkleLevel % LevelsPerArm;
        if (self.sprinkleLevel + ahead > Sprinkling.MaxLevel) return 0;
        for (int level = 1; level <= ahead; level++) coins -= Config.TbSprinkleLevel.Get(self.sprinkleLevel + level).LevelUpCost;
        return coins < 0 ? 0 : self.GetValuePreSecond(ahead) - self.GetValuePreSecond();
    }

    /// <summary>What the farm would earn more in a second with the next level.</summary>
    /// <param name="reached">Without what only the player picks.</param>
    public static double GetLevelGain(this RotaryStickComponent self, bool reached = false) =>
        NumericalCalculationComponent.Instance.GetWaterGain(self.GetParent<World>(), FarmRegion.Hub, self.GetLastingWater(), self.GetLastingWater(ahead: 1), reached);

    /// <summary>Of what the next level makes grow, a smaller part is picked.</summary>
    const double Picked = .3;

    /// <summary>More water hardly helps: hands and harvest arms are what the farm lacks.</summary>
    public static bool HasRipeCropsWaiting(this RotaryStickComponent self)
    {
        var (prices, farm) = (NumericalCalculationComponent.Instance, self.GetParent<World>());
        return self.GetLevelGain() < Picked * (prices.GetRegionIncome(farm, FarmRegion.Hub, self.GetLastingWater(ahead: 1)) - prices.GetRegionIncome(farm, FarmRegion.Hub, self.GetLastingWater()));
    }

    // ---------- levels for advertisements

    static void StartCooldown(this RotaryStickComponent self)
    {
        self.upgradeAdRepeatedRestTimer.AddRestTimeAndCheckStart(TimerInvokeType.SprinkleUpgradeAd, (long)(Sprinkling.UpgradeAdCoolDown * 1000), self);
        self.Publish(new UpgradeAdStartCoolDown { data = self });
    }

    public static bool IsEnableUpgradeAd(this RotaryStickComponent self) =>
        self.sprinkleLevel >= Sprinkling.UpgradeAdUnlockLevel && !self.upgradeAdRepeatedRestTimer.hasTimer;

    // ---------- harvest

    public static int GetMaxHarvestLevel(this RotaryStickComponent self) => Harvesting.MaxLevel;
    public static bool IsMaxHarvestCount(this RotaryStickComponent self) => self.harvestLevel >= Harvesting.MaxLevel;
    public static bool CanAddHarvestLength(this RotaryStickComponent self) => self.harvestFeature.active && (self.harvestLevel < 1 || self.harvestAddFeature.active);
    /// <summary>Of all pieces that are sold together.</summary>
    public static double GetCostAddHarvestLevel(this RotaryStickComponent self) => self.GetHarvestStep().Price;

    public static bool CanCostAddHarvestLevel(this RotaryStickComponent self) =>
        !self.IsMaxHarvestCount() && self.CanAddHarvestLength() && NumericHelper.CanCurrencyCost(CurrencyInfo.Money(self.GetCostAddHarvestLevel()));

    /// <summary>Buys with money what the next step consists of.</summary>
    public static bool AddHarvestLevel(this RotaryStickComponent self)
    {
        var (pieces, price, _) = self.GetHarvestStep();
        if (pieces == 0 || !self.CanAddHarvestLength() || !NumericHelper.CostCurrency(CurrencyInfo.Money(price))) return false;
        for (; pieces > 0; pieces--) self.AddHarvestLength();
        return true;
    }

    /// <summary>Lengthens the first arm that is not full, else adds one, without payment.</summary>
    public static void AddHarvestLength(this RotaryStickComponent self)
    {
        if (self.IsMaxHarvestCount()) return;
        self.harvestLevel++;
        self.Publish(new RotaryUpgradeHarvestEvent { data = self });
        if (self.rotaryStickHarvest.Find(stick => stick.length < LongestArm) is { } arm) arm.length++;
        else self.AddStick(StickType.Harvest);
    }

    public static int GetNowAllHarvestCount(this RotaryStickComponent self) => self.rotaryStickHarvest.Sum(stick => stick.length);

    /// <summary>The ring of beds into which the next piece lengthens a harvest arm.</summary>
    public static int GetNextReach(this RotaryStickComponent self) => self.harvestLevel % LongestArm + 1;

    /// <summary>
    /// The pieces that are sold together, and what they cost and bring. A piece that brings nothing by itself comes with the next one if that does:
    /// nobody has to buy what is useless first. The first arm comes alone.
    /// </summary>
    public static (int Pieces, double Price, double Gain) GetHarvestStep(this RotaryStickComponent self)
    {
        if (self.IsMaxHarvestCount()) return default;
        var (prices, farm, price) = (NumericalCalculationComponent.Instance, self.GetParent<World>(), Config.TbHarvestLevel.Get(self.harvestLevel + 1).Cost);
        double next = prices.GetHarvestGain(farm), further = next > 0 || self.harvestLevel < 1 || self.harvestLevel + 2 > Harvesting.MaxLevel ? 0 : prices.GetHarvestGain(farm, pieces: 2);
        return further > 0 ? (2, price + Config.TbHarvestLevel.Get(self.harvestLevel + 2).Cost, further) : (1, price, next);
    }

    /// <summary>So many harvest arms reach a ring of beds, now or after further purchases.</summary>
    public static int CountHarvestArms(this RotaryStickComponent self, int ring, int ahead)
    {
        var (whole, rest) = Math.DivRem(self.harvestLevel + ahead, LongestArm);
        return rest >= ring ? whole + 1 : whole;
    }

    public static float GetHarvestRotateTime(this RotaryStickComponent self) => Harvesting.HarvestBaseRotateTime;

    /// <summary>All arms at their best, for nothing.</summary>
    public static void LevelUpMax(this RotaryStickComponent self)
    {
        while (!self.IsMaxSprinkleLevel()) self.GainSprinkleLevel();
        while (!self.IsMaxHarvestCount()) self.AddHarvestLength();
        self.GetComponent<RotaryStickComponentView>()?.Refresh();
    }
}
