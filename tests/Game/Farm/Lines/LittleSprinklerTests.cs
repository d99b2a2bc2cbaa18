namespace Varnholt.Tests.Farm.Lines;

public class LittleSprinklerTests
{
    [Fact]
    public void The_first_run_is_bought_with_a_press_and_the_next_one_starts_an_advertisement()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        Producer[] beds = [farm.Plant(1), farm.Plant(2), farm.Plant(3)];
        var view = farm.Lines.GetChild(3)!.GetComponent<ProductionLineView>();
        var offer = view.esLittleSprinklerAdBtn.View;
        (farm.Wallet.Money, farm.Wallet.AdCount) = (0, 1);
        farm.Wait(1);
        Assert.False(offer.E_MoneyButton.Node.Shown);
        farm.Wallet.Money = LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(1);
        double income = NumericalCalculationComponent.Instance.GetTotalIncomeInSecond(), gain = farm.Lines.GetChild(3)!.GainOfSH();
        farm.Click(offer.E_Plate);
        farm.Wait(1);
        Assert.Equal(income + gain, NumericalCalculationComponent.Instance.GetTotalIncomeInSecond(), 1e-3);
        Assert.Equal((0, 1), (farm.Wallet.Money, farm.Wallet.AdCount));
        Assert.Equal((true, false), (view.sh.Shown, offer.uiTransform.Active));
        Assert.Equal([false, true, true], beds.Select(bed => bed.nowWaterCount > 0 || bed.plantLevel > 1));
        farm.Wait(Config.TbProductionLineConfig.FirstSHDuration + 1);
        farm.Click(offer.E_Button);
        farm.Wait(1);
        Assert.Equal((0, true), (farm.Wallet.AdCount, view.sh.Shown));
    }

    [Fact]
    public void One_that_is_filled_again_while_its_last_drops_fall_is_seen_at_work_and_takes_as_long_as_ever()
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
        float left = line.shTime;
        farm.Wait(30);
        Assert.Equal(30, left - line.shTime, 3f);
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
