namespace Varnholt;

sealed class ESProductionLineUnlockInfoViewComponent : ViewComponent
{
    [Bind("ES_FreeBtn")] public ESFreeBtn ESFreeBtn;
    [Bind("ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
}
/// <summary>Offers a line for money, once the line before it is built. For farms on which lines do not open all at once.</summary>
sealed class ESProductionLineUnlockInfo : Widget<ESProductionLineUnlockInfoViewComponent> { public ProductionLine data; }

static class ESProductionLineUnlockInfoSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESProductionLineUnlockInfo self)
    {
        self.View.ESFreeBtn.AddListener(self.OnUnlock);
        self.View.ESMoneyBtn.AddListener(self.OnUnlock);
    }

    public static void ShowWindow(this ESProductionLineUnlockInfo self, ProductionLine line)
    {
        self.data = line;
        self.Refresh();
    }

    static ProductionLineComponent Lines(this ESProductionLineUnlockInfo self) => self.data.GetParent<ProductionLineComponent>();

    public static void Refresh(this ESProductionLineUnlockInfo self)
    {
        bool offered = !self.data.IsUnlock() && self.Lines().GetChildDict().GetPre(self.data.DocData.Id) is ProductionLine before
            && before.IsAvailable();
        self.SetActive(offered);
        if (!offered) return;
        var (view, price) = (self.View, self.data.GetUnlockCost().doubleValue);
        bool free = price == 0;
        UIButtonGroupHelper.SetGroupPattern(free ? UIButtonGroupPattern.Free : UIButtonGroupPattern.Money, money: view.ESMoneyBtn,
            moneyGray: view.ESMoneyGrayBtn, free: view.ESFreeBtn);
        if (!free) UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, self.data.CanUnlock(), price);
    }

    static void OnUnlock(this ESProductionLineUnlockInfo self)
    {
        if (!self.Lines().UnlockChild(self.data.DocData.Id)) return;
        AudioHelper.Click();
        self.Refresh();
    }
}
