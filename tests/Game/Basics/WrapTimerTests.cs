namespace Varnholt.Tests.Basics;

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

    [Theory, InlineData(10), InlineData(-10)]
    public void A_countdown_stands_still_while_the_game_does_not_run_whatever_the_clock_says_then(int hours)
    {
        var files = new MemoryFileStore();
        DateTimeOffset later;
        using (var farm = new PlayedFarm(files))
        {
            farm.Hub.upgradeAdRepeatedRestTimer.Start(TimerInvokeType.SprinkleUpgradeAd, 60_000, farm.Hub);
            farm.Wait(20);
            later = farm.Clock.GetUtcNow() + TimeSpan.FromHours(hours);
        }
        using var again = new PlayedFarm(files, now: later);
        Assert.InRange(again.Hub.upgradeAdRepeatedRestTimer.restTime, 38_000, 41_000);
        again.Wait(42);
        Assert.False(again.Hub.upgradeAdRepeatedRestTimer.hasTimer);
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
