namespace Varnholt;

sealed class SeedMonsterComponentView : Entity, IAwake
{
    public SeedMonsterComponent data;
    [Bind("Root")] public Node seedMonsterTransform;
    [Bind("Root/3DCanvas/E_Button")] public Button button;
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
        self.Refresh();
    }

    static void Refresh(this SeedMonsterComponentView self)
    {
        self.seedMonsterTransform.Active = self.data.IsShow();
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

    [Event]
    public static void SeedMonsterSpawnEventViewRefresh(EntityScene scene, SeedMonsterSpawnEvent a) =>
        a.data.GetComponent<SeedMonsterComponentView>()?.Refresh();
    [Event]
    public static void SeedMonsterStartCooldownEventViewRefresh(EntityScene scene, SeedMonsterStartCooldownEvent a) =>
        a.data.GetComponent<SeedMonsterComponentView>()?.Refresh();
}
