namespace Varnholt.Tests;

public class LittleSprinklerTests
{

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
    public void A_run_that_ends_between_two_waterings_leaves_a_sound_save()
    {
        using var slow = new Tuned().Set(Config.TbProductionLineConfig, ("SHAddWaterDuration", 7f));
        using var farm = new PlayedFarm().Begin();
        var line = farm.Lines.GetChild(3)!;
        line.UnlockSH();
        farm.Wait(Config.TbProductionLineConfig.FirstSHDuration + 8);
        Assert.Equal(0, line.shTime);
    }
}
