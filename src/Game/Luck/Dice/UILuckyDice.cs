namespace Varnholt;

sealed class UILuckyDiceViewComponent : ViewComponent
{
    [Bind("Panel/EG_Guide")] public Node EG_Guide;
    /// <summary>The ten tiles are in here, each with a picture of what it would give.</summary>
    [Bind("Panel/EG_MiddleArea")] public Node EG_MiddleArea;
    /// <summary>What can be won now, in words and as a picture.</summary>
    [Bind("Panel/EG_MiddleArea/E_Text")] public Label E_Text;
    [Bind("Panel/EG_MiddleArea/Won/E_Picture")] public Image E_Picture;
    /// <summary>In place of those words, what had better be bought first; a press leaves for there.</summary>
    [Bind("Panel/EG_MiddleArea/E_Next")] public Button E_Next;
    [Bind("Panel/EG_MiddleArea/E_Next/E_NextText")] public Label E_NextText;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("Panel/BestForMoney")] public BestMark bestForMoney;
    [Bind("Panel/BestForGems")] public BestMark bestForGems;
}

/// <summary>Sells throws of the dice, and shows what each row would give. The first is free.</summary>
sealed class UILuckyDice : WindowModel<UILuckyDiceViewComponent>
{
    public DiceComponent data;
    /// <summary>There are gems for a throw, and nothing that they would buy better.</summary>
    public bool suitsGems;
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
        self.suitsGems = self.data.hasUseFree && NumericHelper.CanCurrencyCost(self.data.GetGemCost()) && Advice.OfGems(self.DomainScene()).Thing == self.data;
        self.ShowPrizes();
        self.Refresh();
    }
}

static class UILuckyDiceSystem
{
    internal static void ShowPrizes(this UILuckyDice self)
    {
        var dice = self.data;
        bool alike = dice.IsAlike();
        for (int tile = 1; tile <= DiceComponentSystem.Tiles; tile++)
        {
            var place = self.View.EG_MiddleArea.Child($"Tile{tile}");
            FillTile(place, dice.Bed(tile), dice.Prize(tile), alike ? 0 : dice.GetGain(tile));
            place.Child("Here").Active = tile == dice.preSelect;
        }
        var best = Enumerable.Range(1, DiceComponentSystem.Tiles).Min(dice.Prize);
        self.View.E_Text.Text = L10NHelper.Text(best switch
        {
            DicePrize.Bed => "dice/text",
            DicePrize.Slide => "dice/text-slide",
            _ => "dice/text-better",
        }) + self.TellMean();
        self.View.E_Picture.Sprite = self.View.E_Picture.Stage.Assets.Sprite(best == DicePrize.Bed ? "plot_site" : "slide_1", self);
    }

    /// <summary>A throw costs coins that are worth far more elsewhere, and the arrow lies on something else.</summary>
    static bool IsPoorBeside(this DiceComponent dice, Purchase best) =>
        dice.hasUseFree && dice.GetMeanGain() > 0 && best.Thing != null && best.Thing != dice && !BargainsSystem.IsGood(Purchase.Of(dice, dice.GetMoneyCost()));

    /// <summary>All rows promise the same, as before the first throw: it is told once, for ten equal numbers look as if there were no luck in it.</summary>
    static bool IsAlike(this DiceComponent dice) => Enumerable.Range(1, DiceComponentSystem.Tiles).Select(tile => RichTextHelper.PerSecond(dice.GetGain(tile))).Distinct().Count() == 1;

    /// <summary>What a throw brings, roughly. Slides that find no power bring nothing, whatever their rows promise.</summary>
    static string TellMean(this UILuckyDice self) => self.data.GetMeanGain() is > 0 and var mean ? "\n" + L10NHelper.Text(self.suitsGems ? "dice/gems" : self.data.IsAlike() ? "dice/anywhere" : "dice/mean", RichTextHelper.PerSecond(mean))
        : self.data.LacksPower() ? "\n" + L10NHelper.Text("dice/power") : "";

    internal static bool LacksPower(this DiceComponent dice) => dice.GetMeanGain() <= 0 && ElectricityHelper.GetComponent(dice.DomainScene()).IsShort();

    /// <summary>A round picture of a row and what it gives, also for the place where the token has come to rest.</summary>
    internal static void FillTile(Node place, Producer? bed, DicePrize prize, double gain)
    {
        place.Child("Row").Get<Image>()!.Override = prize != DicePrize.Bed && bed?.DocItem is { } crop ? place.Stage.Assets.Sprite(crop.SpritePath) : null;
        place.Child("Slide").Active = prize == DicePrize.Slide;
        place.Child("Better").Active = prize == DicePrize.Better;
        place.Child("Back").Active = prize == DicePrize.Back;
        place.Child("Gain").Active = gain > 0;
        place.Child("Gain").Get<Label>()!.Text = RichTextHelper.PerSecond(gain);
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
        var best = BargainsSystem.GetBest(self.DomainScene());
        bool better = !self.suitsGems && self.data.IsPoorBeside(best);
        view.E_Next.Node.Active = better;
        view.E_Text.SetActive(!better);
        if (better) view.E_NextText.Text = L10NHelper.Text("dice/first", RichTextHelper.PerSecond(self.data.GetMeanGain()), Advice.PointOn(self.DomainScene(), view.E_Next, best));
        self.SetNeedless(!free && self.data.LacksPower(), view.E_Text, view.ESMoneyBtn.View.E_MoneyButton, view.ESGemBtn.View.E_GemButton);
        view.bestForMoney.Show(!free && best.Thing == self.data && !best.Gems);
        view.bestForGems.Show(!free && best.Thing == self.data && best.Gems);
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
        if (!self.IsWanted()) return;
        AudioHelper.Click();
        if (self.data.Throw(price)) UIHelper.Hide<UILuckyDice>();
    }

    [Refresh] public static void GemRefreshEventUIDiceRefresh(EntityScene scene, GemRefreshEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
    [Refresh] public static void MoneyRefreshEventUIDiceRefresh(EntityScene scene, MoneyRefreshEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
    [Event] public static void BargainEventUIDiceRefresh(EntityScene scene, BargainEvent a) => UIHelper.Visible<UILuckyDice>()?.Refresh();
}
