namespace Varnholt;

sealed class UIMarketViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_Level")] public Label E_Level;
    [Bind("Panel/ES_LevelProgressBar")] public ESProgressBar ESLevelProgressBar;
    [Bind("Panel/E_Eep")] public Label E_Eep;
    [Bind("Panel/E_Random/E_Random1")] public Label E_Random1;
    [Bind("Panel/E_Random/E_Random2")] public Label E_Random2;
    [Bind("Panel/E_Random/E_Random3")] public Label E_Random3;
    [Bind("Panel/E_Random/E_Random4")] public Label E_Random4;
    [Bind("Panel/EG_Content/ES_MarketOrder1")] public ESMarketOrder ESMarketOrder1;
    [Bind("Panel/EG_Content/ES_MarketOrder2")] public ESMarketOrder ESMarketOrder2;
    [Bind("Panel/EG_Content/ES_MarketOrder3")] public ESMarketOrder ESMarketOrder3;
    [Bind("Panel/EG_Content/ES_MarketOrder4")] public ESMarketOrder ESMarketOrder4;
}

/// <summary>The market's orders, how well known it is, and what orders that brings.</summary>
sealed class UIMarket : WindowModel<UIMarketViewComponent>;

[AUIEvent(typeof(UIMarket), "UI_Market")]
sealed class UIMarketEventHandler : AUIEventHandler<UIMarket>
{
    protected override void Show(UIMarket self, Entity? contextData) => self.Refresh();
}

static class UIMarketSystem
{
    internal static ESMarketOrder[] Cards(this UIMarket self) =>
        [self.View.ESMarketOrder1, self.View.ESMarketOrder2, self.View.ESMarketOrder3, self.View.ESMarketOrder4];

    public static void Refresh(this UIMarket self)
    {
        var (view, market) = (self.View, MarketHelper.GetComponent(self.DomainScene()));
        var level = market.GetCurPopularityLevel()!;
        bool last = level.NeedExp == 0;
        view.E_Level.Text = $"{level.Id}";
        view.ESLevelProgressBar.SetFillAmount(last ? 1 : market.exp / (float)level.NeedExp, anim: true);
        view.E_Eep.Text = last ? "" : $"{market.exp}/{level.NeedExp}";
        Label[] chances = [view.E_Random1, view.E_Random2, view.E_Random3, view.E_Random4];
        for (int i = 0; i < chances.Length; i++) chances[i].Text = $"{level.ProbabilityList[i] * 100:G7}%";

        var cards = self.Cards();
        for (int i = 0; i < cards.Length; i++)
        {
            var order = market.list.ElementAtOrDefault(i);      // none before the market is built
            cards[i].SetActive(order != null);
            if (order == null) continue;
            cards[i].Load(order);
            cards[i].RefreshGuide(first: i == 0);
        }
    }
}
