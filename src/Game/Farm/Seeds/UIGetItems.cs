namespace Varnholt;

sealed class UIGetItemsViewComponent : ViewComponent
{
    [Bind("Panel/E_Picture")] public Image E_Picture;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel")] public Node Panel;
    [Bind("Panel/ScrollView/EG_Content")] public Node EG_Content;
}

/// <summary>Lists what the player has just got.</summary>
sealed class UIGetItems : WindowModel<UIGetItemsViewComponent> { public readonly List<ESGetItem> list = []; }

[AUIEvent(typeof(UIGetItems), "UI_GetItems")]
sealed class UIGetItemsEventHandler : AUIEventHandler<UIGetItems>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(UIGetItems self) => self.View.ESGetBtn.AddListener(self.OnClose);
}

static class UIGetItemsSystem
{
    /// <summary>Of a gift that has the place of many for itself.</summary>
    const float Large = 1.7f;
    /// <summary>The list shows so many; when there are more, all are smaller and rows hold one more, so that none waits unseen.</summary>
    const int Listed = 6;
    const float Smaller = .67f;
    /// <summary>The window round one large thing, round a row of them, and round more; and what of its height is not the list's.</summary>
    static readonly Vector2 one = new(720, 936), row = new(940, 736), more = new(940, 1056);
    const float Rest = 398;
    const int InRow = 3;

    public static async Task Load(this UIGetItems self, IReadOnlyList<ItemCount> items)
    {
        self.Clear();
        string from = items.All(static item => item.rewardType == ERewardType.Prop)
            ? PictureKey.SackOpen
            : items.All(static item => item.sprite != null) ? PictureKey.Giftbox : PictureKey.GiftsChest;
        self.View.E_Picture.Sprite = self.View.E_Picture.Stage.Assets.Sprite(from, self);
        bool many = items.Count > Listed;
        self.View.EG_Content.Scale = new(many ? Smaller : 1);
        var size = self.View.Panel.Box!.Size = items.Count == 1 ? one : items.Count <= InRow ? row : more;
        var grid = self.View.EG_Content.Get<Grid>()!;
        (grid.Least, grid.Columns) = (size.Y - Rest, many ? InRow + 1 : InRow);
        foreach (var item in items)
        {
            var row = await self.AddItem();
            row.View.uiTransform.Scale = new(items.Count == 1 ? Large : 1);
            row.Load(item);
        }
    }

    static async Task<ESGetItem> AddItem(this UIGetItems self)
    {
        var made = await self.DomainScene().GetComponent<TemplatePoolContainer>().FetchAsync(TemplateKey.ES_GetItem, self.View.EG_Content);
        var row = Binder.Widget<ESGetItem>(self, made);
        self.list.Add(row);
        return row;
    }

    static void Clear(this UIGetItems self)
    {
        foreach (var row in self.list)
        {
            TemplatePool.Recycle(row.View.uiTransform);
            row.Dispose();
        }
        self.list.Clear();
    }

    internal static void OnClose(this UIGetItems self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UIGetItems>();
    }
}

/// <summary>Tells of rewards that have been granted already.</summary>
static class ItemHelper
{
    public static async Task ShowUIGetItems(IReadOnlyList<ItemCount> items)
    {
        await Root.Instance.EntityScene.GetComponent<UIComponent>().ShowWindow<UIGetItems>();
        await UIHelper.Get<UIGetItems>()!.Load(items);
    }

    public static void ShowUIGetItems(int seed) =>
        ShowUIGetItems([new ItemCount { itemId = seed, count = 1, rewardType = ERewardType.Prop }]).Forget();

    /// <summary>The same, but first the sack or box is opened that held them: one seed, or ten.</summary>
    public static async Task ShowUIGetSeed(List<ItemCount> seeds, bool isBag)
    {
        await Root.Instance.EntityScene.GetComponent<UIComponent>().ShowWindow<UIGetSeed>();
        UIHelper.Get<UIGetSeed>()!.Load(seeds, isBag);
    }
}
