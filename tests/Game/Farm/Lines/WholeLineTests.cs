namespace Varnholt.Tests.Farm.Lines;

public class WholeLineTests
{
    [Fact]
    public void A_line_grown_at_once_has_its_stars_and_can_begin_anew()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var (lines, first) = (farm.Lines, farm.Lines.GetFirstChild()!);
        Assert.Null(lines.GetRandomProducer());
        lines.OpenLaps(3);
        first.UnlockAllChild();
        farm.Wait(Config.TbProducerConfig.ProducerFramingTime + 1);
        first.ManualAvailableLineAllChild();
        Assert.All(first.AllPlots(), plot => Assert.Equal((lines.GetNowMaxLevel(), 5), (plot.GetLevel(), plot.GetStar())));
        Assert.True(first.canReset);
        Assert.Equal((first, false), (lines.GetLastManualAvailableCount(), lines.AllUnlock()));
        Assert.Same(first, lines.GetRandomProducer()!.GetProductionLine);

        farm.Wallet.Money = 1e30;
        Assert.False(lines.HasRedDot());      // all are at their top
        first.DoReset();
        Assert.True(lines.HasRedDot());
        Assert.Equal(first.AllPlots().Count(), lines.GetProducerResetTimes());
        farm.Wait(30);
    }

    [Fact]
    public void Dice_ground_takes_all_its_slides_at_once()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var line = farm.Lines.LinesOf(FarmRegion.Dice).First();
        line.AddSprinkleSlider();
        foreach (var plot in line.AllPlots())
        {
            var slides = plot.GetComponent<SprinkleSliderComponent>();
            Assert.Equal(Config.TbSprinkleSliderConfig.SprinkleSliderMaxCount, slides.list.Count);
            Assert.All(slides.list, slide => Assert.True(slide.IsMax()));
        }
    }
}
