namespace Varnholt;

sealed class ESBigFruitUnlockViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_Text")] public Label E_Text;
}
/// <summary>Leads to the window in which a line becomes one giant crop.</summary>
sealed class ESBigFruitUnlock : Widget<ESBigFruitUnlockViewComponent> { public BigFruit data; }

static class ESBigFruitUnlockSystem
{
    [Bound] public static void RegisterUIEvent(this ESBigFruitUnlock self) => self.View.E_Button.AddListener(self.OnClick);

    public static void ShowWindow(this ESBigFruitUnlock self, BigFruit giant) => self.data = giant;

    public static void Refresh(this ESBigFruitUnlock self) => self.SetActive(self.data.IsOffered());

    static void OnClick(this ESBigFruitUnlock self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIGiantCrops>(self.data);
    }
}
