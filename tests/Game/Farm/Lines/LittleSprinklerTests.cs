namespace Varnholt.Tests;

public class LittleSprinklerTests
{
    [Fact]
    public void A_tap_tells_what_it_does_a_second_one_buys_and_the_beds_beside_it_are_watered()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        Producer[] beds = [farm.Plant(1), farm.Plant(2), farm.Plant(3)];
        farm.Wallet.Money = LittleSprinklerSystem.Price.doubleValue;
        farm.Wait(1);
        var view = farm.Lines.GetChild(3)!.GetComponent<ProductionLineView>();
        Assert.True(Vector2.Distance(view.sh.WorldPosition, beds[2].GetComponent<ProducerView>().plant.WorldPosition) < 2.5f);
        farm.Click(view.esLittleSprinklerAdBtn.View.E_MoneyButton);
        farm.Wait(1);
        Assert.Equal(LittleSprinklerSystem.Price.doubleValue, farm.Wallet.Money);

        farm.Click(UIHelper.Visible<UILittleSprinkler>()!.View.ESMoneyBtn.View.E_MoneyButton);
        farm.Wait(1);
        Assert.Equal(0, farm.Wallet.Money);
        Assert.Null(UIHelper.Visible<UILittleSprinkler>());
        Assert.True(view.sh.Shown);
        Assert.Equal([false, true, true], beds.Select(bed => bed.nowWaterCount > 0 || bed.plantLevel > 1));
    }
}
