namespace Varnholt.Tests.Farm;

public class MachineTests
{
    [Fact]
    public void The_plow_opens_a_lap_with_every_third_run_and_goes_on_where_it_was()
    {
        var files = new MemoryFileStore();
        float run;
        int laps;
        using (var farm = new PlayedFarm(files))
        {
            farm.Begin();
            var plow = farm.World.GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>();
            plow.Unlock();
            laps = farm.Lines.nowUnlockLaps;
            Assert.Equal(3, laps);
            run = plow.GetDuration();
            farm.Wait(run * 1.5);
            Assert.Equal((1, .5f), (plow.progressCount, MathF.Round(plow.progress, 1)));
        }
        using (var farm = new PlayedFarm(files))
        {
            var plow = farm.World.GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>();
            farm.Wait(run * 1.6);
            Assert.Equal((laps + 1, 2), (farm.Lines.nowUnlockLaps, plow.region));
            farm.Wait(run * 3);
            Assert.True(plow.IsFinish());
            Assert.Equal(laps + 2, farm.Lines.nowUnlockLaps);
        }
    }

    [Fact]
    public void The_plow_drives_past_the_beds_that_it_has_opened()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(4);
        var ground = farm.World.GetComponent<RegionComponent>().GetComponent<RegionComponentView>();
        var beds = farm.Lines.producerDic.Values.Where(static bed => bed.IsInLap())
            .Select(static bed => bed.GetComponent<ProducerView>().touch.WorldPosition).ToList();
        for (float part = .05f; part < 1; part += .01f)
        {
            ground.animator.Play("World1-2", part);
            Assert.All(beds,
                bed => Assert.True(Vector2.Distance(bed, ground.plow.WorldPosition) > 1.7f,
                $"after {part} of its way it drives over {bed}"));
        }
    }

    [Fact]
    public void A_slide_waters_its_bed_or_the_giant_in_its_place_on_each_way_and_no_other()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(6);
        Producer bed = farm.Plant(52), neighbour = farm.Plant(53);
        var slides = bed.GetComponent<SprinkleSliderComponent>();
        slides.AddSprinkleSlider();
        float way = slides.list[0].GetDuration();
        farm.Wait(3 * way);
        Assert.Equal(3 * slides.list[0].GetWaterCount(), bed.nowWaterCount);
        Assert.Equal(0, neighbour.nowWaterCount);

        var giant = bed.GetProductionLine.GetComponent<BigFruit>();
        bed.GetProductionLine.DoBigFruit();
        farm.Wait(2 * way);
        int before = giant.nowWaterCount;
        farm.Wait(2 * way);
        Assert.Equal(before + 2 * 2 * slides.list[0].GetWaterCount(), giant.nowWaterCount);      // when it comes and when it leaves
    }

    [Fact]
    public void Each_arm_but_the_first_comes_with_a_window()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        farm.Wait(1);
        Assert.Null(UIHelper.Visible<UINewPipe>());
        for (int arms = 2; arms < 5; arms++)
        {
            farm.Hub.AddStick(StickType.Sprinkle);
            farm.Wait(1);
            farm.Click(UIHelper.Visible<UINewPipe>()!.View.ESGetBtn.View.E_GetButton);
            Assert.Null(UIHelper.Visible<UINewPipe>());
        }
    }

    [Fact]
    public void Another_slide_is_on_the_card_as_soon_as_it_has_been_added()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(6);
        UIHelper.Show<UIProducerUpgrade>(farm.Plant(54));
        farm.Wallet.AdCount = 1;
        farm.Wait(1);
        var card = UIHelper.Visible<UIProducerUpgrade>()!.View.ESSprinkleSlider.View;
        int before = farm.Plot(54).GetComponent<SprinkleSliderComponent>().list.Count;
        Assert.False(Row(before).View.uiTransform.Active);
        farm.Click(card.ESAdBtn.View.E_AdButton);
        farm.Wait(.5);
        Assert.True(Row(before).View.uiTransform.Active);

        ESSprinkleSliderItem Row(int index) =>
            new[] { card.ESSprinkleSliderItem1, card.ESSprinkleSliderItem2, card.ESSprinkleSliderItem3 }[index];
    }

    [Fact]
    public void Arms_share_the_circle_and_the_harvester_stays_where_a_window_lies_over_it()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        for (int arms = 0; arms < 2; arms++) farm.Hub.AddStick(StickType.Sprinkle);
        farm.Hub.RemoveStick(StickType.Sprinkle);      // it was lent for a while, and is lent again
        farm.Hub.AddStick(StickType.Sprinkle);
        farm.Wait(1);
        var angles =
            farm.Hub.rotaryStickSprinkle.Select(arm => (360 + arm.GetComponent<RotaryStickView>().templateObjTransform.Rotation) % 360)
            .Order().ToList();
        Assert.All(angles.Zip(angles.Skip(1)), pair => Assert.Equal(120, pair.Second - pair.First, .1));

        farm.Grow(farm.Plant(1));
        var harvester = farm.Hub.GetComponent<ManualFollowViewComponent>();
        var home = harvester.templeteTransform.WorldPosition;
        Assert.True(UIHelper.Visible<UINewPipe>() != null);
        farm.Drag(home, home + Vector2.One);
        Assert.Equal(home, harvester.templeteTransform.WorldPosition);
        UIHelper.Hide<UINewPipe>();
        farm.Wait(1);
        farm.Drag(home, home + Vector2.One);
        Assert.NotEqual(home, harvester.templeteTransform.WorldPosition);
    }
}
