namespace Varnholt;

sealed class UIProducerResetViewComponent : ViewComponent
{
    [Bind("Panel/Bg/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/DownBarArea/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/DownBarArea/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Lets a line begin anew: its beds go back to level 1 and earn more from then on. The farm does not lead here yet.</summary>
sealed class UIProducerReset : WindowModel<UIProducerResetViewComponent>
{
    public ProductionLine? data;
    /// <summary>How often the line began anew so far.</summary>
    public int reset;
}

[AUIEvent(typeof(UIProducerReset), "UI_ProducerReset")]
sealed class UIProducerResetEventHandler : AUIEventHandler<UIProducerReset>
{
    public override UIWindowType WindowType => UIWindowType.Normal;
    public override bool CoversFarm => true;

    protected override void RegisterUIEvent(UIProducerReset self)
    {
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESGetBtn.AddListener(self.OnGet);
    }

    /// <param name="contextData">The line; without one the first that has grown to its top.</param>
    protected override void Show(UIProducerReset self, Entity? contextData)
    {
        var lines = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>();
        var line = self.data = contextData as ProductionLine ?? lines.AllLines().FirstOrDefault(line => line.canReset)
            ?? lines.GetFirstChild()!;
        self.reset = line.AllPlots().First().GetReset();
        if (Config.TbProducerReset.GetOrDefault(self.reset + 1) is { } next)
            self.View.E_Icon.Sprite = self.View.E_Icon.Stage.Assets.Sprite(next.NextResetIconPath, self);
        bool free = self.reset == 0 && line == lines.GetFirstChild() || !AdComponent.Instance.IsRewardAdEnable();
        self.View.ESGetBtn.SetActive(free);
        self.View.ESAdBtn.SetActive(!free);
    }
}

static class UIProducerResetSystem
{
    internal static void OnGet(this UIProducerReset self)
    {
        AudioHelper.Click();
        self.Reset();
    }

    internal static void OnAd(this UIProducerReset self)
    {
        AudioHelper.Click();
        AdComponent.Instance.GetComponent<AdViewComponent>().ShowRewarded(Config.TbAdEventConfig.ProducerResetReward, self.Reset);
    }

    static void Reset(this UIProducerReset self)
    {
        if (self.data is not { } line) return;
        self.data = null;
        line.canReset = false;
        line.DoReset();
        UIHelper.Hide<UIProducerReset>();
    }
}
