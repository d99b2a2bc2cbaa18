namespace Varnholt;

sealed class UILuckyDiceViewComponent : ViewComponent
{
    [Bind("Panel/EG_Guide")] public Node EG_Guide;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
}

/// <summary>Sells throws of the dice. The first is free.</summary>
sealed class UILuckyDice : WindowModel<UILuckyDiceViewComponent>
{
    public DiceComponent data;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

[AUIEvent(typeof(UILuckyDice), "UI_LuckyDice")]
sealed class UILuckyDiceEventHandler : AUIEventHandler<UILuckyDice>
{
    public override UIWindowType WindowType => UIWindowType.PopUp;

    protected override void RegisterUIEvent(UILuckyDice self)
    {
        self.View.ESGetBtn.AddListener(self.OnFree);
        self.View.ESGemBtn.AddListener(() => self.OnPay(self.data.GetGemCost()));
        self.View.ESMoneyBtn.AddListener(() => self.OnPay(self.data.GetMoneyCost()));
    }

    protected override void Show(UILuckyDice self, Entity? contextData)
    {
        self.data = DiceHelper.GetComponent(self.DomainScene());
        self.Refresh();
    }
}

static class UILuckyDiceSystem
{
    internal static void Refresh(this UILuckyDice self)
    {
        var (view, free) = (self.View, !self.data.hasUseFree);
        var (gems, money) = (self.data.GetGemCost(), self.data.GetMoneyCost());
        view.ESGetBtn.SetActive(free);
        foreach (var price in (Widget[])[view.ESGemBtn, view.ESGemGrayBtn, view.ESMoneyBtn, view.ESMoneyGrayBtn]) price.SetActive(!free);
        if (!free)
        {
            UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, NumericHelper.CanCurrencyCost(gems), gems.value);
            UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, NumericHelper.CanCurrencyCost(money),
                money.doubleValue);
        }
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, free, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    internal static void OnFree(this UILuckyDice self)
    {
        AudioHelper.Click();
        self.data.StartSelect();
        UIHelper.Hide<UILuckyDice>();
    }

    internal static void OnPay(this UILuckyDice self, CurrencyInfo price)
    {
        AudioHelper.Click();
        if (self.data.Throw(price)) UIHelper.Hide<UILuckyDice>();
    }

    [Refresh]
    public static void GemRefreshEventUIDiceRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
    [Refresh]
    public static void MoneyRefreshEventUIDiceRefresh(EntityScene scene, MoneyRefreshEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
}
