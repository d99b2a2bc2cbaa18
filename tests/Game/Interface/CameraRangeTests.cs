namespace Varnholt.Tests;

public class CameraRangeTests
{
    [Fact]
    public void However_far_up_the_farm_is_drawn_the_cart_stays_in_sight_and_the_harvester_can_be_called()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.Hub.Unlock();
        farm.World.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.Scene.GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasGenFirstPlant);
        farm.Wait(3);
        var cart = CashierCounterViewHelper.GetCurCashierCountView(farm.Scene)!.templateObjTransform;
        var (camera, stage) = (CameraHelper.Camera(farm.Scene), farm.Game.Stage);
        for (int rings = 1; rings <= 5; rings++)
        {
            while (farm.Lines.nowUnlockLaps < rings) farm.Lines.AddLap();
            farm.Wait(8);
            CameraHelper.SetPosition(farm.Scene, camera.Within(new(100, 100)));
            farm.Wait(1);
            var at = stage.View.FarmToWindow.Map(cart.WorldPosition);
            Assert.True(farm.Hand.IsInWindow(at with { X = 0 }) && !stage.Pointer.IsOnInterface(at with { X = 500 }), $"{rings} rings: the cart lies at {at}");
            var harvester = stage.View.FarmToWindow.Map(farm.World.GetComponent<RotaryStickComponent>().manualRotaryStick!.GetComponent<RotaryStickView>().templateObjTransform.WorldPosition);
            bool seen = farm.Hand.IsInWindow(harvester) && harvester.Y < stage.View.Window.Y * .84f;
            Assert.True(seen != UIHelper.Get<UIMain>()!.View.ESRotaryStick.View.uiTransform.Shown, $"{rings} rings: there is none or there are two harvesters");
        }
    }
}
