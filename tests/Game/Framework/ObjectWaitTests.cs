namespace Varnholt.Tests.Framework;

public class ObjectWaitTests
{
    struct Rain : IWaitType { public int Error { get; set; } }

    [Fact]
    public void A_wait_for_news_ends_with_it_or_says_why_there_was_none()
    {
        var framework = new BareFramework(typeof(ObjectWaitSystem));
        using var cancel = new CancellationTokenSource();
        var story = new List<string>();
        var news = framework.Scene.AddComponent<ObjectWait>();
        async void Wait(string name, int timeout = 0, CancellationToken token = default) =>
            story.Add($"{name} {(await news.Wait<Rain>(timeout, token)).Error}");

        news.Notify(new Rain());      // nobody waits: it is forgotten
        Wait("replaced");
        Wait("told", 200);
        news.Notify(new Rain());
        Wait("late", 500, cancel.Token);
        framework.Frame(.3);      // the time of the one before is over, too
        framework.Frame(.3);
        Wait("cancelled", 0, cancel.Token);
        cancel.Cancel();
        Wait("at the end");
        framework.Dispose();

        Assert.Equal(
            [$"replaced {WaitTypeError.Cancel}", $"told {WaitTypeError.Success}", $"late {WaitTypeError.Timeout}",
            $"cancelled {WaitTypeError.Cancel}", $"at the end {WaitTypeError.Destroy}"],
            story);
    }
}
