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

    [Gate(11)]
    public static void RotaryStickComponentFeatureActivate(FeatureOffer offer) =>
        offer.World.GetComponent<RotaryStickComponent>().Activate(offer.Line, offer.Level);

    /// <summary>Opens at most one of the two harvest features with each call.</summary>
    public static void Activate(this RotaryStickComponent self, int lineId, int level)
    {
        if (self.harvestFeature.Activate(lineId, level) || self.harvestAddFeature.Activate(lineId, level))
            self.Publish(new RotaryStickComponentActiveEvent { data = self });
    }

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

    /// <summary>Its present level does.</summary>
    public static bool BringsArm(this RotaryStickComponent self) => self.sprinkleLevel % LevelsPerArm == 0;

    static void GainSprinkleLevel(this RotaryStickComponent self)
    {
        self.sprinkleLevel++;
        self.Publish(new RotaryUpgradeSprinkleEvent { data = self });
        if (!self.BringsArm()) return;
        self.Publish(new RotaryStickStarEvent { data = self });
        self.AddStick(StickType.Sprinkle);
    }

    /// <summary>What a plot gets from one pass of an arm.</summary>
    public static int GetWaterCount(this RotaryStickComponent self, int addLevel = 0)
    {
        var world = self.GetParent<World>();
        int water = Sprinkling.SprinkleWaterBase + Sprinkling.AddWaterCountLevel * (self.sprinkleLevel + addLevel)
            + (int)FarmBonus.Research(world, ResearchItemType.RotarySprinkleWaterCountAdd, 0);
        return (int)(FarmBonus.DoubleWater(world) * water);
    }

    public static int GetNextWaterCount(this RotaryStickComponent self) => self.GetWaterCount(1);

    public static float GetSprinkleRotateTime(this RotaryStickComponent self)
    {
        float time = Sprinkling.SprinkleTimeBase
            - FarmBonus.Research(self.GetParent<World>(), ResearchItemType.RotarySprinkleRotateTimeReduce, 0);
        return Math.Max(FastestTurn, time / FarmBonus.SprinklerSpeed(self.DomainScene()));
    }

    /// <summary>Water per second over each plot; a sprinkler without arms counts as if it had one.</summary>
    public static float GetValuePreSecond(this RotaryStickComponent self) =>
        self.GetWaterCount() / self.GetSprinkleRotateTime() * Math.Max(1, FarmBonus.Arms(self.GetParent<World>(), self.rotaryStickSprinkle.Count));

    // ---------- levels for advertisements

    static void StartCooldown(this RotaryStickComponent self)
    {
        self.upgradeAdRepeatedRestTimer.AddRestTimeAndCheckStart(TimerInvokeType.SprinkleUpgradeAd,
            (long)(Sprinkling.UpgradeAdCoolDown * 1000), self);
        self.Publish(new UpgradeAdStartCoolDown { data = self });
    }

    public static bool IsEnableUpgradeAd(this RotaryStickComponent self) =>
        self.sprinkleLevel >= Sprinkling.UpgradeAdUnlockLevel && !self.upgradeAdRepeatedRestTimer.hasTimer;

    // ---------- harvest

    public static int GetMaxHarvestLevel(this RotaryStickComponent self) => Harvesting.MaxLevel;
    public static bool IsMaxHarvestCount(this RotaryStickComponent self) => self.harvestLevel >= Harvesting.MaxLevel;
    /// <summary>No arm gets longer than there are rings of beds.</summary>
    public static bool CanAddHarvestLength(this RotaryStickComponent self) =>
        self.harvestFeature.active && (self.harvestLevel < 1 || self.harvestAddFeature.active)
        && self.harvestLevel % LongestArm < self.GetParent<World>().GetComponent<ProductionLineComponent>().nowUnlockLaps;

    /// <summary>In the player's words, what the next piece waits for.</summary>
    public static string GetHarvestOpener(this RotaryStickComponent self)
    {
        if (self.harvestLevel < 1) return self.harvestFeature.GetOpener();
        if (!self.harvestAddFeature.active) return self.harvestAddFeature.GetOpener();
        return WrapFeatureComponentSystem.GetOpener(Config.TbProductionLineConfig.ThirdLapId, Config.TbProductionLineConfig.ThirdLapLevel);
    }

    public static double GetCostAddHarvestLevel(this RotaryStickComponent self) =>
        self.IsMaxHarvestCount() ? 0 : Config.TbHarvestLevel.Get(self.harvestLevel + 1).Cost;

    public static bool CanCostAddHarvestLevel(this RotaryStickComponent self) =>
        !self.IsMaxHarvestCount() && self.CanAddHarvestLength()
        && NumericHelper.CanCurrencyCost(CurrencyInfo.Money(self.GetCostAddHarvestLevel()));

    /// <summary>Buys a piece with money.</summary>
    public static bool AddHarvestLevel(this RotaryStickComponent self)
    {
        if (!self.CanCostAddHarvestLevel() || !NumericHelper.CostCurrency(CurrencyInfo.Money(self.GetCostAddHarvestLevel()))) return false;
        self.AddHarvestLength();
        return true;
    }

    /// <summary>A piece for an advertisement. The next one, or the sprinkler's next level, has to wait.</summary>
    public static void AddHarvestLengthByAd(this RotaryStickComponent self)
    {
        self.StartCooldown();
        self.AddHarvestLength();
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

    public static float GetHarvestRotateTime(this RotaryStickComponent self) => Harvesting.HarvestBaseRotateTime;

    /// <summary>All arms at their best, for nothing.</summary>
    public static void LevelUpMax(this RotaryStickComponent self)
    {
        while (!self.IsMaxSprinkleLevel()) self.GainSprinkleLevel();
        while (!self.IsMaxHarvestCount()) self.AddHarvestLength();
        self.GetComponent<RotaryStickComponentView>()?.Refresh();
    }
}
