namespace Varnholt;

sealed class ESBagViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
}

/// <summary>The way to the bag. It comes with the shop that sells seeds.</summary>
sealed class ESBag : Widget<ESBagViewComponent>;

static class ESBagSystem
{
    [Bound] public static void RegisterUIEvent(this ESBag self) => self.View.E_Button.AddListener(OnClick);

    [Redraw]
    public static void Refresh(this ESBag self) => self.SetActive(FarmBonus.SeedStore(self.DomainScene()));

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UIBag>();
    }
}
