namespace Varnholt;

sealed class UIGeneratorUpgradeViewComponent : ViewComponent
{
    [Bind("Panel")] public Node panel;
    /// <summary>The card's corner that points to the generator.</summary>
    [Bind("Panel/Tip")] public Node tip;
    [Bind("Panel/ES_LevelText")] public ESLevelText ESLevelText;
    [Bind("Panel/ES_ProgressBar_UpGrade")] public ESProgressBar ESProgressBar_UpGrade;
    [Bind("Panel/E_ValueBg/E_PowerText")] public Label E_PowerText;
    [Bind("Panel/E_ValueBg/E_SolarPanelText")] public Label E_SolarPanelText;
    [Bind("Panel/E_ValueBg/E_Load")] public Label E_Load;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_MaxBtn")] public ESMaxBtn ESMaxBtn;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
}

/// <summary>The card on which the generator gets its levels. It stays over the generator until the farm is touched.</summary>
sealed class UIGeneratorUpgrade : WindowModel<UIGeneratorUpgradeViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

[AUIEvent(typeof(UIGeneratorUpgrade), "UI_GeneratorUpgrade")]
sealed class UIGeneratorUpgradeEventHandler : AUIEventHandler<UIGeneratorUpgrade>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UIGeneratorUpgrade self) => self.View.ESGemBtn.AddRepeatingListener(self.OnLevelUp);

    protected override void Show(UIGeneratorUpgrade self, Entity? contextData)
    {
        self.DomainScene().UpgradePanel()?.Hide();
        ElectricityHelper.RefreshUseValue(self.DomainScene());      // draws the card, too
        self.Follow();
    }
}

static class UIGeneratorUpgradeSystem
{
    /// <summary>What the card leaves free at the sides of the screen, and the tip at those of the card.</summary>
    const float Edge = 20, Corner = 60;

    static GeneratorComponent Generator(this UIGeneratorUpgrade self) => ElectricityHelper.GetComponent(self.DomainScene()).Generator;

    public static void Refresh(this UIGeneratorUpgrade self)
    {
        var (view, generator) = (self.View, self.Generator());
        bool top = !generator.CanLevelUp();
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, generator.CanLevelUpCost(), generator.GetLevelUpCost().value);
        if (top) view.ESGemGrayBtn.SetActive(false);
        view.ESMaxBtn.SetActive(top);
        view.E_PowerText.Text = RichTextHelper.GetElectricFormat(generator.GetSpawnValue());
        view.E_SolarPanelText.Text = RichTextHelper.GetElectricFormat(generator.GetParent<ElectricityComponent>().Solar.GetSpawnValue());
        view.E_Load.Text = PowerText.Load(generator.GetParent<ElectricityComponent>());
        view.ESLevelText.SetText(generator.levelComponent.level);
        view.ESProgressBar_UpGrade.SetFillAmount(generator.levelComponent.level / (float)generator.levelComponent.maxLevel, anim: true);
        bool hint = generator.CanLevelUpCost() && !self.HasReached(GameStatsType.HasLevelUpGenerator);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guild);
    }

    internal static bool OnLevelUp(this UIGeneratorUpgrade self)
    {
        self.Reach(GameStatsType.HasLevelUpGenerator);
        if (!self.Generator().LevelUp()) return false;
        AudioHelper.Level();
        return true;
    }

    [Refresh]
    public static void GemRefreshEventRefreshUISolarEnergy(EntityScene scene, GemRefreshEvent a) =>
        UIHelper.Visible<UIGeneratorUpgrade>()?.Refresh();

    [Event]
    public static void ElectricityComponentRefreshUsageValueEventUIGeneratorUpgradeRefresh(
        EntityScene scene, ElectricityComponentRefreshUsageValueEvent a) =>
        UIHelper.Visible<UIGeneratorUpgrade>()?.Refresh();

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
        float half = self.View.panel.Box!.Size.X / 2, room = Math.Max(0, view.CanvasSize.X / 2 - Edge - half),
            x = Math.Clamp(at.X, -room, room);
        self.View.panel.WorldPosition = new(x, at.Y);
        self.View.tip.Position = new(Math.Clamp(at.X - x, Corner - half, half - Corner), self.View.tip.Position.Y);
    }

    /// <summary>Whoever touches the farm wants to see it. The generator's own button closes the card as it opens it.</summary>
    [Event(1)]
    public static void TouchFingerUpEventUIGeneratorRefresh(EntityScene scene, TouchFingerUpEvent a)
    {
        if (UIHelper.Visible<UIGeneratorUpgrade>() is not { } card) return;
        var touched = Global.Instance.Stage.Pointer.NodeAt(a.screenPosition);
        if (touched?.GetAbove<Canvas>() is { OnScreen: true }
            || touched == card.Generator().GetComponent<GeneratorComponentView>()?.upgradeBtn.Node) return;
        UIHelper.Hide<UIGeneratorUpgrade>();
    }
}
