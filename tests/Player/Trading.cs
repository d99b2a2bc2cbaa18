namespace Varnholt.Player;

/// <summary>How a newcomer deals with those who want fruits.</summary>
sealed partial class Newcomer
{
    /// <summary>Seconds from one look after them to the next.</summary>
    const double TradeEvery = 20;

    double lastTrade;

    /// <summary>A newcomer takes every order as it comes.</summary>
    static bool Exchanges(Control button) => button.Node.Path.Contains("ES_MarketReturn", StringComparison.Ordinal);

    /// <summary>Their signs on the farm, or the buttons that come while these are out of sight, open what waits there.</summary>
    bool Trade()
    {
        if (Now < lastTrade + TradeEvery || UIHelper.Get<UIMain>() is not { View: var view }) return false;
        var merchant = BusinessmanHelper.GetComponent(Scene);
        var (way, round) = (view.ESMarketBtn.View.E_Button, view.ESBusinessBtn.View.E_AcceptButton);
        var (hall, van) = (MarketHelper.GetComponent(Scene).GetComponent<MarketComponentView>(), merchant.GetComponent<BusinessComponentView>());
        foreach (var call in (Button?[])[hall?.deliverButton, van?.packButton, van?.acceptButton, way, view.ESBusinessBtn.View.E_PackButton, round])
        {
            if (call == null || !hand.Reaches(call) || call == way && !IsMarked(call) || call == round && merchant.accept) continue;
            return Do("trade", call);
        }
        lastTrade = Now;
        return false;
    }
}
