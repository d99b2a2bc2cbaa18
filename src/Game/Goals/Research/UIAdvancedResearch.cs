namespace Varnholt;

sealed class UIAdvancedResearchViewComponent : ViewComponent
{
    const string Info = "Panel/EG_AdvancedItemInfo", Buy = Info + "/ES_CurrencyBtn";

    [Bind("ES_CurrencyBar")] public ESCurrencyBar ESCurrencyBar;
    [Bind("Panel/TopBg/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/ScrollView")] public ScrollArea ScrollView;
    [Bind("Panel/ScrollView/EG_Content")] public Node EG_Content;
    [Bind(Info)] public Node EG_AdvancedItemInfo;
    [Bind(Info + "/E_Name")] public Label E_Name;
    [Bind(Info + "/E_Desc")] public Label E_Desc;
    [Bind(Info + "/E_Desc/E_Way")] public Button E_Way;
    /// <summary>That it is there, in the place of its price.</summary>
    [Bind(Info + "/E_Done")] public Label E_Done;
    /// <summary>When all is there: where the farm gains most now.</summary>
    [Bind(Info + "/E_Next")] public Button E_Next;
    [Bind(Info + "/E_Next/E_NextText")] public Label E_NextText;
    [Bind(Info + "/ES_AdvancedResaerchItem")] public ESAdvancedResearchItem ESAdvancedResearchItem;
    [Bind(Info + "/ES_CurrencyBtn")] public ESCurrencyBtn ESCurrencyBtn;
    [Bind(Buy + "/ES_MoneyUnlock/ES_MoneyBtn/E_MoneyButton/E_GetText")] public Label E_ForCoins;
    [Bind(Buy + "/ES_GemBtn/E_GemButton/E_GetText")] public Label E_ForGems;
    [Bind(Buy + "/ES_MoneyUnlock/ES_MoneyGrayBtn/E_MoneyGrayButton/E_GetText")] public Label E_ForCoinsLater;
    [Bind(Info + "/EG_Guild")] public Node EG_Guild;
    [Bind(Info + "/E_UnableDesc")] public Label E_UnableDesc;
    /// <summary>Leads to the item that has to come first.</summary>
    [Bind(Info + "/E_UnableDesc/E_Before")] public Button E_Before;
}

/// <summary>The map of all that is to come. Below it the chosen item tells what it does, what it costs or what it waits for.</summary>
sealed class UIAdvancedResearch : WindowModel<UIAdvancedResearchViewComponent>
{
    /// <summary>The stops, along the chain. They stay as long as the window, so that no coin that comes in takes a press or the place on the map away.</summary>
    public readonly List<ESAdvancedItem> list = [];
    public bool isShow;
    /// <summary>The chosen item.</summary>
    public AdvancedResearchItem? data;
    /// <summary>Seconds that the thing being built still takes, as they are shown.</summary>
    public long shownRest;
    /// <summary>At the price, and at the card of what comes next.</summary>
    public BeginnerGuideFingerView? beginnerGuideFingerView, nextFingerView;
}

[AUIEvent(typeof(UIAdvancedResearch), "UI_AdvancedResearch")]
sealed class UIAdvancedResearchEventHandler : AUIEventHandler<UIAdvancedResearch>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIAdvancedResearch self)
    {
        self.View.ESCurrencyBtn.AddRepeatingListener(self.OnMoney, self.Next);
        self.View.E_Before.AddListener(self.OnBefore);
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

    protected override void Show(UIAdvancedResearch self, Entity? contextData)
    {
        self.isShow = true;
        var chosen = self.SetDefaultSelect();
        self.Refresh();
        self.View.EG_Content.Box!.LayoutNow();      // the map has no length before
        self.View.ScrollView.ScrollTo(self.PlaceOf(self.nextFingerView == null ? chosen : AdvancedResearchHelper.GetComponent(self.DomainScene()).GetDefaultSelect()));
    }

    protected override void HideWindow(UIAdvancedResearch self)
    {
        self.isShow = false;
        self.DomainScene().GetComponent<UIComponent>().CallOff<UITrainTrackComplete>();      // he has seen it here, and what comes next
    }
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
        view.ESAdvancedResearchItem.View.Tag.Active = false;      // the price stands beside it
        var map = AdvancedResearchHelper.GetComponent(self.DomainScene());
        bool finished = map.IsFinished() && item == self.list[^1].data;
        (view.E_Name.Text, view.E_Desc.Text) = finished ? (L10NHelper.Text("lab/finished"), LabGain.DescribeAll(map)) : (item.GetName() + TimeOf(item), Describe(item));
        (LabGain.FindPlace(item) ?? LabGain.FindNeed(item) ?? Need.None).LeadFrom(view.E_Way);
        bool built = item.GetWork() == null;
        foreach (var word in (Label[])[view.E_ForCoins, view.E_ForGems, view.E_ForCoinsLater]) word.SetTextByKey(item.DocData.IsGift ? "lab/buy" : "lab/develop");      // what is for sale costs coins
        var buy = view.ESCurrencyBtn.View;
        self.SetNeedless(item.CanUnlock() && !item.IsOfUse() && item.GetAim() == null, view.E_Desc, buy.ESMoneyUnlock.View.ESMoneyBtn.View.E_MoneyButton, buy.ESGemBtn.View.E_GemButton);
        view.E_NextText.Text = finished ? Advice.PointOn(self.DomainScene(), view.E_Next) : "";
        view.E_Next.Node.Active = view.E_NextText.Text != "";
        view.E_Done.SetActive(item.IsMax() && built && !view.E_Next.Node.Active);
        view.E_Done.Text = "<sprite name=tick>" + L10NHelper.Text(item.DocData.IsGift ? "lab/taken" : "lab/yours");
        view.ESCurrencyBtn.SetActive(item.CanUnlock() && !item.IsPast());
        view.ESCurrencyBtn.Refresh(item.GetCostValue());
        view.E_UnableDesc.SetActive(item.IsMax() ? !built : !item.CanUnlock());
        view.E_UnableDesc.Text = WaitsFor(item);
        view.E_Before.Node.Active = GetBefore(item) != null;
        self.RefreshGuide();
    }

    /// <summary>That it will take to be built.</summary>
    static string TimeOf(AdvancedResearchItem item) =>
        !item.IsMax() && item.GetBuilding() is { } work ? $"  {RichTextHelper.GetTimeFormat(L10NHelper.Text("hud/minutes", TimeFormat.MinFormat(work.DocData.CostTime / 1000.0))).TrimEnd()}" : "";

    static string Describe(AdvancedResearchItem item)
    {
        var row = item.DocData;
        if (row.IsGift && item.IsMax()) return L10NHelper.Text(row.Type == AdvancedResearchItemType.GoldTicket ? "lab/had-gems" : "lab/had-tickets", row.AddValue);
        return string.Join('\n', [.. LabGain.DescribeUse(item), LabGain.Describe(item)]).TrimEnd();
    }

    static string WaitsFor(AdvancedResearchItem item)
    {
        if (item.GetWork() != null) return Wait(item);
        if (GetBefore(item) is { } before) return L10NHelper.Text("lab/after", before.GetPicturedName(), RichTextHelper.Price(item.GetCostValue()).TrimEnd());
        if (item.DocData.Type == AdvancedResearchItemType.UnlockElectricity) return L10NHelper.Text("高级研究界面/等待发电机解锁");
        return item.GetPreComplete() is { } work ? Wait(work) + "  " + RichTextHelper.Price(item.GetCostValue()).TrimEnd() : "";      // meanwhile one saves for it

        static string Wait(AdvancedResearchItem work) => L10NHelper.Text(work.DocData.WaitDesc)
            + (work.GetWork() is { } clock ? "\n" + RichTextHelper.GetTimeFormat(TimeFormat.MinuteSecondFormat(clock.actionTimer.restTime / 1000)).TrimEnd() : "");
    }

    /// <summary>What has to be had first.</summary>
    static AdvancedResearchItem? GetBefore(AdvancedResearchItem item) => item.GetWork() == null && item.GetCondition() is { } before && !before.IsMax() ? before : null;

    internal static void OnBefore(this UIAdvancedResearch self)
    {
        if (GetBefore(self.data!) is not { } before) return;
        AudioHelper.Click();
        self.RefreshSelect(before);
        self.View.ScrollView.ScrollTo(self.PlaceOf(before));
    }

    [Update]
    public static void UIAdvancedResearchUpdateSystem(UIAdvancedResearch self)
    {
        if (!self.isShow || AdvancedResearchHelper.GetComponent(self.DomainScene()).GetRest() is var rest && rest == self.shownRest) return;
        self.shownRest = rest;
        foreach (var stop in self.list) stop.View.ESAdvancedResearchItem.RefreshProgress(anim: true);
        self.View.ESAdvancedResearchItem.RefreshProgress(anim: true);
        self.View.E_UnableDesc.Text = WaitsFor(self.data!);
    }

    /// <summary>As long as a finger leads here, it points at the price, or at the card of what comes next if something else is chosen.</summary>
    static void RefreshGuide(this UIAdvancedResearch self)
    {
        var map = AdvancedResearchHelper.GetComponent(self.DomainScene());
        var next = map.LeadsOn() ? map.GetDefaultSelect() : null;
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, next != null && next == self.data, EBeginnerGuideFingerType.UI, self.View.EG_Guild);
        var card = self.list.Find(stop => stop.data == next)?.View.ESAdvancedResearchItem.View.E_Icon.Node;
        bool elsewhere = card != null && next != self.data;
        if (elsewhere && self.nextFingerView == null) self.View.ScrollView.ScrollTo(self.PlaceOf(next!));      // it would point at what is written below
        GuideFinger.Show(self, ref self.nextFingerView, elsewhere, EBeginnerGuideFingerType.UI, card!);
    }

    /// <summary>The map stays as it is, also at the last level: a second press must never buy something else.</summary>
    internal static bool OnMoney(this UIAdvancedResearch self)
    {
        if (!self.IsWanted()) return false;
        AudioHelper.Click();
        return self.data!.LevelUp() && !self.data!.IsMax();
    }

    internal static Purchase Next(this UIAdvancedResearch self) => new(self.data!, self.data!.GetCostValue(), gain: 0);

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
