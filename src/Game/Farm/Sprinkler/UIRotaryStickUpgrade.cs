namespace Varnholt;

sealed class UIRotaryStickUpgradeViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/ES_Sprikler")] public ESSprikler ESSprikler;
    [Bind("Panel/ES_Harvester")] public ESHarvester ESHarvester;
    [Bind("Panel/E_SpriklerTitle")] public Button E_SpriklerTitle;
    [Bind("Panel/E_SpriklerTitle/E_SpriklerActive")] public Image E_SpriklerActive;
    [Bind("Panel/E_HarvesterTitle")] public Button E_HarvesterTitle;
    [Bind("Panel/E_HarvesterTitle/E_HarvesterActive")] public Image E_HarvesterActive;
    [Bind("Panel/E_HarvesterTitle/E_RedDot")] public Image E_RedDot;
}
/// <summary>The levels of the sprinkler, and on a second page those of its harvest arms.</summary>
sealed class UIRotaryStickUpgrade : WindowModel<UIRotaryStickUpgradeViewComponent> { public RotaryStickComponent data; }

[AUIEvent(typeof(UIRotaryStickUpgrade), "UI_RotaryStickUpgrade")]
sealed class UIRotaryStickUpgradeEventHandle : AUIEventHandler<UIRotaryStickUpgrade>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIRotaryStickUpgrade self)
    {
        self.View.ESCloseBtn.View.E_CloseButton.AddListener(self.OnClose);
        self.View.E_SpriklerTitle.AddListener(() => self.ShowPage(harvester: false));
        self.View.E_HarvesterTitle.AddListener(() => self.ShowPage(harvester: true));
    }

    protected override void Show(UIRotaryStickUpgrade self, Entity? contextData) => self.ShowWindow(contextData);
}

static class UIRotaryStickUpgradeSystem
{
    /// <summary>Of the tabs, in the panel; the one in front stands higher.</summary>
    const float Low = 400, High = 425;

    public static void ShowWindow(this UIRotaryStickUpgrade self, Entity? contextData)
    {
        self.data = contextData as RotaryStickComponent ?? self.data
            ?? WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>();
        self.View.ESSprikler.ShowWindow(self.data);
        self.View.ESHarvester.ShowWindow(self.data);
        self.Refresh();
        self.ShowPage(harvester: false);
    }

    /// <summary>The hub calls this with every change, also of the money.</summary>
    public static void Refresh(this UIRotaryStickUpgrade self)
    {
        self.View.E_RedDot.SetActive(self.data.CanCostAddHarvestLevel());
        self.View.ESSprikler.Refresh();
        self.View.ESHarvester.Refresh();
    }

    internal static void ShowPage(this UIRotaryStickUpgrade self, bool harvester)
    {
        self.View.ESSprikler.SetActive(!harvester);
        self.View.E_SpriklerActive.SetActive(!harvester);
        self.View.ESHarvester.SetActive(harvester);
        self.View.E_HarvesterActive.SetActive(harvester);
        Lift(self.View.E_SpriklerTitle, !harvester);
        Lift(self.View.E_HarvesterTitle, harvester);
    }

    static void Lift(Button tab, bool front) => tab.Node.Position = new(tab.Node.Position.X, front ? High : Low);

    internal static void OnClose(this UIRotaryStickUpgrade self)
    {
        if (!self.data.CanCostAddSprinkleLevel()) self.Reach(GameStatsType.HasUpgradeSprinkleMoneyNotEnough);
    }
}
