namespace Varnholt;

sealed class ESPiggyBankBtnViewComponent : ViewComponent
{
    [Bind("E_PiggybanButton")] public Button E_PiggybanButton;
    [Bind("E_PiggybanButton")] public Animator animator;
    [Bind("E_PiggybanButton/E_Stars")] public Image E_Stars;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("E_BgLight1")] public Image E_BgLight1;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>Shows how full the piggy bank is. Full, it shines and can hardly wait.</summary>
sealed class ESPiggyBankBtn : Widget<ESPiggyBankBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESPiggyBankBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESPiggyBankBtn self) => self.View.E_PiggybanButton.AddListener(self.OnBtn);

    [Redraw]
    public static void Refresh(this ESPiggyBankBtn self)
    {
        var (view, bank) = (self.View, self.DomainScene().GetComponent<PiggyBankComponent>());
        self.SetActive(bank.IsActivate());
        view.E_Stars.Stage.Tweens.Kill(view.E_Stars.Node);
        view.E_Stars.FillTo(bank.GetFillAmount(), 1);
        bool full = bank.IsMaxStar();
        view.E_RedDot.SetActive(full);
        view.E_BgLight1.SetActive(full);
        if (!full) view.animator.Stop();
        else if (!view.animator.Playing) view.animator.Play(StateKey.Restless);
        bool hint = bank.IsActivate() && !self.HasReached(GameStatsType.HasClickPiggyBankBtn);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    static void OnBtn(this ESPiggyBankBtn self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickPiggyBankBtn);
        self.Refresh();
        UIHelper.Show<UIPiggyBank>();
    }

    [Event] public static void PiggyBankActiveUIMainRefresh(EntityScene scene, PiggyBankActive a) => MainScreen.Refresh<ESPiggyBankBtn>();
    [Event]
    public static void PiggyBankClearStarUIMainRefresh(EntityScene scene, PiggyBankClearStar a) => MainScreen.Refresh<ESPiggyBankBtn>();

    /// <summary>A star flies from where it was earned, and counts when it has arrived.</summary>
    [Event]
    public static async Task PiggyBankAddStarEventRefresh(EntityScene scene, PiggyBankAddStar a)
    {
        if (UIHelper.Get<UIMain>() is not { } main) return;
        var button = main.View.ESPiggyBankBtn.View.uiTransform;
        UIUtil.ShowParticle(scene, null, UIUtil.BeforeFarm(a.transform.WorldPosition), button, 1, ResourcesPathWrap.StarSprite, new(1, 1))
            .Forget();
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(1010);
        MainScreen.Refresh<ESPiggyBankBtn>();
    }
}
