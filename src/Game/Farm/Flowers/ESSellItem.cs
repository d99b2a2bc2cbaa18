namespace Varnholt;

sealed class ESSellItemViewComponent : ViewComponent
{
    [Bind("E_Bg/E_FlowerText")] public Label E_FlowerText;
    [Bind("E_Bg/E_IncomeText")] public Label E_IncomeText;
    [Bind("E_Bg/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("E_Bg/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
}

/// <summary>Buys some flowers for gems.</summary>
sealed class ESSellItem : Widget<ESSellItemViewComponent> { public DocFlowerSell data; }

static class ESSellItemSystem
{
    [Bound] public static void RegisterUIEvent(this ESSellItem self) => self.View.ESGetBtn.AddListener(self.OnSell);

    public static void Refresh(this ESSellItem self, DocFlowerSell data)
    {
        self.data = data;
        self.View.E_IncomeText.Text = $"{data.Reward}";
        int flowers = FlowerHelper.GetComponent(self.DomainScene()).count;
        bool enough = flowers >= data.Cost;
        // one that lacks a petal looks whole
        self.View.E_FlowerText.Text = enough ? $"{data.Cost}" : TextFormat.TwoVarSplash($"{flowers}", $"{data.Cost}");
        self.View.ESGetBtn.SetActive(enough);
        self.View.ESGrayGetBtn.SetActive(!enough);
    }

    static void OnSell(this ESSellItem self)
    {
        AudioHelper.Money();
        if (!FlowerHelper.GetComponent(self.DomainScene()).Sell(self.data)) return;
        UIUtil.FlyCurrency(self.DomainScene(), self.View.ESGetBtn.View.uiTransform.Box!.Middle, self.data.Reward, CurrencyType.Gem,
            typeof(UIFlowerBasket));
    }
}
