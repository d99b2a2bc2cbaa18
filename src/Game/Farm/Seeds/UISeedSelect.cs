namespace Varnholt;

sealed class UISeedSelectViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
    /// <summary>Each bed of the row with what grows there now and the chosen seed, its level that stays, and what that adds to the income. The sum stands on the button.</summary>
    [Bind("Panel/Beds")] public Node Beds;
    /// <summary>The one packet that is for both beds.</summary>
    [Bind("Panel/E_Shared")] public Node E_Shared;
    [Bind("Panel/Words/E_Desc")] public Label E_Desc;
    /// <summary>The gift that goes if it is planted.</summary>
    [Bind("Panel/Words/E_Loss")] public Label E_Loss;
    [Bind("Panel/E_Empty")] public Node E_Empty;
    [Bind("Panel/E_PlantButton")] public Button E_PlantButton;
    [Bind("Panel/E_PlantButton/E_DisabledText")] public Label E_DisabledText;
    [Bind("Panel/E_PlantButtonDisabled")] public Button E_PlantButtonDisabled;
    [Bind("Panel/E_PlantButtonDisabled/E_Text")] public Label E_Text;
    [Bind("Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("Panel/EG_Guide")] public Node EG_Guide;
}

/// <summary>Plants a seed from the bag on a line. The first one is free, and so is another when a bed is new; later it costs an advertisement.</summary>
sealed class UISeedSelect : WindowModel<UISeedSelectViewComponent>
{
    public ProductionLine? curProductionLine;
    /// <summary>The bed from whose card the window was opened.</summary>
    public Producer? bed;
    /// <summary>What is in the bag, first what earns most here; beside that, or before all if nothing better is there, the row's own seed.</summary>
    public List<DocItem> seeds = [];
    /// <summary>The place of the chosen seed. One always is, unless there is none.</summary>
    public int selectIndex;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

/// <summary>A kind of seed in the bag.</summary>
sealed class Scroll_ItemSeedSelect : ScrollItem
{
    [Bind("Panel/E_SeedIcon")] public Image E_SeedIcon;
    [Bind("Panel/E_SeedName")] public Label E_SeedName;
    [Bind("Panel/E_Effect")] public Label E_Effect;
    [Bind("Panel/E_Count")] public Label E_Count;
    [Bind("Panel/E_Select")] public Image E_Select;
    [Bind("Panel/E_Button")] public Button E_Button;
}

[AUIEvent(typeof(UISeedSelect), "UI_SeedSelect")]
sealed class UISeedSelectEventHandler : AUIEventHandler<UISeedSelect>
{
    protected override void RegisterUIEvent(UISeedSelect self)
    {
        self.View.E_PlantButton.AddListener(self.Plant);
        self.View.ESAdBtn.AddListener(self.AdPlant);
        self.View.E_ScrollView.SetRows<Scroll_ItemSeedSelect>(self, row => row.E_Button.AddListener(() => self.OnSelect(row.index)), self.RefreshRow);
    }

    /// <param name="contextData">The line to plant on, or one of its beds.</param>
    protected override void Show(UISeedSelect self, Entity? contextData)
    {
        self.bed = contextData as Producer;
        self.curProductionLine = contextData as ProductionLine ?? self.bed?.GetProductionLine ?? self.curProductionLine;
        self.seeds = [.. BagHelper.GetComponent(self.DomainScene()).BestFirst().Select(static seed => seed.DocItem!).OrderByDescending(seed => self.curProductionLine?.GetWorth(seed))];
        if (self.curProductionLine is { DocItem: { } own } row && (self.seeds.Count > 0 || row.HasBareBed()))
            self.seeds = [.. new[] { row.FindProposed()!, own }.Concat(self.seeds).Distinct()];
        self.selectIndex = self.seeds.Count > 0 ? 0 : -1;
        self.View.E_Empty.Active = self.seeds.Count == 0;
        self.View.E_ScrollView.Show(self.seeds.Count);
        self.Refresh();
    }

    protected override void HideWindow(UISeedSelect self)
    {
        self.curProductionLine?.GetParent<ProductionLineComponent>().GetComponent<ProductionLineComponentView>()?.RefreshAllProducer();
        UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
    }
}

static class UISeedSelectSystem
{
    const string Riddle = "1-1";

    internal static void RefreshRow(this UISeedSelect self, Scroll_ItemSeedSelect row)
    {
        var item = self.seeds[row.index];
        int count = BagHelper.GetComponent(self.DomainScene()).GetCount(item.Id);
        row.E_SeedIcon.Sprite = row.E_SeedIcon.Stage.Assets.Sprite(item.BigSpritePath, self);
        row.E_SeedName.SetTextByKey(item.ItemName);
        row.E_Effect.Text = self.Tell(item);
        row.E_Count.SetActive(count > 0);
        row.E_Count.Text = $"{count}";
        row.E_Select.SetActive(row.index == self.selectIndex);
    }

    /// <summary>What it would add to the income of the whole row, water, ring and levels considered: only that can be compared. Its price where no water comes yet.</summary>
    static string Tell(this UISeedSelect self, DocItem seed)
    {
        var row = self.curProductionLine;
        if (seed.HasGift()) return seed.Effect();
        if (row == null || row.IsUnlockBigFruit()) return seed.Price(row, self.bed);
        if (seed == row.DocItem && !row.HasBareBed()) return L10NHelper.Text("seed-select/grows");
        return row.GetIncomeChange(seed) is var gain && gain != 0 ? RichTextHelper.PerSecond(gain) : seed.Price(row, self.bed);
    }

    internal static void Refresh(this UISeedSelect self)
    {
        var seed = self.seeds.ElementAtOrDefault(self.selectIndex);
        var (now, bare) = (self.curProductionLine?.DocItem, self.curProductionLine?.HasBareBed() == true);
        bool free = self.curProductionLine?.ChoosesFreely() != false, grows = seed != null && seed == now && !bare;
        self.View.E_PlantButton.SetActive(seed != null && free && !grows);
        self.View.E_PlantButtonDisabled.SetActive(grows || seed == null && free);
        self.View.ESAdBtn.SetActive(!free && !grows && self.seeds.Count > 0);      // what it costs is seen before anything is chosen
        self.View.ESAdBtn.View.E_AdButton.Interactable = seed != null;
        bool replaces = now != null && seed != now, both = seed != null && self.curProductionLine?.UnlockedPlots().Count(bed => bed.IsChangedBy(seed)) > 1;
        string choice = L10NHelper.Text(grows ? "seed-select/grows" : (replaces && !bare, both) switch
        {
            (true, true) => "seed-select/replace-both",
            (true, false) => "seed-select/replace",
            (false, true) => "seed-select/plant-both",
            _ => "farm/plant",
        });
        if (!grows && seed != null && self.curProductionLine?.GetIncomeChange(seed) is { } gain && gain != 0) choice += $" {RichTextHelper.PerSecond(gain)}";
        foreach (var words in (Label[])[self.View.E_DisabledText, self.View.E_Text, self.View.ESAdBtn.View.E_AdText]) words.Text = choice;
        bool hint = seed != null && !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickSelectSeed);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
        self.ShowBeds(seed);
        self.View.E_Shared.Active = both;
        self.Describe(seed, both);
        self.DescribeOld(replaces && seed != null ? now : null);
    }

    /// <summary>Something else will grow there than now.</summary>
    static bool IsChangedBy(this Producer bed, DocItem seed) => !bed.IsManualAvailable() || bed.DocItem != seed;

    /// <summary>One seed is for all of them, also for those where something else grows now: these light up.</summary>
    static void ShowBeds(this UISeedSelect self, DocItem? seed)
    {
        var beds = self.curProductionLine?.UnlockedPlots().ToList() ?? [];
        var places = self.View.Beds.Children;
        for (int i = 0; i < places.Count; i++)
        {
            places[i].Active = i < Math.Max(1, beds.Count);
            Picture(places[i], seed == null || beds.ElementAtOrDefault(i)?.IsChangedBy(seed) == false ? "cell_blue" : "cell_orange");
            var (old, level) = (places[i].Child("Crops").Child("Old"), places[i].Child("Facts").Child("E_Level").Get<Label>()!);
            Picture(places[i].Child("Crops").Child("New").Child("Seed"), seed?.BigSpritePath ?? Riddle);
            old.Active = seed != null && beds.ElementAtOrDefault(i) is { DocItem: { } now } bed && now != seed && bed.IsManualAvailable();
            level.SetActive(i < beds.Count);
            if (level.Node.Active) level.Text = !beds[i].IsManualAvailable() ? L10NHelper.Text("seed-select/new-bed") : old.Active ? L10NHelper.Text("seed-select/level-stays", beds[i].GetLevel()) : string.Format(TextFormat.levelFormat2, beds[i].GetLevel());
            if (old.Active) Picture(old.Child("Seed"), beds[i].DocItem!.BigSpritePath);
            double gain = seed == null ? 0 : beds.ElementAtOrDefault(i)?.GetChange(seed) ?? 0;
            var sign = places[i].Child("Facts").Child("E_Gain").Get<Label>()!;
            sign.SetActive(gain != 0);
            sign.Text = RichTextHelper.PerSecond(gain);
            Picture(sign.Node, gain < 0 ? "badge_red" : "badge_brown");
        }
        void Picture(Node image, string key) => image.Get<Image>()!.Sprite = image.Stage.Assets.Sprite(key, self);
    }

    /// <summary>What the chosen seed would bring on this line, or why it changes two beds.</summary>
    static void Describe(this UISeedSelect self, DocItem? seed, bool both)
    {
        if (seed == null || both) self.View.E_Desc.SetTextByKey(both ? "seed-select/shared" : "seed-select/text");
        else self.View.E_Desc.Text = seed.HasOtherUse() ? seed.Gift() : L10NHelper.Text("seed-select/worth", seed.Price(self.curProductionLine, self.bed));
    }

    /// <summary>All beds of a line grow the same: what stood there goes, with what it was good for besides its price.</summary>
    static void DescribeOld(this UISeedSelect self, DocItem? old)
    {
        self.View.E_Loss.SetActive(old?.HasOtherUse() == true);
        if (old != null) self.View.E_Loss.Text = L10NHelper.Text("seed-select/loss", old.Gift());
    }

    /// <summary>The player has come with a seed in his hand.</summary>
    public static void Choose(this UISeedSelect self, int itemId)
    {
        self.selectIndex = self.seeds.FindIndex(seed => seed.Id == itemId);
        self.View.E_ScrollView.Refill();
        self.Refresh();
    }

    internal static void OnSelect(this UISeedSelect self, int index)
    {
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickSelectSeed);
        AudioHelper.Click();
        self.selectIndex = index;
        self.View.E_ScrollView.Refill();
        self.Refresh();
    }

    internal static void Plant(this UISeedSelect self)
    {
        AudioHelper.Click();
        if (self.Chosen() is var (line, seed)) self.OnPlant(line, seed);
    }

    internal static void AdPlant(this UISeedSelect self)
    {
        AudioHelper.Click();
        if (self.Chosen() is not var (line, seed)) return;
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SelectSeedAdReward, Config.TbDesignEventConfig.SelectSeedAd, () => self.OnPlant(line, seed));
    }

    static (ProductionLine Line, int Seed)? Chosen(this UISeedSelect self) =>
        self.curProductionLine is { } line && self.seeds.ElementAtOrDefault(self.selectIndex) is { } seed ? (line, seed.Id) : null;

    static void OnPlant(this UISeedSelect self, ProductionLine line, int seed)
    {
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickSelectSeed);
        var beds = line.UnlockedPlots();
        if (seed == line.itemId) beds = [.. line.BareBeds()];
        else if (!BagHelper.GetComponent(self.DomainScene()).Plant(seed, line)) return;
        line.GetComponent<ProductionLineView>()?.GetComponent<BeginnerGuideFingerView>()?.Dispose();
        Sowing.Show(beds, self.View.E_PlantButton.Node.Box!.Middle);
        UIHelper.Hide<UISeedSelect>();
    }
}
