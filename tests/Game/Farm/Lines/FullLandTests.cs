namespace Varnholt.Tests;

public class FullLandTests
{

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
