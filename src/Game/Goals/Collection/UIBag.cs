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
        var ground = SeedGround.Find(self.DomainScene());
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

    internal static void OnPlant(this UIBag self, int itemId)
    {
        AudioHelper.Click();
        var seed = Config.TbItem.Get(itemId);
        var line = SeedGround.Find(self.DomainScene(), seed);
        if (line == null || !line.IsHelpedBy(seed))
        {
            if (line != null) self.View.E_Hint.Text = L10NHelper.Text("bag/later", L10NHelper.Text(seed.ItemName));
            UIUtil.Jump(self.View.E_Hint.Node);
            return;
        }
        UIHelper.Hide<UIBag>();
        line.Lead(seed);
    }
}
