namespace Varnholt;

sealed class UIBigTankUpgradeViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
}

/// <summary>Makes the water tower better, for gems.</summary>
sealed class UIBigTankUpgrade : WindowModel<UIBigTankUpgradeViewComponent>;

/// <summary>One of the things that can be better about it; the row's place is its type.</summary>
sealed class Scroll_ItemBigTankUpgrade : ScrollItem
{
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/Best")] public BestMark best;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/MiddleArea/E_Gain")] public Label E_Gain;
    [Bind("Panel/MiddleArea/E_Gain/E_Way")] public Button E_Way;
    [Bind("Panel/MiddleArea/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_MaxBtn")] public ESMaxBtn ESMaxBtn;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
    public EBigWaterTankLevelType Type => (EBigWaterTankLevelType)index;
}

[AUIEvent(typeof(UIBigTankUpgrade), "UI_BigTankUpgrade")]
sealed class UIBigTankUpgradeEventHandler : AUIEventHandler<UIBigTankUpgrade>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIBigTankUpgrade self) => self.View.E_ScrollView.SetRows<Scroll_ItemBigTankUpgrade>(self, UIBigTankUpgradeSystem.Register, UIBigTankUpgradeSystem.Load);

    protected override void Show(UIBigTankUpgrade self, Entity? contextData) => self.View.E_ScrollView.Show(Enum.GetValues<EBigWaterTankLevelType>().Length);

    protected override void HideWindow(UIBigTankUpgrade self) => UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
}

static class UIBigTankUpgradeSystem
{
    static readonly (string Text, string Icon)[] looks =
    [
        ("大水箱升级界面/升级洒水量描述", "WaterTankUpgrade_Icon1"),
        ("大水箱升级界面/减少加水间隔描述", "WaterTankUpgrade_Icon2"),
        ("大水箱升级界面/升级总量描述", "WaterTankUpgrade_Icon3"),
    ];

    /// <summary>Whoever is told to buy another level first finds it under the same name.</summary>
    public static string NameOf(EBigWaterTankLevelType type) => looks[(int)type].Text;

    static BigWaterTankComponent Tank(Scroll_ItemBigTankUpgrade row) => BigWaterTankHelper.GetBigWaterTankComponent(row.DomainScene());

    internal static void Register(Scroll_ItemBigTankUpgrade row) => row.ESGemBtn.AddRepeatingListener(row.OnMoney, () => Purchase.Of(Tank(row), row.Type));

    internal static void Load(this Scroll_ItemBigTankUpgrade self)
    {
        var (tank, type, look) = (Tank(self), self.Type, looks[self.index]);
        var cost = tank.GetLevelUpCost(type);
        bool max = tank.IsMaxLevel(type), can = tank.CanPay(type);
        self.E_Desc.Text = L10NHelper.Text(look.Text);
        bool alone = max || tank.GetLevelGain(type) > 0;
        var need = alone ? Need.None : TrackNeeds.FindAtTower(tank.GetParent<World>(), type);
        bool needless = !alone && !need.Together;
        need.LeadFrom(self.E_Way);
        self.E_Gain.Text = !alone ? need.Words : Gain(tank, type, max) + RichTextHelper.Earns(tank.GetLevelGain(type));
        self.SetNeedless(needless, self.E_Gain, self.ESGemBtn.View.E_GemButton);
        self.E_Icon.Sprite = self.E_Icon.Stage.Assets.Sprite(look.Icon, self);
        self.best.Show(BargainsSystem.IsBest(tank, type));
        self.ESGemBtn.SetActive(can && !max);
        self.ESGemGrayBtn.SetActive(!can && !max);
        self.ESGemBtn.SetText(cost.value);
        self.ESGemGrayBtn.SetText(cost.value);
        self.ESMaxBtn.SetActive(max);
        self.ESProgressBar.SetFillAmount(tank.GetLevelProgress(type), anim: true);
        self.ESProgressBar.SetText(TextFormat.TwoVarSplash($"{tank.levels![type]}", $"{tank.maxLevels![type]}"));
    }

    static string Gain(BigWaterTankComponent tank, EBigWaterTankLevelType type, bool top) => type switch
    {
        EBigWaterTankLevelType.AddWaterValue => RichTextHelper.Gain("drop", top, $"{tank.GetAddWaterValue()}", $"{tank.GetAddWaterValue(ahead: 1)}"),
        EBigWaterTankLevelType.ReduceWaterDuration => RichTextHelper.Sooner(top, tank.GetUsualStep(), tank.GetUsualStep(ahead: 1)),
        _ => RichTextHelper.Gain("drop", top, NumberUnitConversion.ToUnit(tank.GetWaterMaxValue()), NumberUnitConversion.ToUnit(tank.GetWaterMaxValue(ahead: 1))),
    };

    /// <summary>A hand shows what is needed and can be paid, until the next press: what brings most for its gems or, where nothing helps by itself, the cheapest.</summary>
    public static void PointAt(this UIBigTankUpgrade self, EBigWaterTankLevelType[] levels)
    {
        var rows = self.Children.Values.OfType<Scroll_ItemBigTankUpgrade>().Where(row => levels.Contains(row.Type) && Tank(row).CanPay(row.Type));
        if (rows.MaxBy(static row => Purchase.Of(Tank(row), row.Type) is var offer ? (offer.Worth, -offer.Price) : default) is { } best) QuestWay.LeadToButton(UIHelper.Get<UIMain>()!.View.ESQuestBar, best.EG_Guild);
    }

    static bool OnMoney(this Scroll_ItemBigTankUpgrade self)
    {
        if (!self.IsWanted() || !Tank(self).LevelUp(self.Type)) return false;
        AudioHelper.Level();
        UIUtil.Jump(self.E_Gain.Node);
        return true;
    }

    [Refresh] public static void GemRefreshEventUIBigTankUpgradeRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Visible<UIBigTankUpgrade>()?.View.E_ScrollView.Refill();
    [Event] public static void BargainEventUIBigTankUpgradeRefresh(EntityScene scene, BargainEvent a) => UIHelper.Visible<UIBigTankUpgrade>()?.View.E_ScrollView.Refill();
}
