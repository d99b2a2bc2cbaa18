namespace Varnholt;

/// <summary>The hub of the farm: the bucket, the arms that turn round it, and the harvester that the player drags.</summary>
sealed class RotaryStickComponentView : Entity, IAwake
{
    public RotaryStickComponent data;
    public Node templateTransform;
    [Bind("3DCanvas/解锁按钮")] public Node unlockBtnTransform;
    [Bind("3DCanvas/解锁按钮")] public Button unlockBtn;
    [Bind("3DCanvas/解锁按钮/新手引导位置")] public Node unlockGuild;
    /// <summary>The bucket, which is its own upgrade button.</summary>
    [Bind("水桶")] public Node upgradeBtnTransform;
    [Bind("水桶/3DCanvas/升级按钮")] public Button upgradeBtn;
    [Bind("水桶/3DCanvas/升级按钮/新手引导位置")] public Node upgradeGuild;
    /// <summary>Tells that a level can be paid.</summary>
    [Bind("3DCanvas/E_RedDot")] public Node upgradeIcon;
    /// <summary>Tells that the present quest wants a harvest arm, and leads to them.</summary>
    [Bind("3DCanvas/切割升级引导")] public Button upgradeHarvestIcon;
    public BeginnerGuideFingerView? beginnerGuideFingerViewUnlock, beginnerGuideFingerViewUpgrade;
    /// <summary>The one that the player drags.</summary>
    [Bind("手动收割")] public Node harvester;
    /// <summary>Where workers fill their cans, a place for each.</summary>
    [Bind("水桶/接水位置")] public Node waterPlaces;
}

static class RotaryStickComponentViewSystem
{
    /// <summary>Seconds in which no arm gets past a bed. While the window is hidden frames are longer.</summary>
    const float LongestStep = .035f;

    /// <summary>
    /// Turns the arms by the time that a turn takes right now, so research and gifts count at once. Arms of a kind keep
    /// their distance, for they all turn alike.
    /// </summary>
    [Update]
    public static void RotaryStickComponentViewUpdateSystem(RotaryStickComponentView self)
    {
        if (self.data == null) return;
        float seconds = TimeScaleComponent.Instance.deltaTime;
        int steps = Math.Max(1, (int)MathF.Ceiling(seconds / LongestStep));
        float turn = -360 * seconds / steps;
        for (int step = 1; step <= steps; step++)
        {
            Turn(self.data.rotaryStickSprinkle, turn / self.data.GetSprinkleRotateTime());
            if (self.data.rotaryStickHarvest.Count > 0) Turn(self.data.rotaryStickHarvest, turn / self.data.GetHarvestRotateTime());
            if (step < steps) self.templateTransform.Stage.Physics.TellContacts();
        }
    }

    static void Turn(List<RotaryStick> arms, float degrees)
    {
        foreach (var arm in arms) arm.GetComponent<RotaryStickView>()?.Turn(degrees);
    }

    // ---------- binding

    [Load]
    public static async Task Load(this RotaryStickComponentView self, Node area)
    {
        self.data = self.GetParent<RotaryStickComponent>();
        self.templateTransform = area;
        self.unlockBtn.AddListener(self.OnUnlock);
        self.upgradeBtn.AddListener(self.OpenUpgradePanel);
        self.upgradeHarvestIcon.AddListener(self.OpenHarvestArms);
        foreach (var arms in (List<RotaryStick>[])[self.data.rotaryStickSprinkle, self.data.rotaryStickHarvest])
            for (int i = 0; i < arms.Count; i++) await self.AddStickView(arms[i], i + 1);
        await self.LoadManualHarvest();
        self.ResetPosition(StickType.Sprinkle);
        self.ResetPosition(StickType.Harvest);
        self.Refresh();
    }

    static async Task LoadManualHarvest(this RotaryStickComponentView self)
    {
        var harvester = self.data.manualRotaryStick ?? self.data.AddStick(StickType.ManualHarvest);
        // a new one has got it by its event
        if (harvester.GetComponent<RotaryStickView>() == null) await self.AddStickView(harvester, 0);
        await Views.Add<ManualFollowViewComponent>(self.data, self.templateTransform);
        self.RefreshManualHarvest();
    }

    /// <param name="index">Counts the arms of its kind from 1.</param>
    public static Task AddStickView(this RotaryStickComponentView self, RotaryStick stick, int index) =>
        Views.Add<RotaryStickView>(stick, stick.stickType switch
    {
        StickType.Sprinkle => self.Arm($"洒水管{index}", TemplateKey.FarmWaterArm),
        StickType.Harvest => self.Arm($"收割管{index}", TemplateKey.FarmBladeArm),
        _ => self.harvester,
    });

    /// <summary>One that was lent for a while is hidden since, and is used again.</summary>
    static Node Arm(this RotaryStickComponentView self, string name, string template)
    {
        var hub = self.templateTransform;
        if (hub.Find(name) is { } used) return used;
        var made = AssetManagementHelper.Instantiate(self, template, hub);
        made.Name = name;
        return made;
    }

    /// <summary>Spreads the arms of a kind evenly.</summary>
    public static void ResetPosition(this RotaryStickComponentView self, StickType type)
    {
        if (type == StickType.ManualHarvest) return;
        var arms = type == StickType.Sprinkle ? self.data.rotaryStickSprinkle : self.data.rotaryStickHarvest;
        for (int i = 0; i < arms.Count; i++)
            arms[i].GetComponent<RotaryStickView>().templateObjTransform.Rotation = i * (-360f / arms.Count);
    }

    // ---------- showing

    public static void Refresh(this RotaryStickComponentView self)
    {
        self.unlockBtnTransform.Active = !self.data.isUnlock;
        self.upgradeBtnTransform.Active = self.data.isUnlock;
        self.RefreshGuideRotaryUnlock();
        self.RefreshAllRotaryStickLength();
        self.RefreshLevelRedDot();
    }

    public static void RefreshAllRotaryStickLength(this RotaryStickComponentView self)
    {
        foreach (var arm in self.data.rotaryStickHarvest) arm.GetComponent<RotaryStickView>().RefreshLength();
        foreach (var arm in self.data.rotaryStickSprinkle) arm.GetComponent<RotaryStickView>().RefreshLength();
    }

    /// <summary>Also called whenever the money changes.</summary>
    public static void RefreshLevelRedDot(this RotaryStickComponentView self)
    {
        self.upgradeIcon.Active = self.data.isUnlock && (self.data.CanCostAddSprinkleLevel() || self.data.CanCostAddHarvestLevel());
        self.upgradeHarvestIcon.Node.Active = QuestHelper.AsksFor(self.DomainScene(), QuestType.UpgradeHarvest);
        self.RefreshGuideRotaryUpgrade();
        if (UIHelper.Get<UIRotaryStickUpgrade>() is { data: not null } window) window.Refresh();
    }

    /// <summary>The harvester lies ready once there is something to harvest.</summary>
    public static void RefreshManualHarvest(this RotaryStickComponentView self) =>
        self.data.manualRotaryStick!.GetComponent<RotaryStickView>().templateObjTransform
            .SetActive(self.HasReached(GameStatsType.HasGenFirstPlant));

    [Offers(12)]
    public static void OfferSprinklerLevel(GoldenDot dot)
    {
        var hub = dot.GetParent<World>().GetComponent<RotaryStickComponent>();
        if (hub.CanCostAddSprinkleLevel())
            dot.Add(hub.GetCostAddSprinkleLevel(), Gain.Of(hub), hub.GetComponent<RotaryStickComponentView>()?.upgradeIcon.Get<Image>());
    }

    // ---------- fingers of the first minutes

    static void RefreshGuideRotaryUnlock(this RotaryStickComponentView self) =>
        GuideFinger.Show(self, ref self.beginnerGuideFingerViewUnlock, !self.data.isUnlock, EBeginnerGuideFingerType.UI3D,
            self.unlockGuild);

    /// <summary>To its first level, as soon as that can be paid.</summary>
    static void RefreshGuideRotaryUpgrade(this RotaryStickComponentView self) =>
        GuideFinger.Show(self, ref self.beginnerGuideFingerViewUpgrade,
        self.data.isUnlock && !self.HasReached(GameStatsType.HasOpenSprikler) && self.data.CanCostAddSprinkleLevel(),
        EBeginnerGuideFingerType.UI3D, self.upgradeGuild);

    // ---------- buttons

    public static void OnUnlock(this RotaryStickComponentView self)
    {
        AudioHelper.Click();
        self.data.Unlock();
        self.Refresh();
        self.Reach(GameStatsType.HasUnlockSprinkle);
    }

    public static void OpenUpgradePanel(this RotaryStickComponentView self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasOpenSprikler);
        self.RefreshGuideRotaryUpgrade();
        UIHelper.Show<UIRotaryStickUpgrade>(self.data);
    }

    static void OpenHarvestArms(this RotaryStickComponentView self)
    {
        self.OpenUpgradePanel();
        UIHelper.Get<UIRotaryStickUpgrade>()!.ShowPage(harvester: true);
    }
}
