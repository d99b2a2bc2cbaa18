namespace Varnholt.Tests.Framework;

public class EventTests
{
    static readonly List<string> Story = [];

    // Named as in the order table, where the save comes first.
    struct AppFocusEvent { public bool isFocus; }
    struct Nested;

    static class Handlers
    {
        [Event]
        public static async Task AppFocusEventOfflineIncomeShow(EntityScene scene, AppFocusEvent a)
        {
            Story.Add("show");
            await TimerComponent.Instance.WaitAsync(2000);
            Story.Add($"shown {a.isFocus}");
        }

        [Event]
        public static void AppFocusEventSave(EntityScene scene, AppFocusEvent a)
        {
            EntityEventSystem.Instance.Publish(scene, new Nested());
            throw new IOException("disk full");
        }

        [Event(1)] public static void AppFocusEventDayCheck(EntityScene scene, AppFocusEvent a) => Story.Add("day");
        [Event(2)] public static void AppFocusEventWaitsPass(EntityScene scene, AppFocusEvent a) => Story.Add("waits");

        [Event] public static void NestedHandler(EntityScene scene, Nested a) => Story.Add("nested");
    }

    [Fact]
    public void Handlers_run_in_the_written_order_and_a_failing_one_stops_nobody()
    {
        Story.Clear();
        using var framework = new BareFramework(typeof(Handlers));
        var record = new AppFocusEvent { isFocus = true };

        var all = EntityEventSystem.Instance.PublishAsync(framework.Scene, record);
        record.isFocus = false;

        Assert.Equal(["day", "waits", "show", "nested"], Story);
        Assert.Contains("disk full", Assert.Single(framework.Errors));
        framework.Frame(1.9);
        Assert.False(all.IsCompleted);
        framework.Frame(.2);
        Assert.True(all.IsCompletedSuccessfully);
        Assert.Equal("shown True", Story[^1]);
    }

    readonly record struct Bill(int Price);

    static class Answers
    {
        [Invoke(7)] public static int Tip(Bill a) => a.Price / 10;
        [Invoke(8)] public static void Pay(Bill a) => Story.Add($"paid {a.Price}");
    }

    [Fact]
    public void A_record_finds_the_one_handler_of_its_number_and_brings_back_the_answer()
    {
        Story.Clear();
        using var framework = new BareFramework(typeof(Answers), typeof(Coins));
        var system = EntityEventSystem.Instance;
        Assert.Equal(5, system.Invoke<Bill, int>(7, new(50)));
        system.Invoke(8, new Bill(30));
        Assert.Equal(["paid 30"], Story);
        Assert.Contains("Bill 9", Assert.Throws<InvalidOperationException>(() => system.Invoke(9, new Bill())).Message);
        Assert.Throws<InvalidOperationException>(() => system.Invoke<Bill, string>(7, new()));

        Assert.Equal(typeof(Coins), system.GetType(typeof(Coins).FullName!));
        Assert.Throws<KeyNotFoundException>(() => system.GetType("Notes"));
        TimeInfo.Instance.TimeZone = 8;
        Assert.Equal(new DateTime(1970, 1, 1, 8, 1, 0), TimeInfo.Instance.ToDateTime(60_000));
    }

    struct Coins { public int Left; }
    static class Purse { [Refresh] public static void Draw(EntityScene scene, Coins a) => Story.Add($"{a.Left} left"); }

    [Fact]
    public void What_only_redraws_runs_once_at_the_frames_end_with_the_latest_news()
    {
        Story.Clear();
        using (var framework = new BareFramework(typeof(Purse)))
        {
            foreach (int left in new[] { 30, 20, 10 }) EntityEventSystem.Instance.Publish(framework.Scene, new Coins { Left = left });
            Assert.Empty(Story);
            framework.Frame();
            framework.Frame();
            Assert.Equal(["10 left"], Story);
            EntityEventSystem.Instance.Publish(framework.Scene, new Coins { Left = 5 });
        }
        using (var next = new BareFramework(typeof(Purse))) next.Frame();      // what a game left undrawn ends with it
        Assert.Equal(["10 left"], Story);
    }

    sealed class Plot : Entity, IAwake;
    sealed class Mute : Entity;
    [PartOf<Plot>(1)] sealed class Fence : Entity, IAwake;
    [PartOf<Plot>(1)] sealed class Gate : Entity, IAwake;
    static class SamePlace { [Event(1)] public static void Second(EntityScene scene, Nested a) { } [Event(1)]
        public static void Third(EntityScene scene, Nested a) { } }
    static class OneTimer { [Invoke(7)] public static void One(object owner) { } }
    static class OtherTimer { [Invoke(7)] public static void Other(object owner) { } }
    static class TwoAwakes { [Awake] public static void First(Plot self) { } [Awake] public static void Second(Plot self) { } }
    static class Unheard { [Awake] public static void Never(Mute self) { } }
    static class Blind { [Event] public static void Never(Nested a) { } }
    [AUIEvent(typeof(Plot), "UI_Plot")] sealed class OneWindow;
    [AUIEvent(typeof(Plot), "UI_Plot")] sealed class OtherWindow;
    sealed class Forgotten : AUIEventHandler<UIMain>;

    [Theory]
    [InlineData("both claim place 1 among the handlers of Nested", typeof(SamePlace))]
    [InlineData("both claim timer 7", typeof(OneTimer), typeof(OtherTimer))]
    [InlineData("both claim IAwakeSystem of Plot", typeof(TwoAwakes))]
    [InlineData("both claim place 1 among the parts of Plot", typeof(Fence), typeof(Gate))]
    [InlineData("Unheard.Never could never be called", typeof(Unheard))]
    [InlineData("Blind.Never could never be called", typeof(Blind))]
    [InlineData("both claim AUIEventAttribute", typeof(OneWindow), typeof(OtherWindow))]
    [InlineData("give it the attribute AUIEventAttribute", typeof(Forgotten))]
    public void Start_up_refuses_what_would_never_run_or_fight_over_a_place(string reason, params Type[] types) =>
        Assert.Contains(reason, Assert.Throws<InvalidOperationException>(() => new Registry(types)).Message);
}
