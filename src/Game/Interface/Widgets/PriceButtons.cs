namespace Varnholt;

// Prices that can be paid, and their grey twins that cannot. The holder decides which one is shown.

sealed class ESMoneyTextViewComponent : ViewComponent { [Bind("E_MoneyValueText")] public Label E_MoneyValueText; }
sealed class ESMoneyText : Widget<ESMoneyTextViewComponent>;
sealed class ESGemTextViewComponent : ViewComponent { [Bind("E_GemValueText")] public Label E_GemValueText; }
sealed class ESGemText : Widget<ESGemTextViewComponent>;
sealed class ESCurrencyTextViewComponent : ViewComponent { [Bind("E_CurrencyValueText")] public Label E_CurrencyValueText; }
/// <summary>An amount of whatever currency.</summary>
sealed class ESCurrencyText : Widget<ESCurrencyTextViewComponent>;
sealed class ESIncomeTextViewComponent : ViewComponent { [Bind("E_Text")] public Label E_Text; }
/// <summary>The number alone, where its place says that it is money.</summary>
sealed class ESIncomeText : Widget<ESIncomeTextViewComponent>;

sealed class ESMoneyBtnViewComponent : ViewComponent
{
    [Bind("E_MoneyButton")] public Button E_MoneyButton;
    [Bind("E_MoneyButton/E_MoneyValue")] public Label E_MoneyValue;
    [Bind("E_MoneyButton/E_GetText")] public Label E_GetText;
    /// <summary>Why it goes on no more while it is held.</summary>
    [Bind("E_MoneyButton/E_Why")] public Label E_Why;
}
sealed class ESMoneyBtn : Widget<ESMoneyBtnViewComponent>
{
    /// <summary>Says why in place of the button's own sign, where that would lie over other words.</summary>
    public Label? news;
    public Label Why => news ?? View.E_Why;
}

sealed class ESMoneyGrayBtnViewComponent : ViewComponent
{
    [Bind("E_MoneyGrayButton")] public Button E_MoneyGrayButton;
    [Bind("E_MoneyGrayButton/E_MoneyGrayValue")] public Label E_MoneyGrayValue;
    [Bind("E_MoneyGrayButton/E_Why")] public Label E_Why;
}
sealed class ESMoneyGrayBtn : Widget<ESMoneyGrayBtnViewComponent> { public double price; }

sealed class ESGemBtnViewComponent : ViewComponent
{
    [Bind("E_GemButton")] public Button E_GemButton;
    [Bind("E_GemButton/E_GetText")] public Label E_GetText;
    [Bind("E_GemButton/E_GemValue")] public Label E_GemValue;
    [Bind("E_GemButton/E_Why")] public Label E_Why;
}
sealed class ESGemBtn : Widget<ESGemBtnViewComponent>;

sealed class ESGemGrayBtnViewComponent : ViewComponent { [Bind("E_GemGrayButton/E_GemGrayValue")] public Label E_GemGrayValue; }
sealed class ESGemGrayBtn : Widget<ESGemGrayBtnViewComponent>;

sealed class ESDollarBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_Value")] public Label E_Value;
}
/// <summary>In place of a price in real money, which nobody pays.</summary>
sealed class ESDollarBtn : Widget<ESDollarBtnViewComponent>;

sealed class ESRealCurrencyBtnViewComponent : ViewComponent
{
    [Bind("E_RealCurrencyButton")] public Button E_RealCurrencyButton;
    [Bind("E_RealCurrencyButton/Price/E_RealCurrencyText")] public Label E_RealCurrencyText;
}
sealed class ESRealCurrencyBtn : Widget<ESRealCurrencyBtnViewComponent>;

sealed class ESMoneyUnlockBtnViewComponent : ViewComponent
{
    [Bind("E_MoneyUnlockButton")] public Button E_MoneyUnlockButton;
    [Bind("E_MoneyUnlockButton/ES_MoneyText")] public ESMoneyText ESMoneyText;
}
/// <summary>A lock that money opens.</summary>
sealed class ESMoneyUnlockBtn : Widget<ESMoneyUnlockBtnViewComponent>;

sealed class ESMoneyUnlockGrayBtnViewComponent : ViewComponent { [Bind("E_MoneyUnlockGrayButton/ES_MoneyText")] public ESMoneyText ESMoneyText; }
sealed class ESMoneyUnlockGrayBtn : Widget<ESMoneyUnlockGrayBtnViewComponent>;

sealed class ESSaleBtnViewComponent : ViewComponent
{
    [Bind("E_SaleButton")] public Button E_SaleButton;
    [Bind("E_SaleButton/ES_MoneyText")] public ESMoneyText ESMoneyText;
    [Bind("E_SaleButton/E_GetText")] public Label E_GetText;
    /// <summary>For a little, for more and for much; the holder shows the one that fits.</summary>
    [Bind("E_SaleButton/E_StateOne")] public Image E_StateOne;
    [Bind("E_SaleButton/E_StateTwo")] public Image E_StateTwo;
    [Bind("E_SaleButton/E_StateThree")] public Image E_StateThree;
    [Bind("E_Guide")] public Image E_Guide;
}
/// <summary>Sells what lies ready.</summary>
sealed class ESSaleBtn : Widget<ESSaleBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class PriceButtonSystem
{
    /// <summary>A held button buys nothing that costs more than so many times what it showed at first, unless that brings a star or new land or is a trifle. Each bed's first star is within that.</summary>
    const double Dearer = 5;
    /// <summary>Who has so many times its price does not notice what it costs. Gems are counted more closely.</summary>
    const double Trifle = 10, GemTrifle = 50;
    /// <summary>Milliseconds for which it says why it has stopped, and from one look at the hand to the next.</summary>
    const int Stays = 2000, Moment = 100;

    static string Money(double money, double held = 0) =>
        money == 0 ? L10NHelper.GetTextByLanguage(ResourcesPathWrap.FreeText) : RichTextHelper.GetMoneyFormat(NumberUnitConversion.Price(money, held));
    static string Gems(double gems) => RichTextHelper.GetGemFormat(NumberUnitConversion.Price(gems));

    public static void SetText(this ESMoneyText self, double money) => self.View.E_MoneyValueText.Text = RichTextHelper.GetMoneyFormat(NumberUnitConversion.ToUnit(money));
    public static void SetText(this ESMoneyText self, CurrencyInfo price) => self.View.E_MoneyValueText.Text = RichTextHelper.Price(price);
    public static void SetText(this ESGemText self, string text) => self.View.E_GemValueText.Text = text;
    public static void SetText(this ESCurrencyText self, CurrencyInfo amount) => self.View.E_CurrencyValueText.Text = RichTextHelper.Price(amount);
    public static void SetText(this ESIncomeText self, double money) => self.View.E_Text.Text = NumberUnitConversion.ToUnit(money);

    public static void SetText(this ESMoneyBtn self, double money) => self.View.E_MoneyValue.Text = Money(money, NumericHelper.GetMoney());
    public static void SetText(this ESMoneyGrayBtn self, double money) => (self.price, self.View.E_MoneyGrayValue.Text) = (money, Money(money));
    public static void SetText(this ESGemBtn self, double gems) => self.View.E_GemValue.Text = Gems(gems);
    public static void SetText(this ESGemGrayBtn self, double gems) => self.View.E_GemGrayValue.Text = Gems(gems);
    public static void SetText(this ESRealCurrencyBtn self, float dollars) => self.View.E_RealCurrencyText.Text = string.Format(TextFormat.dollarFormat, dollars);
    public static void SetText(this ESMoneyUnlockBtn self, double price) => self.View.ESMoneyText.View.E_MoneyValueText.Text = RichTextHelper.GetMoneyFormat(NumberUnitConversion.Price(price, NumericHelper.GetMoney()));
    public static void SetText(this ESMoneyUnlockGrayBtn self, double price) => self.View.ESMoneyText.View.E_MoneyValueText.Text = RichTextHelper.GetMoneyFormat(NumberUnitConversion.Price(price));

    public static void AddListener(this ESMoneyBtn self, Action action) => self.View.E_MoneyButton.SetListener(action);
    /// <summary>
    /// For levels, of which one wants many: held down, it goes on, slowly at first, until something special was reached, be it a dear star or what the
    /// quest asks for, or until the price has become another one. It says which it was; whoever wants more presses again.
    /// Gems are rare: unless it is a trifle, each purchase takes a press of its own.
    /// </summary>
    /// <param name="buy">Returns whether to go on.</param>
    /// <param name="next">The next level.</param>
    /// <param name="isWanted">Whether the next level brings a star or new land: nobody wants to stop right before it.</param>
    public static void AddRepeatingListener(this ESMoneyBtn self, Func<bool> buy, Func<Purchase> next, Func<bool>? isWanted = null) => self.GoOn(self.View.E_MoneyButton, self.Why, buy, next, isWanted);
    /// <inheritdoc cref="AddRepeatingListener(ESMoneyBtn, Func{bool}, Func{Purchase}, Func{bool})"/>
    public static void AddRepeatingListener(this ESGemBtn self, Func<bool> buy, Func<Purchase> next) => self.GoOn(self.View.E_GemButton, self.View.E_Why, buy, next);

    static void GoOn(this Widget self, Button button, Label why, Func<bool> buy, Func<Purchase> next, Func<bool>? isWanted = null)
    {
        var held = button.Node.Get<UIButton>()!;
        button.Repeats = true;
        var (first, bought) = (default(Purchase), false);
        held.pointDownAction += () =>
        {
            if (!held.IsLongPress)
            {
                (first, bought) = (next(), false);
                return;
            }
            bought = true;
            self.Reach(GameStatsType.HasHeldToBuy);
            var asked = QuestHelper.GetCurQuest(self.DomainScene()) is { } quest && quest.AsksFor(first.Thing) ? quest : null;
            bool more = buy();
            var dear = next();
            double times = dear.Price / first.Price;
            if (asked?.IsMax() == true) self.Say(why, L10NHelper.Text("hold/quest")).Forget();
            else if (more && times > Dearer && !self.IsTrifle(dear) && isWanted?.Invoke() != true) self.Say(why, L10NHelper.Text("hold/dearer", $"{times:0}")).Forget();
            else if (more && (!dear.Gems || self.IsTrifle(dear))) return;
            held.Finish();
            self.KeepSaying(why).Forget();
        };
        button.SetListener(() =>
        {
            if (!bought) buy();      // else letting go would buy one more
            bought = false;
        });
    }

    static bool IsTrifle(this Widget self, Purchase offer) =>
        self.DomainScene().GetComponent<PlayerInfoComponent>() is var purse && (offer.Gems ? offer.Price * GemTrifle <= purse.Gem : offer.Price * Trifle <= purse.Money);

    /// <summary>A star was reached: a held button stops there and asks, unless the next level is a trifle to the player. A grown farm has hundreds of such stars.</summary>
    /// <param name="brings">What it is good for, in pictures.</param>
    /// <returns>Whether it goes on.</returns>
    public static bool SayStar(this ESMoneyBtn self, Purchase next, string brings = "")
    {
        bool goesOn = self.IsTrifle(next), stops = !goesOn && self.View.E_MoneyButton.Node.Get<UIButton>()!.IsLongPress;
        self.Say(self.Why, stops ? L10NHelper.Text("hold/star-dear") : $"{L10NHelper.Text("hold/star")} {brings}".Trim()).Forget();
        return goesOn;
    }

    /// <summary>New land has opened, and a held button stops there, too.</summary>
    public static void SayLand(this ESMoneyBtn self) => self.Say(self.Why, L10NHelper.Text("hold/land")).Forget();

    [Bound] public static void RegisterUIEvent(this ESMoneyGrayBtn self) => self.View.E_MoneyGrayButton.Refused += self.TellOfCart;

    /// <summary>The coins that are missing may wait in the cart. In a window, which hides the notes of the farm, the price says so itself, and fetches them like a note if it is pressed again.</summary>
    static void TellOfCart(this ESMoneyGrayBtn self)
    {
        var scene = self.DomainScene();
        if (!CoinsAtHand.Suffice(scene, self.price)) return;
        if (self.View.E_Why.Node.Active) { CoinsAtHand.Fetch(scene); return; }
        CoinsAtHand.Tell(scene, self.price);
        if (scene.GetComponent<UIComponent>().IsFarmCovered()) self.Say(self.View.E_Why, L10NHelper.Text("hold/cart")).Forget();
    }

    static async Task Say(this Widget self, Label why, string words)
    {
        why.Text = words;
        why.SetActive(true);
        UIUtil.Jump(why.Node);
        if (await self.AddOrGetComponent<WrapWaitTimer>().Start(Stays)) why.SetActive(false);
    }

    /// <summary>Whoever still holds the button waits for it to go on: the reason stays until he has let go and read it.</summary>
    static async Task KeepSaying(this Widget self, Label why)
    {
        var timer = self.AddOrGetComponent<WrapWaitTimer>();
        while (Global.Instance.Stage.Pointer.Fingers.Count > 0) if (!await timer.Start(Moment)) return;
        if (await timer.Start(Stays)) why.SetActive(false);
    }

    public static void AddListener(this ESGemBtn self, Action action) => self.View.E_GemButton.SetListener(action);
    public static void AddListener(this ESDollarBtn self, Action action) => self.View.E_Button.SetListener(action);
    public static void AddListener(this ESRealCurrencyBtn self, Action action) => self.View.E_RealCurrencyButton.AddListener(action);
    public static void AddListener(this ESMoneyUnlockBtn self, Action action) => self.View.E_MoneyUnlockButton.AddListener(action);
}

sealed class ESMoneyUnlockViewComponent : ViewComponent
{
    [Bind("ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("EG_Guild")] public Node EG_Guild;
}
/// <summary>A money price that turns grey by itself.</summary>
sealed class ESMoneyUnlock : Widget<ESMoneyUnlockViewComponent>;

static class ESMoneyUnlockSystem
{
    public static void Refresh(this ESMoneyUnlock self, CurrencyInfo price)
    {
        UIButtonGroupHelper.SetMoneyBtnActive(self.View.ESMoneyBtn, self.View.ESMoneyGrayBtn, NumericHelper.CanCurrencyCost(price), price.doubleValue);
    }

    public static void AddListener(this ESMoneyUnlock self, Action action) => self.View.ESMoneyBtn.AddListener(action);
}

sealed class ESCurrencyBtnViewComponent : ViewComponent
{
    [Bind("ES_FreeBtn")] public ESFreeBtn ESFreeBtn;
    [Bind("ES_MoneyUnlock")] public ESMoneyUnlock ESMoneyUnlock;
    [Bind("ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("ES_AdBtn")] public ESAdBtn ESAdBtn;
}
/// <summary>A price in any currency.</summary>
sealed class ESCurrencyBtn : Widget<ESCurrencyBtnViewComponent>;

static class ESCurrencyBtnSystem
{
    /// <summary>For levels, however they are paid for. An advertisement has to be seen first: its button is the holder's.</summary>
    public static void AddRepeatingListener(this ESCurrencyBtn self, Func<bool> buy, Func<Purchase> next)
    {
        self.View.ESFreeBtn.AddListener(() => buy());
        self.View.ESMoneyUnlock.View.ESMoneyBtn.AddRepeatingListener(buy, next);
        self.View.ESGemBtn.AddRepeatingListener(buy, next);
    }

    public static void Refresh(this ESCurrencyBtn self, CurrencyInfo price)
    {
        var (view, money) = (self.View, self.View.ESMoneyUnlock.View);
        var pattern = price.type switch
        {
            CurrencyType.None => UIButtonGroupPattern.Free,
            CurrencyType.Money => UIButtonGroupPattern.Money,
            CurrencyType.Gem => UIButtonGroupPattern.Gem,
            CurrencyType.GemOrAd => UIButtonGroupPattern.GemAndAd,
            _ => AdComponent.Instance.IsRewardAdEnable() ? UIButtonGroupPattern.Ad : UIButtonGroupPattern.Free,
        };
        UIButtonGroupHelper.SetGroupPattern(pattern, money: money.ESMoneyBtn, moneyGray: money.ESMoneyGrayBtn, gem: view.ESGemBtn, gemGray: view.ESGemGrayBtn, ad: view.ESAdBtn, free: view.ESFreeBtn);
        if (pattern == UIButtonGroupPattern.Money) view.ESMoneyUnlock.Refresh(price);
        else if (pattern is UIButtonGroupPattern.Gem or UIButtonGroupPattern.GemAndAd)
            UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, NumericHelper.CanCurrencyCost(price), price.value);
    }
}

enum UIButtonGroupPattern { Get, Money, Gem, Ad, CanNotUnlock, GemAndAd, Max, Free }

/// <summary>Of the buttons that lie in one place, shows the one that fits the way something is paid for.</summary>
static class UIButtonGroupHelper
{
    /// <summary>Hides what does not belong to the pattern. Which of a price and its grey twin is shown, the next two operations say.</summary>
    public static void SetGroupPattern(UIButtonGroupPattern pattern, ESGetBtn? get = null, ESMoneyBtn? money = null, ESMoneyGrayBtn? moneyGray = null,
        ESGemBtn? gem = null, ESGemGrayBtn? gemGray = null, ESAdBtn? ad = null, ESCanNotUnlockBtn? canNot = null, ESMaxBtn? max = null, ESFreeBtn? free = null)
    {
        get?.SetActive(pattern == UIButtonGroupPattern.Get);
        canNot?.SetActive(pattern == UIButtonGroupPattern.CanNotUnlock);
        max?.SetActive(pattern == UIButtonGroupPattern.Max);
        free?.SetActive(pattern == UIButtonGroupPattern.Free);
        ad?.SetActive(pattern is UIButtonGroupPattern.Ad or UIButtonGroupPattern.GemAndAd);
        if (pattern != UIButtonGroupPattern.Money) { money?.SetActive(false); moneyGray?.SetActive(false); }
        if (pattern is not (UIButtonGroupPattern.Gem or UIButtonGroupPattern.GemAndAd)) { gem?.SetActive(false); gemGray?.SetActive(false); }
    }

    public static void SetMoneyBtnActive(ESMoneyBtn money, ESMoneyGrayBtn gray, bool affordable, double cost)
    {
        money.SetActive(affordable);
        gray.SetActive(!affordable);
        money.SetText(cost);
        gray.SetText(cost);
    }

    /// <summary>A press on what stands beside a price, as the arrow does, is one on that.</summary>
    public static void MeansPrice(this Button part, ESMoneyBtn money, ESMoneyGrayBtn gray) => part.AddListener(() =>
    {
        var tooDear = gray.View.E_MoneyGrayButton;
        if (money.View.uiTransform.Active) money.View.E_MoneyButton.Click();
        else if (tooDear.IsHeard) tooDear.Click();
        else tooDear.Refuse();
    });

    public static void SetGemBtnActive(ESGemBtn gem, ESGemGrayBtn gray, bool affordable, double cost)
    {
        gem.SetActive(affordable);
        gray.SetActive(!affordable);
        gem.SetText(cost);
        gray.SetText(cost);
    }
}
