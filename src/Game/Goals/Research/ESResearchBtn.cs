namespace Varnholt;

sealed class ESResearchBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchButton")] public Button E_ResearchButton;
    [Bind("E_ResearchButton/Best")] public BestMark best;
    /// <summary>Fills while the great idea is saved for, and turns golden when that can be paid.</summary>
    [Bind("E_ResearchButton/E_Aim")] public Node E_Aim;
    [Bind("E_ResearchButton/E_Aim/E_Fill")] public Image E_Fill;
    [Bind("E_ResearchButton/E_Aim/E_Idea")] public Image E_Idea;
    [Bind("E_ResearchButton/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to research.</summary>
sealed class ESResearchBtn : Widget<ESResearchBtnViewComponent>, IFollowsWallet { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESResearchBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESResearchBtn self) => self.View.E_ResearchButton.AddListener(self.OnResearch);

    [Redraw]
    public static void Refresh(this ESResearchBtn self)
    {
        var research = ResearchHelper.GetComponent(self.DomainScene());
        bool open = research.featureComponent.active;
        self.SetActive(open && !research.IsAllResearchItemMax());
        self.View.best.Show(BargainsSystem.IsBest<ResearchItem>(self.DomainScene()));
        self.RefreshAim();
        bool hint = open && research.GetPage(ResearchPageType.One)!.Offer().Exists(static idea => idea.CanLevelUp(CurrencyType.Money)) && !self.HasReached(GameStatsType.HasClickResearchBtn);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void RefreshAim(this ESResearchBtn self)
    {
        var (view, scene) = (self.View, self.DomainScene());
        var (idea, part) = BargainsSystem.GetAim(scene) ?? default;
        view.E_Aim.Active = idea != null && !BargainsSystem.IsBest<ResearchItem>(scene);      // the mark fills by itself
        if (idea == null) return;
        view.E_Fill.Fill = part;
        view.E_Fill.Sprite = view.E_Fill.Stage.Assets.Sprite(part == 1 ? "bar_orange" : "bar_green", self);
        view.E_Idea.Sprite = view.E_Idea.Stage.Assets.Sprite(idea.DocData.IconPath, self);
    }

    static void OnResearch(this ESResearchBtn self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickResearchBtn);
        self.Refresh();
        UIHelper.Show<UIResearch>();
    }

    [Event] public static void ResearchFeatureActivateEventUIMainRefresh(EntityScene scene, ResearchFeatureActivateEvent a) => MainScreen.Refresh<ESResearchBtn>();

    [Event] public static void BargainEventUIMainRefresh(EntityScene scene, BargainEvent a) => MainScreen.Refresh<ESResearchBtn>();

    [Event]
    public static void ResearchUpgradeEventUIMainRefresh(EntityScene scene, ResearchUpgradeEvent a)
    {
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
        MainScreen.Refresh<ESResearchBtn>();
    }
}
