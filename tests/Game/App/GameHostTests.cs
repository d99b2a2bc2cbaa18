namespace Varnholt.Tests;

public class GameHostTests
{
    [Fact]
    public void Start_up_leaves_out_only_what_is_known_to_be_missing()
    {
        // A name goes from this file when its class has been written; in the end none is left.
        var notBuiltYet = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "NotBuiltYet.txt"));
        var classes = typeof(Startup).Assembly.GetTypes().Select(type => type.Name).ToHashSet();
        Assert.Empty(Startup.Steps.SelectMany(step => step.Classes).Except(classes).Except(notBuiltYet));
        if (notBuiltYet.Length == 0) Assert.Empty(HandlerOrder.Table.Values.SelectMany(handlers => handlers).Except(classes));
    }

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
}
