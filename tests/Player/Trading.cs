namespace Varnholt.Player;

/// <summary>How a newcomer deals with those who want fruits.</summary>
sealed partial class Newcomer
{
    /// <summary>Seconds from one look after them to the next.</summary>
    const double TradeEvery = 20;

    double lastTrade;

    /// <summary>A newcomer takes every order as it comes.</summary>
    static bool Exchanges(Control button) => button.Node.Path.Contains("ES_MarketReturn", StringComparison.Ordinal);

    /// <summary>Their signs on the farm open what waits there. The round buttons only show the way to them.</summary>
    bool Trade()
    {
        if (Now < lastTrade + TradeEvery || UIHelper.Get<UIMain>() is not { View: var view }) return false;
        lastTrade = Now;
        var (hall, merchant) = (MarketHelper.GetComponent(Scene).GetComponent<MarketComponentView>(),
            BusinessmanHelper.GetComponent(Scene).GetComponent<BusinessComponentView>());
        return new[] { hall?.deliverButton, merchant?.packButton,
            merchant?.acceptButton }.Any(sign => sign != null && PressInFarm("trade", sign))
            || IsMarked(view.ESMarketBtn.View.E_Button) && Do("trade", view.ESMarketBtn.View.E_Button);
    }
}
