namespace Varnholt.Tests;

public class EarningsTests
{
    static double Named => NumericalCalculationComponent.Instance.GetBearable(WorldHelper.GetCurrentWorld(GameHost.Current!.Scene));
    static double Real => NumericalCalculationComponent.Instance.GetRealIncomeInSecond();

    /// <summary>Sells so much a second.</summary>
    static void Earn(PlayedFarm farm, double part, int minutes)
    {
        var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter;
        for (int seconds = 0; seconds < minutes * 60; seconds++)
        {
            cart.Sell(1, 1, part * Named);
            farm.Wait(1);
        }
    }

    [Fact]
    public void Whatever_is_given_away_is_counted_in_what_arrives_at_the_carts()
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files))
        {
            farm.Begin();
            farm.Plant(1);
            farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
            double income = Real;
            Earn(farm, .3, 5);
            Assert.Equal(income, Real, 1e-6);      // how busy the player is with his hands says nothing about his farm
            farm.Hub.harvestLevel = 1;
            Earn(farm, .3, 20);
            Assert.InRange(Real / Named, .25, .4);
            Assert.Equal(Math.Round(Real * Config.TbPiggyBankConfig.Value), farm.Scene.GetComponent<PiggyBankComponent>().GetValue().doubleValue, 1e-6);
            farm.Wallet.Money = 1e6;
            Assert.True(farm.Plot(1).LevelUp());
            Assert.InRange(Real / Named, .25, .4);      // a better bed is worth more at once
        }
        using (var farm = new PlayedFarm(files))
        {
            Assert.InRange(Real / Named, .25, .4);
            Earn(farm, 0, 60);
            Assert.InRange(Real, Named * .01, Named * .1);      // nothing arrives, but a gift is never empty
            Earn(farm, .8, 20);
            Assert.InRange(Real / Named, .7, .9);
        }
    }

    /// <summary>Numbers that change without a reason are not believed.</summary>
    [Theory]
    [InlineData(.87)]
    [InlineData(1.08)]
    public void What_was_measured_anew_is_told_with_the_next_purchase(double times)
    {
        using var farm = new PlayedFarm().Begin();
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        var plot = farm.Plant(1);
        farm.Wallet.Money = 1e9;
        farm.Wait(2);
        var earnings = farm.World.GetComponent<Earnings>();
        double before = earnings.Tell().Income, off = Math.Abs(times - 1);
        earnings.part *= times;
        farm.Wait(3);
        Assert.Equal(before, earnings.Tell().Income, before * 1e-6);
        for (int level = 0; level < 9; level++)
        {
            double now = earnings.Tell().Income, promised = NumericalCalculationComponent.Instance.GetLevelGain(plot);
            Assert.True(plot.LevelUp());
            Assert.InRange((earnings.Tell().Income - now) / promised, .6, 1.4);
        }
        Assert.InRange(Math.Abs(earnings.told / earnings.part - 1), 0, off / 2);
    }

    [Fact]
    public void What_the_player_picks_shows_softly_while_he_helps()
    {
        using var farm = new PlayedFarm().Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(2);
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        foreach (int bed in new[] { 1, 11, 12 }) farm.Plant(bed);
        farm.Wait(2);
        var earnings = farm.World.GetComponent<Earnings>();
        var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter;
        double own = EarningsSystem.GetOwnIncome(farm.World), last = own;
        Assert.Equal((own, false), earnings.Tell());
        for (int second = 0; second < 600; second++)
        {
            if (second < 150)
            {
                earnings.rested = 0;
                cart.Sell(1, 1, 3 * earnings.income);
            }
            farm.Wait(1);
            var (told, helped) = earnings.Tell();
            Assert.InRange((told - last) / earnings.income, -.1, .1);
            if (second == 149) Assert.True(helped && told > 2.5 * earnings.income);
            last = told;
        }
        Assert.Equal((EarningsSystem.GetOwnIncome(farm.World), false), earnings.Tell());
    }

    [Fact]
    public void What_the_player_earns_by_hand_stands_still_while_he_reads()
    {
        using var farm = new PlayedFarm().Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Hub.Unlock();
        farm.Plant(1);
        farm.Wait(2);
        var earnings = farm.World.GetComponent<Earnings>();
        for (int second = 0; second < 60; second++)
        {
            earnings.rested = 0;
            farm.World.GetComponent<CashierCounterComponent>().curCashierCounter.Sell(1, 1, 3 * earnings.income);
            farm.Wait(1);
        }
        double told = earnings.Tell().Income;
        UIHelper.Show<UIResearch>();
        farm.Wait(120);
        Assert.Equal(told, earnings.Tell().Income, told * .05);
        UIHelper.Hide<UIResearch>();
        farm.Wait(8);
        Assert.InRange(earnings.Tell().Income, told * .95, told * 1.1);
        farm.Wait(60);
        Assert.InRange(earnings.Tell().Income, 0, told * .5);
    }

    [Fact]
    public void A_promise_bears_a_hand_where_no_arm_and_no_worker_picks()
    {
        using var farm = new PlayedFarm().Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(2);
        farm.Hub.Unlock();
        foreach (int bed in new[] { 1, 11 }) farm.Plant(bed);
        (bool, bool) Hands() => (Picking.IsLeftToHand(farm.Plot(1)), Picking.IsLeftToHand(farm.Plot(11)));
        Assert.Equal((false, false), Hands());      // all is picked by hand: that is nothing to tell apart
        farm.Hub.AddHarvestLength();
        Assert.Equal((false, true), Hands());
        farm.Hub.AddHarvestLength();
        Assert.Equal((false, false), Hands());
    }

    /// <summary>With much water beds are full long before the arm comes round.</summary>
    [Theory]
    [InlineData(10, 3)]
    [InlineData(10, 20)]
    [InlineData(4, 10)]
    public void The_first_harvest_arm_brings_what_it_promised_and_goes_on_with_it_while_nobody_plays(int beds, int level)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        for (int i = 1; i <= beds; i++) farm.Plant(i);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        for (int i = 0; i < level; i++) farm.Hub.AddSprinkleLevelByAd();
        double before = Real, promised = NumericalCalculationComponent.Instance.GetHarvestGain(farm.World);
        Assert.True(promised > .2 * before);
        farm.Hub.AddHarvestLength();
        Assert.Equal(before + promised, Real, 1e-6);
        farm.Wait(1200);
        Assert.InRange(Real, Math.Max(before, .75 * (before + promised)), 1.35 * (before + promised));
        Assert.Equal(0, NumericalCalculationComponent.Instance.GetHarvestGain(farm.World));      // nothing is planted further out
    }

    /// <summary>Also where the level fills a star, so that the plant holds one fruit more. What a little sprinkler adds meanwhile is no promise: it soon runs dry.</summary>
    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(1, 5, 0)]
    [InlineData(4, 14, 1)]
    [InlineData(10, 5, 4)]
    [InlineData(15, 5, 2)]
    [InlineData(34, 4, 6)]
    [InlineData(34, 5, 6)]
    [InlineData(34, 4, 6, true)]
    [InlineData(4, 14, 1, true)]
    public void A_level_brings_what_it_promised(int bed, int level, int arms, bool littleSprinkler = false)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(4);
        farm.Hub.Unlock();
        for (int i = 0; i < arms; i++) farm.Hub.AddHarvestLength();
        var plot = farm.Plant(bed);
        farm.Wallet.Money = 1e30;
        while (plot.GetLevel() < level) plot.LevelUp();
        farm.World.GetComponent<Earnings>().drinks = 10;
        farm.World.GetComponent<WeakestLink>().waits = .4;
        if (littleSprinkler) plot.GetProductionLine.UnlockSH();
        var prices = NumericalCalculationComponent.Instance;
        double before = prices.GetLastingIncome(), promised = prices.GetLevelGain(plot), fruit = prices.GetProducerIncome(plot);
        int stars = plot.GetStar();
        plot.LevelUp();
        Assert.Equal(before + promised, prices.GetLastingIncome(), before * 1e-6);
        if (plot.GetStar() > stars) Assert.True(promised / before > prices.GetProducerIncome(plot) / fruit - 1, "the star brings nothing");
    }
}
