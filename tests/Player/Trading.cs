namespace Varnholt.Player;

/// <summary>How a newcomer deals with those who want fruits.</summary>
sealed partial class Newcomer
{
    /// <summary>Seconds from one look after them to the next.</summary>
    const double TradeEvery = 20;

    double lastTrade;

    /// <summary>A newcomer takes every order as it comes.</summary>
    static bool Exchanges(Control button) => button.Node.Path.Contains("ES_MarketReturn", StringComparison.Ordinal);

    /// <summary>Their buttons on the main screen open what waits there.</summary>
    bool Trade()
    {
        if (Now < lastTrade + TradeEvery || UIHelper.Get<UIMain>() is not { View: var view }) return false;
        var merchant = BusinessmanHelper.GetComponent(Scene);
        Button[] calls = [view.ESMarketBtn.View.E_Button, view.ESBusinessBtn.View.E_PackButton, view.ESBusinessBtn.View.E_AcceptButton];
        foreach (var call in calls)
        {
            if (!hand.Reaches(call) || call == calls[0] && !IsMarked(call) || call == calls[2] && merchant.accept) continue;
            return Do("trade", call);
        }
        lastTrade = Now;
        return false;
    }
}
