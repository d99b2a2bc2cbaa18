namespace Varnholt;

sealed class UIResearchViewComponent : ViewComponent
{
    [Bind("Panel/E_LoopVerticalScrollView")] public ListView E_LoopVerticalScrollView;
    [Bind("Panel/ES_ResearchItemAdditionOption")] public ESResearchItemAdditionOption ESResearchItemAdditionOption;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
}

/// <summary>The shelf with what can be researched now.</summary>
sealed class UIResearch : WindowModel<UIResearchViewComponent>
{
    public bool isShow;
    public ResearchPageType currentPageType = ResearchPageType.One;
    /// <summary>What the rows show, from above.</summary>
    public readonly List<ResearchItem> rows = [];
    /// <summary>What they do and bring, as it was said last: what was bought goes on telling it.</summary>
    public readonly Dictionary<ResearchItem, (string What, string Gain)> told = [];
    /// <summary>Seconds in which the ticks of what was bought are still looked at.</summary>
    public float admired;
    /// <summary>Those that the rows have reckoned with, in the purse and in the cart.</summary>
    public double coins;
}

sealed class Scroll_ItemResearchInfo : ScrollItem
{
    [Bind("Panel/E_IconBg")] public Image E_IconBg;
    [Bind("Panel/E_ResearchIcon")] public Image E_ResearchIcon;
    [Bind("Panel/MiddleArea/E_ResearchName")] public Label E_ResearchName;
    [Bind("Panel/MiddleArea/E_ResearchDesc")] public Label E_ResearchDesc;
    [Bind("Panel/MiddleArea/Worth/E_Gain")] public Label E_Gain;
    [Bind("Panel/E_Steps")] public Label E_Steps;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    /// <summary>How long the farm saves for it, or where the coins are.</summary>
    [Bind("Panel/ES_MoneyGrayBtn/E_MoneyGrayButton/E_GetText")] public Label E_Wait;
    /// <summary>When the price has come back: the best measure of an idea, whether there are coins for it or not.</summary>
    [Bind("Panel/E_Back")] public Label E_Back;
    [Bind("Panel/E_Tick")] public Image E_Tick;
    [Bind("Panel/Best")] public BestMark best;
    public ResearchItem? research;
}

[AUIEvent(typeof(UIResearch), "UI_Research")]
sealed class UIResearchEventHandler : AUIEventHandler<UIResearch>
{
    protected override void RegisterUIEvent(UIResearch self) =>
        self.View.E_LoopVerticalScrollView.SetRows<Scroll_ItemResearchInfo>(self, row => row.ESMoneyBtn.AddListener(row.OnMoney), row => row.Refresh(self.rows[row.index]));

    protected override void Show(UIResearch self, Entity? contextData)
    {
        self.isShow = true;
        self.View.ESResearchItemAdditionOption.offered = CurrencyInfo.OfIncome(Config.TbResearchConfig.ResearchAdMul);
        self.admired = 0;
        self.Fill();
        self.View.E_LoopVerticalScrollView.Show(self.rows.Count);
    }

    protected override void HideWindow(UIResearch self)
    {
        self.isShow = false;
        UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
    }
}

static class UIResearchSystem
{
    public static ResearchPage GetCurrentPage(this UIResearch self) => ResearchHelper.GetComponent(self.DomainScene()).GetPage(self.currentPageType)!;

    public static void RefreshItems(this UIResearch self)
    {
        if (!self.isShow) return;
        self.View.E_LoopVerticalScrollView.Refill(self.rows.Count);
        self.View.ESResearchItemAdditionOption.Refresh(self.rows.Where(static row => !row.IsMax()).MinBy(static row => row.DocData.Cost));
    }

    internal static void Fill(this UIResearch self)
    {
        var page = self.GetCurrentPage();
        page.PopulateToUpgradeList();      // the farm has grown since
        self.rows.Clear();
        self.rows.AddRange(page.Offer().InOrder());
        page.See(self.rows);
        self.RefreshItems();
    }

    const float Admiring = 1;

    internal static void Admire(this UIResearch self) => self.admired = Admiring;

    /// <summary>What was bought shows its tick for a moment. Then the next step for the same thing takes its place; without one the tick stays. All else that is new comes below, but what bears the mark: out of sight nobody would find it, so that it comes in the place of a tick, or of a step that is no bargain yet.</summary>
    [Update]
    public static void UIResearchUpdateSystem(UIResearch self)
    {
        if (!self.isShow) return;
        if (BargainsSystem.GetCoins(self.DomainScene()) is var coins && coins != self.coins)
        {
            self.coins = coins;
            foreach (var child in self.Children.Values) if (child is Scroll_ItemResearchInfo { uiTransform.Active: true } row) row.RefreshWait();      // the cart goes on selling
        }
        if (self.admired <= 0 || Global.Instance.Stage.Pointer.Fingers.Count > 0) return;
        self.admired -= TimeScaleComponent.Instance.deltaTime;
        if (self.admired <= 0) self.Renew();
    }

    static void Renew(this UIResearch self)
    {
        var page = self.GetCurrentPage();
        for (int i = 0; i < self.rows.Count; i++)
        {
            var bought = self.rows[i];
            if (!bought.IsMax()) continue;
            var next = page.NextAfter(bought);
            if (self.rows.Count >= ResearchShelf.Places && !page.Offer().Contains(next!) && page.Offer().Find(BargainsSystem.IsBest) is { } best && !self.rows.Any(best.IsStepOf)) next = best;
            if (next != null) self.rows[i] = next;
            else if (!bought.Steps().All(ResearchItemSystem.IsMax)) self.told[bought] = (L10NHelper.Text("research/more"), self.told.GetValueOrDefault(bought).Gain);      // the row leaves with the window
        }
        self.rows.AddRange(page.Offer().Where(idea => !self.rows.Any(idea.IsStepOf)).ToList().InOrder());      // one row for each thing
        page.See(self.rows);
        self.RefreshItems();
    }

    [Refresh] public static void GemRefreshEventUIResearchRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Get<UIResearch>()?.RefreshItems();
    [Refresh] public static void MoneyRefreshEventUIResearchRefresh(EntityScene scene, MoneyRefreshEvent a) => UIHelper.Get<UIResearch>()?.RefreshItems();
    [Event] public static void BargainEventUIResearchRefresh(EntityScene scene, BargainEvent a) => UIHelper.Get<UIResearch>()?.RefreshItems();
    [Event] public static void ResearchUpgradeEventUIResearchRefresh(EntityScene scene, ResearchUpgradeEvent a) => UIHelper.Get<UIResearch>()?.RefreshItems();
}

static class Scroll_ItemResearchInfoSystem
{
    static readonly string[] colours = ["cell_blue", "cell_green", "cell_orange", "cell_purple"];

    public static void Refresh(this Scroll_ItemResearchInfo self, ResearchItem item)
    {
        self.E_IconBg.Sprite = self.uiTransform.Stage.Assets.Sprite(colours[self.index % colours.Length], self);
        var (row, price) = (item.DocData, item.GetCostValue(CurrencyType.Money));
        if (self.research != item)
        {
            self.research = item;
            self.ESMoneyBtn.View.E_MoneyButton.Rest(renew: true);      // who presses there again must not buy something else
            self.E_ResearchIcon.Sprite = self.uiTransform.Stage.Assets.Sprite(row.IconPath, self);
            self.E_ResearchName.SetTextByKey(row.Title);
        }
        self.E_Tick.SetActive(item.IsMax());
        self.best.Show(BargainsSystem.IsBest(item));
        self.E_Steps.SetTextByKey("lab/steps", item.Steps().Count(ResearchItemSystem.IsMax), item.Steps().Count());
        if (item.IsMax())
        {
            (self.E_ResearchDesc.Text, self.E_Gain.Text) = self.GetParent<UIResearch>().told.GetValueOrDefault(item, ("", ""));
            self.ESMoneyBtn.SetActive(false);
            self.ESMoneyGrayBtn.SetActive(false);
            self.E_Back.SetActive(false);
            return;
        }
        double gain = self.ShowGain();
        UIButtonGroupHelper.SetMoneyBtnActive(self.ESMoneyBtn, self.ESMoneyGrayBtn, item.CanLevelUp(CurrencyType.Money), price.doubleValue);
        self.RefreshWait();
        self.E_Back.SetActive(gain > 0);
        self.E_Back.Text = L10NHelper.Text("research/back", TimeFormat.Soon(price.doubleValue / gain));
    }

    /// <summary>Why the price is grey: the coins have yet to be earned, or only to be fetched.</summary>
    internal static void RefreshWait(this Scroll_ItemResearchInfo self)
    {
        if (!self.ESMoneyGrayBtn.View.uiTransform.Active) return;
        var (scene, price) = (self.DomainScene(), self.ESMoneyGrayBtn.price);
        self.E_Wait.SetActive(true);
        self.E_Wait.Text = CoinsAtHand.Suffice(scene, price) ? L10NHelper.Text("research/cart") : BargainsSystem.GetWait(scene, price) is > 0 and var wait ? L10NHelper.Text("research/wait", TimeFormat.Soon(wait)) : "";
    }

    /// <summary>What that is worth on this farm, and what it does. Where no coins tell the worth, what it does stands alone.</summary>
    /// <returns>The coins that it adds in a second, as they are told.</returns>
    static double ShowGain(this Scroll_ItemResearchInfo self)
    {
        var idea = self.research!;
        string what = L10NHelper.Text(idea.DocData.Desc, self.Gain(idea.DocData, idea.DocData.AddValue));
        var (gain, byHand) = idea.GetTold();
        bool needless = !idea.IsOfUse();
        var told = needless ? (what, L10NHelper.Text(idea.DocData.Type == ResearchItemType.ProductionLinePrice ? "common/not-needed" : "need/enough")) : gain > 0 ? (what, RichTextHelper.Earns(gain, byHand).Trim()) : ("", what);
        (self.E_ResearchDesc.Text, self.E_Gain.Text) = self.GetParent<UIResearch>().told[idea] = told;
        string? doubt = needless ? self.E_Gain.Text : gain > 0 && BargainsSystem.IsRash(Purchase.Of(idea)) ? L10NHelper.Text("research/rash") : null;
        self.SetDoubt(doubt, self.E_Gain, self.ESMoneyBtn.View.E_MoneyButton);
        return needless ? 0 : gain;
    }

    static string Gain(this Scroll_ItemResearchInfo self, DocResearchItem row, float more)
    {
        var hub = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>();
        return row.Type switch
        {
            ResearchItemType.RotarySprinkleWaterCountAdd => RichTextHelper.Gain("drop", top: false, $"{hub.GetWaterCount()}", $"{hub.GetWaterCount(idea: more)}"),
            ResearchItemType.RotarySprinkleRotateTimeReduce => RichTextHelper.Sooner(top: false, hub.GetSprinkleRotateTime(), hub.GetSprinkleRotateTime(idea: more)),
            ResearchItemType.ProductionLinePrice => Price(1 + FarmBonus.Research(hub.GetParent<World>(), row.Type, row.Condition)),
            _ => $"{100 * more / NumericalCalculationComponentProducerOperatorSystem.GenFlowerPbl(self.DomainScene()):0}%",      // of those that bloom now: of all weeds it is next to nothing
        };

        string Price(double now) => RichTextHelper.Change(SeedText.Times(now), SeedText.Times(now + more));
    }

    internal static void OnMoney(this Scroll_ItemResearchInfo self)
    {
        if (!self.IsWanted() || !self.research!.LevelUp(CurrencyType.Money)) return;
        AudioHelper.Click();
        UIUtil.Jump(self.E_ResearchIcon.Node);
        self.GetParent<UIResearch>().Admire();
    }
}

sealed class ESResearchItemAdditionOptionViewComponent : ViewComponent
{
    [Bind("Bg/bg/Item_ResearchInfo/Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Bg/bg/ES_MoneyText")] public ESMoneyText ESMoneyText;
}

/// <summary>Offers money for an advertisement while the cheapest idea is too dear also with what waits in the cart.</summary>
sealed class ESResearchItemAdditionOption : Widget<ESResearchItemAdditionOptionViewComponent>
{
    public ResearchItem? research;
    public CurrencyInfo offered;
}

static class ESResearchItemAdditionOptionSystem
{
    /// <summary>Seconds in which a press is still meant for the offer that has just gone.</summary>
    const float Late = 3;
    /// <summary>The part of what is missing that the offer brings at least: to who lacks an hour's income half a minute of it is nothing.</summary>
    const double Helps = .05;

    [Bound] public static void RegisterUIEvent(this ESResearchItemAdditionOption self) => self.View.ESAdBtn.AddListener(self.OnAd);

    public static void Refresh(this ESResearchItemAdditionOption self, ResearchItem? cheapest)
    {
        self.research = cheapest;
        double missing = cheapest?.GetCostValue(CurrencyType.Money).doubleValue - BargainsSystem.GetCoins(self.DomainScene()) ?? 0;
        bool shown = ResearchHelper.GetComponent(self.DomainScene()).OffersCoins() && missing > 0 && self.offered.doubleValue >= Helps * missing, goes = self.View.uiTransform.Shown && !shown;
        if (goes && self.View.uiTransform is { Box: { } box } sign) sign.Stage.Pointer.Rest(Late, box.Local.Through(sign.World));      // it hangs beside the window, where a press closes that
        self.SetActive(shown);
        self.View.ESAdBtn.SetActive(shown, alone: true);
        self.View.ESMoneyText.View.E_MoneyValueText.Text = NumberUnitConversion.ToUnit(self.offered.doubleValue);
    }

    static void OnAd(this ESResearchItemAdditionOption self)
    {
        if (self.research is { DocData: var row }) AdHelper.ShowRewarded(Config.TbAdEventConfig.ResearchAdReward, Config.TbDesignEventConfig.ResearchAd, self.Pay, row.Id, row.Type);
    }

    const int Coins = 15;

    static void Pay(this ESResearchItemAdditionOption self)
    {
        ResearchHelper.GetComponent(self.DomainScene()).RestCoins();
        UIUtil.FlyCurrency(self.DomainScene(), self.View.ESAdBtn.View.uiTransform.Box!.Middle, Coins, CurrencyType.Money, typeof(UIResearch));
        NumericHelper.AddCurrency(self.offered);
    }
}
