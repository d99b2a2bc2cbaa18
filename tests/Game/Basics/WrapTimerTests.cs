namespace Varnholt.Tests;

public class WrapTimerTests
{
    [Fact]
    public void A_rest_lasts_its_time_of_play_and_no_advertisement_shortens_it()
    {
        using var farm = new PlayedFarm();
        var rest = farm.World.AddComponent<WrapCoolDownComponent>();
        rest.StartAction(3000);
        farm.Wait(2);
        TimeScaleComponent.Instance.Pause();
        farm.Wait(5);
        TimeScaleComponent.Instance.Restart();
        Assert.True(rest.isCoolDown);
        farm.Wait(1.1);
        Assert.False(rest.isCoolDown);
    }

    [Fact]
    public void A_wait_ends_with_its_time_with_the_next_one_and_with_its_owner()
    {
        using var framework = new BareFramework(typeof(WrapWaitTimerSystem));
        var story = new List<string>();
        var timer = framework.Scene.AddComponent<WrapWaitTimer>();
        async void Wait(string name) => story.Add($"{name} {await timer.Start(1000)}");

        Wait("replaced");
        Wait("kept");
        framework.Frame(1);
        Wait("orphaned");
        framework.Scene.RemoveComponent(timer);

        Assert.Equal(["replaced False", "kept True", "orphaned False"], story);
    }
}
