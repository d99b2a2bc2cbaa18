namespace Varnholt.Tests;

public class NewBedTests
{
    static string Price(PlayedFarm farm, int bed) => NumberUnitConversion.ToUnit(NumericalCalculationComponent.Instance.GetProducerIncome(farm.Plot(bed)));

    [Fact]
    public void A_bed_that_was_dug_when_the_game_was_closed_is_planted_at_the_next_start()
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files))
        {
            farm.Begin().Plant(1);
            Assert.True(farm.Plot(2).UnlockFree(farm.Plot(2).GetProductionLine.Plots()));
        }
        using var next = new PlayedFarm(files);
        Assert.True(next.Wait(3).Plot(2).IsManualAvailable());
    }
}
