namespace Varnholt.Tests.Farm.Lines;

/// <summary>A farm on which lines cost money and time, as they may in another world.</summary>
public sealed class LineWidgetTests : IDisposable
{
    readonly PlayedFarm farm = new();
    readonly Tuned tuned = new();
    readonly ProductionLine first, second;

    public LineWidgetTests()
    {
        (first, second) = (farm.Lines.GetFirstChild()!, farm.Lines.GetChild(2)!);
        tuned.Set(second.DocData, ("UnlockCost", 3), ("UnlockCostUnit", 2));
        tuned.Set(Config.TbAvailable.Get(second.DocData.AvailableId), ("CostTime", 60_000), ("Cost", 2));
    }

    public void Dispose()
    {
        tuned.Dispose();
        farm.Dispose();
    }

    T Show<T>() where T : Widget, new() =>
        Binder.Widget<T>(farm.Scene, farm.Game.Stage.Assets.Templates.Make(typeof(T).Name, Global.Instance.uiOtherRoot));

    [Fact]
    public void A_line_is_offered_once_the_one_before_it_is_built()
    {
        var offer = Show<ESProductionLineUnlockInfo>();
        offer.ShowWindow(second);
        Assert.False(offer.View.uiTransform.Active);
        first.DoUnlock(farm.Lines);
        first.OnAdAvailable();
        farm.Wallet.Money = 299;
        offer.Refresh();
        Assert.True(offer.View.ESMoneyGrayBtn.View.uiTransform.Active);
        farm.Wallet.Money = 300;
        offer.Refresh();
        farm.Click(offer.View.ESMoneyBtn.View.E_MoneyButton);
        Assert.Equal((true, 0), (second.IsUnlock(), farm.Wallet.Money));
        Assert.False(offer.View.uiTransform.Active);
    }

    [Theory]
    [InlineData("time")]
    [InlineData("gems")]
    [InlineData("ticket")]
    public void A_line_is_built_by_time_gems_or_an_advertisement_and_waits_for_the_player(string by)
    {
        var site = Show<ESProductionLineAvailableInfo>();
        second.DoUnlock(farm.Lines);
        site.ShowWindow(second);
        (farm.Wallet.Gem, farm.Wallet.AdCount) = (2, 1);
        farm.Wait(30.5);
        Assert.Equal("00:30", site.View.ESTimeText.View.E_TimeText.Text);
        if (by == "gems") farm.Click(site.View.ESGemBtn.View.E_GemButton);
        else if (by == "ticket") farm.Click(site.View.ESAdSkipBtn.View.E_AdSkipBtn);
        else farm.Wait(30);
        Assert.Equal((by == "gems" ? 0 : 2, by == "ticket" ? 0 : 1), (farm.Wallet.Gem, farm.Wallet.AdCount));
        farm.Wait(.5);
        farm.Click(site.View.ESGetBtn.View.E_GetButton);
        farm.Wait(.5);
        Assert.True(second.IsManualAvailable());
        Assert.False(site.View.uiTransform.Active);
    }
}
