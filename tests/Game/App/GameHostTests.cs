namespace Varnholt.Tests;

public class GameHostTests
{
    [Fact]
    public void Start_up_leaves_out_only_what_is_known_to_be_missing()
    {
        // A name goes from this file when its class has been written; in the end none is left.
        var notBuiltYet = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "NotBuiltYet.txt"));
        var missing = Startup.Steps.Where(step => step.Missing != null).SelectMany(step => step.Classes)
            .Where(name => typeof(Startup).Assembly.GetType($"Varnholt.{name}") == null);
        Assert.Empty(missing.Except(notBuiltYet));
    }

    [Fact]
    public void One_process_can_start_the_game_again_and_again()
    {
        for (int i = 0; i < 10; i++)
        {
            using var host = new GameHost(new() { Assets = new() });
            host.Enter();
            Assert.Same(host.Scene, GlobalComponent.Instance.Domain);
            Assert.True(TimeScaleComponent.Instance.UnscaleTimerComponent.GetDeltaNow() > 0);
        }
        Assert.Null(Root.Instance);
    }
}
