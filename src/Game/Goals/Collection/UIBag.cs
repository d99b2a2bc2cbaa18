namespace Varnholt;

sealed class UIBagViewComponent : ViewComponent
{
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
}

/// <summary>The player's seeds, to look at. They are planted from their lines.</summary>
sealed class UIBag : WindowModel<UIBagViewComponent>;

/// <summary>A kind of seed.</summary>
sealed class Scroll_ItemBag : ScrollItem
{
    [Bind("Panel")] public Node Panel;
    [Bind("Panel/E_SeedIcon")] public Image E_SeedIcon;
    [Bind("Panel/MiddleArea/E_SeedName")] public Label E_SeedName;
    [Bind("Panel/E_Effect")] public Label E_Effect;
    [Bind("Panel/E_Count")] public Label E_Count;
}

[AUIEvent(typeof(UIBag), "UI_Bag")]
sealed class UIBagEventHandler : AUIEventHandler<UIBag>
{
    protected override void RegisterUIEvent(UIBag self) => self.View.E_ScrollView.SetRows<Scroll_ItemBag>(self, _ => { }, self.RefreshRow);

    protected override void Show(UIBag self, Entity? contextData) =>
        self.View.E_ScrollView.Show(BagHelper.GetComponent(self.DomainScene()).list.Count);

    protected override void HideWindow(UIBag self) => UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
}

static class UIBagSystem
{
    internal static void RefreshRow(this UIBag self, Scroll_ItemBag row)
    {
        var seed = BagHelper.GetComponent(self.DomainScene()).list[row.index];
        row.Panel.Active = seed.DocItem != null;
        if (seed.DocItem is not { } crop) return;
        row.E_SeedIcon.Sprite = row.E_SeedIcon.Stage.Assets.Sprite(crop.BigSpritePath, self);
        row.E_SeedName.SetTextByKey(crop.ItemName);
        row.E_Effect.Text = crop.Effect();
        row.E_Count.Text = $"{seed.count}";
    }
}
