namespace Varnholt.Tests;

public class DayCycleTests
{
    [Fact]
    public void A_new_day_begins_at_midnight_also_when_the_computer_slept_in_the_evening()
    {
        using var farm = new PlayedFarm(now: new(2026, 5, 4, 15, 0, 0, TimeSpan.Zero));
        var wheel = farm.Scene.GetComponent<TurntableComponent>();
        wheel.dailyTimes = 1;
        farm.Clock.Set(new(2026, 5, 4, 23, 59, 0, TimeSpan.Zero));
        farm.Wait(55);
        Assert.Equal(1, wheel.dailyTimes);
        farm.Wait(10);
        Assert.Equal(0, wheel.dailyTimes);
    }

    [Fact]
    public void A_new_day_begins_at_midnight_also_after_an_evening_of_advertisements()
    {
        using var farm = new PlayedFarm(now: new(2026, 5, 4, 23, 57, 0, TimeSpan.Zero));
        var wheel = farm.Scene.GetComponent<TurntableComponent>();
        wheel.dailyTimes = 1;
        TimeScaleComponent.Instance.Pause();
        farm.Wait(60);
        TimeScaleComponent.Instance.Restart();
        farm.Wait(115);
        Assert.Equal(1, wheel.dailyTimes);
        farm.Wait(10);
        Assert.Equal(0, wheel.dailyTimes);
    }
}
