namespace Varnholt;

sealed class UIGetItemsViewComponent : ViewComponent
{
    [Bind("Panel/E_Picture")] public Image E_Picture;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/ScrollView/EG_Content")] public Node EG_Content;
    [Bind("E_BlackBG")] public Node E_BlackBG;
    [Bind("Panel")] public Node Panel;
    [Bind("Brief")] public Node Brief;
    [Bind("Brief/EG_BriefContent")] public Node EG_BriefContent;
}

/// <summary>Lists what the player has just got. What is ordinary goes by itself, or with the next press, and keeps nobody from anything.</summary>
sealed class UIGetItems : WindowModel<UIGetItemsViewComponent>
{
    public readonly List<ESGetItem> list = [];
    public IReadOnlyList<ItemCount> items = [];
    public bool isBrief;
}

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
    /// <summary>Seconds for a glance at one thing, and for each further one.</summary>
    const float Glance = 1.3f, Further = .12f;
    /// <summary>The list shows so many; when there are more, all are smaller, so that nothing waits unseen below its edge.</summary>
    const int Listed = 6;
    const float Smaller = .67f;
    /// <summary>The window round one large thing, round a row of them, and round more; and what of its height is not the list's.</summary>
    static readonly Vector2 one = new(720, 936), row = new(940, 736), more = new(940, 1056);
    const float Rest = 398;
    const int InRow = 3;

    internal static float SecondsFor(int count) => Glance + Further * (count - 1);

    /// <summary>Before it is shown.</summary>
    public static void Arrange(this UIGetItems self, bool brief)
    {
        var view = self.View;
        self.isBrief = brief;
        (view.E_BlackBG.Active, view.Panel.Active, view.Brief.Active) = (!brief, !brief, brief);
    }

    public static async Task Load(this UIGetItems self, IReadOnlyList<ItemCount> items)
    {
        self.Clear();
        self.items = items;
        string from = items.All(static item => item.rewardType == ERewardType.Prop) ? "sack_open" : items.All(static item => item.sprite != null) ? "giftbox" : "gifts_chest";
        self.View.E_Picture.Sprite = self.View.E_Picture.Stage.Assets.Sprite(from, self);
        self.View.EG_Content.Scale = new(items.Count > Listed ? Smaller : 1);
        var size = self.View.Panel.Box!.Size = items.Count == 1 ? one : items.Count <= InRow ? row : more;
        self.View.EG_Content.Get<Grid>()!.Least = size.Y - Rest;
        foreach (var item in items)
        {
            var row = await self.AddItem();
            row.View.uiTransform.Scale = new(items.Count == 1 && !self.isBrief ? Large : 1);
            row.Load(item);
        }
    }

    static async Task<ESGetItem> AddItem(this UIGetItems self)
    {
        var made = await self.DomainScene().GetComponent<TemplatePoolContainer>().FetchAsync("ES_GetItem", self.isBrief ? self.View.EG_BriefContent : self.View.EG_Content);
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

    [Event(2)]
    public static void TouchFingerDownEventGetItemsHide(EntityScene scene, TouchFingerDownEvent a)
    {
        if (UIHelper.Visible<UIGetItems>() is { isBrief: true }) UIHelper.Hide<UIGetItems>();
    }
}

/// <summary>Tells of rewards that have been granted already.</summary>
static class ItemHelper
{
    /// <summary>A seed that the player has done something for: it is worth a look, also where others are better.</summary>
    public static void ShowEarned(int seed) =>
        ShowUIGetItems([new ItemCount { itemId = seed, count = 1, rewardType = ERewardType.Prop }], earned: true).Forget();

    /// <param name="seen">The player has looked at them already.</param>
    /// <param name="earned">They stay until he has.</param>
    public static async Task ShowUIGetItems(IReadOnlyList<ItemCount> items, bool seen = false, bool earned = false)
    {
        var windows = Root.Instance.EntityScene.GetComponent<UIComponent>();
        bool brief = seen;
        if (brief && UIHelper.Visible<UIGetItems>() is { isBrief: true } open) items = [.. open.items, .. items];      // it joins what came a moment before
        else
        {
            windows.HideWindow<UIGetItems>();
            windows.Prepare(typeof(UIGetItems))!.GetComponent<UIGetItems>().Arrange(brief);
            await windows.ShowWindow<UIGetItems>();
        }
        var window = UIHelper.Get<UIGetItems>()!;
        if (brief) windows.HideAfter(window.Window, UIGetItemsSystem.SecondsFor(items.Count)).Forget();
        await window.Load(items);
    }

    /// <summary>The same, but first the sack or box is opened that held them: one seed, or ten.</summary>
    public static async Task ShowUIGetSeed(List<ItemCount> seeds, bool isBag)
    {
        await Root.Instance.EntityScene.GetComponent<UIComponent>().ShowWindow<UIGetSeed>();
        UIHelper.Get<UIGetSeed>()!.Load(seeds, isBag);
    }
}
