namespace Varnholt.Tests;

public class LittleSprinklerTests
{
    [Fact]
    public void A_tap_tells_what_it_does_a_second_one_buys_and_the_beds_beside_it_are_watered()
    {
        using var cheap = new Tuned().Set(Config.TbProductionLineConfig, ("UnlockSHCost", 50));
        using var farm = new PlayedFarm();
        farm.Begin();
        Producer[] beds = [farm.Plant(1), farm.Plant(2), farm.Plant(3)];
        foreach (var bed in beds) while (bed.GetComponent<WrapLevelComponent>().LevelUp());      // a run brings in more than it costs
        farm.Wallet.Money = LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(1);
        var view = farm.Lines.GetChild(3)!.GetComponent<ProductionLineView>();
        Assert.True(Vector2.Distance(view.sh.WorldPosition, beds[2].GetComponent<ProducerView>().plant.WorldPosition) < 2.5f);
        farm.Click(view.esLittleSprinklerAdBtn.View.E_MoneyButton);
        farm.Wait(1);
        string told = UIHelper.Visible<UILittleSprinkler>()!.View.E_Gain.Text;
        Assert.Equal(LittleSprinklerSystem.Price.doubleValue, farm.Wallet.Money);

        double income = NumericalCalculationComponent.Instance.GetRealIncomeInSecond();
        farm.Click(UIHelper.Visible<UILittleSprinkler>()!.View.ESMoneyBtn.View.E_MoneyButton);
        farm.Wait(1);
        Assert.Equal(0, farm.Wallet.Money);
        string gain = $"+{NumberUnitConversion.ToUnit((NumericalCalculationComponent.Instance.GetRealIncomeInSecond() - income) * Config.TbProductionLineConfig.FirstSHDuration - LittleSprinklerSystem.Price.doubleValue)}";
        Assert.Contains(gain, told);
        Assert.Null(UIHelper.Visible<UILittleSprinkler>());
        Assert.True(view.sh.Shown);
        Assert.Equal([false, true, true], beds.Select(bed => bed.nowWaterCount > 0 || bed.plantLevel > 1));

        string empty = L10NHelper.Text("little-sprinkler/empty");
        Assert.NotEqual(empty, UIHelper.Visible<UINote>()?.shown?.Words);
        farm.Wait(Config.TbProductionLineConfig.FirstSHDuration + 2);
        Assert.Equal(empty, UIHelper.Visible<UINote>()?.shown?.Words);
    }

    /// <summary>It waits for money.</summary>
    static ESLittleSprinklerAdBtnViewComponent FirstOffer(PlayedFarm farm)
    {
        farm.Begin();
        foreach (var bed in (Producer[])[farm.Plant(1), farm.Plant(2), farm.Plant(3)]) while (bed.GetComponent<WrapLevelComponent>().LevelUp());
        farm.Wallet.Money = 0;
        farm.Wait(1);
        return farm.Lines.GetChild(3)!.GetComponent<ProductionLineView>().esLittleSprinklerAdBtn.View;
    }

    [Fact]
    public void An_offer_stays_while_its_price_is_spent_on_something_else()
    {
        using var cheap = new Tuned().Set(Config.TbProductionLineConfig, ("UnlockSHCost", 50));
        using var farm = new PlayedFarm();
        var offer = FirstOffer(farm);
        Assert.False(offer.E_MoneyButton.Node.Shown);
        farm.Wallet.Money = LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(1);
        Assert.True(offer.E_MoneyButton.Node.Shown);
        farm.Wallet.Money = 0;
        farm.Wait(1);
        Assert.True(offer.E_MoneyButton.Node.Shown);
    }

    [Fact]
    public void The_first_price_stays_at_its_post_when_another_one_brings_more()
    {
        using var cheap = new Tuned().Set(Config.TbProductionLineConfig, ("UnlockSHCost", 50));
        using var farm = new PlayedFarm();
        var offer = FirstOffer(farm);
        farm.Wallet.Money = LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(1);
        foreach (var bed in (Producer[])[farm.Plant(4), farm.Plant(5)]) while (bed.GetComponent<WrapLevelComponent>().LevelUp());
        farm.Wallet.Money = 2 * LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(6);
        Assert.True(farm.Lines.GetChild(5)!.GetComponent<ProductionLineView>().esLittleSprinklerAdBtn.View.E_MoneyButton.Node.Shown);
        Assert.True(farm.Lines.GetChild(5)!.GetSHYield() > 1.3 * farm.Lines.GetChild(3)!.GetSHYield());
        Assert.True(offer.E_MoneyTag.Node.Shown);
    }

    [Fact]
    public void The_first_offer_comes_when_the_card_of_a_new_crop_has_gone_that_would_lie_over_it()
    {
        using var cheap = new Tuned().Set(Config.TbProductionLineConfig, ("UnlockSHCost", 50));
        using var farm = new PlayedFarm();
        var offer = FirstOffer(farm);
        UIHelper.Show<UINewProducerUnlock>(farm.Plot(3));
        farm.Wallet.Money = LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(1);
        Assert.False(offer.E_MoneyButton.Node.Shown);
        farm.Wait(4);
        Assert.Null(UIHelper.Visible<UINewProducerUnlock>());
        Assert.True(offer.E_MoneyButton.Node.Shown);
    }

    [Fact]
    public void One_that_is_filled_again_while_its_last_drops_fall_is_seen_at_work()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        foreach (int bed in (int[])[1, 2, 3]) farm.Plant(bed);
        var line = farm.Lines.GetChild(3)!;
        line.UnlockSH();
        farm.Wait(Config.TbProductionLineConfig.FirstSHDuration - 1);
        farm.Wallet.Money++;      // all offers are drawn anew
        farm.Wait(.1);
        Assert.False(line.GetComponent<ProductionLineView>().sh.Shown);
        line.UnlockSH();
        farm.Wait(.1);
        Assert.True(line.GetComponent<ProductionLineView>().sh.Shown);
    }

    [Fact]
    public void Of_several_that_are_offered_one_tells_what_it_brings_and_each_can_be_seen_and_pressed_from_the_start()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 9; bed++) farm.Plant(bed);
        farm.Hub.AddHarvestLength();
        farm.Lines.GetChild(3)!.UnlockSH();
        farm.Wait(1);
        var offers = farm.Lines.AllLines().Select(line => line.GetComponent<ProductionLineView>().esLittleSprinklerAdBtn).Where(offer => offer.View.E_Button.Node.Shown).ToList();
        Assert.Equal(3, offers.Count);
        var tag = Assert.Single(offers, offer => offer.View.E_Tag.Node.Shown).View.E_Tag;
        foreach (var offer in offers)
        {
            offer.Tell(true);
            Assert.Equal(offer.View.E_Tag.Node, farm.Game.Stage.Pointer.NodeAt(offer.View.E_Tag.Node.Box!.MiddleInWindow));
        }
        farm.Click(tag);
        farm.Wait(1);
        Assert.NotNull(UIHelper.Visible<UILittleSprinkler>());
    }

    [Fact]
    public void The_one_that_brings_much_can_be_read_from_afar_and_is_advised_while_coins_are_missing()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 9; bed++) farm.Plant(bed);
        while (farm.Plot(9).GetComponent<WrapLevelComponent>().LevelUp());
        for (int arm = 0; arm < 4; arm++) farm.Hub.AddHarvestLength();
        farm.Lines.unlockSHCount = 1;
        farm.Wallet.Money = 0;
        farm.Wait(3);
        farm.Game.Stage.View.Size = 30;
        farm.Wait(1);
        var line = farm.Lines.GetChild(9)!;
        Assert.Equal([9], farm.Lines.AllLines().Where(static line => line.GetComponent<ProductionLineView>().esLittleSprinklerAdBtn.View.E_Tag.Node.Get<Legible>()!.IsSeen).Select(static line => line.DocData.Id));
        Assert.True(Advice.OfIncome(farm.Scene).Thing == line);
        Advice.Go(farm.Scene, Advice.OfIncome(farm.Scene));
        farm.Wait(1);
        Assert.True(UIHelper.Visible<UILittleSprinkler>()!.data == line);
        farm.Wallet.Money = 1e12;
        farm.Wait(3);
        Assert.True(Advice.OfIncome(farm.Scene).Thing is Producer);      // what lasts comes first
    }

    [Fact]
    public void One_that_brings_next_to_nothing_is_not_offered()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 9; bed++) farm.Plant(bed);
        var (poor, best) = (farm.Lines.GetChild(3)!, farm.Lines.GetChild(9)!);
        poor.UnlockSH();
        poor.shTime = 0;
        poor.shStands = true;
        Assert.False(poor.IsSHOffered());      // the farm would earn as much while it stands still for the advertisement
        poor.shStands = false;
        while (farm.Plot(9).GetComponent<WrapLevelComponent>().LevelUp());
        Assert.Equal((false, true), (poor.IsSHOffered(), best.IsSHOffered()));
        AdComponent.Instance.isRemoveReward = true;
        Assert.Equal((false, true), (poor.IsSHOffered(), best.IsSHOffered()));      // nor for nothing
    }

    [Fact]
    public void None_is_offered_for_an_advertisement_in_whose_time_hands_bring_more()
    {
        using var complete = new Tuned().Set(Config.TbSprinkleConfig, ("MaxLevel", 9));      // no further arm of the sprinkler will do their work
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 10; bed++) farm.Plant(bed);
        farm.Lines.unlockSHCount = 1;
        var lines = farm.Lines.AllLines().Where(static line => line.activeSH).ToList();
        foreach (var line in farm.Lines.LinesOf(FarmRegion.Hub).Except(lines.SelectMany(LittleSprinklerSystem.LinesOfSH)))
            foreach (var bed in line.UnlockedPlots()) while (bed.GetComponent<WrapLevelComponent>().LevelUp());
        Assert.DoesNotContain(lines, LittleSprinklerSystem.IsSHOffered);
        farm.Hub.AddHarvestLength();
        Assert.Contains(lines, LittleSprinklerSystem.IsSHOffered);      // now arms go on picking
    }

    [Fact]
    public void What_an_advertisement_brings_is_still_true_when_the_sprinkler_gets_its_next_arm_meanwhile()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 9; bed++) farm.Plant(bed);
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        farm.Lines.unlockSHCount = 1;
        var line = farm.Lines.GetChild(9)!;
        farm.Wallet.Money = 0;
        double far = line.GetSHPromise();
        farm.Wallet.Money = 1e6;
        double near = line.GetSHPromise();
        while (farm.Hub.rotaryStickSprinkle.Count < 2) Assert.True(farm.Hub.AddSprinkleLevel());
        farm.Wallet.Money = 0;
        Assert.Equal(near, line.GetSHYield(), near * .01);
        Assert.True(far > 2 * near);
    }

    [Fact]
    public void What_is_promised_of_giants_is_what_they_bear_of_its_water()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(2);
        foreach (int bed in (int[])[2, 3, 12, 13]) farm.Plant(bed);
        farm.Hub.AddHarvestLength();
        farm.Lines.unlockSHCount = 1;
        var line = farm.Lines.GetChild(3)!;
        foreach (var row in line.LinesOfSH()) row.DoBigFruit();
        double water = Config.TbProductionLineConfig.SHAddWater * line.GetNextDuration() / Config.TbProductionLineConfig.SHAddWaterDuration;
        double borne = line.LinesOfSH().Select(static row => row.GetComponent<BigFruit>()).Sum(giant => giant.GetIncome() * water / giant.GetMaxNeedWater());
        Assert.InRange(line.GetSHPromise(), .4 * borne, borne);
    }

    [Fact]
    public void More_than_comes_is_never_promised_for_long()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 9; bed++) farm.Plant(bed);
        farm.Lines.unlockSHCount = 1;
        var line = farm.Lines.GetChild(9)!;
        line.shPromise = 1.3 * line.GetSHYield();
        Assert.Equal(line.GetSHYield(), line.GetSHPromise());
    }

    [Fact]
    public void A_run_that_ends_between_two_waterings_leaves_a_sound_save()
    {
        using var slow = new Tuned().Set(Config.TbProductionLineConfig, ("SHAddWaterDuration", 7f));
        using var farm = new PlayedFarm().Begin();
        var line = farm.Lines.GetChild(3)!;
        line.UnlockSH();
        farm.Wait(Config.TbProductionLineConfig.FirstSHDuration + 8);
        Assert.Equal(0, line.shTime);
    }

    [Fact]
    public void What_it_promises_keeps_still_until_the_farm_is_another_one()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        for (int bed = 1; bed <= 9; bed++) farm.Plant(bed);
        farm.Lines.unlockSHCount = 1;
        var line = farm.Lines.GetChild(9)!;
        double told = line.GetSHPromise(), yield = line.GetSHYield();
        var level = farm.Plot(9).GetComponent<WrapLevelComponent>();
        while (level.LevelUp())
        {
            bool same = line.GetSHYield() <= 2 * yield && 2 * line.GetSHYield() >= yield;
            Assert.Equal(same, told == line.GetSHPromise());
            if (!same) return;
        }
        Assert.Fail("the bed never got much better");
    }

    [Fact]
    public void Its_drop_stays_under_the_finger_that_sinks_it_onto_the_post()
    {
        using var farm = PlayedFarm.AfterDays(4);
        farm.Game.Stage.View.Window = new(1200, 900);
        for (int bed = 42; bed <= 49; bed++) farm.Plant(bed);
        farm.Wait(3);
        var drop = farm.Lines.AllLines().Select(static line => line.GetComponent<ProductionLineView>()!.esLittleSprinklerAdBtn).Single(static offer => offer is { Tells: true, View.uiTransform.Active: true }).View.E_Tag;
        farm.Click(drop);
        farm.Wait(.5);
        Assert.NotNull(UIHelper.Visible<UILittleSprinkler>());
    }
}
