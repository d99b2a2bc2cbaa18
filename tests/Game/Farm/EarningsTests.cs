namespace Varnholt.Tests;

public class EarningsTests
{
    static double Real => NumericalCalculationComponent.Instance.GetRealIncomeInSecond();
    static (double Own, double Hand) Told(PlayedFarm farm) => (EarningsSystem.GetOwnIncome(farm.World), NumericalCalculationComponent.Instance.GetHandIncome(farm.World));

    /// <summary>One bed that an arm harvests, as long as it takes to know what it brings.</summary>
    static PlayedFarm Known(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files).Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        farm.Plant(1);
        farm.Wallet.Money = 1e9;
        return farm.Wait(300);
    }

    [Fact]
    public void Whatever_is_given_away_is_counted_in_what_arrives_at_the_carts_also_after_a_restart()
    {
        var files = new MemoryFileStore();
        double told;
        using (var farm = Known(files))
        {
            var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter!;
            double before = cart.saleMoney;
            farm.Wait(140);
            Assert.InRange(Real / ((cart.saleMoney - before) / 140), .85, 1.15);
            Assert.Equal(Math.Round(Real * Config.TbPiggyBankConfig.Value), farm.Scene.GetComponent<PiggyBankComponent>().GetValue().doubleValue, 1e-6);
            told = Told(farm).Own;
        }
        using var next = new PlayedFarm(files);
        Assert.Equal(told, Told(next).Own, told * 1e-6);
    }

    /// <summary>Numbers that change without a reason are not believed, nor promises that hide what was measured anew.</summary>
    [Theory]
    [InlineData(.92)]
    [InlineData(1.08)]
    [InlineData(.5)]
    [InlineData(2)]
    public void What_was_measured_anew_is_told_slowly_and_only_if_it_is_far_off(double times)
    {
        using var farm = Known();
        var bed = farm.Plot(1);
        double before = Told(farm).Own;
        float measured = bed.told * (float)times;
        for (int second = 0; second < 20; second++)
        {
            bed.part = measured;
            farm.Wait(1);
        }
        double now = Told(farm).Own;
        if (times is > .9 and < 1.1) Assert.Equal(before, now, before * 1e-6);
        else Assert.InRange((times < 1 ? 3 : 1) * (now - before) / (before * times - before), .2, .4);      // downwards it goes three times as slowly
        double promised = NumericalCalculationComponent.Instance.GetLevelGain(bed);
        Assert.True(bed.LevelUp());
        farm.Wait(4);
        Assert.Equal(now + promised, Told(farm).Own, promised * .01);      // what drifts waits
    }

    /// <summary>Left at the edge of what is about right, it crept on with each swing of what arrives, and nobody had changed anything.</summary>
    [Fact]
    public void An_income_that_was_far_off_comes_to_rest_where_no_swing_moves_it()
    {
        using var farm = Known();
        var bed = farm.Plot(1);
        float measured = bed.told * 1.3f;
        Measure(400, measured);
        double told = Told(farm).Own;
        Assert.Equal(measured, bed.told, .06 * measured);
        foreach (float swing in (float[])[.93f, 1.05f, .95f]) Measure(60, swing * measured);
        Assert.Equal(told, Told(farm).Own, told * 1e-6);

        void Measure(int seconds, float part)
        {
            for (int second = 0; second < seconds; second++)
            {
                bed.part = part;
                farm.Wait(1);
            }
        }
    }

    /// <summary>Who is busy with his hands for hours would else be told an income that ends with him, or one of hours ago.</summary>
    [Fact]
    public void What_the_player_picks_says_nothing_about_his_farm_and_what_it_picks_beside_him_does()
    {
        using var farm = Known();
        var bed = farm.Plot(1);
        float known = bed.part;
        bed.underHand = true;
        Pick(bed.HarvestByHand);
        Pick(bed.Harvest);      // ripe beneath a harvester that is held there
        bed.underHand = false;
        Pick(() =>
        {
            bed.PlantMaxLevelUp();      // what a star gives grows only once
            bed.HarvestByItself();
        });
        Assert.Equal(known, bed.part);
        Pick(bed.HarvestByItself);
        Assert.NotEqual(known, bed.part);

        void Pick(Action harvest)
        {
            farm.Wait(.1);
            bed.plantLevel = 2;
            harvest();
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

    /// <summary>A bed that grows fast waits for hands again and again: the promise knew nothing of it, and the income sank by itself after each throw of the dice.</summary>
    [Fact]
    public void Better_slides_bring_what_they_promised()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(6);
        EmployeeComponentSystem.EmployeeFeatureActivate(new(farm.Scene, farm.World, Line: 30, Level: 1000));
        for (int i = 0; i < 3; i++) EmployeeHelper.GetComponent(farm.Scene).UnlockChild().Forget();
        var bed = farm.Plant(54);
        var slides = bed.GetComponent<SprinkleSliderComponent>();
        while (!slides.IsMax()) slides.AddSprinkleSlider();
        farm.Wait(400);
        float before = bed.part;
        slides.AddAndLevelUpMax();
        farm.Wait(300);
        Assert.InRange(bed.part / before, .75, 1.3);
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
