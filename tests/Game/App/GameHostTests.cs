namespace Varnholt.Tests.App;

public class GameHostTests
{
    [Fact]
    public void One_process_can_start_the_game_again_and_again()
    {
        for (int i = 0; i < 10; i++)
        {
            using var host = new GameHost(new() { Assets = TestContent.Assets });
            host.Enter();
            Assert.Same(host.Scene, GlobalComponent.Instance.Domain);
            Assert.True(TimeScaleComponent.Instance.UnscaleTimerComponent.GetDeltaNow() > 0);
        }
        Assert.Null(Root.Instance);
    }

    [Fact]
    public void Only_time_in_which_nothing_ran_is_an_absence()
    {
        var clock = new SteppedClock(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero));
        using var host = new GameHost(new() { Assets = TestContent.Assets, Clock = clock });
        host.Enter();
        List<bool> told = [];
        Global.Instance.deviceControl.OnFocus += told.Add;

        host.Focus(false);
        for (int i = 0; i < 300; i++) host.Frame(.1f);
        host.Focus(true);
        Assert.Equal([false], told);

        long asleep = TimeHelper.ClientNowSeconds;
        clock.Advance(3600);
        host.Frame(.1f);
        Assert.Equal([false, true], told);
        Assert.Equal(asleep, host.Scene.GetComponent<RoleComponent>().lastLoginTime);
    }

    [Fact]
    public void Who_was_told_what_closing_costs_may_close_and_is_told_anew_after_a_minute()
    {
        using var host = new GameHost(new() { Assets = TestContent.Assets,
            Clock = new SteppedClock(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero)) });
        host.Enter();
        Assert.True(host.LetsClose());
        host.MayClose = () => false;
        Assert.Equal((false, true), (host.LetsClose(), host.LetsClose()));
        for (int i = 0; i < 610; i++) host.Frame(.1f);
        Assert.False(host.LetsClose());
    }
}
