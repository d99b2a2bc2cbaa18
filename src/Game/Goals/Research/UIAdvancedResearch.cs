namespace Varnholt;

sealed class UIAdvancedResearchViewComponent : ViewComponent
{
    const string Info = "Panel/EG_AdvancedItemInfo", Buy = Info + "/ES_CurrencyBtn";

    [Bind("ES_CurrencyBar")] public ESCurrencyBar ESCurrencyBar;
    [Bind("Panel/TopBg/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/ScrollView")] public ScrollArea ScrollView;
    [Bind("Panel/ScrollView/EG_Content")] public Node EG_Content;
    [Bind(Info)] public Node EG_AdvancedItemInfo;
    [Bind(Info + "/E_Desc")] public Label E_Desc;
    [Bind(Info + "/ES_MaxBtn/E_MaxButton/E_MaxText")] public Label E_MaxText;
    [Bind(Info + "/ES_AdvancedResaerchItem")] public ESAdvancedResearchItem ESAdvancedResearchItem;
    [Bind(Info + "/ES_MaxBtn")] public ESMaxBtn ESMaxBtn;
    [Bind(Info + "/ES_CurrencyBtn")] public ESCurrencyBtn ESCurrencyBtn;
    [Bind(Buy + "/ES_MoneyUnlock/ES_MoneyBtn/E_MoneyButton/E_GetText")] public Label E_ForCoins;
    [Bind(Buy + "/ES_MoneyUnlock/ES_MoneyGrayBtn/E_MoneyGrayButton/E_GetText")] public Label E_ForCoinsLater;
    [Bind(Info + "/EG_Guild")] public Node EG_Guild;
    [Bind(Info + "/E_UnableDesc")] public Label E_UnableDesc;
}

/// <summary>The map of all that is to come. Below it the chosen item tells what it does, what it costs or what it waits for.</summary>
sealed class UIAdvancedResearch : WindowModel<UIAdvancedResearchViewComponent>
{
    /// <summary>The stops, along the chain. They stay as long as the window, so that no coin that comes in takes a press or the place on the map away.</summary>
    public readonly List<ESAdvancedItem> list = [];
    public bool isShow;
    /// <summary>The chosen item.</summary>
    public AdvancedResearchItem? data;
    /// <summary>Seconds that what it waits for still takes, as they are shown.</summary>
    public long shownRest;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

[AUIEvent(typeof(UIAdvancedResearch), "UI_AdvancedResearch")]
sealed class UIAdvancedResearchEventHandler : AUIEventHandler<UIAdvancedResearch>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIAdvancedResearch self)
    {
        self.View.ESCurrencyBtn.AddRepeatingListener(self.OnMoney, self.Next);
        self.View.ESAdvancedResearchItem.View.E_Button.Enabled = false;      // it only repeats the card on the map
        foreach (var item in AdvancedResearchHelper.GetComponent(self.DomainScene()).mainList)
        {
            var stop = Binder.Widget<ESAdvancedItem>(self, AssetManagementHelper.Instantiate(self, "ES_AdvancedItem", self.View.EG_Content));
            stop.data = item;
            var scenery = stop.View.EG_Scenery.Children;
            for (int i = 0; i < scenery.Count; i++) scenery[i].Active = i == self.list.Count % scenery.Count;
            self.list.Add(stop);
        }
    }

    protected override async Task ShowWindow(UIAdvancedResearch self, Entity? contextData)
    {
        self.isShow = true;
        var chosen = self.SetDefaultSelect();
        self.Refresh();
        await Task.Yield();      // until then the map has no length
        self.View.ScrollView.ScrollTo(self.PlaceOf(chosen));
    }

    protected override void HideWindow(UIAdvancedResearch self) => self.isShow = false;
}

static class UIAdvancedResearchSystem
{
    /// <summary>What bears the mark, or else what can be had next. Not what was chosen last: a hasty press would buy another level of it.</summary>
    internal static AdvancedResearchItem SetDefaultSelect(this UIAdvancedResearch self) =>
        self.data = AdvancedResearchHelper.GetComponent(self.DomainScene()).All().FirstOrDefault(BargainsSystem.IsBest) ?? AdvancedResearchHelper.GetComponent(self.DomainScene()).GetDefaultSelect();

    /// <summary>Where the map has to stand for an item to lie in its upper half, free of what is written below.</summary>
    internal static Vector2 PlaceOf(this UIAdvancedResearch self, AdvancedResearchItem item)
    {
        var stop = self.list.First(stop => stop.Cards().Any(card => card.data == item)).View.uiTransform;
        return new(0, self.View.EG_Content.Box!.Local.Top - stop.Position.Y - self.View.ScrollView.Node.Box!.Extent.Y / 3);
    }

    public static void Refresh(this UIAdvancedResearch self)
    {
        if (!self.isShow) return;
        foreach (var stop in self.list) stop.Refresh(isLast: stop == self.list[^1]);
        self.RefreshSelect(self.data!);
        self.RefreshCurrencyBar();
    }

    /// <summary>The player's purse has changed, as it does all the time: what can be paid is marked anew.</summary>
    static void RefreshPrices(this UIAdvancedResearch self)
    {
        if (!self.isShow) return;
        foreach (var stop in self.list) foreach (var card in stop.Cards()) card.RefreshAble();
        self.View.ESAdvancedResearchItem.RefreshAble();
        self.View.ESCurrencyBtn.Refresh(self.data!.GetCostValue());
        self.RefreshGuide();
        self.RefreshCurrencyBar();
    }

    public static void RefreshCurrencyBar(this UIAdvancedResearch self)
    {
        if (self.isShow) self.View.ESCurrencyBar.Refresh();
    }

    // ---------- the chosen item

    public static void RefreshSelect(this UIAdvancedResearch self, AdvancedResearchItem item)
    {
        self.data = item;
        var view = self.View;
        foreach (var stop in self.list) foreach (var card in stop.Cards()) card.View.E_Button.Enabled = card.data != item;
        view.ESAdvancedResearchItem.Refresh(item, progressAnim: false);
        view.E_Desc.Text = AdvancedResearchHelper.GetComponent(self.DomainScene()).IsFinished() && item == self.list[^1].data ? L10NHelper.Text("lab/finished") : Describe(item);
        self.SetNeedless(!item.IsOfUse() && !item.IsMax(), view.E_Desc, view.ESCurrencyBtn.View.ESMoneyUnlock.View.ESMoneyBtn.View.E_MoneyButton);
        view.ESMaxBtn.SetActive(item.IsMax());
        view.E_MaxText.SetTextByKey(item.DocData.IsGift ? "lab/taken" : "common/max");
        view.ESCurrencyBtn.SetActive(item.CanUnlock());
        view.ESCurrencyBtn.Refresh(item.GetCostValue());
        foreach (var word in (Label[])[view.E_ForCoins, view.E_ForCoinsLater]) word.SetTextByKey(item.DocData.IsGift ? "lab/buy" : "lab/develop");      // what is for sale costs coins
        view.E_UnableDesc.SetActive(!item.IsMax() && !item.CanUnlock());
        view.E_UnableDesc.Text = WaitsFor(item);
        self.RefreshGuide();
    }

    static string Describe(AdvancedResearchItem item)
    {
        var row = item.DocData;
        if (row.IsGift && item.IsMax()) return L10NHelper.Text(row.Type == AdvancedResearchItemType.GoldTicket ? "lab/had-gems" : "lab/had-tickets", row.AddValue);
        string more = !item.IsMax() && item.GetBuilding() is { } work ? L10NHelper.Text("lab/takes", TimeFormat.MinFormat(work.DocData.CostTime / 1000.0)) : LabGain.Describe(item);
        return $"{L10NHelper.Text(row.Title)}\n{more}".TrimEnd();
    }

    static string WaitsFor(AdvancedResearchItem item)
    {
        if (item.GetCondition() is { } before && !before.IsMax()) return L10NHelper.Text("lab/after", RichTextHelper.Price(item.GetCostValue()).TrimEnd(), L10NHelper.Text(before.DocData.Title));
        if (item.DocData.Type == AdvancedResearchItemType.UnlockElectricity) return L10NHelper.Text("高级研究界面/等待发电机解锁");
        if (item.GetPreComplete() is not { } work) return "";
        string rest = RestOf(item) is > 0 and var seconds ? "\n" + RichTextHelper.GetTimeFormat(TimeFormat.MinuteSecondFormat(seconds)).TrimEnd() : "";
        return L10NHelper.Text(work.DocData.WaitDesc) + rest;
    }

    /// <summary>Seconds until that is built which the item waits for.</summary>
    static long RestOf(AdvancedResearchItem item) => item.GetPreComplete()?.GetBuilding() is { isAvailable: false } work ? work.actionTimer.restTime / 1000 : 0;

    [Update]
    public static void UIAdvancedResearchUpdateSystem(UIAdvancedResearch self)
    {
        if (!self.isShow || !self.View.E_UnableDesc.Node.Active || RestOf(self.data!) is var rest && rest == self.shownRest) return;
        self.shownRest = rest;
        self.View.E_UnableDesc.Text = WaitsFor(self.data!);
    }

    /// <summary>A finger at the price, as long as one leads here.</summary>
    static void RefreshGuide(this UIAdvancedResearch self)
    {
        bool hint = AdvancedResearchHelper.GetComponent(self.DomainScene()).LeadsOn() && self.data is { DocData.Main: true } item && item.CanUnlock() && item.CanCostLevelUp();
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guild);
    }

    /// <summary>Once a stop of the way is at its top, the map moves on to the next. Beside the way the player looks round himself.</summary>
    internal static bool OnMoney(this UIAdvancedResearch self)
    {
        if (!self.IsWanted()) return false;
        AudioHelper.Click();
        if (!self.data!.LevelUp()) return false;
        if (!self.data!.IsMax()) return true;
        if (!self.data!.DocData.Main) return false;
        var next = self.SetDefaultSelect();
        self.RefreshSelect(next);
        self.View.ESCurrencyBtn.View.uiTransform.ComeLate().Forget();
        self.View.ScrollView.GlideTo(self.PlaceOf(next));
        return false;
    }

    internal static Purchase Next(this UIAdvancedResearch self) =>
        self.data!.GetCostValue() is var price && price.type == CurrencyType.Money ? new(self.data, price.doubleValue, 0) : new(self.data, price.value, 0, Gems: true);

    // ---------- when to look again

    [Refresh] public static void MoneyRefreshEventUIAdvancedResearchRefresh(EntityScene scene, MoneyRefreshEvent a) => UIHelper.Get<UIAdvancedResearch>()?.RefreshPrices();
    [Refresh] public static void GemRefreshEventUIAdvancedResearchRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Get<UIAdvancedResearch>()?.RefreshPrices();
    [Event] public static void BargainEventUIAdvancedResearchRefresh(EntityScene scene, BargainEvent a) => UIHelper.Get<UIAdvancedResearch>()?.RefreshPrices();
    [Event] public static void AdvancedResearchUpgradeEventUIResearchRefresh(EntityScene scene, AdvancedResearchUpgradeEvent a) => UIHelper.Get<UIAdvancedResearch>()?.Refresh();
    [Event] public static void AdvancedResearchCompleteEventUIResearchRefresh(EntityScene scene, AdvancedResearchCompleteEvent a) => UIHelper.Get<UIAdvancedResearch>()?.Refresh();

    // ---------- items that pay

    [Event] public static void AdvancedResearchUpgradeEventGetGoldTicket(EntityScene scene, AdvancedResearchUpgradeEvent a) => Pay(a.data, AdvancedResearchItemType.GoldTicket, CurrencyType.Gem);
    [Event] public static void AdvancedResearchUpgradeEventGetAdTicket(EntityScene scene, AdvancedResearchUpgradeEvent a) => Pay(a.data, AdvancedResearchItemType.AdTicket, CurrencyType.Ad);

    static void Pay(AdvancedResearchItem item, AdvancedResearchItemType type, CurrencyType currency)
    {
        if (item.DocData.Type != type) return;
        int amount = (int)item.DocData.AddValue;
        if (UIHelper.Visible<UIAdvancedResearch>() is { } window)
        {
            AudioHelper.Money();
            UIUtil.FlyCurrency(item.DomainScene(), window.View.ESCurrencyBtn.View.uiTransform.Box!.Middle, amount, currency, typeof(UIAdvancedResearch));
        }
        NumericHelper.AddCurrency(new(currency, amount));
    }
}
