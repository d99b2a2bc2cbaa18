namespace Varnholt;

sealed class UIGetSeedViewComponent : ViewComponent
{
    [Bind("Panel")] public Animator Panel;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Panel/EG_Content/EG_Start")] public Node EG_Start;
    [Bind("Panel/EG_Content/EG_Seed")] public Node EG_Seed;
}

/// <summary>A sack or a box bursts, and what was in it comes out. The player has it already.</summary>
sealed class UIGetSeed : WindowModel<UIGetSeedViewComponent>
{
    public List<ItemCount> list = [];
    public bool isBag;
    /// <summary>The player wants to see everything at once.</summary>
    public bool hurries;
}

[AUIEvent(typeof(UIGetSeed), "UI_GetSeed")]
sealed class UIGetSeedEventHandler : AUIEventHandler<UIGetSeed>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(UIGetSeed self) => self.View.ESGetBtn.AddListener(self.OnGet);
}

static class UIGetSeedSystem
{
    /// <summary>The place in the middle, where a single seed comes out.</summary>
    const int Middle = 7;
    /// <summary>Seconds until the box is open, and between two seeds.</summary>
    const float Opening = 1.1f, Between = .16f, Growing = .3f;

    /// <summary>
    /// The stars lie above all packets, or right on top of a single one: further up they would hide the name of the
    /// store.
    /// </summary>
    const float AboveAll = 826, AboveOne = 500;

    public static void Load(this UIGetSeed self, List<ItemCount> seeds, bool isBag)
    {
        (self.list, self.isBag, self.hurries) = (seeds, isBag, false);
        var (places, stars, many) = (self.View.EG_Seed.Children, self.View.EG_Start.Children, seeds.Count > 1);
        for (int i = 0; i < places.Count; i++)
        {
            places[i].Active = many || i == Middle;
            if (!places[i].Active) continue;
            var icon = places[i].Child("E_Icon").Get<Image>()!;
            icon.Sprite = icon.Stage.Assets.Sprite(Config.TbItem.Get(seeds[many ? i : 0].itemId).BigSpritePath, self);
            if (many) self.ComeOut(places[i], Opening + i * Between);
        }
        for (int i = 0; i < stars.Count; i++) stars[i].Active = many || i == 0;
        self.View.EG_Start.Position = new(0, many ? AboveAll : AboveOne);
        self.View.Panel.Play(isBag ? StateKey.Bag : StateKey.Package);
        AudioHelper.Play(SoundKey.Seed);
    }

    /// <summary>One after the other.</summary>
    static void ComeOut(this UIGetSeed self, Node seed, float after)
    {
        var full = seed.Scale;
        float seconds = after + Growing;
        seed.Scale = default;
        seed.Stage.Tweens.Start(seed, seconds,
            t => seed.Scale = self.hurries ? full : full * Easing.Of(Ease.OutBack, Math.Clamp((t * seconds - after) / Growing, 0, 1)),
            Ease.Linear);
    }

    /// <summary>Who is in a hurry presses anywhere and sees everything at once.</summary>
    [Event(1)]
    public static void TouchFingerDownEventGetSeedHurry(EntityScene scene, TouchFingerDownEvent a)
    {
        if (UIHelper.Visible<UIGetSeed>() is not { hurries: false } self) return;
        self.hurries = true;
        self.View.Panel.Hold(self.isBag ? StateKey.Bag : StateKey.Package, 1);
    }

    internal static void OnGet(this UIGetSeed self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UIGetSeed>();
        ItemHelper.ShowUIGetItems(self.list).Forget();
    }
}
