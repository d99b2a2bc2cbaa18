namespace Varnholt;

sealed class ESEmployeeViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to new workers, as long as there are any to hire.</summary>
sealed class ESEmployee : Widget<ESEmployeeViewComponent>, IFollowsWallet { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESEmployeeSystem
{
    [Bound] public static void RegisterUIEvent(this ESEmployee self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESEmployee self)
    {
        var workers = EmployeeHelper.GetComponent(self.DomainScene());
        self.SetActive(workers.CanUnlock());
        self.View.E_RedDot.SetActive(workers.CanCostUnlock());
        bool hint = workers.CanUnlock() && !self.HasReached(GameStatsType.HasOpenEmployee);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESEmployee self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIEmployee>();
        self.Reach(GameStatsType.HasOpenEmployee);
        self.Refresh();
    }

    [Event]
    public static void EmployeeComponentUnlockEventRefreshView(EntityScene scene, EmployeeComponentUnlockEvent a) =>
        MainScreen.Refresh<ESEmployee>();
}
