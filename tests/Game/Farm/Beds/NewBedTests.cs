namespace Varnholt.Tests;

public class NewBedTests
{
    static string Price(PlayedFarm farm, int bed) => NumberUnitConversion.ToUnit(NumericalCalculationComponent.Instance.GetProducerIncome(farm.Plot(bed)));

    [Fact]
    public void A_bed_is_bought_with_one_press_and_its_crop_introduces_itself_without_stopping_the_hand()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Wallet.Money = 1e6;
        farm.Wait(6).Click(farm.Plot(2).GetComponent<ProducerView>().esProducerUnlockInfo.View.ESMoneyBtn.View.E_MoneyButton);
        var (pointer, harvester) = (farm.Game.Stage.Pointer, farm.Hub.manualRotaryStick!.GetComponent<RotaryStickView>().templateObjTransform);
        pointer.Down(farm.Game.Stage.View.FarmToWindow.Map(harvester.WorldPosition));      // and on with the harvest
        farm.Wait(2);
        Assert.True(farm.Plot(2).IsManualAvailable());
        var card = UIHelper.Visible<UINewProducerUnlock>()!.View;
        Assert.Contains(Price(farm, 2), card.ESMoneyText.View.E_MoneyValueText.Text);
        Assert.False(pointer.IsCovered(card.E_Icon.Node.Box!.MiddleInWindow));
        pointer.Up(new(5, 5));
        farm.Wait(4);
        Assert.Null(UIHelper.Visible<UINewProducerUnlock>());

        farm.Plot(11).UnlockFree(farm.Plot(11).GetProductionLine.Plots());      // the same crop as in the first bed: a note is enough
        farm.Wait(4);
        Assert.Null(UIHelper.Visible<UINewProducerUnlock>());
        var notes = UIHelper.Get<UINote>()!;
        bool IsTold(int bed) => notes.waiting.Append(notes.shown).Any(note => note?.Words.Contains(Price(farm, bed)) == true);
        Assert.True(IsTold(11));
        farm.Plot(12).UnlockFree(farm.Plot(12).GetProductionLine.Plots());
        farm.Wait(4);
        Assert.True(farm.Plot(12).IsManualAvailable() && !IsTold(12));      // there is nothing new about the next one
    }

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
