using Varnholt.Player;

namespace Varnholt.Tests;

public class NewcomerTests
{
    [Fact]
    public void Whoever_has_never_seen_the_game_gets_on_by_pressing_what_is_shown()
    {
        using var hour = new FirstHour(TestContent.Assets, seed: 7);
        string? trouble = hour.Play(h => h.Quest >= 6, minutes: 12);
        Assert.True(trouble == null, trouble);
        Assert.Empty(hour.Player.Complaints);
    }

    [Fact]
    public void Closing_the_game_at_any_step_of_the_tutorial_leads_on_to_its_end()
    {
        GuideStep[] steps =
        [
            GuideStep.Welcome, GuideStep.WakeBed, GuideStep.BedWakes, GuideStep.Plant, GuideStep.StartSprinkler, GuideStep.Watch, GuideStep.Grow,
            GuideStep.CartComes, GuideStep.TakeHarvester, GuideStep.Harvest, GuideStep.FruitFlies, GuideStep.Collect, GuideStep.Upgrade, GuideStep.Farewell, 0,
        ];
        var files = new MemoryFileStore();
        for (int i = 0; i < steps.Length; i++)
        {
            using var sitting = new FirstHour(TestContent.Assets, seed: 7, files);
            var guide = sitting.Game.Scene.GetComponent<GuideComponent>();
            string? trouble = sitting.Play(_ => Array.IndexOf(steps, (GuideStep)guide.curId) >= i, minutes: 2);
            Assert.True(trouble == null, $"before {steps[i]}: {trouble}");
            Assert.Empty(sitting.Player.Complaints);
        }
    }

    [Fact]
    public void Wild_clicking_and_dragging_leaves_nobody_stuck()
    {
        using var hour = new FirstHour(TestContent.Assets, seed: 7);
        var (game, random) = (hour.Game, new Random(7));
        var pointer = game.Stage.Pointer;
        Vector2 Anywhere() => new(random.Next(game.Stage.View.Window.X), random.Next(game.Stage.View.Window.Y));
        while (game.Stage.Seconds < 120)
        {
            var at = Anywhere();
            pointer.Down(at);
            game.Frame(.05f);
            if (random.Next(3) == 0) pointer.Move(at = Anywhere());
            if (random.Next(5) == 0) pointer.Wheel(at, random.Next(-3, 4));
            game.Frame(.05f);
            pointer.Up(at);
            game.Frame(.2f);
        }
        string? trouble = hour.Play(h => h.Quest >= 3, minutes: 10);
        Assert.True(trouble == null, trouble);
    }
}
