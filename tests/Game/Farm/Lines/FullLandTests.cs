namespace Varnholt.Tests;

public class FullLandTests
{
    [Theory]
    [InlineData(1, 10)]
    [InlineData(5, 20)]
    public void When_the_last_bed_is_planted_the_farm_cheers_and_Marta_names_what_opens_the_next_land_and_leads_there(int rings, int opener)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        if (rings > 3) farm.World.GetComponent<RegionComponent>().UnlockRegion();
        farm.OpenRings(rings);
        farm.Wait(10);      // they are shown one after the other
        var beds = farm.Lines.producerDic.Values.Where(static bed => bed.IsInLap()).OrderBy(static bed => bed.DocData.Id).ToList();
        var show = farm.Scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show;
        foreach (var bed in beds)
        {
            Assert.False(show.IsOn);
            farm.Plant(bed.DocData.Id);
        }
        Assert.True(show.IsOn);
        string Told() => UIHelper.Visible<UINote>()?.shown?.Words ?? "";
        for (int seconds = 0; Told() != FullLand.DescribeNext(farm.World) && seconds < 60; seconds++) farm.Wait(1);
        Assert.Contains($"{farm.World.GetComponent<RegionComponent>().GetOpeningLevel(beds[^1]) ?? Config.TbProductionLineConfig.SecondLapLevel}", Told(), StringComparison.Ordinal);
        farm.Click(UIHelper.Visible<UINote>()!.View.E_Button);
        farm.Wait(1);
        Assert.Equal(farm.Lines.GetChild(opener), farm.Scene.UpgradePanel()!.lastProducer?.GetProductionLine);
    }

    [Fact]
    public void The_cheer_lets_a_hand_get_to_its_button_and_waits_until_the_farm_is_seen()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<PiggyBankComponent>().Activate(99, 99);
        var beds = farm.Lines.producerDic.Values.Where(static bed => bed.IsInLap()).Select(static bed => bed.DocData.Id).Order().ToList();
        foreach (int bed in beds.SkipLast(1)) farm.Plant(bed);
        var (show, last) = (farm.Scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show, farm.Plot(beds[^1]));
        last.UnlockFree(last.GetProductionLine.Plots());
        while (!last.IsManualAvailable()) farm.Hand.Press(new Vector2(2, farm.Game.Stage.View.Window.Y / 2));      // on the meadow
        farm.Wait(.7);
        farm.Click(UIHelper.Get<UIMain>()!.View.ESPiggyBankBtn.View.E_PiggybanButton);
        farm.Wait(3);
        Assert.Equal((true, false), (UIHelper.Visible<UIPiggyBank>() != null, show.IsOn));
        UIHelper.Hide<UIPiggyBank>();
        farm.Wait(.5);
        Assert.True(show.IsOn);
    }
}
