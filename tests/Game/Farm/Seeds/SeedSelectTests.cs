namespace Varnholt.Tests;

public class SeedSelectTests
{
    [Fact]
    public void A_tapped_seed_is_planted_on_the_line_and_leaves_the_bag()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var bag = BagHelper.GetComponent(farm.Scene);
        bag.AddItem(11, 1);
        bag.AddItem(14, 2);
        var line = farm.Plot(31).GetProductionLine;
        farm.Plot(31).UnlockFree(line.Plots());
        UIHelper.Show<UISeedSelect>(line);
        farm.Wait(1);

        var view = UIHelper.Get<UISeedSelect>()!.View;
        var cells = view.E_ScrollView.Cells.Select(cell => cell.Find("Panel/E_Button")!.Get<Button>()!).ToList();
        Assert.True(view.E_PlantButtonDisabled.Node.Active);
        farm.Click(cells[1]);
        farm.Click(cells[1]);      // puts it back
        Assert.True(view.E_PlantButtonDisabled.Node.Active);
        farm.Click(cells[1]);
        farm.Click(cells[0]);
        string promise = view.E_Desc.Text;
        farm.Click(view.E_PlantButton);
        Assert.Contains(NumberUnitConversion.ToUnit(NumericalCalculationComponent.Instance.GetProducerIncome(farm.Plot(31))), promise);

        Assert.Equal((11, 0, 2), (line.itemId, bag.GetCount(11), bag.GetCount(14)));
        Assert.Null(UIHelper.Visible<UISeedSelect>());
    }
}
