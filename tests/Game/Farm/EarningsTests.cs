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
            Assert.InRange(Told(farm).Own, Real, 1.5 * Real);      // to keep still would be a lie
            Earn(farm, .8, 20);
            Assert.InRange(Real / Named, .7, .9);
        }
    }

    static (double Own, double Hand) Told(PlayedFarm farm) => (EarningsSystem.GetOwnIncome(farm.World), NumericalCalculationComponent.Instance.GetHandIncome(farm.World));

    /// <summary>Numbers that change without a reason are not believed, nor promises that hide what was measured anew.</summary>
    [Theory]
    [InlineData(.92)]
    [InlineData(1.08)]
    [InlineData(.5)]
    [InlineData(2)]
    public void What_was_measured_anew_is_told_slowly_and_only_if_it_is_far_off(double times)
    {
        using var farm = new PlayedFarm().Begin();
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        var plot = farm.Plant(1);
        farm.Wallet.Money = 1e9;
        farm.Wait(20);
        var earnings = farm.World.GetComponent<Earnings>();
        double before = Told(farm).Own;
        (earnings.part, earnings.rested) = (earnings.told * times, 0);
        for (int second = 0; second < 20; second++)
        {
            earnings.rested = 0;      // the player picks: nothing is measured meanwhile
            farm.Wait(1);
        }
        double now = Told(farm).Own;
        if (times < 1.1) Assert.Equal(before, now, before * 1e-6);      // less is not believed while he is busy
        else Assert.InRange((now - before) / (before * times - before), .1, .4);
        double promised = NumericalCalculationComponent.Instance.GetLevelGain(plot);
        Assert.True(plot.LevelUp());
        farm.Wait(10);
        Assert.Equal(now + promised, Told(farm).Own, promised * .01);
    }

    /// <summary>He had bought and picked until a moment ago: what was measured then fell, though the farm earned as much as before.</summary>
    [Fact]
    public void The_income_of_a_farm_that_nobody_touches_does_not_sink()
    {
        using var farm = PlayedFarm.AfterDays(4).Wait(1);
        var earnings = farm.World.GetComponent<Earnings>();
        (earnings.part, earnings.drinks) = (.85 * earnings.told, .85 * earnings.toldDrinks);
        double shown = Told(farm).Own;
        for (int second = 0; second < 600; second++)
        {
            double now = Told(farm.Wait(1)).Own;
            Assert.True(now >= shown * (1 - 1e-9), $"after {second} s it sinks from {shown} to {now}");
            shown = now;
        }
    }

    [Fact]
    public void Where_less_arrives_for_long_less_is_promised_while_the_income_keeps_still()
    {
        using var farm = PlayedFarm.AfterDays(4).Wait(1);
        var earnings = farm.World.GetComponent<Earnings>();
        var (told, drinks, shown, real) = (earnings.told, earnings.toldDrinks, Told(farm).Own, Real);
        for (int second = 0; second < 600; second++)
        {
            (earnings.part, earnings.drinks, earnings.quiet, earnings.rested) = (.82 * told, drinks, 1e4f, 1e4f);
            farm.Wait(1);
        }
        Assert.InRange(Real / real, .8, .9);
        Assert.Equal(shown, Told(farm).Own, shown * 1e-6);
        farm.Wallet.Money = 1e60;
        var bed = farm.Lines.producerDic.Values.Where(static bed => bed.IsManualAvailable()).MaxBy(static bed => bed.GetConfigId())!;
        double promised = NumericalCalculationComponent.Instance.GetLevelGain(bed);
        Assert.True(bed.LevelUp());
        Assert.Equal(shown + promised, Told(farm).Own, shown * 1e-6);
    }

    /// <summary>Left at the edge of what is about right, it crept on with each swing of what arrives, and nobody had changed anything.</summary>
    [Fact]
    public void An_income_that_was_far_off_comes_to_rest_where_no_swing_moves_it()
    {
        using var farm = PlayedFarm.AfterDays(12).Wait(1);
        var earnings = farm.World.GetComponent<Earnings>();
        (earnings.told, earnings.toldDrinks) = (earnings.part / 1.3, earnings.drinks);
        double measured = earnings.part;
        Busy(1500, measured);
        double told = Told(farm).Own;
        Assert.Equal(measured, earnings.told, .03 * measured);
        foreach (double swing in (double[])[.9, 1.1, .88]) Busy(120, swing * measured);
        Assert.Equal(told, Told(farm).Own, told * 1e-6);

        void Busy(int seconds, double part)
        {
            for (int second = 0; second < seconds; second++)
            {
                (earnings.rested, earnings.part, earnings.drinks) = (0, part, earnings.toldDrinks);
                farm.Wait(1);
            }
        }
    }

    /// <summary>What he has just planted or emptied has yet to ripen: that is no loss, and must not look like one.</summary>
    [Theory]
    [InlineData("buys")]
    [InlineData("picks")]
    [InlineData("comes back")]
    public void Nothing_is_measured_for_a_while_after_the_player(string does)
    {
        var files = new MemoryFileStore();
        var farm = new PlayedFarm(files).Begin();
        try
        {
            farm.Hub.Unlock();
            farm.Hub.AddHarvestLength();
            farm.Plant(1);
            farm.Wallet.Money = 1e9;
            farm.Wait(300);
            double known = Part();
            if (does == "buys") Assert.True(farm.Plot(1).LevelUp());
            if (does == "picks") farm.Plot(1).HarvestByHand();
            if (does == "comes back")
            {
                farm.Dispose();
                farm = new(files);
            }
            farm.Wait(100);
            Assert.Equal(known, Part(), 1e-9);
            farm.Wait(100);
            Assert.NotEqual(known, Part(), 1e-9);
        }
        finally { farm.Dispose(); }

        double Part() => farm.World.GetComponent<Earnings>().part;
    }

    /// <summary>How much beds drink changes all the time, while what arrives is not measured: that alone made the income of a busy player sink.</summary>
    [Fact]
    public void What_was_measured_does_not_change_while_the_player_is_busy()
    {
        using var farm = PlayedFarm.AfterDays(4);
        var earnings = farm.World.GetComponent<Earnings>();
        farm.Wait(1);
        earnings.drinks *= 2;
        double before = Measured(), drank = earnings.drinks;
        for (int second = 0; second < 60; second++)
        {
            earnings.rested = 0;
            farm.Wait(1);
        }
        Assert.InRange(earnings.drinks, .5 * drank, .95 * drank);
        Assert.Equal(before, Measured(), before * .01);

        double Measured()
        {
            (earnings.told, earnings.toldDrinks) = (earnings.part, earnings.drinks);
            return Told(farm).Own;
        }
    }

    /// <summary>Each purchase raises one of the two numbers under the money, the one whose sign its promise bears. A little sprinkler changes neither, nor does its end.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_farm_earns_and_what_the_hand_can_bring_rise_by_what_was_promised(bool littleSprinkler)
    {
        using var farm = new PlayedFarm().Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(2);
        farm.Hub.Unlock();
        farm.Wallet.Money = 1e9;
        foreach (int bed in new[] { 1, 11, 12 }) farm.Plant(bed);
        var row = farm.Plot(11).GetProductionLine;
        if (littleSprinkler) row.UnlockSH();
        var prices = NumericalCalculationComponent.Instance;
        Assert.Equal(0, Told(farm).Own);
        Buy(prices.GetLevelGain(farm.Plot(11)), byHand: true, () => farm.Plot(11).LevelUp());
        Buy(farm.Hub.GetLevelGain(), byHand: true, () => farm.Hub.AddSprinkleLevel());
        Buy(prices.GetHarvestGain(farm.World), byHand: false, () => farm.Hub.AddHarvestLength());
        Assert.True(Told(farm).Hand > 0);
        Buy(prices.GetLevelGain(farm.Plot(1)), byHand: false, () => farm.Plot(1).LevelUp());
        Buy(prices.GetLevelGain(farm.Plot(11)), byHand: true, () => farm.Plot(11).LevelUp());
        var (water, byHand) = Picking.GetTold(farm.World, farm.Hub.GetLevelGain(), farm.Hub.GetLevelGain(reached: true));
        Buy(water, byHand, () => farm.Hub.AddSprinkleLevel());
        Buy(prices.GetHarvestGain(farm.World), byHand: false, () => farm.Hub.AddHarvestLength());
        Assert.Equal(0, Told(farm).Hand);
        var running = Told(farm);
        Assert.Equal(littleSprinkler, row.HasSHWater());
        row.shTime = 0;
        Assert.Equal(running, Told(farm));

        void Buy(double promised, bool byHand, Action buy)
        {
            var before = Told(farm);
            Assert.True(promised > 0);
            buy();
            var now = Told(farm);
            Assert.Equal(promised, byHand ? now.Hand - before.Hand : now.Own - before.Own, promised * 1e-6);
        }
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
        farm.Hub.AddHarvestLength();
        Assert.Equal(promised, Real, 1e-6);
        farm.Wait(1200);
        Assert.InRange(Real, Math.Max(before, .75 * promised), 1.35 * promised);
        Assert.Equal(0, NumericalCalculationComponent.Instance.GetHarvestGain(farm.World));      // nothing is planted further out
    }

    /// <summary>Also where the level fills a star, so that the plant holds one fruit more. What a little sprinkler adds meanwhile is no promise: it soon runs dry.</summary>
    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(1, 5, 0)]
    [InlineData(4, 14, 1)]
    [InlineData(10, 5, 4)]
    [InlineData(15, 5, 2)]
    [InlineData(24, 5, 4)]
    [InlineData(34, 4, 6)]
    [InlineData(34, 5, 6)]
    [InlineData(44, 5, 6)]
    [InlineData(54, 5, 6)]
    [InlineData(34, 4, 6, true)]
    [InlineData(4, 14, 1, true)]
    public void A_level_brings_what_it_promised(int bed, int level, int arms, bool littleSprinkler = false)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(6);
        farm.Hub.Unlock();
        for (int i = 0; i < arms; i++) farm.Hub.AddHarvestLength();
        var plot = farm.Plant(bed);
        var other = farm.Plant(bed + 1);
        farm.Wallet.Money = 1e30;
        while (plot.GetLevel() < level) plot.LevelUp();
        farm.World.GetComponent<Earnings>().drinks = 10;
        farm.World.GetComponent<WeakestLink>().waits = .4;
        if (littleSprinkler) plot.GetProductionLine.UnlockSH();
        var prices = NumericalCalculationComponent.Instance;
        double before = prices.GetLastingIncome(), promised = prices.GetLevelGain(plot), fruit = prices.GetProducerIncome(plot);
        var brings = (Bed: prices.GetBedGain(plot), Other: prices.GetBedGain(other));
        int stars = plot.GetStar();
        plot.LevelUp();
        Assert.Equal(before + promised, prices.GetLastingIncome(), before * 1e-6);
        Assert.Equal(brings.Bed + promised, prices.GetBedGain(plot), promised * 1e-6);      // its card says both
        Assert.Equal(brings.Other, prices.GetBedGain(other), brings.Other * 1e-6);
        if (plot.GetStar() > stars && plot.GetProductionLine.DocData.Region != FarmRegion.Dice) Assert.True(promised / brings.Bed > prices.GetProducerIncome(plot) / fruit - 1, "the star brings nothing");
    }
}
