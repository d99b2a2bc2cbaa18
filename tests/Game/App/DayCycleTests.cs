namespace Varnholt.Tests.App;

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

    /// <summary>With an empty battery a computer starts years ago, until it has asked for the time.</summary>
    [Theory]
    [InlineData(2, -4000)]
    [InlineData(0, -1)]
    [InlineData(2, 400)]
    public void A_clock_that_was_wrong_for_a_while_begins_no_week_twice_and_holds_up_none(int weekday, int wrongBy)
    {
        using var farm = PlayedFarm.AfterDays(4);
        var quests = farm.Scene.GetComponent<DailyQuestComponent>();
        var now = farm.Clock.GetUtcNow().AddDays(weekday);      // from a Monday on
        void Turn(double days)
        {
            farm.Clock.Set(now.AddDays(days));
            farm.Wait(61);
        }
        Turn(0);
        if (wrongBy > 0) Turn(wrongBy);
        quests.weeklyCurrencyCount = 30;
        if (wrongBy < 0) Turn(wrongBy);
        Turn(.1);
        Turn(1);
        Assert.Equal(30, quests.weeklyCurrencyCount);
        Turn(7 - weekday);
        Assert.Equal(0, quests.weeklyCurrencyCount);
    }
}
