namespace Varnholt;

sealed class UIBagViewComponent : ViewComponent
{
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
    /// <summary>What a press does.</summary>
    [Bind("Panel/E_Hint")] public Label E_Hint;
}

/// <summary>The player's seeds. Each tells what it would bring; a press leads to where, or tells that it is spare.</summary>
sealed class UIBag : WindowModel<UIBagViewComponent>
{
    public List<PackedSeed> seeds = [];
}

/// <param name="Ground">Where it is best planted; null as long as there is no such row.</param>
/// <param name="Gain">What it would add there in a second.</param>
/// <param name="News">If that is nothing, so many discoveries it would bring to the collection.</param>
/// <param name="Waits">For the next bed that the player buys.</param>
readonly record struct PackedSeed(DocItem Crop, int Count, ProductionLine? Ground, double Gain, int News, bool Waits)
{
    /// <summary>No bed that is there needs it.</summary>
    public bool IsSpare => News == 0 && Ground?.IsHelpedBy(Crop) == false;
}

/// <summary>A kind of seed.</summary>
sealed class Scroll_ItemBag : ScrollItem
{
    [Bind("Panel/E_Button")] public Button E_Button;
    [Bind("Panel/E_SeedIcon")] public Image E_SeedIcon;
    [Bind("Panel/MiddleArea/E_SeedName")] public Label E_SeedName;
    [Bind("Panel/E_Effect")] public Label E_Effect;
    [Bind("Panel/E_Count")] public Label E_Count;
}

[AUIEvent(typeof(UIBag), "UI_Bag")]
sealed class UIBagEventHandler : AUIEventHandler<UIBag>
{
    protected override void RegisterUIEvent(UIBag self) =>
        self.View.E_ScrollView.SetRows<Scroll_ItemBag>(self, row => row.E_Button.AddListener(() => self.OnPlant(self.seeds[row.index])), self.RefreshRow);

    protected override void Show(UIBag self, Entity? contextData)
    {
        self.seeds = [.. BagHelper.GetComponent(self.DomainScene()).BestFirst().Select(self.Weigh).OrderByDescending(static seed => seed.Gain).ThenBy(static seed => seed.IsSpare).ThenByDescending(static seed => seed.Waits)];
        self.View.E_ScrollView.Show(self.seeds.Count);
        self.View.E_Hint.Text = self.seeds.Count == 0 ? L10NHelper.Text("seed-select/empty")
            : SeedGround.DescribeFirstBed(self.DomainScene()) ?? (self.seeds.TrueForAll(static seed => seed.IsSpare) && self.seeds.Find(static seed => seed.Waits) is { Waits: true } waits ? waits.TellLater()
                : L10NHelper.Text(self.seeds.TrueForAll(static seed => seed.IsSpare) ? "bag/all-spare" : self.seeds.Exists(static seed => seed.IsSpare) ? "bag/plant-some" : "bag/plant"));
    }

    protected override void HideWindow(UIBag self) => UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
}

static class UIBagSystem
{
    internal static PackedSeed Weigh(this UIBag self, BagItem packet)
    {
        var (ground, gain) = SeedGround.Weigh(self.DomainScene(), packet.DocItem!);
        int news = ground?.IsHelpedBy(packet.DocItem!) == false ? WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<IllustratedComponent>().CountNews(packet.DocItem!, ground) : 0;
        return new(packet.DocItem!, packet.count, ground, Math.Max(0, gain), news, SeedGround.IsForNextBed(self.DomainScene(), packet.DocItem!));
    }

    /// <summary>Why it is not planted now.</summary>
    internal static string TellLater(this PackedSeed seed) => L10NHelper.Text(seed.Waits ? "bag/waits" : "bag/later", L10NHelper.Text(seed.Crop.ItemName));

    internal static void RefreshRow(this UIBag self, Scroll_ItemBag row)
    {
        var seed = self.seeds[row.index];
        var crop = seed.Crop;
        row.E_SeedIcon.Sprite = row.E_SeedIcon.Stage.Assets.Sprite(crop.BigSpritePath, self);
        row.E_SeedName.SetTextByKey(crop.ItemName);
        row.E_Effect.Text = seed.Gain > 0 ? RichTextHelper.PerSecond(seed.Gain) : seed.News > 0 ? L10NHelper.Text("bag/news", seed.News) : seed.IsSpare ? L10NHelper.Text(seed.Waits ? "bag/next-bed" : "bag/spare") : crop.HasGift() ? crop.Effect() : "";
        row.E_Count.Text = $"{seed.Count}";
    }

    internal static void OnPlant(this UIBag self, PackedSeed seed)
    {
        AudioHelper.Click();
        if (seed.Ground == null || seed.IsSpare)
        {
            if (seed.IsSpare) self.View.E_Hint.Text = seed.TellLater();
            UIUtil.Jump(self.View.E_Hint.Node);
            return;
        }
        UIHelper.Hide<UIBag>();
        seed.Ground.Lead(seed.Crop).Forget();
    }
}
