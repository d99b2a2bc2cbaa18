namespace Varnholt;

sealed class ESTrainUpgradeItemViewComponent : ViewComponent
{
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/Best")] public BestMark best;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/MiddleArea/E_Gain")] public Label E_Gain;
    [Bind("Panel/MiddleArea/E_Gain/E_Way")] public Button E_Way;
    [Bind("Panel/MiddleArea/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_FreeBtn")] public ESFreeBtn ESFreeBtn;
    [Bind("Panel/ES_MaxBtn")] public ESMaxBtn ESMaxBtn;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
}

/// <summary>Offers one upgrade of the train.</summary>
sealed class ESTrainUpgradeItem : Widget<ESTrainUpgradeItemViewComponent>
{
    public TrainUpgrade data;
    public BeginnerGuideFingerView? finger;
}

static class ESTrainUpgradeItemSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESTrainUpgradeItem self)
    {
        self.View.ESMoneyBtn.AddRepeatingListener(self.OnMoney, () => Purchase.Of(self.data));
        self.View.ESGemBtn.AddRepeatingListener(self.OnMoney, () => Purchase.Of(self.data));
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESFreeBtn.AddListener(self.OnFree);
    }

    /// <summary>The height of a line of its words.</summary>
    const float Line = 48;

    static string Icon(TrainUpgrade upgrade) => upgrade.Type switch
    {
        ETrainLevelType.Speed => "TrainUpgrade_Icon1",
        ETrainLevelType.WaterTank => "TrainUpgrade_Icon2",
        ETrainLevelType.UnlockSprinkle => upgrade.Train.Sprinklers.list.Count == 0 ? "TrainUpgrade_Icon3" : "TrainUpgrade_Icon4",
        ETrainLevelType.UnlockHarvest => upgrade.Train.Harvesters.list.Count == 0 ? "TrainUpgrade_Icon6" : "TrainUpgrade_Icon7",
        _ => "TrainUpgrade_Icon5",
    };

    /// <summary>What it changes and brings, in words where no number tells it; null if that is nothing yet.</summary>
    static string? Promise(TrainUpgrade upgrade) => upgrade switch
    {
        { Gain: null, IsOpen: true, IsCheaperInLab: true } => L10NHelper.Text("train/cheaper"),
        { IsOpen: false } or { Promise: > 0 } => (upgrade.Gain + (upgrade.IsOpen ? RichTextHelper.Earns(upgrade.Income) : "")).Trim(),
        { Type: ETrainLevelType.UnlockHarvest, Train.Harvesters.list.Count: 0 } => L10NHelper.Text("train/harvests"),
        { Type: ETrainLevelType.UnlockSprinkle, Train.Sprinklers.list.Count: 0 } => "",
        _ => null,
    };

    public static void Refresh(this ESTrainUpgradeItem self)
    {
        bool lacksPower = self.data.Type == ETrainLevelType.Speed && ElectricityHelper.GetComponent(self.DomainScene()).IsShort();
        self.View.E_Desc.Text = lacksPower ? L10NHelper.Text("火车升级界面/火车缺电") : self.data.Name;
        self.View.E_Icon.Sprite = self.View.E_Icon.Stage.Assets.Sprite(Icon(self.data), self);
        string? promise = Promise(self.data);
        self.View.E_Gain.SetActive(promise != "");
        var need = promise == null ? TrackNeeds.Find(self.data) : Need.None;
        self.View.E_Gain.Text = promise ?? need.Words;
        self.View.E_Gain.Wraps = self.data.Progress == null;      // there is room where no bar lies below
        self.View.E_Gain.Node.Box!.SetExtent(self.View.E_Gain.Node.Box.Extent with { Y = self.View.E_Gain.Wraps ? 2 * Line : Line });
        need.LeadFrom(self.View.E_Way);
        bool needless = promise == null && (!need.Together || self.data.Price.type == CurrencyType.Ad);      // nobody watches one for what brings nothing yet
        self.SetNeedless(needless, self.View.E_Gain, self.View.ESMoneyBtn.View.E_MoneyButton, self.View.ESGemBtn.View.E_GemButton, self.View.ESAdBtn.View.E_AdButton);
        self.View.ESProgressBar.SetActive(self.data.Progress != null);
        if (self.data.Progress is { } part)
        {
            self.View.ESProgressBar.SetFillAmount(part, anim: true);
            self.View.ESProgressBar.SetText(self.data.Levels);
        }
        self.View.best.Show(BargainsSystem.IsBest(self.data));
        self.View.ESMaxBtn.SetActive(!self.data.IsOpen);
        if (!self.data.IsOpen) { self.Complete(); return; }
        self.RefreshCurrencyBtn(self.data.Price);
        bool first = self.data.Type == ETrainLevelType.UnlockSprinkle && self.data.Train.WantsFirstCar();
        GuideFinger.Show(self, ref self.finger, first, EBeginnerGuideFingerType.UI, self.View.EG_Guild);
    }

    /// <summary>Nothing more to be had; the row stays where it is until the window closes.</summary>
    static void Complete(this ESTrainUpgradeItem self)
    {
        var view = self.View;
        foreach (var button in (Widget[])[view.ESMoneyBtn, view.ESMoneyGrayBtn, view.ESGemBtn, view.ESGemGrayBtn, view.ESAdBtn, view.ESFreeBtn]) button.SetActive(false);
    }

    static void RefreshCurrencyBtn(this ESTrainUpgradeItem self, CurrencyInfo price)
    {
        var view = self.View;
        var pattern = price.type switch
        {
            CurrencyType.Money => UIButtonGroupPattern.Money,
            CurrencyType.Gem => UIButtonGroupPattern.Gem,
            _ => AdComponent.Instance.IsRewardAdEnable() ? UIButtonGroupPattern.Ad : UIButtonGroupPattern.Free,
        };
        UIButtonGroupHelper.SetGroupPattern(pattern, money: view.ESMoneyBtn, moneyGray: view.ESMoneyGrayBtn, gem: view.ESGemBtn, gemGray: view.ESGemGrayBtn, ad: view.ESAdBtn, free: view.ESFreeBtn);
        if (pattern == UIButtonGroupPattern.Money) UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, self.data.CanPay, price.doubleValue);
        if (pattern == UIButtonGroupPattern.Ad) view.ESAdBtn.SetText(NumericHelper.HasAd() ? "1" : L10NHelper.Text("common/add"));      // a ticket is a price as the others are
        if (pattern == UIButtonGroupPattern.Gem) UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, self.data.CanPay, price.value);
    }

    /// <summary>A held button goes on with levels, but not with further cars.</summary>
    static bool OnMoney(this ESTrainUpgradeItem self)
    {
        if (!self.IsWanted() || !self.data.Buy()) return false;
        AudioHelper.Level();
        UIUtil.Jump(self.View.E_Gain.Node);
        return self.data.Progress != null;
    }

    static void OnAd(this ESTrainUpgradeItem self)
    {
        if (!self.IsWanted()) return;
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.TrainSprinkleUnlockAdReward, Config.TbDesignEventConfig.TrainSprinkleUnlockAd, self.data.Take);
    }

    static void OnFree(this ESTrainUpgradeItem self)
    {
        AudioHelper.Click();
        self.data.Take();
    }
}
