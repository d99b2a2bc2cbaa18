namespace Varnholt;

/// <summary>What is free in the store: a dot leads there, and one press takes all of it that lies on the page.</summary>
static class StoreGifts
{
    /// <summary>One for each tab, in their order.</summary>
    public static bool[] OnPages(EntityScene scene) =>
    [
        CountGems(scene) > 0 || RemoveAdStoreComponentSystem.HasGift(scene),
        StoreHelper.GetSeedStoreComponent(scene) is var seeds && seeds.IsActive() && seeds.commonBuyCount == 0,      // the first sack; all later seeds have their price
        Bundles(scene).SelectMany(SeedStoreComponentSystem.GetBundle).Any(seed => BagHelper.GetComponent(scene).GetCount(seed) == 0),      // others lie unused already
        !StoreHelper.GetGemStoreComponent(scene).hasBuyGoldSH,
    ];

    static IEnumerable<GemStoreItem> Gems(EntityScene scene) => StoreHelper.GetGemStoreComponent(scene).list.Where(GemStoreItemSystem.IsFree);

    public static bool HasGems(EntityScene scene) => Gems(scene).Any();

    static IEnumerable<AdTicketStoreItem> Tickets(EntityScene scene) =>
        StoreHelper.GetAdTicketStoreComponent(scene).list.Where(static pack => AdComponent.Instance.IsRewardAdEnable() && !pack.IsDayMax());

    /// <summary>Somebody has just watched what a free ticket would have spared him. He hears once where these lie.</summary>
    public static void TellOfTickets(EntityScene scene)
    {
        var stats = scene.GetComponent<GameStatsComponent>();
        if (stats.GetBool(GameStatsType.HasHeardOfTickets) || !StoreHelper.GetStore(scene).IsActive() || !Tickets(scene).Any()) return;
        if (UIHelper.Get<UINote>() is { waiting.Count: > 0 }) return;      // what he has just got may have its own to tell; the next card will do
        stats.SetBool(GameStatsType.HasHeardOfTickets);
        scene.Tell(new(ResourcesPathWrap.AdSpritePath, L10NHelper.Text("store/tickets/note"), static () => UISeedStoreSystem.Open(UISeedStoreSystem.GemPage).Forget(), () => Tickets(scene).Any()));
    }

    /// <summary>A little sprinkler starts while the golden one waits in the store.</summary>
    public static void TellOfGolden(EntityScene scene)
    {
        var (stats, store) = (scene.GetComponent<GameStatsComponent>(), StoreHelper.GetGemStoreComponent(scene));
        if (stats.GetBool(GameStatsType.HasHeardOfGolden) || !StoreHelper.GetStore(scene).IsActive() || store.hasBuyGoldSH || !LittleSprinklerSystem.IsGoldenNoticed(WorldHelper.GetCurrentWorld(scene))) return;
        stats.SetBool(GameStatsType.HasHeardOfGolden);
        scene.Tell(new("Prop_GoldenSprinkler", L10NHelper.Text("store/golden/note"), static () => UISeedStoreSystem.Open(UISeedStoreSystem.ToolPage).Forget(), () => !store.hasBuyGoldSH));
    }

    /// <summary>The fine ones first.</summary>
    static IEnumerable<bool> Bundles(EntityScene scene)
    {
        var seeds = StoreHelper.GetSeedStoreComponent(scene);
        return ((bool[])[true, false]).Where(fine => seeds.IsActive() && !seeds.IsTaken(fine));
    }

    /// <summary>Packs of gems and of tickets that are left today.</summary>
    public static int CountGems(EntityScene scene) => Gems(scene).Count() + Tickets(scene).Count();
    public static int CountSeeds(EntityScene scene) => Bundles(scene).Count();

    /// <summary>The first button on a page takes all that is free there and says so, each other one only what it belongs to.</summary>
    static void Name(Label button, bool all, int packs) => button.SetTextByKey(all && packs > 1 ? "store/take-all" : ResourcesPathWrap.FreeText, packs);
    public static void NameGems(Label button, Entity pack) => Name(button, TakesAll(pack), CountGems(pack.DomainScene()));
    public static void NameSeeds(Label button, EntityScene scene, bool fine) => Name(button, TakesAll(scene, fine), CountSeeds(scene));

    static bool TakesAll(Entity pack) => pack == Gems(pack.DomainScene()).Concat<Entity>(Tickets(pack.DomainScene())).FirstOrDefault();
    /// <summary>The plain seeds lie first.</summary>
    static bool TakesAll(EntityScene scene, bool fine) => !fine || !Bundles(scene).Contains(false);

    /// <summary>Gems or tickets of today. What changes the farm for good, the player takes for himself.</summary>
    /// <param name="pressed">The pack whose button it was.</param>
    public static void TakeGems(Entity pressed)
    {
        var (scene, all) = (pressed.DomainScene(), TakesAll(pressed));
        var (gems, tickets) = (0, 0);
        foreach (var pack in Gems(scene).Where(pack => all || pack == pressed))
        {
            gems += pack.GetGemCount();
            if (pack.DocData.IapDataId != 0) Take(pack.DocData.IapDataId);
            else
            {
                pack.Buy();
                DailyQuestHelper.CurrentQuestAddProgress(scene, QuestType.ShopBuy, 1);
            }
        }
        foreach (var pack in Tickets(scene).Where(pack => all || pack == pressed))
        {
            tickets += pack.GetAdTicketCount();
            Take(pack.DocData.IapDataId);
        }
        Show([new() { count = gems, rewardType = ERewardType.Gem }, new() { count = tickets, rewardType = ERewardType.AdTicket }]);
    }

    /// <param name="fineOnes">The button was that of the fine ones.</param>
    public static void TakeSeeds(EntityScene scene, bool fineOnes)
    {
        var got = new List<ItemCount>();
        bool all = TakesAll(scene, fineOnes);
        foreach (bool fine in Bundles(scene).Where(fine => all || fine == fineOnes))
        {
            got.AddRange(SeedStoreComponentSystem.GetBundle(fine).Select(static seed => new ItemCount { itemId = seed, count = 1, rewardType = ERewardType.Prop }));
            Take(fine ? Config.TbSeedStoreConfig.SeedGiftIapDataId : Config.TbSeedStoreConfig.CommonSeedGiftIapDataId);
        }
        Show(got);
    }

    static void Show(List<ItemCount> got)
    {
        AudioHelper.Click();
        StoreHelper.RefreshWindow();
        got.RemoveAll(static gift => gift.count == 0);
        if (got.Count > 0) ItemHelper.ShowUIGetItems(got).Forget();
    }

    static void Take(int product) => PurchaseHelper.Purchase(IAPDataHelper.GetProductId(product));
}
