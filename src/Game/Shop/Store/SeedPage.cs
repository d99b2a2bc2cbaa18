namespace Varnholt;

// The store's second page: seeds by chance, and below them one by one.

sealed class ESBlindBoxBtnViewComponent : ViewComponent
{
    [Bind("ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
}
sealed class ESBlindBoxBtn : Widget<ESBlindBoxBtnViewComponent>;

static class ESBlindBoxBtnSystem
{
    public static void Refresh(this ESBlindBoxBtn self, CurrencyInfo price) =>
        UIButtonGroupHelper.SetGemBtnActive(self.View.ESGemBtn, self.View.ESGemGrayBtn, NumericHelper.CanCurrencyCost(price), price.value);
}

sealed class ESSeedGiftViewComponent : ViewComponent
{
    [Bind("EG_Content/EG_Left/Panel/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("EG_Content/EG_Left/Panel/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("EG_Content/EG_Left/Panel/EG_Guide")] public Node EG_Guide;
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
        self.View.ESMoneyBtn.AddListener(() => self.Open(self.Store().BuyForMoney(), isBag: true));
        self.View.ESBlindBoxBtnOne.View.ESGemBtn.AddListener(() => self.Open(self.Store().BuyBoxes(ten: false), isBag: false));
        self.View.ESBlindBoxBtnTen.View.ESGemBtn.AddListener(() => self.Open(self.Store().BuyBoxes(ten: true), isBag: false));
    }

    public static void Refresh(this ESSeedGift self)
    {
        var (view, store) = (self.View, self.Store());
        double price = store.GetMoneyCost();
        UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn,
            NumericHelper.CanCurrencyCost(CurrencyInfo.Money(price)), price);
        var chances = Config.TbSeedStoreConfig.BlindBoxRandomList;
        view.E_BlindBoxDesc.SetTextByKey(TextKey.StoreBox, MathF.Round(100 * chances[2]), MathF.Round(100 * chances[1]));
        view.ESBlindBoxBtnOne.Refresh(store.GetBlindBoxCost());
        view.ESBlindBoxBtnTen.Refresh(store.GetTenBlindBoxCost());
        bool hint = !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasGetSeed);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    static void Open(this ESSeedGift self, List<ItemCount>? seeds, bool isBag)
    {
        if (seeds == null) return;
        AudioHelper.Click();
        ItemHelper.ShowUIGetSeed(seeds, isBag).Forget();
        self.Refresh();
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
}
/// <summary>A seed on the shelf.</summary>
[DrawnAs("Item_SeedStoreAdvanced")]
sealed class Scroll_ItemSeedStore : Widget<Scroll_ItemSeedStoreViewComponent> { public SeedStoreItem data; }

static class Scroll_ItemSeedStoreSystem
{
    [Bound]
    public static void RegisterUIEvent(this Scroll_ItemSeedStore self)
    {
        self.View.ESMoneyBtn.AddListener(self.OnBuy);
        self.View.ESGemBtn.AddListener(self.OnBuy);
    }

    public static void Load(this Scroll_ItemSeedStore self, SeedStoreItem seed)
    {
        self.data = seed;
        self.View.E_SeedIcon.Sprite = self.View.E_SeedIcon.Stage.Assets.Sprite(seed.DocItem.BigSpritePath, self);
        self.View.E_SeedName.SetTextByKey(seed.DocItem.ItemName);
        self.Refresh();
    }

    public static void Refresh(this Scroll_ItemSeedStore self)
    {
        var (view, seed, price) = (self.View, self.data, self.data.GetCostValue());
        view.E_OwnedCount.SetTextByKey(TextKey.StoreOwned, BagHelper.GetComponent(self.DomainScene()).GetCount(seed.DocItem.Id));
        bool can = seed.CanLevelUp(), money = price.type == CurrencyType.Money;
        UIButtonGroupHelper.SetMoneyBtnActive(view.ESMoneyBtn, view.ESMoneyGrayBtn, can, price.doubleValue);
        UIButtonGroupHelper.SetGemBtnActive(view.ESGemBtn, view.ESGemGrayBtn, can, price.value);
        UIButtonGroupHelper.SetGroupPattern(money ? UIButtonGroupPattern.Money : UIButtonGroupPattern.Gem,
            money: view.ESMoneyBtn, moneyGray: view.ESMoneyGrayBtn, gem: view.ESGemBtn, gemGray: view.ESGemGrayBtn);
        view.E_Desc.SetActive(seed.DocItem.ItemType == ItemType.Special);
        if (seed.DocItem.ItemType == ItemType.Special) view.E_Desc.SetTextByKey(EffectText(seed.DocItem.ItemEffectType));
        view.EG_SoldOut.Active = seed.IsMax();
    }

    static string EffectText(ItemEffectType effect) => effect switch
    {
        ItemEffectType.Income => TextKey.特殊物品收入,
        ItemEffectType.NeedWater => TextKey.特殊物品需水量,
        ItemEffectType.TrainSpeed => TextKey.特殊物品火车速度,
        ItemEffectType.Business => TextKey.特殊物品商人,
        _ => TextKey.特殊物品花,
    };

    static void OnBuy(this Scroll_ItemSeedStore self)
    {
        if (self.data.LevelUp()) AudioHelper.Click();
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
    public static void Refresh(this ESSeedStoreView self, ItemType type, string template)
    {
        if (self.list.Count == 0)
        {
            foreach (var seed in StoreHelper.GetSeedStoreComponent(self.DomainScene()).GetList(type))
            {
                var made = AssetManagementHelper.Instantiate(self, template, self.View.EG_Content);
                var card = Binder.Widget<Scroll_ItemSeedStore>(self, made);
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
        self.View.ESSeedStoreAdvanced.Refresh(ItemType.Advanced, TemplateKey.Item_SeedStoreAdvanced);
        self.View.ESSeedStoreSpecial.Refresh(ItemType.Special, TemplateKey.Item_SeedStoreSpecial);
        self.View.ESSeedGift.Refresh();
    }
}
