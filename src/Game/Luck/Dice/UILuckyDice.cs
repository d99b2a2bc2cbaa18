namespace Varnholt;

sealed class UILuckyDiceViewComponent : ViewComponent
{
    [Bind("Panel/EG_Guide")] public Node EG_Guide;
    /// <summary>The ten tiles are in here, each with a picture of what it would give.</summary>
    [Bind("Panel/EG_MiddleArea")] public Node EG_MiddleArea;
    [Bind("Panel/EG_MiddleArea/E_Icon")] public Node E_Icon;
    /// <summary>What the last throw has won, in place of the dice.</summary>
    [Bind("Panel/EG_MiddleArea/Won")] public Node won;
    [Bind("Panel/EG_MiddleArea/Won/Back/E_Paid")] public Image E_Paid;
    [Bind("Panel/EG_MiddleArea/Won/Back/E_Amount")] public Label E_Amount;
    [Bind("Panel/EG_MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
}

/// <summary>Sells throws of the dice, and shows what each has won. The first is free.</summary>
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
        self.ShowPrizes();
        self.Refresh();
    }

    protected override void HideWindow(UILuckyDice self) => self.data.won = null;
}

static class UILuckyDiceSystem
{
    internal static void ShowPrizes(this UILuckyDice self)
    {
        var (view, dice) = (self.View, self.data);
        for (int tile = 1; tile <= DiceComponentSystem.Tiles; tile++)
        {
            var place = view.EG_MiddleArea.Child($"Tile{tile}");
            ShowPrize(place, dice.Prize(tile));
            place.Child("Here").Active = tile == dice.preSelect;
        }
        (view.E_Icon.Active, view.won.Active) = (dice.won == null, dice.won != null);
        view.E_Desc.SetTextByKey(dice.won switch
        {
            null => "dice/text",
            DicePrize.Bed => "dice/won-bed",
            DicePrize.Slide => "dice/won-slide",
            DicePrize.Better => "dice/won-better",
            _ => "dice/won-back",
        });
        if (dice.won is not { } prize) return;
        ShowPrize(view.won, prize);
        view.won.Child("Slide").Active |= prize == DicePrize.Bed;      // the first one comes with it
        if (dice.back is not { } paid) return;
        view.E_Paid.Sprite = view.E_Paid.Stage.Assets.Sprite(paid.type == CurrencyType.Gem ? "gem" : "coin", self);
        view.E_Amount.Text = NumberUnitConversion.ToUnit(paid.type == CurrencyType.Gem ? paid.value : paid.doubleValue);
    }

    static void ShowPrize(Node place, DicePrize prize)
    {
        place.Child("Bed").Active = prize == DicePrize.Bed;
        place.Child("Slide").Active = prize is DicePrize.Slide or DicePrize.Better;
        place.Child("Slide/Better").Active = prize == DicePrize.Better;
        place.Child("Back").Active = prize == DicePrize.Back;
    }

    internal static void Refresh(this UILuckyDice self)
    {
        var (view, free) = (self.View, !self.data.hasUseFree);
        var (gems, money) = (self.data.GetGemCost(), self.data.GetMoneyCost());
        view.ESGetBtn.SetActive(free);
        UIButtonGroupHelper.SetGroupPattern(free ? UIButtonGroupPattern.Free : UIButtonGroupPattern.Gem, gem: view.ESGemBtn, gemGray: view.ESGemGrayBtn);
        UIButtonGroupHelper.SetGroupPattern(free ? UIButtonGroupPattern.Free : UIButtonGroupPattern.Money, money: view.ESMoneyBtn, moneyGray: view.ESMoneyGrayBtn);
        if (!free)
        {
            UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, NumericHelper.CanCurrencyCost(gems), gems.value);
            UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, NumericHelper.CanCurrencyCost(money), money.doubleValue);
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

    [Refresh] public static void GemRefreshEventUIDiceRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
    [Refresh] public static void MoneyRefreshEventUIDiceRefresh(EntityScene scene, MoneyRefreshEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
}
