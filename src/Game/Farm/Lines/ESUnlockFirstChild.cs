namespace Varnholt;

sealed class ESUnlockFirstChildViewComponent : ViewComponent
{
    [Bind("E_UnlockBtn")] public Button E_UnlockBtn;
    [Bind("E_UnlockBtn/E_Text")] public Label E_Text;
    [Bind("E_UnlockBtn/EG_Guide")] public Node EG_Guide;
}
/// <summary>The first button of a new game. It opens all lines and gives away the first plot.</summary>
sealed class ESUnlockFirstChild : Widget<ESUnlockFirstChildViewComponent>
{
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    public World data;
}

static class ESUnlockFirstChildSystem
{
    [Bound] public static void RegisterUIEvent(this ESUnlockFirstChild self) => self.View.E_UnlockBtn.AddListener(self.OnUnlock);

    public static void ShowWindow(this ESUnlockFirstChild self, World world)
    {
        self.data = world;
        self.Refresh();
    }

    public static void Refresh(this ESUnlockFirstChild self)
    {
        self.SetActive(!FeatureGroup.IsManualAvailable(self.data.GetComponent<ProductionLineComponent>().GetFirstChild()!));
        self.RefreshGuide();
    }

    static void RefreshGuide(this ESUnlockFirstChild self)
    {
        bool wanted = !self.HasReached(GameStatsType.HasClickUnlockFirstChildBtn);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnUnlock(this ESUnlockFirstChild self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickUnlockFirstChildBtn);
        self.data.UnlockAllProductionLine();
        self.data.UnlockFirstChild();
        self.Refresh();
    }
}
