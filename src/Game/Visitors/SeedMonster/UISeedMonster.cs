namespace Varnholt;

sealed class UISeedMonsterViewComponent : ViewComponent
{
    [Bind("Panel/E_ButtonReleased")] public Button E_ButtonReleased;
    [Bind("Panel/E_ButtonReleased/E_ReleasedText")] public Label E_ReleasedText;
    [Bind("Panel/E_ButtonResearchAd")] public Button E_ButtonResearchAd;
    [Bind("Panel/E_ButtonResearchAd/ES_AdMark")] public ESAdMark ESResearchMark;
    [Bind("Panel/E_ButtonEvolveFree")] public Button E_ButtonEvolveFree;
    [Bind("Panel/E_ButtonEvolveAd")] public Button E_ButtonEvolveAd;
    [Bind("Panel/E_ButtonEvolveAd/ES_AdMark")] public ESAdMark ESEvolveMark;
    [Bind("Panel/E_ButtonEvolveUnable")] public Button E_ButtonEvolveUnable;
}

/// <summary>Let it go for money, study it for a seed, or let it dig a giant crop. It stays until one of these is chosen.</summary>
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
    }

    protected override void Show(UISeedMonster self, Entity? contextData)
    {
        var data = self.data = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<SeedMonsterComponent>();
        var view = self.View;
        bool can = data.CanEvolve();
        self.offered = data.GetMoneyReward();
        view.E_ReleasedText.SetTextL10N(RichTextHelper.Price(self.offered));
        view.E_ButtonEvolveFree.SetActive(can && !data.hasFreeEvolve);
        view.E_ButtonEvolveAd.SetActive(can && data.hasFreeEvolve);
        view.E_ButtonEvolveUnable.SetActive(!can);
    }
}

static class UISeedMonsterSystem
{
    const int Coins = 10;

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
            ItemHelper.ShowUIGetItems(self.data.Research());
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
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SeedMonsterEvolveAdReward, Config.TbDesignEventConfig.SeedMonsterEvolveAd,
            self.Evolve);
    }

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
