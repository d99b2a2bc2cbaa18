namespace Varnholt;

sealed class UIBagViewComponent : ViewComponent
{
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
    /// <summary>What a press does.</summary>
    [Bind("Panel/E_Hint")] public Label E_Hint;
}

/// <summary>The player's seeds. A press on one leads to where it is of use, or tells what it waits for.</summary>
sealed class UIBag : WindowModel<UIBagViewComponent>
{
    public List<BagItem> seeds = [];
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
        self.View.E_ScrollView.SetRows<Scroll_ItemBag>(self, row => row.E_Button.AddListener(() => self.OnPlant(self.seeds[row.index].configId)), self.RefreshRow);

    protected override void Show(UIBag self, Entity? contextData)
    {
        var ground = self.FindGround();
        self.seeds = [.. BagHelper.GetComponent(self.DomainScene()).BestFirst().OrderByDescending(seed => seed.DocItem!.Prices(ground)[^1])];
        self.View.E_ScrollView.Show(self.seeds.Count);
        self.View.E_Hint.SetTextByKey(ground == null ? "bag/no-ground" : "bag/plant");
    }

    protected override void HideWindow(UIBag self) => UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
}

static class UIBagSystem
{
    internal static void RefreshRow(this UIBag self, Scroll_ItemBag row)
    {
        var (seed, crop) = (self.seeds[row.index], self.seeds[row.index].DocItem!);
        row.E_SeedIcon.Sprite = row.E_SeedIcon.Stage.Assets.Sprite(crop.BigSpritePath, self);
        row.E_SeedName.SetTextByKey(crop.ItemName);
        row.E_Effect.Text = crop.HasOtherUse() ? crop.Effect() : "";      // what a fruit sells for depends on the bed
        row.E_Count.Text = $"{seed.count}";
    }

    /// <summary>Where nothing grows yet, or else the row that this seed, or the best one, makes most of, and last one that is there for its gift. Beds round the sprinkler keep their own crops.</summary>
    internal static ProductionLine? FindGround(this UIBag self, DocItem? seed = null) => WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>().UnlockedLines()
        .Where(line => line.DocData.Region > 1 && line.UnlockedPlots().Any())
        .MaxBy(line => line.DocItem == null ? double.PositiveInfinity : line.KeepsGift() ? double.NegativeInfinity : seed != null ? line.GetIncomeChange(seed) : line.FindBest().Gain);

    internal static void OnPlant(this UIBag self, int itemId)
    {
        AudioHelper.Click();
        var seed = Config.TbItem.Get(itemId);
        var line = self.FindGround(seed);
        bool helps = line != null && (line.DocItem == null || line.HasBareBed() || seed.HasGift() || line.GetGain(seed) > 0);
        if (line == null || !helps)
        {
            if (line != null) self.View.E_Hint.Text = L10NHelper.Text("bag/later", L10NHelper.Text(seed.ItemName));
            UIUtil.Jump(self.View.E_Hint.Node);
            return;
        }
        UIHelper.Hide<UIBag>();
        if (line.GetComponent<ProductionLineView>() is { } view) CameraHelper.LeadTo(self.DomainScene(), view.selectBtn.Node);      // he sees his seeds come up
        UIHelper.Show<UISeedSelect>(line);
        UIHelper.Get<UISeedSelect>()!.Choose(itemId);
    }
}
