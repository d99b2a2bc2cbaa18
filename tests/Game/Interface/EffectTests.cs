namespace Varnholt.Tests.Interface;

public class EffectTests
{
    [Fact]
    public async Task What_flies_over_farm_and_screen_arrives_and_goes_back_to_its_pool()
    {
        using var farm = new PlayedFarm();
        Node screen = Global.Instance.uiOtherRoot, meadow = farm.Scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        var target = new Node("target", Global.Instance.uiNormalRoot) { Position = new(0, 800) };
        int before = screen.Children.Count;
        var star = await farm.Scene.GetComponent<TemplatePoolContainer>().FetchAsync(ResourcesPathWrap.UIFlyBpPoint, screen);

        FarmEffects.CreatMoneyText(farm.Scene, farm.Plot(1).GetComponent<ProducerView>().plant, CurrencyType.Gem, 2).Forget();
        UIUtil.PopupComboText(farm.Scene, 12, new(300, 300)).Forget();
        UIUtil.FlyBpPoint(farm.Scene, Vector2.Zero, target.WorldPosition, 5).Forget();
        var flight = UIUtil.FlyObjAndPunch(star, target);
        farm.Wait(.3);
        Assert.Contains(meadow.Children, node => node.GetBelow<Label>()!.Text == "<sprite name=T_钻石>+2 ");
        Assert.Contains(screen.Children, node => node.GetBelow<Label>()?.Text == "Combo ×12");
        Assert.Equal(before + 1 + 1 + 5, screen.Children.Count);

        for (int tenths = 0; !flight.IsCompleted && tenths < 20; tenths++) farm.Wait(.1);
        Assert.NotEqual(Vector2.One, target.Scale);      // it jumps
        Assert.Equal(before, screen.Children.Count);
    }

    [Fact]
    public void Amounts_that_come_soon_after_each_other_in_one_place_are_one()
    {
        using var farm = new PlayedFarm();
        List<string> Seen() =>
            [.. farm.Scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans.Children.Where(node => node.Get<RisingAmount>() != null)
            .Select(node => node.GetBelow<Label>()!.Text)];
        var bed = new Vector2(0, 5);
        FarmAmounts.Show(farm.Scene, 10, bed).Forget();
        FarmAmounts.Show(farm.Scene, 5, bed + new Vector2(.5f, 0)).Forget();
        FarmAmounts.Show(farm.Scene, 7, bed + new Vector2(8, 0)).Forget();
        Assert.Equal(["+15", "+7"], Seen().Select(text => text[text.IndexOf('+')..].Trim()));
        farm.Wait(.7);
        FarmAmounts.Show(farm.Scene, 1, bed).Forget();
        Assert.Equal(3, Seen().Count);
        farm.Wait(3);
        Assert.Empty(Seen());
    }

    [Fact]
    public void Amounts_do_not_cover_each_other_while_they_rise()
    {
        using var farm = new PlayedFarm();
        var amounts = farm.Scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        FarmAmounts.Show(farm.Scene, 100, new(0, 5)).Forget();
        farm.Wait(.6);
        FarmAmounts.Show(farm.Scene, 200, new(.5f, 6.1f)).Forget();      // where the first one has got to
        for (int frame = 0; frame < 3; frame++)
        {
            farm.Wait(.1);
            var seen = amounts.Children.Where(static node => node.Get<RisingAmount>() != null).Select(static node => node.GetBelow<Label>()!)
                .Select(static text => Area.Around(text.Node.WorldPosition, text.TextSize * text.Node.World.Scale)).ToList();
            Assert.False(seen[0].Overlaps(seen[1]), $"{seen[0]} {seen[1]}");
        }
    }

    [Fact]
    public void Amounts_rise_from_the_beds_but_not_when_the_whole_farm_is_in_sight()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.OpenRings(5);
        farm.Wait(6);
        var amounts = farm.Scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        foreach (var (size, told) in new[] { (25, false), (14, true) })
        {
            CameraHelper.SetPosition(farm.Scene, new(0, 3));
            CameraHelper.SetSize(farm.Scene, size);
            farm.Wait(2);
            foreach (int bed in (int[])[1, 4, 12, 25]) farm.Plot(bed).Publish(new FarmIncomeEvent { from = farm.Plot(bed), money = 100 });
            Assert.Equal((size, told), (size, amounts.Children.Any(node => node.Get<RisingAmount>() != null)));
        }
    }

    [Fact]
    public void From_afar_an_amount_is_as_clear_as_near_by()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.OpenRings(5);
        farm.Wait(6);
        Global.Instance.uiNormalRoot.Active = false;      // what lies under a button is not told
        farm.Game.Stage.View.Window = new(540, 960);
        CameraHelper.SetSize(farm.Scene, 28);
        farm.Wait(2);
        FarmAmounts.Show(farm.Scene, 100,
            farm.World.GetComponent<CashierCounterComponent>().GetComponent<CashierCounterComponentView>().finalPoint.WorldPosition)
            .Forget();
        farm.Wait(.1);
        var amount =
            farm.Scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans.Children.Single(node => node.Get<RisingAmount>() != null);
        for (int frame = 0; frame < 8; frame++)
        {
            farm.Wait(.1);
            Assert.Equal(1, amount.GetBelow<Fade>()!.Alpha);
        }
    }
}
