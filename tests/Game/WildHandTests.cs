using Varnholt.Player;

namespace Varnholt.Tests;

/// <summary>Each class plays beside the others.</summary>
public class WildHand1Tests() : WildHandTests(1);
public class WildHand2Tests() : WildHandTests(2);
public class WildHand3Tests() : WildHandTests(3);

public abstract class WildHandTests(int seed)
{
    [Fact]
    public void Whatever_somebody_clicks_drags_resizes_and_closes_a_newcomer_can_play_on()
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
