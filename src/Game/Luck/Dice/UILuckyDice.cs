namespace Varnholt;

sealed class UILuckyDiceViewComponent : ViewComponent
{
    [Bind("Panel/EG_Guide")] public Node EG_Guide;
    /// <summary>The ten tiles are in here, each with a picture of what it would give.</summary>
    [Bind("Panel/EG_MiddleArea")] public Node EG_MiddleArea;
    /// <summary>What can be won now, in words and as a picture.</summary>
    [Bind("Panel/EG_MiddleArea/E_Text")] public Label E_Text;
    [Bind("Panel/EG_MiddleArea/Won/E_Picture")] public Image E_Picture;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
}

/// <summary>Sells throws of the dice, and shows what each row would give. The first is free.</summary>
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
}

static class UILuckyDiceSystem
{
    internal static void ShowPrizes(this UILuckyDice self)
    {
        var dice = self.data;
        for (int tile = 1; tile <= DiceComponentSystem.Tiles; tile++)
        {
            var place = self.View.EG_MiddleArea.Child($"Tile{tile}");
            FillTile(place, dice.Bed(tile), dice.Prize(tile));
            place.Child("Here").Active = tile == dice.preSelect;
        }
        var best = Enumerable.Range(1, DiceComponentSystem.Tiles).Min(dice.Prize);
        self.View.E_Text.Text = L10NHelper.Text(best switch
        {
            DicePrize.Bed => "dice/text",
            DicePrize.Slide => "dice/text-slide",
            _ => "dice/text-better",
        });
        self.View.E_Picture.Sprite = self.View.E_Picture.Stage.Assets.Sprite(best == DicePrize.Bed ? "plot_site" : "slide_1", self);
    }

    /// <summary>A round picture of a row and what it gives, also for the place where the token has come to rest.</summary>
    internal static void FillTile(Node place, Producer? bed, DicePrize prize)
    {
        place.Child("Row").Get<Image>()!.Override = prize != DicePrize.Bed && bed?.DocItem is { } crop ? place.Stage.Assets.Sprite(crop.SpritePath) : null;
        place.Child("Slide").Active = prize == DicePrize.Slide;
        place.Child("Better").Active = prize == DicePrize.Better;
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
