namespace Varnholt;

sealed class UISeedSelectViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
    /// <summary>The beds of the row as they are, and as they will be with the chosen seed: their levels stay.</summary>
    [Bind("Panel/Picture/Beds/Now")] public Node Now;
    [Bind("Panel/Picture/Beds/Arrow")] public Node Arrow;
    [Bind("Panel/Picture/Beds/Then")] public Node Then;
    /// <summary>Why two beds change, or which one is planted for the other's seed.</summary>
    [Bind("Panel/Picture/E_Pair")] public Label E_Pair;
    /// <summary>What the seed gives besides coins, or else that no water comes there yet.</summary>
    [Bind("Panel/Picture/E_Desc")] public Label E_Desc;
    /// <summary>The gift that goes if it is planted.</summary>
    [Bind("Panel/Picture/E_Loss")] public Label E_Loss;
    /// <summary>Why this seed is not free as the last one was.</summary>
    [Bind("Panel/Picture/E_Cost")] public Label E_Cost;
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
    /// <summary>What is in the bag, and the row's own seed: first what is proposed, then what earns most here.</summary>
    public List<DocItem> seeds = [];
    /// <summary>The place of the chosen seed. One always is, unless there is none.</summary>
    public int selectIndex;
    /// <summary>The seed with which the player has come, looking for a bed; 0 if he has come to the row.</summary>
    public int inHand;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

/// <summary>A kind of seed in the bag.</summary>
sealed class Scroll_ItemSeedSelect : ScrollItem
{
    [Bind("Panel/E_SeedIcon")] public Image E_SeedIcon;
    [Bind("Panel/E_SeedName")] public Label E_SeedName;
    [Bind("Panel/E_Effect")] public Label E_Effect;
    [Bind("Panel/E_Count")] public Label E_Count;
    [Bind("Panel/E_Gift")] public Label E_Gift;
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
        self.seeds = self.FindSeeds();
        (self.selectIndex, self.inHand) = (self.seeds.Count > 0 ? 0 : -1, 0);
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
    /// <summary>In the order of what their packets tell, behind the one that is proposed: that may be there for its gift.</summary>
    internal static List<DocItem> FindSeeds(this UISeedSelect self)
    {
        List<DocItem> seeds = [.. BagHelper.GetComponent(self.DomainScene()).BestFirst().Select(static seed => seed.DocItem!)];
        if (self.curProductionLine is not { } row) return seeds;
        var proposed = seeds.Count > 0 || row.HasBareBed() ? row.FindProposed() : null;
        if (proposed != null && row.DocItem is { } own && !seeds.Contains(own)) seeds.Add(own);
        return [.. seeds.OrderByDescending(seed => seed == proposed).ThenByDescending(seed => row.GetIncomeChange(seed)).ThenByDescending(seed => row.GetWorth(seed))];
    }

    internal static void RefreshRow(this UISeedSelect self, Scroll_ItemSeedSelect row)
    {
        var item = self.seeds[row.index];
        int count = BagHelper.GetComponent(self.DomainScene()).GetCount(item.Id);
        row.E_SeedIcon.Sprite = row.E_SeedIcon.Stage.Assets.Sprite(item.BigSpritePath, self);
        row.E_SeedName.SetTextByKey(item.ItemName);
        row.E_Effect.Text = self.Tell(item);
        row.E_Count.SetActive(count > 0);
        row.E_Count.Text = $"{count}";
        row.E_Gift.SetActive(item.HasGift());
        if (item.HasGift()) row.E_Gift.Text = item.GiftInShort();
        row.E_Select.SetActive(row.index == self.selectIndex);
    }

    /// <summary>What it would add to the income of the whole row, water, ring and levels considered: only that can be compared. Where no water comes yet, what each fruit will sell for.</summary>
    static string Tell(this UISeedSelect self, DocItem seed)
    {
        if (self.curProductionLine is not { } row) return "";
        if (seed == row.DocItem && !row.HasBareBed()) return L10NHelper.Text("seed-select/grows");
        return row.IsDry(seed) ? seed.Price(row, self.bed) : RichTextHelper.PerSecond(row.GetIncomeChange(seed));
    }

    internal static void Refresh(this UISeedSelect self)
    {
        var seed = self.seeds.ElementAtOrDefault(self.selectIndex);
        var (now, bare) = (self.curProductionLine?.DocItem, self.curProductionLine?.HasBareBed() == true);
        bool free = self.curProductionLine?.ChoosesFreely() != false, grows = seed != null && seed == now && !bare;
        bool buys = self.BuysSeeds();
        self.View.E_PlantButton.SetActive(buys || seed != null && free && !grows);
        self.View.E_PlantButtonDisabled.SetActive(grows || seed == null && !buys);
        self.View.ESAdBtn.SetActive(!free && !grows && self.seeds.Count > 0);      // what it costs is seen before anything is chosen
        self.View.ESAdBtn.View.E_AdButton.Interactable = seed != null;
        string choice = !buys && seed != null && now != null && seed != now ? bare ? L10NHelper.Text("seed-select/both")      // he has pressed an empty bed, which replaces nothing
            : L10NHelper.Text("seed-select/replace", L10NHelper.Within(now.ItemName))      // that plant is gone then
            : L10NHelper.Text(buys ? "store/title" : grows ? "seed-select/grows" : "farm/plant");
        double? gain = !grows && seed != null && self.curProductionLine?.IsDry(seed) == false ? self.curProductionLine.GetIncomeChange(seed) : null;
        if (gain is { } sum) choice += $" {RichTextHelper.PerSecond(sum)}";
        foreach (var button in (Button[])[self.View.E_PlantButton, self.View.ESAdBtn.View.E_AdButton]) button.SetInviting(gain is not < 0, self);
        foreach (var words in (Label[])[self.View.E_DisabledText, self.View.E_Text, self.View.ESAdBtn.View.E_AdText]) words.Text = choice;
        bool hint = seed != null && !self.HasReached(GameStatsType.HasClickSelectSeed);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
        self.ShowBeds(seed);
        self.Describe(seed, seed == null || seed == now ? null : now);
    }

    /// <summary>With an empty bag the button leads to where there are seeds.</summary>
    static bool BuysSeeds(this UISeedSelect self) => self.seeds.Count == 0 && StoreHelper.GetStore(self.DomainScene()).IsActive();

    /// <summary>Something else will grow there than now.</summary>
    static bool IsChangedBy(this Producer bed, DocItem seed) => !bed.IsManualAvailable() || bed.DocItem != seed;

    /// <summary>One seed is for all of them, also for those where something else grows now.</summary>
    static void ShowBeds(this UISeedSelect self, DocItem? seed)
    {
        var beds = self.Beds();
        bool changes = seed != null && beds.Any(bed => bed.IsChangedBy(seed));
        self.View.Now.Active = changes || seed == null;
        self.View.Arrow.Active = changes;
        self.View.Then.Active = seed != null;
        self.ShowBeds(self.View.Now, beds, static bed => bed.IsManualAvailable() ? bed.DocItem : null);
        self.ShowBeds(self.View.Then, beds, _ => seed);
    }

    /// <summary>A giant crop has the place of all of them.</summary>
    static List<Producer> Beds(this UISeedSelect self) => [.. (self.curProductionLine?.UnlockedPlots() ?? []).Take(self.curProductionLine?.IsUnlockBigFruit() == true ? 1 : int.MaxValue)];

    static void ShowBeds(this UISeedSelect self, Node ground, List<Producer> beds, Func<Producer, DocItem?> grows)
    {
        var places = ground.Child("Plots").Children;
        for (int i = 0; i < places.Count; i++)
        {
            places[i].Active = i < Math.Max(1, beds.Count);
            var crop = i < beds.Count ? grows(beds[i]) : null;
            var (picture, level) = (places[i].Child("Seed").Get<Image>()!, places[i].Child("E_Level").Get<Label>()!);
            picture.SetActive(crop != null);
            level.SetActive(crop != null);
            if (crop == null) continue;
            picture.Sprite = picture.Stage.Assets.Sprite(self.curProductionLine!.IsUnlockBigFruit() ? crop.BigSpineName : crop.BigSpritePath, self);
            level.Text = string.Format(TextFormat.levelFormat2, beds[i].GetLevel());
        }
        ground.Box!.SetExtent(ground.Box.Extent with { X = Edge + places.Count(static place => place.Active) * places[0].Box!.Extent.X });
    }

    /// <summary>Of the ground round its beds, on both sides together.</summary>
    const float Edge = 16;

    /// <summary>Only what the picture and the sum on the button cannot tell.</summary>
    static void Describe(this UISeedSelect self, DocItem? seed, DocItem? old)
    {
        var (view, row) = (self.View, self.curProductionLine);
        bool gives = seed?.HasGift() == true, loses = old?.HasGift() == true, track = seed != null && row?.DocData.Region == FarmRegion.Track, dry = track && row!.IsDry(seed!);
        bool pair = seed != null && (row?.HasBareBed() == true || self.Beds().Count(bed => bed.IsChangedBy(seed)) > 1);
        int room = 2;      // lines, for what matters most
        bool Has(bool wanted) => wanted && room-- > 0;
        view.E_Loss.SetActive(Has(loses));
        bool tells = Has(gives || dry && !loses);
        view.E_Cost.SetActive(Has(view.ESAdBtn.View.uiTransform.Active));
        view.E_Pair.SetActive(Has(pair));
        bool special = seed is { ItemType: ItemType.Special, ItemEffectType: not ItemEffectType.Flower };
        view.E_Desc.SetActive(tells || Has((special || track && !view.E_Cost.Node.Active) && !loses && !pair));
        view.E_Desc.Text = gives ? !seed!.IsPriceless() && row?.GetWay(seed!) != null ? L10NHelper.Text("seed-select/counted", seed!.Gift()) : seed!.Gift()
            : dry ? L10NHelper.Text("farm/dry") : special ? seed!.DescribeEffect() : L10NHelper.Text("farm/later");      // or he would wonder why a packet adds more elsewhere
        if (loses) view.E_Loss.Text = L10NHelper.Text("seed-select/loss", old!.Gift());
    }

    /// <summary>The player has come with a seed in his hand.</summary>
    public static void Choose(this UISeedSelect self, int itemId)
    {
        (self.selectIndex, self.inHand) = (self.seeds.FindIndex(seed => seed.Id == itemId), itemId);
        self.View.E_ScrollView.Reveal(Math.Max(0, self.selectIndex));
        self.View.E_ScrollView.Refill();
        self.Refresh();
    }

    internal static void OnSelect(this UISeedSelect self, int index)
    {
        self.Reach(GameStatsType.HasClickSelectSeed);
        AudioHelper.Click();
        self.selectIndex = index;
        self.View.E_ScrollView.Refill();
        self.Refresh();
    }

    internal static void Plant(this UISeedSelect self)
    {
        AudioHelper.Click();
        if (self.Chosen() is var (line, seed)) self.OnPlant(line, seed);
        else if (self.BuysSeeds())
        {
            UIHelper.Hide<UISeedSelect>();
            UIHelper.Show<UISeedStore>();
        }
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
        self.Reach(GameStatsType.HasClickSelectSeed);
        var beds = line.UnlockedPlots();
        if (seed == line.itemId) beds = [.. line.BareBeds()];
        else if (!BagHelper.GetComponent(self.DomainScene()).Plant(seed, line)) return;
        line.GetComponent<ProductionLineView>()?.GetComponent<BeginnerGuideFingerView>()?.Dispose();
        Sowing.Show(beds, self.View.E_PlantButton.Node.Box!.Middle);
        UIHelper.Hide<UISeedSelect>();
        if (self.inHand == seed) SeedGround.LeadOn(self.DomainScene(), Config.TbItem.Get(seed)).Forget();
    }
}
