namespace Varnholt;

sealed class ESEmployeeViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/Best")] public BestMark best;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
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
        self.View.best.Show(BargainsSystem.IsBest(workers));
        NewsDot.Show<UIEmployee>(self.View.E_RedDot, workers.CanCostUnlock() && workers.IsAdUnlock() ? [workers.curUnlockId] : []);      // a ticket may be wanted elsewhere
        bool hint = workers.CanCostUnlock() && !self.HasReached(GameStatsType.HasOpenEmployee);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESEmployee self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIEmployee>();
        self.Reach(GameStatsType.HasOpenEmployee);
        self.Refresh();
    }

    [Event] public static void BargainEventTeamButtonRefresh(EntityScene scene, BargainEvent a) => MainScreen.Refresh<ESEmployee>();
    [Event] public static void EmployeeComponentUnlockEventRefreshView(EntityScene scene, EmployeeComponentUnlockEvent a) => MainScreen.Refresh<ESEmployee>();
}
