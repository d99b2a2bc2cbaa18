namespace Varnholt;

// The store's second page: seeds by chance, and below them one by one.

sealed class ESBlindBoxBtnViewComponent : ViewComponent
{
    [Bind("ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
}
sealed class ESBlindBoxBtn : Widget<ESBlindBoxBtnViewComponent>;

sealed class ESSeedGiftItemViewComponent : ViewComponent
{
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
}
/// <summary>The same button in a row of its own, with a picture and some words.</summary>
sealed class ESSeedGiftItem : Widget<ESSeedGiftItemViewComponent>;

sealed class ESSeedItemGiftCommonViewComponent : ViewComponent
{
    [Bind("Panel/E_IconBg")] public Image E_IconBg;
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
}
/// <summary>Such a row whose picture lies on a ground of its own. Its holder fills it.</summary>
sealed class ESSeedItemGiftCommon : Widget<ESSeedItemGiftCommonViewComponent>;

static class ESBlindBoxBtnSystem
{
    public static void Refresh(this ESBlindBoxBtn self, CurrencyInfo price) =>
        Refresh(self.View.ESGemBtn, self.View.ESGemGrayBtn, price);
    public static void Refresh(this ESSeedGiftItem self, CurrencyInfo price) => Refresh(self.View.ESGemBtn, self.View.ESGemGrayBtn, price);

    static void Refresh(ESGemBtn button, ESGemGrayBtn gray, CurrencyInfo price) =>
        UIButtonGroupHelper.SetGemBtnActive(button, gray, NumericHelper.CanCurrencyCost(price), price.value);

    public static void AddListener(this ESBlindBoxBtn self, Action action) => self.View.ESGemBtn.AddListener(action);
    public static void AddListener(this ESSeedGiftItem self, Action action) => self.View.ESGemBtn.AddListener(action);
}

sealed class ESSeedGiftViewComponent : ViewComponent
{
    /// <summary>What may be in the sack, or that it is not needed.</summary>
    [Bind("EG_Content/EG_Left/Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("EG_Content/EG_Left/Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("EG_Content/EG_Left/Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("EG_Content/EG_Left/Panel/EG_Guide")] public Node EG_Guide;
    /// <summary>What may be in a box.</summary>
    [Bind("EG_Content/EG_Right/Panel/Bg/EG_Inside")] public Node EG_Inside;
    /// <summary>How often that is a good seed.</summary>
    [Bind("EG_Content/EG_Right/Panel/MiddleArea/E_BlindBoxDesc")] public Label E_BlindBoxDesc;
    [Bind("EG_Content/EG_Right/Panel/ES_BlindBoxBtnOne")] public ESBlindBoxBtn ESBlindBoxBtnOne;
    [Bind("EG_Content/EG_Right/Panel/ES_BlindBoxBtnTen")] public ESBlindBoxBtn ESBlindBoxBtnTen;
}
/// <summary>A sack for money, boxes for gems: nobody knows what is in them.</summary>
sealed class ESSeedGift : Widget<ESSeedGiftViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESSeedGiftSystem
{
    static SeedStoreComponent Store(this ESSeedGift self) => StoreHelper.GetSeedStoreComponent(self.DomainScene());

    [Bound]
    public static void RegisterUIEvent(this ESSeedGift self)
    {
        self.View.ESMoneyBtn.AddListener(() => self.Open(self.View.ESMoneyBtn, static store => store.BuyForMoney(), isBag: true));
        self.View.ESBlindBoxBtnOne.AddListener(() => self.Open(self, static store => store.BuyBoxes(ten: false), isBag: false));
        self.View.ESBlindBoxBtnTen.AddListener(() => self.Open(self, static store => store.BuyBoxes(ten: true), isBag: false));
    }

    public static void Refresh(this ESSeedGift self)
    {
        var (view, store) = (self.View, self.Store());
        double price = store.GetMoneyCost();
        UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, NumericHelper.CanCurrencyCost(CurrencyInfo.Money(price)), price);
        view.ESBlindBoxBtnOne.Refresh(store.GetBlindBoxCost());
        view.ESBlindBoxBtnTen.Refresh(store.GetTenBlindBoxCost());
        bool hint = NumericHelper.CanCurrencyCost(CurrencyInfo.Money(price)) && !self.HasReached(GameStatsType.HasGetSeed);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    /// <summary>Of the picture of a seed that no bed needs.</summary>
    const float Spare = .45f;

    /// <summary>The store opens: a box shows what it may hold, what the beds need and the bag lacks and the rarest first, and says how often that is something for them.</summary>
    public static void Weigh(this ESSeedGift self)
    {
        var rules = Config.TbSeedStoreConfig;
        int[][] kinds = [rules.BlindBoxCommonList, rules.BlindBoxAdvancedList, rules.BlindBoxSpecialList];
        var spare = kinds.SelectMany(static seeds => seeds).Where(seed => SeedGround.IsSurplus(self.DomainScene(), Config.TbItem.Get(seed))).ToHashSet();
        var places = self.View.EG_Inside.Children.SelectMany(static row => row.Children).Select(static place => place.Get<Image>()).OfType<Image>();
        foreach (var (picture, seed) in places.Zip(kinds.Reverse().SelectMany(static seeds => seeds).OrderBy(spare.Contains)))
        {
            picture.Sprite = picture.Stage.Assets.Sprite(Config.TbItem.Get(seed).BigSpritePath, self);
            picture.Node.GetOrAdd<Fade>().Alpha = spare.Contains(seed) ? Spare : 1;
        }
        var chances = rules.BlindBoxRandomList;
        float helps = kinds.Zip(chances, (seeds, chance) => chance * seeds.Count(seed => !spare.Contains(seed)) / seeds.Length).Sum();
        self.View.E_BlindBoxDesc.Text = spare.Count == 0 ? L10NHelper.Text("store/box", MathF.Round(100 * chances[2]), MathF.Round(100 * chances[1]))
            : helps > 0 ? L10NHelper.Text("store/box-helps", MathF.Round(100 * helps)) : L10NHelper.Text("store/box-spare");
        self.View.E_Desc.SetTextByKey(helps > 0 ? "store/sack" : "store/box-spare");
        self.View.ESMoneyBtn.SetNeedless(helps == 0, self.View.E_Desc, self.View.ESMoneyBtn.View.E_MoneyButton);
        self.SetDoubt(helps == 0 ? self.View.E_BlindBoxDesc.Text : SeedGround.DescribeFirstBed(self.DomainScene()), self.View.E_BlindBoxDesc, self.View.ESBlindBoxBtnOne.View.ESGemBtn.View.E_GemButton, self.View.ESBlindBoxBtnTen.View.ESGemBtn.View.E_GemButton);
    }

    /// <param name="offer">The sack or the boxes: each says for itself that it is not needed.</param>
    static void Open(this ESSeedGift self, Entity offer, Func<SeedStoreComponent, List<ItemCount>?> buy, bool isBag)
    {
        if (!offer.IsWanted() || buy(self.Store()) is not { } seeds) return;
        AudioHelper.Click();
        ItemHelper.ShowUIGetSeed(seeds, isBag).Forget();
        ESSeedStoreGroupScrollViewSystem.WeighBag();
    }
}

sealed class Scroll_ItemSeedStoreViewComponent : ViewComponent
{
    [Bind("Panel/E_SeedIcon")] public Image E_SeedIcon;
    [Bind("Panel/MiddleArea/E_SeedName")] public Label E_SeedName;
    [Bind("Panel/MiddleArea/E_OwnedCount")] public Label E_OwnedCount;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
    [Bind("Panel/EG_SoldOut")] public Node EG_SoldOut;
    /// <summary>Leads the packet that was bought just now to its bed.</summary>
    [Bind("Panel/E_Plant")] public Button E_Plant;
}
/// <summary>A seed on the shelf.</summary>
[DrawnAs("Item_SeedStoreAdvanced")]
sealed class Scroll_ItemSeedStore : Widget<Scroll_ItemSeedStoreViewComponent>
{
    public SeedStoreItem data;
    /// <summary>Where it is best planted, null as long as there is no such row, and what it would add there in a second.</summary>
    public ProductionLine? ground;
    public double gain;
    /// <summary>As good a one, which the player can plant without buying anything.</summary>
    public DocItem? inBag;
    /// <summary>Another packet would bring nothing now: nobody pays for one by a mere press.</summary>
    public bool IsSurplus => inBag != null || ground?.IsHelpedBy(data.DocItem) == false;
    /// <summary>Since the store was opened.</summary>
    public bool bought;
}

static class Scroll_ItemSeedStoreSystem
{
    [Bound]
    public static void RegisterUIEvent(this Scroll_ItemSeedStore self)
    {
        self.View.ESMoneyBtn.AddListener(self.OnBuy);
        self.View.ESGemBtn.AddListener(self.OnBuy);
        self.View.E_Plant.AddListener(self.OnPlant);
    }

    public static void Load(this Scroll_ItemSeedStore self, SeedStoreItem seed)
    {
        self.data = seed;
        self.View.E_SeedIcon.Sprite = self.View.E_SeedIcon.Stage.Assets.Sprite(seed.DocItem.BigSpritePath, self);
        self.View.E_SeedName.SetTextByKey(seed.DocItem.ItemName);
        self.Weigh();
        self.Refresh();
    }

    /// <summary>What grows on the farm changes only while the store is closed.</summary>
    public static void Weigh(this Scroll_ItemSeedStore self)
    {
        (self.ground, self.gain) = SeedGround.Weigh(self.DomainScene(), self.data.DocItem);
        self.bought = false;
        self.WeighBag();
    }

    public static void WeighBag(this Scroll_ItemSeedStore self) => self.inBag = SeedGround.FindInBag(self.DomainScene(), self.data.DocItem);

    public static void Refresh(this Scroll_ItemSeedStore self)
    {
        var (view, seed, price) = (self.View, self.data, self.data.GetCostValue());
        bool can = seed.CanLevelUp(), money = price.type == CurrencyType.Money;
        UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, can, price.doubleValue);
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, can, price.value);
        UIButtonGroupHelper.SetGroupPattern(money ? UIButtonGroupPattern.Money : UIButtonGroupPattern.Gem,
            money: view.ESMoneyBtn, moneyGray: view.ESMoneyGrayBtn, gem: view.ESGemBtn, gemGray: view.ESGemGrayBtn);
        bool special = seed.DocItem.ItemType == ItemType.Special, brief = !special && !seed.IsMax();      // it has no other words
        view.E_Desc.SetActive(special);
        if (special) view.E_Desc.Text = self.Describe();
        int owned = BagHelper.GetComponent(self.DomainScene()).GetCount(seed.DocItem.Id);
        view.E_OwnedCount.Text = brief && self.IsSurplus && owned == 0 ? L10NHelper.Text(self.IsForNextBed() ? "bag/next-bed" : "store/needless")
            : brief && !self.IsSurplus && self.gain > 0 ? RichTextHelper.PerSecond(self.gain)
            : brief && self.ground == null && owned == 0 ? L10NHelper.Text("store/no-bed-yet") : L10NHelper.Text("store/owned", owned);
        var words = special ? view.E_Desc : view.E_OwnedCount;
        string? doubt = self.ground == null ? special ? SeedGround.DescribeFirstBed(self.DomainScene()) : L10NHelper.Text("store/no-bed-yet") : self.IsSurplus ? words.Text : null;
        self.SetDoubt(doubt, words, view.ESMoneyBtn.View.E_MoneyButton, view.ESGemBtn.View.E_GemButton);
        view.E_Plant.SetActive(self.bought && self.ground?.IsHelpedBy(seed.DocItem) == true);
        view.EG_SoldOut.Active = seed.IsMax();
    }

    static bool IsForNextBed(this Scroll_ItemSeedStore self) => SeedGround.IsForNextBed(self.DomainScene(), self.data.DocItem);

    /// <summary>Why it is not needed. Or its gift, or what it would bring here: how a seed does it helps to choose only as long as there is no bed for it, or no water there.</summary>
    static string Describe(this Scroll_ItemSeedStore self)
    {
        var seed = self.data.DocItem;
        if (self.ground == null) return seed.DescribeEffect();
        if (!self.ground.IsHelpedBy(seed)) return self.TellFastTrain() ?? L10NHelper.Text(self.inBag == null && self.IsForNextBed() ? "store/next-bed" : "store/no-bed");
        if (self.inBag is { } own) return own == seed ? L10NHelper.Text("store/has-one") : L10NHelper.Text("store/in-bag", L10NHelper.Within(own.ItemName));
        return seed.IsPriceless() || self.gain <= 0 ? seed.DescribeEffect()
            : L10NHelper.Text(self.ground.ChoosesFreely() ? "store/planted" : "store/planted-ad", RichTextHelper.PerSecond(self.gain));
    }

    /// <summary>What is in the way of a faster train, in the words of the train's own window.</summary>
    static string? TellFastTrain(this Scroll_ItemSeedStore self) => self.data.DocItem.ItemEffectType == ItemEffectType.TrainSpeed
        && self.ground!.GetWorld().GetComponent<TrainComponent>() is { Sprinklers.list.Count: > 0 } train && TrackNeeds.Find(new TrainUpgrade(train, ETrainLevelType.Speed)) is { Thing: null } need ? need.Words : null;

    static void OnBuy(this Scroll_ItemSeedStore self)
    {
        if (!self.IsWanted() || !self.data.LevelUp()) return;
        AudioHelper.Click();
        self.bought = true;
        ESSeedStoreGroupScrollViewSystem.WeighBag();
    }

    static void OnPlant(this Scroll_ItemSeedStore self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UISeedStore>();
        self.ground!.Lead(self.data.DocItem).Forget();
    }
}

sealed class ESSeedStoreViewViewComponent : ViewComponent
{
    [Bind("EG_Content")] public Node EG_Content;
}
/// <summary>A shelf with all seeds of a kind.</summary>
sealed class ESSeedStoreView : Widget<ESSeedStoreViewViewComponent> { public readonly List<Scroll_ItemSeedStore> list = []; }

static class ESSeedStoreViewSystem
{
    internal static string RowOf(ItemType type) => type == ItemType.None ? "Item_SeedStore" : type == ItemType.Common ? "Item_SeedStoreNormal" : $"Item_SeedStore{type}";

    public static void Refresh(this ESSeedStoreView self, ItemType type)
    {
        if (self.list.Count == 0)
        {
            foreach (var seed in StoreHelper.GetSeedStoreComponent(self.DomainScene()).GetList(type))
            {
                var card = Binder.Widget<Scroll_ItemSeedStore>(self, AssetManagementHelper.Instantiate(self, RowOf(type), self.View.EG_Content));
                self.list.Add(card);
                card.Load(seed);
            }
        }
        else foreach (var card in self.list) card.Refresh();
    }
}

sealed class ESSeedStoreGroupScrollViewViewComponent : ViewComponent
{
    [Bind("EG_Content/ES_SeedGift")] public ESSeedGift ESSeedGift;
    [Bind("EG_Content/ES_SeedStoreAdvanced")] public ESSeedStoreView ESSeedStoreAdvanced;
    [Bind("EG_Content/ES_SeedStoreSpecial")] public ESSeedStoreView ESSeedStoreSpecial;
}
sealed class ESSeedStoreGroupScrollView : Widget<ESSeedStoreGroupScrollViewViewComponent>;

static class ESSeedStoreGroupScrollViewSystem
{
    public static void Refresh(this ESSeedStoreGroupScrollView self)
    {
        self.View.ESSeedStoreAdvanced.Refresh(ItemType.Advanced);
        self.View.ESSeedStoreSpecial.Refresh(ItemType.Special);
        self.View.ESSeedGift.Refresh();
    }

    /// <summary>A packet was bought: it may stand in for others.</summary>
    public static void WeighBag()
    {
        if (UIHelper.Visible<UISeedStore>()?.View.ESSeedStoreGroupScrollView is not { } self) return;
        self.View.ESSeedGift.Weigh();
        foreach (var card in self.Cards()) card.WeighBag();
        self.Refresh();
    }

    static IEnumerable<Scroll_ItemSeedStore> Cards(this ESSeedStoreGroupScrollView self) => self.View.ESSeedStoreAdvanced.list.Concat(self.View.ESSeedStoreSpecial.list);

    /// <summary>The store opens. That shelf comes first from which the player can have most for his farm.</summary>
    public static void Weigh(this ESSeedStoreGroupScrollView self)
    {
        self.View.ESSeedGift.Weigh();
        var (fine, special) = (self.View.ESSeedStoreAdvanced, self.View.ESSeedStoreSpecial);
        foreach (var card in self.Cards()) card.Weigh();
        (GetBest(ItemType.Special) > GetBest(ItemType.Advanced) ? fine : special).View.uiTransform.MoveToFront();      // later ones lie below

        double GetBest(ItemType type) => StoreHelper.GetSeedStoreComponent(self.DomainScene()).GetList(type)
            .Where(seed => seed.CanLevelUp() && !SeedGround.IsInBag(self.DomainScene(), seed.DocItem)).Select(seed => SeedGround.Weigh(self.DomainScene(), seed.DocItem).Gain).DefaultIfEmpty().Max();
    }
}
