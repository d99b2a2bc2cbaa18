namespace Varnholt;

sealed class ESTrainUpgradeItemViewComponent : ViewComponent
{
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/MiddleArea/E_Gain")] public Label E_Gain;
    [Bind("Panel/MiddleArea/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/ES_FreeBtn")] public ESFreeBtn ESFreeBtn;
    [Bind("Panel/ES_MaxBtn")] public ESMaxBtn ESMaxBtn;
    [Bind("Panel/E_RedDot")] public Image E_RedDot;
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
        self.View.ESMoneyBtn.AddRepeatingListener(self.OnMoney);
        self.View.ESGemBtn.AddListener(() => self.OnMoney());
        self.View.ESAdBtn.AddListener(self.OnAd);
        self.View.ESFreeBtn.AddListener(self.OnFree);
    }

    static (string Text, string Icon) Look(TrainUpgrade upgrade) => upgrade.Type switch
    {
        ETrainLevelType.Speed => (TextKey.火车升级界面火车速度升级描述, PictureKey.TrainUpgrade_Icon1),
        ETrainLevelType.WaterTank => (TextKey.火车升级界面火车水箱升级描述, PictureKey.TrainUpgrade_Icon2),
        ETrainLevelType.UnlockSprinkle =>
            (TextKey.火车升级界面解锁洒水车厢描述,
                upgrade.Train.Sprinklers.list.Count == 0 ? PictureKey.TrainUpgrade_Icon3 : PictureKey.TrainUpgrade_Icon4),
        ETrainLevelType.UnlockHarvest =>
            (TextKey.火车升级界面解锁收割车厢描述,
                upgrade.Train.Harvesters.list.Count == 0 ? PictureKey.TrainUpgrade_Icon6 : PictureKey.TrainUpgrade_Icon7),
        _ => (TextKey.火车升级界面升级洒水车厢描述, PictureKey.TrainUpgrade_Icon5),
    };

    public static void Refresh(this ESTrainUpgradeItem self)
    {
        var (text, icon) = Look(self.data);
        self.View.E_Desc.SetTextByKey(text, self.data.Number);
        self.View.E_Icon.Sprite = self.View.E_Icon.Stage.Assets.Sprite(icon, self);
        Gain.Show(self.View.E_Gain, self.data.IsOpen ? self.data.Gain : 0);
        self.View.E_RedDot.SetActive(self.data.CanPay);
        self.RefreshCurrencyBtn(self.data.Price);
        self.View.ESProgressBar.SetActive(self.data.Progress != null);
        if (self.data.Progress is { } part)
        {
            self.View.ESProgressBar.SetFillAmount(part, anim: true);
            self.View.ESProgressBar.SetText(self.data.Levels);
        }
        bool first = self.data.Type == ETrainLevelType.UnlockSprinkle && self.data.Train.WantsFirstCar();
        GuideFinger.Show(self, ref self.finger, first, EBeginnerGuideFingerType.UI, self.View.EG_Guild);
    }

    [Offers(3)]
    public static void OfferUpgrades(GoldenDot dot)
    {
        var (train, rows) = (dot.GetParent<World>().GetComponent<TrainComponent>(), UIHelper.Visible<UITrainUpgrade>()?.list);
        if (train.GetComponent<TrainComponentView>() is not { redDot.Node.Active: true } view) return;
        foreach (var upgrade in TrainUpgrade.All(train).Where(static upgrade => upgrade.CanPay && upgrade.Price.type == CurrencyType.Money))
            dot.Add(upgrade.Price.doubleValue, upgrade.Gain, view.redDot, rows?.Find(row => row.data == upgrade)?.View.E_RedDot);
    }

    static void RefreshCurrencyBtn(this ESTrainUpgradeItem self, CurrencyInfo price)
    {
        var view = self.View;
        var pattern = price.type switch
        {
            _ when !self.data.IsOpen => UIButtonGroupPattern.Max,
            CurrencyType.Money => UIButtonGroupPattern.Money,
            CurrencyType.Gem => UIButtonGroupPattern.Gem,
            _ => AdComponent.Instance.IsRewardAdEnable() ? UIButtonGroupPattern.Ad : UIButtonGroupPattern.Free,
        };
        UIButtonGroupHelper.SetGroupPattern(pattern, money: view.ESMoneyBtn, moneyGray: view.ESMoneyGrayBtn, gem: view.ESGemBtn,
            gemGray: view.ESGemGrayBtn, ad: view.ESAdBtn, max: view.ESMaxBtn, free: view.ESFreeBtn);
        if (pattern == UIButtonGroupPattern.Money)
            UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, self.data.CanPay, price.doubleValue);
        if (pattern == UIButtonGroupPattern.Gem)
            UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, self.data.CanPay, price.value);
    }

    /// <summary>A held button goes on with levels, but not with further cars.</summary>
    static bool OnMoney(this ESTrainUpgradeItem self)
    {
        if (!self.data.Buy()) return false;
        AudioHelper.Level();
        return self.data.Progress != null;
    }

    static void OnAd(this ESTrainUpgradeItem self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.TrainSprinkleUnlockAdReward, Config.TbDesignEventConfig.TrainSprinkleUnlockAd,
            self.data.Take);
    }

    static void OnFree(this ESTrainUpgradeItem self)
    {
        AudioHelper.Click();
        self.data.Take();
    }
}
