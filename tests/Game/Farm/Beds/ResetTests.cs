namespace Varnholt.Tests.Farm.Beds;

public class ResetTests
{
    [Fact]
    public void A_line_begins_anew_once_for_nothing_earns_more_and_plants_nothing_by_itself()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var (bed, next) = (farm.Plant(1), farm.Plot(11));
        farm.Wallet.Money = 1e30;
        double income = NumericalCalculationComponent.Instance.GetProducerIncome(bed);
        while (bed.GetLevel() < 5) Assert.True(bed.LevelUp());

        void Open() { UIHelper.Show<UIProducerReset>(bed.GetProductionLine); farm.Wait(1); }
        Open();
        farm.Click(UIHelper.Visible<UIProducerReset>()!.View.ESGetBtn.View.E_GetButton);
        Assert.Equal((1, 1, 1), (bed.GetLevel(), bed.plantLevel, bed.GetReset()));
        Assert.True(NumericalCalculationComponent.Instance.GetProducerIncome(bed) > income);
        Assert.False(next.IsManualAvailable());

        farm.Wait(1);
        Open();
        farm.Wallet.adCount = 1;
        farm.Click(UIHelper.Visible<UIProducerReset>()!.View.ESAdBtn.View.E_AdButton);
        Assert.Equal((0, 2), (farm.Wallet.adCount, bed.GetReset()));
    }
}
