namespace Varnholt;

sealed class UISolarPanelUpgradeViewComponent : ViewComponent
{
    const string Row = "Panel/Content/ES_SolarPanelUpgrade";
    [Bind("Panel/Content/ES_NewSolarPanel")] public ESNewSolarPanel ESNewSolarPanel;
    [Bind(Row + "1")] public ESSolarPanelUpgrade ESSolarPanelUpgrade1;
    [Bind(Row + "2")] public ESSolarPanelUpgrade ESSolarPanelUpgrade2;
    [Bind(Row + "3")] public ESSolarPanelUpgrade ESSolarPanelUpgrade3;
    [Bind(Row + "4")] public ESSolarPanelUpgrade ESSolarPanelUpgrade4;
}

/// <summary>Builds solar panels and raises them, with a row for each level.</summary>
sealed class UISolarPanelUpgrade : WindowModel<UISolarPanelUpgradeViewComponent>;

[AUIEvent(typeof(UISolarPanelUpgrade), "UI_SolarPanelUpgrade")]
sealed class UISolarPanelUpgradeEventHandler : AUIEventHandler<UISolarPanelUpgrade>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void Show(UISolarPanelUpgrade self, Entity? contextData) => self.Refresh();
}

static class UISolarPanelUpgradeSystem
{
    public static void Refresh(this UISolarPanelUpgrade self)
    {
        var (view, level) = (self.View, 0);
        view.ESNewSolarPanel.Refresh();
        foreach (var row in (ESSolarPanelUpgrade[])[view.ESSolarPanelUpgrade1, view.ESSolarPanelUpgrade2, view.ESSolarPanelUpgrade3, view.ESSolarPanelUpgrade4]) row.Refresh(++level);
    }

    [Refresh] public static void GemRefreshEventUISolarPanelUpgradeRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Visible<UISolarPanelUpgrade>()?.Refresh();

    [Event] public static void BargainEventUISolarPanelUpgradeRefresh(EntityScene scene, BargainEvent a) => UIHelper.Visible<UISolarPanelUpgrade>()?.Refresh();

    [Event]
    public static void SolarEnergyComponentLevelUpEventUISolarPanelUpgradeRefresh(EntityScene scene, SolarEnergyComponentLevelUpEvent a)
    {
        UIHelper.Visible<UISolarPanelUpgrade>()?.Refresh();
        MainScreen.Refresh<ESElectricityBtn>();
    }

    [Event]
    public static void ElectricityComponentRefreshUsageValueEventUISolarPanelUpgradeRefresh(EntityScene scene, ElectricityComponentRefreshUsageValueEvent a) =>
        UIHelper.Visible<UISolarPanelUpgrade>()?.Refresh();
}

sealed class ESNewSolarPanelViewComponent : ViewComponent
{
    [Bind("E_Bg/E_State")] public Label E_State;
    [Bind("E_Bg/E_Gain")] public Label E_Gain;
    [Bind("E_Bg/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("E_Bg/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("E_Bg/Best")] public BestMark best;
    /// <summary>Where the price was, once all panels stand.</summary>
    [Bind("E_Bg/E_All")] public Node E_All;
}

/// <summary>Sells the next panel, like the generator its next level: as long as the farm does not need it, only who holds the button pays for it.</summary>
sealed class ESNewSolarPanel : Widget<ESNewSolarPanelViewComponent>;

static class ESNewSolarPanelSystem
{
    static ElectricityComponent Power(this ESNewSolarPanel self) => ElectricityHelper.GetComponent(self.DomainScene());

    [Bound] public static void RegisterUIEvent(this ESNewSolarPanel self) => self.View.ESGemBtn.AddListener(self.OnBuild);

    public static void Refresh(this ESNewSolarPanel self)
    {
        var (view, power, roof) = (self.View, self.Power(), self.Power().Solar);
        bool all = !roof.CanUnlockChild();
        view.E_Gain.SetTextByKey(all ? "solar/all-built" : "solar/new", PowerText.More(power, SolarEnergyComponentSystem.NewPanel.SpawnValue));
        view.E_State.Text = power.FindCheapest() is { Source: GeneratorComponent } offer
            ? L10NHelper.Text("solar/generator", RichTextHelper.GetElectricFormat(offer.Kilowatts), RichTextHelper.Price(offer.Price).Trim()) : all ? PowerText.State(power) : PowerText.Need(power);
        view.best.Show(BargainsSystem.IsBest(roof, 0));
        view.E_All.Active = all;
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, roof.CanUnlockCost(), roof.GetUnlockCurrencyInfo().value);
        if (all) view.ESGemGrayBtn.SetActive(false);
        self.SetNeedless(!all && !roof.Helps(), view.E_State, view.ESGemBtn.View.E_GemButton);
    }

    static void OnBuild(this ESNewSolarPanel self)
    {
        if (!self.IsWanted()) return;
        AudioHelper.Click();
        self.Power().Solar.UnlockChild();
    }
}

sealed class ESSolarPanelUpgradeViewComponent : ViewComponent
{
    [Bind("E_Bg/E_NumBg/E_Num")] public Label E_Num;
    [Bind("E_Bg/E_PowerBg/E_Power")] public Label E_Power;
    /// <summary>What the next level brings, and whether the farm needs it.</summary>
    [Bind("E_Bg/E_State")] public Label E_State;
    [Bind("E_Bg/E_GoldTicketBg")] public Image E_GoldTicketBg;
    [Bind("E_Bg/E_GoldTicketBg/E_GoldenTicketText")] public Label E_GoldenTicketText;
    [Bind("E_Bg/E_HugeFruitBg")] public Image E_HugeFruitBg;
    [Bind("E_Bg/E_HugeFruitBg/E_HugeFruit")] public Image E_HugeFruit;
    [Bind("E_Bg/E_HugeFruitBg/E_HugeFruitText")] public Label E_HugeFruitText;
    [Bind("E_Bg/E_NotEnoughText")] public Label E_NotEnoughText;
    [Bind("E_Bg/E_MaxText")] public Label E_MaxText;
    /// <summary>There is a better level, which nobody has invented yet.</summary>
    [Bind("E_Bg/E_LabText")] public Label E_LabText;
    [Bind("E_Bg/E_AnotherMission")] public Label E_AnotherMission;
    [Bind("E_Bg/E_CollectingText")] public Label E_CollectingText;
    [Bind("E_Bg/E_NoGiantText")] public Label E_NoGiantText;
    [Bind("E_Bg/E_CollectBtn")] public Button E_CollectBtn;
    [Bind("E_Bg/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("E_Bg/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("E_Bg/Best")] public BestMark best;
}

/// <summary>The panels of one level, what the next one costs, and how far that is.</summary>
sealed class ESSolarPanelUpgrade : Widget<ESSolarPanelUpgradeViewComponent> { public int level; }

static class ESSolarPanelUpgradeSystem
{
    static SolarEnergyComponent Roof(this ESSolarPanelUpgrade self) => ElectricityHelper.GetComponent(self.DomainScene()).Solar;

    [Bound]
    public static void RegisterUIEvent(this ESSolarPanelUpgrade self)
    {
        self.View.E_CollectBtn.AddListener(self.OnCollect);
        self.View.ESGemBtn.AddListener(self.OnBuild);
    }

    public static void Refresh(this ESSolarPanelUpgrade self, int level)
    {
        self.level = level;
        var (view, roof, row) = (self.View, self.Roof(), Config.TbSolarEnergyLevel.Get(level));
        self.SetActive(roof.IsUnlock(level));
        int count = roof.GetCount(level), raised = roof.curUpgradeLevel;
        bool top = roof.IsMaxLevel(level), best = row.NextId == 0, collected = raised == level && roof.BigFruitEnough();
        var giant = ProducerHelper.GetGiantCrop(self.DomainScene());
        view.best.Show(BargainsSystem.IsBest(roof, level));
        view.E_Num.Text = $"{count}";
        view.E_Power.Text = $"+{RichTextHelper.GetElectricFormat(row.SpawnValue)}";
        view.E_State.SetActive(!top && count > 0);
        view.E_GoldTicketBg.SetActive(!top && count > 0);
        view.E_HugeFruitBg.SetActive(!top && count > 0);
        view.E_NotEnoughText.SetActive(count == 0);
        view.E_NotEnoughText.SetTextByKey(level > 1 ? "solar/none" : roof.GetCount() > 0 ? "solar/all-better" : "solar/none-built");      // the first level is bought, not reached
        view.E_MaxText.SetActive(best && count > 0);
        view.E_LabText.SetActive(top && !best && count > 0);
        view.E_CollectBtn.SetActive(roof.CanStartLevelUp(level) && giant != null && roof.Helps());
        view.E_CollectingText.SetActive(raised == level && !collected && giant != null);
        view.E_NoGiantText.SetActive(giant == null && (raised == level ? !collected : roof.CanStartLevelUp(level)));
        view.E_AnotherMission.SetActive(!top && count > 0 && raised != 0 && raised != level);
        if (best) return;
        var next = Config.TbSolarEnergyLevel.Get(row.NextId);
        bool can = roof.CanLevelUpCost();
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, collected && can, next.CostValue);
        view.ESGemGrayBtn.SetActive(collected && !can);
        view.E_GoldenTicketText.SetTextByKey("solar/gems", next.CostValue);
        view.E_HugeFruitText.SetTextByKey("solar/giants", raised == level ? TextFormat.TwoVarSplash($"{roof.curBigFruitCount}", $"{next.CostBigFruit}") : $"{next.CostBigFruit}");
        if (giant != null) view.E_HugeFruit.Sprite = view.E_HugeFruit.Stage.Assets.Sprite(giant.BigSpineName, self);
        view.E_State.Text = PowerText.More(roof.GetParent<ElectricityComponent>(), roof.GetRaise(level)) + (roof.Helps() ? "" : "\n" + L10NHelper.Text("power/for-later"));
        self.SetNeedless(collected && !roof.Helps(), view.E_State, view.ESGemBtn.View.E_GemButton);
    }

    static void OnCollect(this ESSolarPanelUpgrade self)
    {
        AudioHelper.Click();
        self.Roof().StartLevelUp(self.level);
    }

    static void OnBuild(this ESSolarPanelUpgrade self)
    {
        if (!self.IsWanted()) return;
        AudioHelper.Click();
        self.Roof().FinishLevelUp();
    }
}
