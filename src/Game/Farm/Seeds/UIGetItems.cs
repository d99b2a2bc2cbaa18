namespace Varnholt;

sealed class UIGetItemsViewComponent : ViewComponent
{
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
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

    public static async Task Load(this UIGetItems self, IReadOnlyCollection<ItemCount> items)
    {
        self.Clear();
        foreach (var item in items)
        {
            var row = await self.AddItem();
            row.View.uiTransform.Scale = new(items.Count == 1 ? Large : 1);
            row.Load(item);
        }
    }

    static async Task<ESGetItem> AddItem(this UIGetItems self)
    {
        var made = await self.DomainScene().GetComponent<TemplatePoolContainer>().FetchAsync("ES_GetItem", self.View.EG_Content);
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
        self.Clear();
        UIHelper.Hide<UIGetItems>();
    }
}

/// <summary>Tells of rewards that have been granted already.</summary>
static class ItemHelper
{
    public static void ShowUIGetItems(params int[] itemIds) =>
        ShowUIGetItems([.. itemIds.Select(id => new ItemCount { itemId = id, count = 1, rewardType = ERewardType.Prop })]).Forget();

    public static async Task ShowUIGetItems(IReadOnlyList<ItemCount> items)
    {
        await Root.Instance.EntityScene.GetComponent<UIComponent>().ShowWindow<UIGetItems>();
        await UIHelper.Get<UIGetItems>()!.Load(items);
    }

    /// <summary>The same, but first the sack or box is opened that held them: one seed, or ten.</summary>
    public static async Task ShowUIGetSeed(List<ItemCount> seeds, bool isBag)
    {
        await Root.Instance.EntityScene.GetComponent<UIComponent>().ShowWindow<UIGetSeed>();
        UIHelper.Get<UIGetSeed>()!.Load(seeds, isBag);
    }
}
