namespace Varnholt.Tests.Framework;

public class TimerTests
{
    const int Note = 7;

    static class Timers
    {
        /// <summary>Writes down when it was called; an owner that is an action is called as well.</summary>
        [Invoke(Note)]
        public static void NoteTimer(object owner)
        {
            if (owner is Action action) action();
            else Story.Add($"{owner} {Now()}");
        }
    }

    static readonly List<string> Story = [];
    static long begin;
    static long Now() => TimerComponent.GetNow() - begin;

    static BareFramework Start()
    {
        var framework = new BareFramework(typeof(Timers));
        Story.Clear();
        begin = TimerComponent.GetNow();
        return framework;
    }

    [Fact]
    public void Timers_fire_when_they_are_due_in_the_order_they_came()
    {
        using var framework = Start();
        var timers = TimerComponent.Instance;
        timers.NewOnceTimer(begin + 50, Note, "second");
        timers.NewOnceTimer(begin + 50, Note, "third");
        timers.NewOnceTimer(begin + 40, Note, "first");
        long removed = timers.NewOnceTimer(begin + 45, Note, "removed");
        timers.NewRepeatedTimer(100, Note, "again");
        Assert.Equal(0, timers.NewRepeatedTimer(99, Note, "too fast"));
        Assert.True(timers.Remove(ref removed));
        Assert.False(timers.Remove(removed));

        for (int i = 0; i < 8; i++) framework.Frame(.03);

        Assert.Equal(["first 60", "second 60", "third 60", "again 120", "again 240"], Story);
    }

    [Fact]
    public void A_clock_that_is_set_back_holds_up_nothing()
    {
        using var framework = Start();
        TimerComponent.Instance.NewOnceTimer(begin + 200, Note, "due");
        framework.Frame();
        framework.Frame(-36000);
        framework.Frame();
        Assert.Equal(["due 200"], Story);
    }

    [Fact]
    public void A_frame_timer_fires_once_in_each_frame_until_it_is_removed()
    {
        using var framework = Start();
        long each = TimerComponent.Instance.NewFrameTimer(Note, "frame");
        for (int i = 0; i < 3; i++) framework.Frame(.01);
        TimerComponent.Instance.Remove(ref each);
        framework.Frame();
        Assert.Equal(["frame 10", "frame 20", "frame 30"], Story);
    }

    [Fact]
    public void A_timer_may_fail_stop_itself_or_start_another_without_holding_up_the_rest()
    {
        using var framework = Start();
        var timers = TimerComponent.Instance;
        long itself = 0;
        itself = timers.NewRepeatedTimer(100, Note, () => { Story.Add("once"); timers.Remove(ref itself); });
        timers.NewOnceTimer(begin + 100, Note, (Action)(() => throw new InvalidOperationException("broken")));
        timers.NewOnceTimer(begin + 100, Note, (Action)(() => timers.NewOnceTimer(begin + 100, Note, "next frame")));
        timers.NewOnceTimer(begin + 100, Note, "last");

        for (int i = 0; i < 4; i++) framework.Frame();

        Assert.Equal(["once", "last 100", "next frame 200"], Story);
        Assert.Contains("broken", Assert.Single(framework.Errors));
    }

    [Fact]
    public void A_wait_ends_with_its_time_or_its_token_and_goes_on_in_the_same_frame()
    {
        using var framework = Start();
        using var cancel = new CancellationTokenSource();
        async void Wait(string name, long time, CancellationToken token = default)
        {
            await TimerComponent.Instance.WaitAsync(time, token);
            Story.Add($"{name} {Now()}");
        }

        Wait("at once", 0);
        Wait("elapsed", 200, cancel.Token);
        Wait("cancelled", 1000, cancel.Token);
        framework.Frame(.2);
        framework.Frame(.1);
        cancel.Cancel();
        Wait("too late", 1000, cancel.Token);

        Assert.Equal(["at once 0", "elapsed 200", "cancelled 300", "too late 300"], Story);
    }

    [Fact]
    public void The_games_clock_stands_still_while_the_game_is_paused()
    {
        using var host = new GameHost(new() { Assets = TestContent.Assets,
            Clock = new SteppedClock(DateTimeOffset.UnixEpoch.AddYears(50)) });
        host.Enter();
        var time = TimeScaleComponent.Instance;
        var grown = time.UnscaleTimerComponent.WaitAsync(1000);
        var shown = TimerComponent.Instance.WaitAsync(1000);
        void Play(int frames) { for (int i = 0; i < frames; i++) host.Frame(.1f); }

        Play(5);
        time.Pause();
        Play(20);
        Assert.True(shown.IsCompleted && !grown.IsCompleted);
        time.Restart();
        Play(4);
        Assert.False(grown.IsCompleted);
        Play(2);
        Assert.True(grown.IsCompleted);
    }
}
