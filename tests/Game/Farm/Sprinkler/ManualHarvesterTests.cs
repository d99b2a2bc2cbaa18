namespace Varnholt.Tests.Farm.Sprinkler;

/// <summary>Reaching for the harvester with the mouse.</summary>
public class ManualHarvesterTests
{
    [Theory]
    [InlineData("on its way home", .2, 0, true)]
    [InlineData("over a bed that it passes", .05, 0, true)]
    [InlineData("just beside its place", 2, 1.3, true)]
    [InlineData("at its place, before it is back there", .05, -.4f, true)]
    [InlineData("far from it", 2, 3.5, false)]
    public void A_hand_that_means_the_harvester_gets_it_and_else_drags_the_farm(string where, double seconds, float beside, bool caught)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Grow(farm.Plant(1));
        farm.Wait(1);
        var harvester = farm.Hub.GetComponent<ManualFollowViewComponent>();
        var (home, bed) = (harvester.templeteTransform.WorldPosition, farm.Plot(1).GetComponent<ProducerView>().plant.WorldPosition);
        farm.Drag(home, bed);
        for (double left = seconds; left > 0; left -= .05) farm.Game.Frame(.05f);
        var camera = farm.Game.Stage.View.Position;

        // In the middle between the bed and its home, where it is or has just been; or beside that.
        var from = beside != 0 ? home + new Vector2(beside, 0) : seconds > .1 ? (home + bed) / 2 : bed;
        farm.Game.Stage.Pointer.Down(farm.Game.Stage.View.FarmToWindow.Map(from));
        farm.Game.Frame(.05f);
        var to = from + new Vector2(2, 1);
        farm.Game.Stage.Pointer.Move(farm.Game.Stage.View.FarmToWindow.Map(to));
        farm.Game.Frame(.05f);
        Assert.True(harvester.isFollow == caught, where);
        Assert.True(farm.Game.Stage.View.Position == camera == caught, where);
        farm.Game.Stage.Pointer.Up(farm.Game.Stage.View.FarmToWindow.Map(to));
        farm.Wait(2);
        Assert.False(farm.Scene.UpgradePanel()!.esProducerUpgradeInfo.isShow);
        Assert.False(CameraHelper.Camera(farm.Scene).Held);
    }

    [Fact]
    public void From_afar_it_picks_what_is_seen_under_it_and_not_what_grows_below_the_bare_lawn()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Grow(farm.Plant(3));
        farm.OpenRings(3);
        foreach (int id in (int[])[13, 23]) farm.Plant(id);
        CameraHelper.SetSize(farm.Scene, 25);
        farm.Wait(2);
        var (bed, harvester) = (farm.Plot(3), farm.Hub.GetComponent<ManualFollowViewComponent>());
        bool Picks(Vector2 at)
        {
            bed.plantLevel = bed.GetMaxPlantLevel();
            farm.Drag(harvester.templeteTransform.WorldPosition, at);
            farm.Wait(1);
            return bed.plantLevel < bed.GetMaxPlantLevel();
        }
        var view = bed.GetComponent<ProducerView>();
        Assert.False(Picks(view.touch.WorldPosition));
        Assert.True(Picks(view.plant.WorldPosition));
    }

    [Fact]
    public void It_pulls_the_weed_where_it_is_let_go_however_slow_the_frame()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Grow(farm.Plant(1));
        farm.Wait(1);
        var (stage, weed) = (farm.Game.Stage, farm.Plot(4));
        (weed.haveWeed, farm.Lines.weedCount) = (true, 1);
        stage.Pointer.Down(stage.View.FarmToWindow.Map(farm.Hub.GetComponent<ManualFollowViewComponent>().templeteTransform.WorldPosition));
        farm.Game.Frame(.05f);
        var there = stage.View.FarmToWindow.Map(weed.GetComponent<ProducerView>().plant.WorldPosition);
        stage.Pointer.Move(there);
        stage.Pointer.Up(there);
        farm.Game.Frame(.3f);
        Assert.False(weed.haveWeed);
    }

    [Theory]
    [InlineData(0, 17, true)]
    [InlineData(0, 3, false)]
    [InlineData(6, 3, true)]
    public void Far_from_its_place_a_button_puts_it_into_the_hand(float aside, float up, bool there)
    {
        using var farm = PlayedFarm.AfterDays(18).Wait(2);
        var (harvester, button) = (farm.Hub.GetComponent<ManualFollowViewComponent>(), UIHelper.Get<UIMain>()!.View.ESRotaryStick.View);
        CameraHelper.SetPosition(farm.Scene, new(aside, harvester.templeteTransform.WorldPosition.Y + up));
        farm.Wait(1);
        Assert.Equal(there, button.uiTransform.Active);
        if (!there) return;
        farm.Game.Stage.Pointer.Down(button.E_Button.Node.Box!.MiddleInWindow);
        farm.Game.Frame(.05f);
        Assert.True(harvester.isFollow);
    }
}
