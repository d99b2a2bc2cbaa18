namespace Varnholt.Tests;

public class BedPressTests
{
    /// <summary>Or that of a sign that hangs there: its own price, or the one that chooses its seed.</summary>
    [Theory]
    [InlineData(540, 960), InlineData(1200, 900), InlineData(1920, 1080)]
    public void Each_of_the_sixty_beds_takes_a_press_on_its_middle_from_afar_and_near_by(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.OpenRings(6);
        farm.World.GetComponent<WorldView>().RefreshCameraMoveRange(isLoad: true, move: true);
        var (stage, camera) = (farm.Game.Stage, CameraHelper.Camera(farm.Scene));
        stage.View.Window = new(width, height);
        farm.Wait(2);
        var silent = new List<string>();
        void Look(Producer bed, string from)
        {
            var view = bed.GetComponent<ProducerView>();
            var at = stage.View.FarmToWindow.Map(view.sprinklerTransform.WorldPosition);
            if (!farm.Hand.IsInWindow(at)) silent.Add($"bed {bed.DocData.Id} from {from}: out of sight at {at}");
            else if (stage.Pointer.NodeAt(at) is not { } front || front.Get<Button>() is not { Responds: true, IsHeard: true } || front.FindAbove("地块") != view.sprinklerTransform && front != view.upgradeIcon && !front.IsIn(view.esProducerUnlockInfo.View.uiTransform))
                silent.Add($"bed {bed.DocData.Id} from {from}: {stage.Pointer.NodeAt(at)?.Path}");
        }
        var beds = farm.Lines.producerDic.Values.OrderBy(bed => bed.DocData.Id).ToList();
        Assert.Equal(60, beds.Count);
        foreach (var bed in beds) Look(bed, "afar");
        foreach (var bed in beds)
        {
            CameraHelper.SetSize(farm.Scene, 11);
            CameraHelper.SetPosition(farm.Scene, camera.Within(bed.GetComponent<ProducerView>().sprinklerTransform.WorldPosition));
            farm.Wait(.3);
            Look(bed, "near by");
        }
        Assert.True(silent.Count == 0, string.Join("\n", silent));
    }

    [Theory]
    [InlineData(540, 960), InlineData(1200, 900), InlineData(1920, 1080)]
    public void Each_order_on_the_rail_opens_the_market(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.OpenRings(4);
        farm.World.GetComponent<MarketComponent>().Unlock(int.MaxValue, int.MaxValue);
        farm.Game.Stage.View.Window = new(width, height);
        farm.Wait(3);
        var orders = farm.World.GetComponent<MarketComponent>().list;
        Assert.Equal(4, orders.Count);
        foreach (var card in orders.Select(static order => order.GetComponent<MarketOrderView>().templateTransform))
            foreach (float side in (float[])[.1f, .5f, .9f])
            {
                farm.Hand.Press(farm.Game.Stage.View.FarmToWindow.Map(card.World.Map(card.Box!.Local.At(new(side, .5f)))));
                farm.Wait(1);
                Assert.NotNull(UIHelper.Visible<UIMarket>());
                UIHelper.Hide<UIMarket>();
                farm.Wait(1);
            }
    }

    [Fact]
    public void A_price_that_cannot_be_paid_yet_says_what_it_is_for_though_a_weed_grows_there()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.Wallet.Money = 0;
        farm.Plot(2).haveWeed = true;
        farm.Wait(1);
        var bed = farm.Plot(2);
        farm.Click(bed.GetComponent<ProducerView>().esProducerUnlockInfo.View.ESMoneyGrayBtn.View.E_MoneyGrayButton);
        farm.Wait(.5);
        Assert.Contains(NumberUnitConversion.ToUnit(bed.GetUnlockCost().doubleValue), UIHelper.Visible<UINote>()!.View.E_Text.Text, StringComparison.Ordinal);
    }
}
