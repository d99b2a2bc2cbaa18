using Varnholt.Player;

namespace Varnholt.Tests;

public class NewcomerTests
{
    [Fact]
    public void Whoever_has_never_seen_the_game_gets_on_by_pressing_what_is_shown()
    {
        using var hour = new Playthrough(TestContent.Assets, seed: 7);
        string? trouble = hour.Play(h => h.Quest >= 6, minutes: 12);
        Assert.True(trouble == null, trouble);
        Assert.Empty(hour.Player.Complaints);
    }

    [Fact]
    public void Closing_the_game_at_any_step_of_the_tutorial_leads_on_to_its_end()
    {
        GuideStep[] steps =
        [
            GuideStep.Welcome, GuideStep.WakeBed, GuideStep.BedWakes, GuideStep.Plant, GuideStep.StartSprinkler, GuideStep.Watch,
                GuideStep.Grow,
            GuideStep.CartComes, GuideStep.TakeHarvester, GuideStep.Harvest, GuideStep.FruitFlies, GuideStep.Collect, GuideStep.Upgrade,
                GuideStep.Farewell, 0,
        ];
        var files = new MemoryFileStore();
        for (int i = 0; i < steps.Length; i++)
        {
            using var sitting = new Playthrough(TestContent.Assets, seed: 7, files);
            var guide = sitting.Game.Scene.GetComponent<GuideComponent>();
            string? trouble = sitting.Play(_ => Array.IndexOf(steps, (GuideStep)guide.curId) >= i, minutes: 2);
            Assert.True(trouble == null, $"before {steps[i]}: {trouble}");
            Assert.Empty(sitting.Player.Complaints);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_somebody_clicks_drags_resizes_and_closes_a_newcomer_can_play_on(int seed)
    {
        var files = new MemoryFileStore();
        var random = new Random(seed);
        for (int sitting = 0; sitting < 3; sitting++)
        {
            using var hour = new Playthrough(TestContent.Assets, seed, files);
            GoWild(hour.Game, random, seconds: 90);
            Assert.Empty(hour.Errors);
        }
        using var last = new Playthrough(TestContent.Assets, seed, files);
        int quest = last.Quest;
        string? trouble = last.Play(h => h.Quest > quest + 1, minutes: 30);
        Assert.True(trouble == null, trouble);
    }

    static void GoWild(GameHost game, Random random, double seconds)
    {
        var (stage, pointer) = (game.Stage, game.Stage.Pointer);
        Vector2 Anywhere() =>
            Sight.Of(stage).Buttons is { Count: > 0 } buttons && random.Next(2) == 0
            && buttons[random.Next(buttons.Count)].Node.Box is { } box
            ? box.MiddleInWindow
            : new(random.Next(stage.View.Window.X), random.Next(stage.View.Window.Y));
        while (stage.Seconds < seconds)
        {
            var at = Anywhere();
            pointer.Down(at);
            for (int moves = random.Next(4); moves > 0; moves--)
            {
                game.Frame(.05f);
                pointer.Move(at = Anywhere());
            }
            if (random.Next(6) == 0) pointer.Wheel(at, random.Next(-5, 6));
            if (random.Next(100) == 0) stage.View.Window = new(random.Next(300, 1500), random.Next(400, 1900));
            if (random.Next(50) == 0) game.Focus(random.Next(2) == 0);
            pointer.Up(at);
            if (random.Next(200) == 0) game.Frame(random.Next(30, 100_000));      // the computer slept
            game.Frame(random.Next(3) == 0 ? .01f : .25f);
        }
    }
}
