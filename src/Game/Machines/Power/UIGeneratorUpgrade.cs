namespace Varnholt;

sealed class UIGeneratorUpgradeViewComponent : ViewComponent
{
    [Bind("Panel")] public Node panel;
    /// <summary>The card's corner that points to the generator.</summary>
    [Bind("Panel/Tip")] public Node tip;
    [Bind("Panel/ES_LevelText")] public ESLevelText ESLevelText;
    [Bind("Panel/ES_ProgressBar_UpGrade")] public ESProgressBar ESProgressBar_UpGrade;
    [Bind("Panel/E_ValueBg/E_PowerText")] public Label E_PowerText;
    /// <summary>What the sun adds, and the way there; nothing before research has come to it.</summary>
    [Bind("Panel/E_ValueBg/E_Sun")] public Button E_Sun;
    [Bind("Panel/E_ValueBg/E_Sun/E_SolarPanelText")] public Label E_SolarPanelText;
    /// <summary>Whether more power would bring anything.</summary>
    [Bind("Panel/E_State")] public Label E_State;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    /// <summary>What the next level adds.</summary>
    [Bind("Panel/E_Gain")] public Label E_Gain;
    [Bind("Panel/Best")] public BestMark best;
    [Bind("Panel/ES_MaxBtn")] public ESMaxBtn ESMaxBtn;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
}

/// <summary>The card on which the generator gets its levels. It stays over the generator until anything else is touched.</summary>
sealed class UIGeneratorUpgrade : WindowModel<UIGeneratorUpgradeViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

[AUIEvent(typeof(UIGeneratorUpgrade), "UI_GeneratorUpgrade")]
sealed class UIGeneratorUpgradeEventHandler : AUIEventHandler<UIGeneratorUpgrade>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UIGeneratorUpgrade self)
    {
        self.View.ESGemBtn.AddRepeatingListener(self.OnLevelUp, () => new(self.Generator(), self.Generator().GetLevelUpCost(), gain: 0));
        self.View.E_Sun.AddListener(() =>
        {
            AudioHelper.Click();
            UIHelper.Hide<UIGeneratorUpgrade>();
            self.Generator().GetParent<ElectricityComponent>().Solar.LeadTo();
        });
    }

    protected override void Show(UIGeneratorUpgrade self, Entity? contextData)
    {
        self.Refresh();
        self.Follow();
    }
}

static class UIGeneratorUpgradeSystem
{
    /// <summary>What the card leaves free at the sides of the screen, and the tip at those of the card.</summary>
    const float Edge = 20, Corner = 60;

    internal static GeneratorComponent Generator(this UIGeneratorUpgrade self) => ElectricityHelper.GetComponent(self.DomainScene()).Generator;

    public static void Refresh(this UIGeneratorUpgrade self)
    {
        var (view, generator) = (self.View, self.Generator());
        bool top = !generator.CanLevelUp();
        var power = generator.GetParent<ElectricityComponent>();
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, generator.CanLevelUpCost(), generator.GetLevelUpCost().value);
        if (top) view.ESGemGrayBtn.SetActive(false);
        view.ESMaxBtn.SetActive(top);
        view.E_PowerText.Text = RichTextHelper.GetElectricFormat(generator.GetSpawnValue());
        view.E_SolarPanelText.Text = power.Solar.GetCount() == 0 ? L10NHelper.Text("solar/build") : RichTextHelper.GetElectricFormat(power.Solar.GetSpawnValue());
        view.E_Sun.SetActive(power.Solar.IsUnlock(1));
        view.E_State.Text = top ? PowerText.State(power) : PowerText.Need(power);
        self.SetNeedless(!top && power.GetDelay() == 0, view.E_State, view.ESGemBtn.View.E_GemButton);
        view.best.Show(BargainsSystem.IsBest(generator));
        view.E_Gain.SetActive(!top);
        view.E_Gain.Text = PowerText.More(power, Config.TbElectricityConfig.GeneratorPreLevelValue);
        view.ESLevelText.SetText(generator.levelComponent.level);
        view.ESProgressBar_UpGrade.SetFillAmount(generator.levelComponent.level / (float)generator.levelComponent.maxLevel, anim: true);
        bool hint = power.IsShort() && generator.CanLevelUpCost() && !self.HasReached(GameStatsType.HasLevelUpGenerator);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guild);
    }

    internal static bool OnLevelUp(this UIGeneratorUpgrade self)
    {
        if (!self.IsWanted()) return false;
        AudioHelper.Level();
        self.Reach(GameStatsType.HasLevelUpGenerator);
        return self.Generator().LevelUp();
    }

    [Refresh] public static void GemRefreshEventRefreshUISolarEnergy(EntityScene scene, GemRefreshEvent a) => UIHelper.Visible<UIGeneratorUpgrade>()?.Refresh();
    [Event] public static void BargainEventUIGeneratorRefresh(EntityScene scene, BargainEvent a) => UIHelper.Visible<UIGeneratorUpgrade>()?.Refresh();
    [Event] public static void ElectricityComponentRefreshUsageValueEventUIGeneratorRefresh(EntityScene scene, ElectricityComponentRefreshUsageValueEvent a) => UIHelper.Visible<UIGeneratorUpgrade>()?.Refresh();

    [Event]
    public static void GeneratorLevelUpEventUISolarEnergyRefresh(EntityScene scene, GeneratorLevelUpEvent a)
    {
        if (UIHelper.Visible<UIGeneratorUpgrade>() is not { } card) return;
        card.Refresh();
        UIUtil.Jump(card.View.ESLevelText.View.uiTransform);
        UIUtil.Jump(card.View.E_PowerText.Node);
    }

    // ---------- its place

    [LateUpdate]
    public static void UIGeneratorUpgradeLateUpdateSystem(UIGeneratorUpgrade self)
    {
        if (self.View is { panel.Shown: true }) self.Follow();
    }

    /// <summary>Over the generator, wherever that is in the window; at its sides the card gives way, and only its tip goes on.</summary>
    internal static void Follow(this UIGeneratorUpgrade self)
    {
        if (self.Generator().GetComponent<GeneratorComponentView>() is not { } generator) return;
        var view = Global.Instance.Stage.View;
        var at = view.FarmToCanvas(generator.upgradeTransform.WorldPosition);
        float half = self.View.panel.Box!.Size.X / 2, room = Math.Max(0, view.CanvasSize.X / 2 - Edge - half), x = Math.Clamp(at.X, -room, room);
        self.View.panel.WorldPosition = new(x, at.Y);
        self.View.tip.Position = new(Math.Clamp(at.X - x, Corner - half, half - Corner), self.View.tip.Position.Y);
    }

    /// <summary>Whoever touches anything else wants to see that. The generator's own button closes the card as it opens it.</summary>
    [Event]
    public static void TouchFingerUpEventUIGeneratorRefresh(EntityScene scene, TouchFingerUpEvent a)
    {
        if (UIHelper.Visible<UIGeneratorUpgrade>() is not { } card) return;
        var touched = Global.Instance.Stage.Pointer.NodeAt(a.screenPosition);
        if (touched?.IsIn(card.View.panel) == true || touched == card.Generator().GetComponent<GeneratorComponentView>()?.upgradeBtn.Node) return;
        UIHelper.Hide<UIGeneratorUpgrade>();
    }
}
