namespace Varnholt;

sealed class UISeedMonsterViewComponent : ViewComponent
{
    [Bind("Panel")] public Node Panel;
    [Bind("Panel/Free")] public Node Free;
    [Bind("Panel/Study")] public Node Study;
    [Bind("Panel/Dig")] public Node Dig;
    [Bind("Panel/E_ButtonReleased")] public Button E_ButtonReleased;
    [Bind("Panel/E_ButtonReleased/E_ReleasedText")] public Label E_ReleasedText;
    [Bind("Panel/E_ButtonResearchAd")] public Button E_ButtonResearchAd;
    [Bind("Panel/E_ButtonResearchAd/ES_AdMark")] public ESAdMark ESResearchMark;
    [Bind("Panel/Study/What")] public Label E_Seed;
    [Bind("Panel/Study/Stage/Picture")] public Image E_SeedIcon;
    /// <summary>What digging does.</summary>
    [Bind("Panel/Dig/What")] public Label E_Dig;
    [Bind("Panel/Dig/Stage/Picture")] public Image E_Giant;
    [Bind("Panel/E_ButtonEvolveFree")] public Button E_ButtonEvolveFree;
    [Bind("Panel/E_ButtonEvolveAd")] public Button E_ButtonEvolveAd;
    [Bind("Panel/E_ButtonEvolveAd/ES_AdMark")] public ESAdMark ESEvolveMark;
    [Bind("Panel/E_ButtonEvolveUnable")] public Button E_ButtonEvolveUnable;
    /// <summary>What digging waits for.</summary>
    [Bind("Panel/E_ButtonEvolveUnable/E_UnableEvolveText")] public Label E_Wait;
}

/// <summary>Let it go for money, study it for a seed, or let it dig a giant crop. It stays until one of these is chosen. While no row can bear a giant there are two choices, and a line below them says when it will: what is offered can be had.</summary>
sealed class UISeedMonster : WindowModel<UISeedMonsterViewComponent>
{
    public SeedMonsterComponent data;
    public CurrencyInfo offered;
}

[AUIEvent(typeof(UISeedMonster), "UI_SeedMonster")]
sealed class UISeedMonsterEventHandler : AUIEventHandler<UISeedMonster>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UISeedMonster self)
    {
        self.View.E_ButtonReleased.AddListener(self.OnReleased);
        self.View.E_ButtonResearchAd.AddListener(self.OnResearch);
        self.View.E_ButtonEvolveFree.AddListener(self.OnEvolve);
        self.View.E_ButtonEvolveAd.AddListener(self.OnAdEvolve);
        self.View.E_ButtonEvolveUnable.AddListener(self.OnAsk);
    }

    protected override void Show(UISeedMonster self, Entity? contextData)
    {
        var data = self.data = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<SeedMonsterComponent>();
        var view = self.View;
        bool can = data.CanEvolve();
        self.offered = data.GetMoneyReward();
        view.E_ReleasedText.SetTextL10N(RichTextHelper.GetMoneyFormat("+" + NumberUnitConversion.ToUnit(self.offered.doubleValue)));
        var seed = Config.TbItem.Get(data.GetSeed());      // the player sees it before he watches anything for it
        view.E_Seed.Text = L10NHelper.Text("monster/research-what", L10NHelper.GetTextByLanguage(seed.ItemName));
        view.E_SeedIcon.Sprite = view.E_SeedIcon.Stage.Assets.Sprite(seed.BigSpritePath, self);
        view.E_ButtonEvolveFree.SetActive(can && !data.hasFreeEvolve);
        view.E_ButtonEvolveAd.SetActive(can && data.hasFreeEvolve);
        view.E_ButtonEvolveUnable.SetActive(!can);
        self.Arrange(can);
        if (!can)
        {
            view.E_Wait.Text = ProducerHelper.GetNextMaxLevelProductionLine(self.DomainScene()) is { DocItem: { } next } waits
                ? L10NHelper.Text("monster/evolve-needs", L10NHelper.Within(next.ItemName), waits.GetLevelsToTop()) : L10NHelper.Text("monster/evolve-all");
            return;
        }
        var row = ProducerHelper.GetMaxLevelProductionLine(self.DomainScene())!;
        var crop = row.DocItem!;
        var (use, stars) = row.GetUse();
        view.E_Dig.Text = L10NHelper.Text($"monster/evolve-{use}", L10NHelper.Text(crop.ItemName), stars);
        view.E_Giant.Sprite = view.E_Giant.Stage.Assets.Sprite(crop.BigSpineName, self);
    }
}

static class UISeedMonsterSystem
{
    const int Coins = 10;
    /// <summary>From the middle to the choices at its sides, of two or three. Below two there is a line, which makes the window so much higher.</summary>
    const float AsideOfTwo = 170, AsideOfThree = 297, Line = 96, Height = 1326;

    internal static void Arrange(this UISeedMonster self, bool three)
    {
        var view = self.View;
        view.Dig.Active = three;
        view.Panel.Box!.Size = view.Panel.Box.Size with { Y = three ? Height : Height + Line };
        foreach (var node in (Node[])[view.Free, view.E_ButtonReleased.Node]) Place(node, three ? -AsideOfThree : -AsideOfTwo);
        foreach (var node in (Node[])[view.Study, view.E_ButtonResearchAd.Node]) Place(node, three ? 0 : AsideOfTwo);

        static void Place(Node node, float x) => node.Box!.Offset = node.Box.Offset with { X = x };
    }

    internal static void OnReleased(this UISeedMonster self)
    {
        AudioHelper.Money();
        UIUtil.FlyCurrency(self.DomainScene(), self.View.E_ButtonReleased.Node.Box!.Middle, Coins, CurrencyType.Money);
        NumericHelper.AddCurrency(self.offered);
        self.Leave();
    }

    internal static void OnResearch(this UISeedMonster self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SeedMonsterResearchAdReward, Config.TbDesignEventConfig.SeedMonsterResearchAd, () =>
        {
            ItemHelper.ShowEarned(self.data.Research());
            self.Leave();
        });
    }

    internal static void OnEvolve(this UISeedMonster self)
    {
        AudioHelper.Click();
        self.Evolve();
    }

    internal static void OnAdEvolve(this UISeedMonster self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SeedMonsterEvolveAdReward, Config.TbDesignEventConfig.SeedMonsterEvolveAd, self.Evolve);
    }

    /// <summary>Several rows may bear the same crop: a hand shows which one is meant, at its bed that lacks most.</summary>
    internal static void OnAsk(this UISeedMonster self)
    {
        AudioHelper.Click();
        if (ProducerHelper.GetNextMaxLevelProductionLine(self.DomainScene()) is { } row) QuestWay.LeadTo(row.GetHindmost());
        else UIUtil.Jump(self.View.E_Wait.Node);
    }

    /// <summary>Two beds become one, and the income stays as it was: he hears what he has won.</summary>
    static void Evolve(this UISeedMonster self)
    {
        self.data.Evolve();
        self.Leave();
    }

    static void Leave(this UISeedMonster self)
    {
        self.data.StartReappear();
        UIHelper.Hide<UISeedMonster>();
    }
}
