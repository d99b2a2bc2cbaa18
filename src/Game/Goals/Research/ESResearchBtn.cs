namespace Varnholt;

sealed class ESResearchBtnViewComponent : ViewComponent
{
    [Bind("E_ResearchButton")] public Button E_ResearchButton;
    [Bind("E_ResearchButton/E_ResearchRedDotImage")] public Image E_ResearchRedDotImage;
    [Bind("E_ResearchButton/EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to research. Its dot tells that something can be paid.</summary>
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
        self.View.E_ResearchRedDotImage.SetActive(open && research.GetTotalRedDotCount() > 0);
        bool hint = open && !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickResearchBtn);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    [Offers(2)]
    public static void OfferIdeas(GoldenDot dot)
    {
        if (UIHelper.Get<UIMain>()?.View.ESResearchBtn.View.E_ResearchRedDotImage is not { } red) return;
        var page = ResearchHelper.GetComponent(dot.DomainScene()).GetPage(ResearchPageType.One)!;
        var ideas = UIHelper.Visible<UIResearch>() == null ? page.Offer() : page.Offered();      // no row moves under the hand
        foreach (var idea in ideas.Where(static idea => idea.CanLevelUp(CurrencyType.Money)))
            dot.Add(idea.GetCostValue(CurrencyType.Money).doubleValue, Gain.Of(idea), red);
    }

    static void OnResearch(this ESResearchBtn self)
    {
        AudioHelper.Click();
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickResearchBtn);
        self.Refresh();
        UIHelper.Show<UIResearch>();
    }

    [Event]
    public static void ResearchFeatureActivateEventUIMainRefresh(EntityScene scene, ResearchFeatureActivateEvent a) =>
        MainScreen.Refresh<ESResearchBtn>();

    [Event(2)]
    public static void ResearchUpgradeEventUIMainRefresh(EntityScene scene, ResearchUpgradeEvent a)
    {
        UIHelper.Get<UICurrencyBar>()?.RefreshPerSecondTotalIncome();
        MainScreen.Refresh<ESResearchBtn>();
    }
}
