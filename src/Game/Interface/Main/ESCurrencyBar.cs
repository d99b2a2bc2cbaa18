namespace Varnholt;

sealed class ESSettingBtnViewComponent : ViewComponent { [Bind("E_SettingButton")] public Button E_SettingButton; }
sealed class ESSettingBtn : Widget<ESSettingBtnViewComponent>;

sealed class ESTotalIncomePerSecondInfoViewComponent : ViewComponent
{
    [Bind("E_TotalIncomePerSecondText")] public Label E_TotalIncomePerSecondText;
    /// <summary>While boosts act or little sprinklers run, what that makes of it: one number, for rounded ones would not add up.</summary>
    [Bind("E_Doubled")] public Label E_Doubled;
    [Bind("E_Button")] public Button E_Button;
    /// <summary>Says that it can be asked.</summary>
    [Bind("E_Ask")] public Node E_Ask;
    [Bind("E_Crows")] public Button E_Crows;
}
/// <summary>What the farm on screen earns in a second by itself, and what the player's hand can bring besides. Pressed, it tells what would raise that, and leads there.</summary>
sealed class ESTotalIncomePerSecondInfo : Widget<ESTotalIncomePerSecondInfoViewComponent>
{
    public Income shown = new(double.NaN, 0, 0, false);
    public float wait;
    /// <summary>Crows sit among the crops.</summary>
    public bool crows;
}

/// <param name="Own">Without the player, and without boosts: what purchases promise is counted in the same way.</param>
/// <param name="Hand">What he picks besides.</param>
/// <param name="Now">What comes for some minutes; 0 if it is not more.</param>
/// <param name="Showered">Only little sprinklers make it more.</param>
readonly record struct Income(double Own, double Hand, double Now, bool Showered);

static class ESTotalIncomePerSecondInfoSystem
{
    const float Seconds = .25f;
    /// <summary>What the hand brings is not told if it is less than this part of the farm's own income.</summary>
    const double Trifle = .01;
    /// <summary>How wide the number is, the same with a line that says when it comes, and the farm's and the hand's beside each other.</summary>
    const float One = 220, Alone = 260, Both = 316;
    /// <summary>How high, and with a line that says when it comes.</summary>
    const float Low = 48, High = 82;
    /// <summary>Where it begins under the coins; the high one reaches down to the first button at the side and leaves that free.</summary>
    const float Left = 88, BesideButton = 106;

    [Bound]
    public static void RegisterUIEvent(this ESTotalIncomePerSecondInfo self)
    {
        self.View.E_Button.AddListener(self.OnClick);
        self.View.uiTransform.Add<Says>().Words = self.Explain;
        self.View.E_Crows.AddListener(self.OnCrows);
    }

    /// <summary>What is told while the pointer rests there, too.</summary>
    static string Explain(this ESTotalIncomePerSecondInfo self)
    {
        var (scene, income) = (self.DomainScene(), GetIncome(WorldHelper.GetCurrentWorld(self.DomainScene())));
        string? help = Advice.OfIncome(scene) is { Thing: not null } offer ? Advice.Describe(scene, offer) : WeakestLinkSystem.Of(scene)?.Describe();
        return help == null ? WhoEarns(income) : Counts(scene, income) is { } counts ? $"{counts}\n{help}" : help;
    }

    /// <summary>Whoever wonders about the number hears what it counts and what raises it most, and is led there, or to where the money waits.</summary>
    static void OnClick(this ESTotalIncomePerSecondInfo self)
    {
        var scene = self.DomainScene();
        var income = GetIncome(WorldHelper.GetCurrentWorld(scene));
        string? counts = Counts(scene, income);
        if (Advice.OfIncome(scene) is { Thing: not null } offer) { Advice.Answer(scene, offer, offer.Gain > 0 && QuestHelper.GetCurQuest(scene)?.IsPassedOver(offer) == true ? L10NHelper.Text("advice/before-goal") : counts); return; }      // else two voices would send him to two places
        if (WeakestLinkSystem.Of(scene) is { told: not FarmLack.None } link) { link.Explain(counts); return; }
        AudioHelper.Click();
        scene.Answer(new("coin", WhoEarns(income)));
        if (income.Hand == 0 && CashierCounterViewHelper.GetCurCashierCountView(scene) is { } cart) QuestWay.Lead(UIHelper.Get<UIMain>()!.View.ESQuestBar, cart.collectGuide);
    }

    static string? Counts(EntityScene scene, Income income) => income.Own == 0 ? null : L10NHelper.Text(MarketHelper.GetComponent(scene).IsUnlock() ? "hud/average-orders" : "hud/average");

    static string WhoEarns(Income income) =>
        L10NHelper.Text(income.Hand == 0 ? "hud/earns" : income.Own == 0 ? "hud/earns-by-hand" : "hud/earns-outer");

    static void OnCrows(this ESTotalIncomePerSecondInfo self)
    {
        AudioHelper.Click();
        var crows = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<CrowComponent>();
        self.DomainScene().Answer(crows.GetWarning());
        crows.GetSitting()?.Point();
    }

    /// <summary>So much adds to it, from a new arm to the end of a boost, that it looks for itself.</summary>
    [Update]
    public static void ESTotalIncomePerSecondInfoUpdateSystem(ESTotalIncomePerSecondInfo self)
    {
        self.DomainScene().GetComponent<UIComponent>().FadeBehind(self.View.E_Crows.Node);      // no press would reach it
        if ((self.wait -= TimeScaleComponent.Instance.deltaTime) <= 0) self.Refresh();
    }

    static Income GetIncome(World farm)
    {
        var prices = NumericalCalculationComponent.Instance;
        double own = EarningsSystem.Lasting(farm, EarningsSystem.GetOwnIncome(farm)), hand = EarningsSystem.Lasting(farm, prices.GetHandIncome(farm)), times = FarmBonus.DoubleIncome(farm.DomainScene());
        double more = prices.GetBearable(farm) - prices.GetBearable(farm, lasting: true);
        if (hand < Trifle * own) hand = 0;
        return new(own, hand, times > 1 || more > Trifle * own ? times * (own + hand) + more : 0, Showered: times == 1 && !farm.GetComponent<RotaryStickComponent>().IsBoosted());
    }

    static void Tell(this ESTotalIncomePerSecondInfo self, Income income)
    {
        var (own, hand, now, showered) = income;
        bool alone = own == 0 && hand > 0;      // he must not wait for money that never comes
        string farm = L10NHelper.Text("hud/harvest", RichTextHelper.Rate(own)), picked = L10NHelper.Text("hud/harvest-by-hand", RichTextHelper.Rate(hand));
        self.View.E_TotalIncomePerSecondText.Text = hand == 0 ? farm : alone ? L10NHelper.Text("hud/only-by-hand", RichTextHelper.Rate(hand)) : $"{farm}  {picked}";
        self.View.E_Doubled.SetActive(now > 0);
        self.View.E_Doubled.Text = !showered ? L10NHelper.Text("hud/boosted", RichTextHelper.Rate(now))
            : $"<sprite name={LittleSprinklerSystem.GetSHSprite(self.DomainScene())}>{RichTextHelper.PerSecond(now - own - hand)}";
        var box = self.View.uiTransform.Box!;
        box.SetExtent(new(own > 0 && hand > 0 ? Both : alone ? Alone : One, alone ? High : Low));
        box.Offset = box.Offset with { X = alone ? BesideButton : Left };
    }

    public static void Refresh(this ESTotalIncomePerSecondInfo self)
    {
        self.wait = Seconds;
        var farm = WorldHelper.GetCurrentWorld(self.DomainScene());
        var income = GetIncome(farm);
        if (income != self.shown) self.Tell(income);
        self.shown = income;
        self.crows = farm.GetComponent<CrowComponent>().GetSitting() != null;
        self.View.E_Crows.SetActive(self.crows);
        self.View.E_Ask.Active = self.HasReached(GameStatsType.HasHeardOfArrow) && BargainsSystem.GetBest(self.DomainScene()).Thing != null;
    }
}

sealed class ESGemBarViewComponent : ViewComponent
{
    [Bind("E_GemBg/ES_GemText")] public ESGemText ESGemText;
    [Bind("E_GemBg/E_GemFlyImage")] public Image E_GemFlyImage;
    [Bind("E_AddBtn")] public Button E_AddBtn;
    [Bind("E_AskBtn")] public Button E_AskBtn;
    [Bind("E_Hint")] public Node E_Hint;
    [Bind("E_Hint/E_Text")] public Label E_HintText;
}
/// <summary>The gems, and a way to more of them once there is a store.</summary>
sealed class ESGemBar : Widget<ESGemBarViewComponent>
{
    /// <summary>In the store itself there is no way to the store.</summary>
    public bool disableBtn;
    /// <summary>Seconds for which it still tells what gems are for.</summary>
    public float tells;
}

sealed class ESAdTicketBarViewComponent : ViewComponent
{
    [Bind("E_AdBg")] public Image E_AdBg;
    [Bind("E_AdBg/ES_AdText")] public ESGemText ESAdText;
    [Bind("E_AdBg/E_AdFlyImage")] public Image E_AdFlyImage;
    [Bind("E_Paid")] public Label E_Paid;
}
/// <summary>The tickets. One that has paid says so: it is spent by a press on what it buys.</summary>
sealed class ESAdTicketBar : Widget<ESAdTicketBarViewComponent>
{
    /// <summary>Seconds for which it still says so.</summary>
    public float tells;
}

sealed class ESCurrencyBarViewComponent : ViewComponent
{
    [Bind("E_MoneyBg")] public Image E_MoneyBg;
    [Bind("E_MoneyBg/ES_MoneyText")] public ESMoneyText ESMoneyText;
    [Bind("E_MoneyBg/E_MoneyFlyImage")] public Image E_MoneyFlyImage;
    [Bind("ES_GemBar")] public ESGemBar ESGemBar;
    [Bind("ES_AdTicketBar")] public ESAdTicketBar ESAdTicketBar;
}

/// <summary>Money, gems and tickets. A counter is there from the moment on in which the player first had some, that of the tickets as long as there are advertisements.</summary>
sealed class ESCurrencyBar : Widget<ESCurrencyBarViewComponent>;

static class ESCurrencyBarSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESGemBar self)
    {
        self.View.E_AddBtn.AddListener(() =>
        {
            AudioHelper.Click();
            self.Publish(new ShowGemStoreEvent { type = 1 });
        });
        self.View.E_AskBtn.AddListener(self.Tell);
    }

    const float HintSeconds = 5;

    /// <summary>Who taps the gems hears what they buy best, and is led there from the farm. Before it sells seeds they are to be saved, and he hears when that will be.</summary>
    static void Tell(this ESGemBar self)
    {
        AudioHelper.Click();
        var (scene, use) = (self.DomainScene(), Advice.OfGems(self.DomainScene()));
        bool store = FarmBonus.SeedStore(scene);
        string words = use.Thing != null ? Advice.Describe(scene, use) : store ? L10NHelper.Text("hud/gems-seeds") : StoreHelper.TellOfGems(scene);
        if (scene.GetComponent<UIComponent>().IsFarmCovered())
        {
            self.tells = self.tells > 0 ? 0 : HintSeconds;
            self.View.E_HintText.Text = words;
            return;
        }
        scene.Answer(new("gem", words, use.Thing != null ? () => Advice.Go(scene, use) : store ? () => UIHelper.Show<UISeedStore>() : () => StoreHelper.LeadToOpener(scene)));
        if (use.Thing != null) Advice.Lead(scene, use);
    }

    [Update]
    public static void ESGemBarUpdateSystem(ESGemBar self)
    {
        self.tells -= TimeScaleComponent.Instance.deltaTime;
        self.View.E_Hint.Active = self.tells > 0;
    }

    const float PaidSeconds = 2;

    [Bound]
    public static void RegisterUIEvent(this ESAdTicketBar self) => RunningNumber.On(self.View.ESAdText.View.E_GemValueText).Spent += tickets =>
    {
        self.tells = PaidSeconds;
        self.View.E_Paid.Text = RichTextHelper.GetAdTicketFormat($"−{tickets}").Trim();
        UIUtil.Jump(self.View.E_Paid.Node);
    };

    [Update]
    public static void ESAdTicketBarUpdateSystem(ESAdTicketBar self)
    {
        self.tells -= Global.Instance.Stage.RealFrameSeconds;
        self.View.E_Paid.SetActive(self.tells > 0);
    }

    /// <param name="moneyActive">False hides all three counters.</param>
    public static void Refresh(this ESCurrencyBar self, bool moneyActive = true)
    {
        var (view, had) = (self.View, self.DomainScene().GetComponent<GameStatsComponent>());
        view.E_MoneyBg.SetActive(moneyActive && had.GetBool(GameStatsType.HasGotMoney));
        view.ESGemBar.SetActive(moneyActive && had.GetBool(GameStatsType.HasGotGem));
        view.ESAdTicketBar.SetActive(moneyActive && had.GetBool(GameStatsType.HasGotAd) && AdComponent.Instance.IsRewardAdEnable());      // or there is nothing to pay with them
        bool store = StoreHelper.GetStore(self.DomainScene()).IsActive();
        view.ESGemBar.View.E_AddBtn.SetActive(store && !view.ESGemBar.disableBtn);
        RunningNumber.On(view.ESMoneyText.View.E_MoneyValueText).Amount = NumericHelper.GetMoney();
        RunningNumber.On(view.ESGemBar.View.ESGemText.View.E_GemValueText).Amount = NumericHelper.GetGem();
        RunningNumber.On(view.ESAdTicketBar.View.ESAdText.View.E_GemValueText).Amount = NumericHelper.GetAd();
    }

    /// <summary>Where a currency flies to, and the number that counts it.</summary>
    public static (Image Place, Label Number) CounterOf(this ESCurrencyBar self, CurrencyType type) => type switch
    {
        CurrencyType.Gem => (self.View.ESGemBar.View.E_GemFlyImage, self.View.ESGemBar.View.ESGemText.View.E_GemValueText),
        CurrencyType.Ad => (self.View.ESAdTicketBar.View.E_AdFlyImage, self.View.ESAdTicketBar.View.ESAdText.View.E_GemValueText),
        _ => (self.View.E_MoneyFlyImage, self.View.ESMoneyText.View.E_MoneyValueText),
    };
}
