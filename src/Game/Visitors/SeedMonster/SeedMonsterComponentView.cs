namespace Varnholt;

sealed class SeedMonsterComponentView : Entity, IAwake
{
    public SeedMonsterComponent data;
    [Bind("Root")] public Node seedMonsterTransform;
    [Bind("Root/3DCanvas/E_Button")] public Button button;
    [Bind("Root/3DCanvas/EG_Bubble")] public Button bubble;
    /// <summary>The fruit whose seed it gives back.</summary>
    [Bind("Root/3DCanvas/EG_Bubble/E_Fruit")] public Image fruit;
    [Bind("Root/3DCanvas/EG_Bubble/E_Money")] public Label money;
    [Bind("Root/3DCanvas/EG_Guild")] public Node guild;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

static class SeedMonsterComponentViewSystem
{
    [Load]
    public static void Load(this SeedMonsterComponentView self, Node place)
    {
        self.data = self.GetParent<SeedMonsterComponent>();
        self.button.AddListener(self.OnClick);
        self.bubble.AddListener(self.OnClick);
        self.Refresh();
    }

    static void Refresh(this SeedMonsterComponentView self)
    {
        self.seedMonsterTransform.Active = self.data.IsShow();
        self.money.Text = RichTextHelper.Price(self.data.GetMoneyReward()).Trim();
        if (self.data.IsShow()) self.fruit.Sprite = self.fruit.Stage.Assets.Sprite(Config.TbItem.Get(self.data.GetSeed()).BigSpritePath, self);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, self.data.IsShow() && !self.HasReached(GameStatsType.HasClickSeedMonster),
            EBeginnerGuideFingerType.UI3D, self.guild);
    }

    static void OnClick(this SeedMonsterComponentView self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickSeedMonster);
        self.Refresh();
        UIHelper.Show<UISeedMonster>();
    }

    [Event] public static void SeedMonsterSpawnEventViewRefresh(EntityScene scene, SeedMonsterSpawnEvent a) => a.data.GetComponent<SeedMonsterComponentView>()?.Refresh();
    [Event] public static void SeedMonsterStartCooldownEventViewRefresh(EntityScene scene, SeedMonsterStartCooldownEvent a) => a.data.GetComponent<SeedMonsterComponentView>()?.Refresh();
}
