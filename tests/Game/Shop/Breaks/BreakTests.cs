namespace Varnholt.Tests.Shop.Breaks;

public sealed class BreakTests : IDisposable
{
    readonly Tuned tuned = new();
    public BreakTests() => tuned.Set(Config.TbAdConfig, ("AdInterstitialLoopSpawnDuration", 120_000L));
    public void Dispose() => tuned.Dispose();

    static PlayedFarm Begun()
    {
        var farm = new PlayedFarm(news: true);
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        AdInterstitialSystem.AdInterstitialFeatureActivate(new(farm.Scene, farm.World, Line: 30, Level: 1000));
        return farm.Wait(1);
    }

    static float Period => Config.TbAdConfig.AdInterstitialLoopSpawnDuration / 1000f;
    static float Tip => Config.TbAdConfig.AdInterstitialUITipDuration / 1000f;
    static void Touch(PlayedFarm farm) => AdInterstitialSystem.TouchFingerDownEventAdInterstitialRefresh(farm.Scene, new());

    /// <summary>Until a break is announced or shown; in seconds.</summary>
    static float Until(PlayedFarm farm, Func<bool> shown, bool touching)
    {
        float seconds = 0;
        for (; !shown() && seconds < 3 * Period; seconds++)
        {
            if (touching) Touch(farm);
            farm.Wait(1);
        }
        return seconds;
    }

    [Fact]
    public void A_break_is_announced_ends_with_an_advertisement_and_money_and_comes_again_after_a_full_period()
    {
        using var farm = Begun();
        float busy = Until(farm, () => UIHelper.Visible<UIAdInterstitialTip>() != null, touching: true);
        Assert.Equal(Period, busy, 3f);
        farm.Wait(Tip + .2f);
        Assert.NotNull(UIHelper.Visible<UIRest>());
        double money = farm.Wallet.Money, rest = UIHelper.Visible<UIRest>()!.offered.doubleValue;
        farm.Wait(Config.TbAdConfig.HaveARestDuration / 1000f + 1);
        Assert.Equal(Math.Round(money + rest), farm.Wallet.Money);
        Assert.Null(UIHelper.Visible<UIRest>());
        farm.Wait(UISponsor.Seconds).Click(UIHelper.Visible<UISponsor>()!.View.ESCloseBtn.View.E_CloseButton);
        Assert.True(Until(farm, () => UIHelper.Visible<UIAdInterstitialTip>() != null, touching: false) < Period);      // nobody is there
    }

    [Fact]
    public void Escape_ends_a_break_without_an_advertisement_and_it_pays_all_the_same()
    {
        using var farm = Begun();
        UIHelper.Show<UIRest>();
        farm.Wait(1);
        double money = farm.Wallet.Money, rest = UIHelper.Visible<UIRest>()!.offered.doubleValue;
        farm.Game.Stage.Keyboard.Press("Escape");
        farm.Wait(1);
        Assert.Equal((null, null), (UIHelper.Visible<UIRest>(), UIHelper.Visible<UISponsor>()));
        Assert.Equal(Math.Round(money + rest), farm.Wallet.Money);
        Assert.Equal(Period, Until(farm, () => UIHelper.Visible<UIAdInterstitialTip>() != null, touching: true), 3f);
    }

    [Fact]
    public void A_break_never_comes_over_a_window_and_follows_the_last_one_that_closes()
    {
        using var farm = Begun();
        Until(farm, () => UIHelper.Visible<UIAdInterstitialTip>() != null, touching: true);
        UIHelper.Show<UISetting>();
        farm.Wait(2 * Tip);
        Assert.Equal((null, null), (UIHelper.Visible<UIRest>(), UIHelper.Visible<UIAdInterstitialTip>()));
        UIHelper.Hide<UISetting>();
        farm.Wait(1.5);
        Assert.NotNull(UIHelper.Visible<UIRest>());
    }

    [Fact]
    public void Peace_bought_while_a_break_waits_ends_the_wait()
    {
        using var farm = Begun();
        UIHelper.Show<UISeedStore>();
        farm.Wait(Period + 1);
        Assert.True(farm.Scene.GetComponent<UIComponent>().IsComing<UIRest>());
        farm.Scene.Publish(new IAPPurchaseSuccessEvent { id = "no_breaks", count = 1 });
        UIHelper.Hide<UISeedStore>();
        farm.Wait(5);
        Assert.Null(UIHelper.Visible<UIRest>());
    }

    [Fact]
    public void Who_wants_no_breaks_holds_them_back_until_all_have_let_go()
    {
        using var farm = Begun();
        var loop = AdInterstitialSystem.Of(farm.Scene).loop;
        loop.AddBlockKey(7);
        loop.AddBlockKey(7);
        loop.RemoveBlockKey(7);
        bool Comes() => Until(farm, () => UIHelper.Visible<UIAdInterstitialTip>() != null, touching: true) < 2 * Period;
        Assert.False(Comes());
        loop.RemoveBlockKey(7);
        Assert.True(Comes());
    }

    [Fact]
    public void Every_second_card_of_a_sponsor_is_followed_by_an_offer_of_peace()
    {
        using var farm = Begun();
        var peace = AdComponent.Instance.GetComponent<RemoveAdUIAfterInterstitialComponent>();
        Assert.Equal([false, true, false, true], Enumerable.Range(0, 4).Select(_ => peace.Add()));
        AdComponent.Instance.isRemoveInterstitial = true;
        Assert.Equal([false, false], Enumerable.Range(0, 2).Select(_ => peace.Add()));
    }

    [Fact]
    public void Without_advertisements_there_are_no_breaks()
    {
        using var farm = Begun();
        AdComponent.Instance.isRemoveInterstitial = true;
        Assert.True(Until(farm, () => UIHelper.Visible<UIRest>() != null
            || UIHelper.Visible<UIAdInterstitialTip>() != null, touching: false) >= 3 * Period);
    }
}
