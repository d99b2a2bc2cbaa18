namespace Varnholt.Tests;

public class EventTests
{
    static readonly List<string> Story = [];

    // Named as in the order table, where the save comes first.
    struct AppFocusEvent { public bool isFocus; }
    struct Nested;

    [Event]
    sealed class AppFocusEventOfflineIncomeShow : AEvent<AppFocusEvent>
    {
        protected override async Task Run(EntityScene scene, AppFocusEvent a)
        {
            Story.Add("show");
            await TimerComponent.Instance.WaitAsync(2000);
            Story.Add($"shown {a.isFocus}");
        }
    }

    [Event]
    sealed class AppFocusEventSave : AEvent<AppFocusEvent>
    {
        protected override Task Run(EntityScene scene, AppFocusEvent a)
        {
            EntityEventSystem.Instance.Publish(scene, new Nested());
            throw new IOException("disk full");
        }
    }

    [Event]
    sealed class NestedHandler : AEvent<Nested>
    {
        protected override async Task Run(EntityScene scene, Nested a) => Story.Add("nested");
    }

    [Fact]
    public void Handlers_run_in_the_written_order_and_a_failing_one_stops_nobody()
    {
        Story.Clear();
        using var framework = new BareFramework(typeof(AppFocusEventOfflineIncomeShow), typeof(AppFocusEventSave), typeof(NestedHandler));
        var record = new AppFocusEvent { isFocus = true };

        var all = EntityEventSystem.Instance.PublishAsync(framework.Scene, record);
        record.isFocus = false;

        Assert.Equal(["nested", "show"], Story);
        Assert.Contains("disk full", Assert.Single(framework.Errors));
        framework.Frame(1.9);
        Assert.False(all.IsCompleted);
        framework.Frame(.2);
        Assert.True(all.IsCompletedSuccessfully);
        Assert.Equal("shown True", Story[^1]);
    }

    sealed class Forgotten : AEvent<Nested> { protected override async Task Run(EntityScene scene, Nested a) { } }
    [Event] sealed class Unlisted : AEvent<Nested> { protected override async Task Run(EntityScene scene, Nested a) { } }
    [Invoke(7)] sealed class OneTimer : ATimer<object> { protected override void Run(object t) { } }
    [Invoke(7)] sealed class OtherTimer : ATimer<object> { protected override void Run(object t) { } }
    sealed class ForgottenTimer : ATimer<object> { protected override void Run(object t) { } }
    sealed class Plot : Entity, IAwake;
    sealed class PlotAwake : AwakeSystem<Plot> { protected override void Awake(Plot self) { } }
    sealed class PlotAwakeToo : AwakeSystem<Plot> { protected override void Awake(Plot self) { } }

    [Theory]
    [InlineData("EventAttribute", typeof(Forgotten))]
    [InlineData("InvokeAttribute", typeof(ForgottenTimer))]
    [InlineData("HandlerOrder.txt", typeof(NestedHandler), typeof(Unlisted))]
    [InlineData("both claim InvokeAttribute 7", typeof(OneTimer), typeof(OtherTimer))]
    [InlineData("same kind of system for Plot", typeof(PlotAwake), typeof(PlotAwakeToo))]
    public void Start_up_refuses_what_would_never_run_or_fight_over_a_place(string reason, params Type[] types) =>
        Assert.Contains(reason, Assert.Throws<InvalidOperationException>(() => new Registry(types)).Message);
}
