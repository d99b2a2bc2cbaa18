namespace Varnholt.Tests.Farm.Beds;

/// <summary>The card that a bed opens on the farm, or in a window.</summary>
public class BedCardTests
{
    static ProducerView View(PlayedFarm farm, int plot) => farm.Plot(plot).GetComponent<ProducerView>();

    /// <summary>Where the bed's card is: in the farm, or in its window.</summary>
    static ESProducerUpgradeInfoViewComponent Open(PlayedFarm farm, Producer plot)
    {
        plot.GetComponent<ProducerView>().ShowUpgradeView();
        farm.Wait(1);
        return (UIHelper.Visible<UIProducerUpgrade>()?.View.ESProducerUpgradeInfo ?? farm.Scene.UpgradePanel()!.esProducerUpgradeInfo).View;
    }

    [Fact]
    public void An_open_card_tells_how_its_plant_grows_what_a_fruit_brings_without_boosts_and_how_much_water_it_needs()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var plot = farm.Plant(1);
        double price = NumericalCalculationComponent.Instance.GetProducerIncome(plot);
        farm.Scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.ClaimAdReward();
        Assert.Equal(2 * price, NumericalCalculationComponent.Instance.GetProducerIncome(plot));
        var card = Open(farm, plot);
        Assert.Equal($"Lv.1/{farm.Lines.GetNowMaxLevel()}", card.ESLevelText.View.E_LevelText.Text);
        Assert.EndsWith(NumberUnitConversion.ToUnit(price), card.ESMoneyText.View.E_MoneyValueText.Text.Trim());
        Assert.EndsWith($"{plot.GetMaxNeedWater()}", card.ESIrrigationVolumeText.View.E_IrrigationVolumeText.Text);
        string young = card.E_Stage.Text;
        foreach (var end in (Action[])[() => farm.Harvester(plot), plot.Dead])
        {
            farm.Grow(plot);
            Assert.NotEqual(young, card.E_Stage.Text);
            Assert.False(card.ESIrrigationVolumeText.View.uiTransform.Active);      // it is ripe
            end();
            Assert.Equal(young, card.E_Stage.Text);
            farm.Harvester(plot, comes: false);
        }
        plot.LevelUpMax();
        farm.Wait(4);
        Open(farm, plot);
        Assert.Equal((true, false, false),
            (card.ESMaxBtn.View.uiTransform.Active, card.ESMoneyBtn.View.uiTransform.Active, card.ESMoneyGrayBtn.View.uiTransform.Active));
    }

    [Fact]
    public void Below_a_giant_the_card_lies_in_a_window_and_tells_of_the_giant()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var plot = farm.Plant(1);
        plot.GetProductionLine.DoBigFruit();
        farm.Wait(4);      // it is shown as it rises
        var (card, giant) = (Open(farm, plot), plot.GetProductionLine.GetComponent<BigFruit>());
        Assert.NotNull(UIHelper.Visible<UIProducerUpgrade>());
        Assert.EndsWith(NumberUnitConversion.ToUnit(giant.GetIncome()), card.ESMoneyText.View.E_MoneyValueText.Text.Trim());
        Assert.EndsWith($"{giant.GetMaxNeedWater()}", card.ESIrrigationVolumeText.View.E_IrrigationVolumeText.Text);
        farm.Click(UIHelper.Visible<UIProducerUpgrade>()!.View.ESCloseBtn.View.E_CloseButton);
        farm.Wait(1);
        Assert.Null(UIHelper.Visible<UIProducerUpgrade>());
    }

    [Fact]
    public void The_card_of_a_bed_further_out_leads_to_the_seeds_of_its_row()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        Assert.False(Open(farm, farm.Plant(1)).EG_Bottom.Active);
        farm.OpenRings(5);
        farm.Click(Open(farm, farm.Plant(31)).ESSelectBtn.View.E_GetButton);
        farm.Wait(1);
        Assert.NotNull(UIHelper.Visible<UISeedSelect>());
    }

    [Fact]
    public void The_card_goes_from_plot_to_plot_sells_levels_and_closes_on_a_tap_outside()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.Plant(10);
        farm.Wait(1);
        farm.Wallet.Money = 1e6;
        var card = farm.Scene.UpgradePanel()!.esProducerUpgradeInfo;
        foreach (int id in (int[])[1, 10])
        {
            farm.Press(View(farm, id).openUpgradeUIButton);
            Assert.True(card.isShow && card.data == farm.Plot(id));
        }
        farm.Wait(2);      // the camera has come to rest over the plot

        var place = card.View.uiTransform.WorldPosition;
        for (int level = 2; level < 4; level++)      // as fast as a finger can, while the bed hops and its plant ripens
        {
            card.View.E_Stage.Text = new string('a', level);
            farm.Press(card.View.ESMoneyBtn.View.E_MoneyButton);
            Assert.Equal((level, place), (farm.Plot(10).GetLevel(), card.View.uiTransform.WorldPosition));
        }
        farm.Press(card.View.E_TitleText.Node.Box!.MiddleInWindow);
        Assert.True(card.isShow);
        farm.Press(new Vector2(980, 600));
        Assert.False(card.isShow);

        foreach (bool shown in (bool[])[true, false])
        {
            farm.Press(View(farm, 10).openUpgradeUIButton);
            Assert.Equal(shown, card.isShow);
        }
    }

    [Theory]
    [InlineData(1, 10, 5)]      // each level costs as much as the first, times its number
    [InlineData(1, 1e9, 6)]      // there is the first star
    [InlineData(10, 1e9, 2)]      // there research opens
    public void A_held_price_buys_level_after_level_until_the_money_is_out_a_star_is_reached_or_something_opens(
        int bed, double levels, int reached)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var plot = farm.Plant(bed);
        farm.Wallet.Money = plot.GetLevelUpCost().doubleValue * levels;
        farm.Hand.Hold(Open(farm, plot).ESMoneyBtn.View.E_MoneyButton, 9);
        Assert.Equal(reached, plot.GetLevel());
    }

    [Fact]
    public void The_card_stays_with_its_bed_while_the_farm_is_dragged_and_closes_when_that_has_left_the_window()
    {
        using var farm = new PlayedFarm();
        farm.Begin().OpenRings(4);
        var card = farm.Scene.UpgradePanel()!;
        var neighbour = farm.Plant(28).GetComponent<ProducerView>().openUpgradeUIButton.Node.Box!;
        CameraHelper.SetSize(farm.Scene, 9);
        card.Show(farm.Plant(27)).Forget();
        farm.Wait(2);
        foreach (var (up, open) in ((float, bool)[])[(1, true), (10, false)])
        {
            farm.Drag(neighbour.Middle, neighbour.Middle + new Vector2(0, up));
            farm.Wait(1);
            Assert.Equal((open, open), (card.lastProducer != null, card.esProducerUpgradeInfo.isShow));
        }
    }

    [Theory]
    [InlineData(540, 960), InlineData(1200, 900), InlineData(1920, 1080)]
    public void The_card_of_a_bed_points_to_it_and_hides_neither_it_nor_a_part_of_itself(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin();
        var (card, view) = (farm.Scene.UpgradePanel()!.esProducerUpgradeInfo.View, farm.Game.Stage.View);
        var half = view.CanvasSize / 2;
        for (int rings = 1; rings <= 5; rings += 2)
        {
            if (rings > 1) farm.OpenRings(rings);
            foreach (int id in rings switch { 1 => (int[])[1, 3, 6, 10], 3 => [1, 5, 21, 28], _ => [1, 28, 31, 35] })
            {
                Open(farm, farm.Plant(id));
                farm.Wait(2);      // the farm has glided there
                var area = card.Bg.Box!.Local.Through(card.Bg.World);
                Assert.True(area.Left >= -half.X && area.Right <= half.X && area.Bottom >= -half.Y && area.Top <= half.Y,
                    $"{area} reaches beyond the screen");
                Assert.False(area.Contains(view.FarmToCanvas(View(farm, id).sprinklerTransform.WorldPosition)), $"{id} is hidden");
                var end = card.Tip.World.Map(card.Tip.Box!.Local.At(new(.5f, 0)));
                var nearest = farm.Lines.producerDic.Values.Where(static plot => plot.IsUnlock())
                    .MinBy(plot => Vector2.Distance(end,
                    view.FarmToCanvas(View(farm, plot.DocData.Id).openUpgradeUIButton.Node.Box!.Middle)));
                Assert.Equal(id, nearest!.DocData.Id);
                farm.Scene.UpgradePanel()!.Hide();
                farm.Wait(.5);
            }
        }
    }
}
