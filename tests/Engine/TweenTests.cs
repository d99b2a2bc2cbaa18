namespace Varnholt.Engine.Tests;

public class TweenTests
{
    readonly Stage stage = new(new AssetStore());

    Node New() => new("node", stage.Root);

    static float Near(float value) => MathF.Round(value, 2);

    void Advance(float seconds)
    {
        for (int i = 0; i < 10; i++) stage.Advance(seconds / 10);
    }

    [Fact]
    public void Tweens_run_there_and_round()
    {
        Node once = New(), round = New();
        int ends = 0;
        once.MoveLocalTo(new(10, 0), 1, Ease.Linear).Then(() => ends++);
        round.TurnTo(360, 1, Ease.Linear).Loop();
        Advance(.75f);
        Assert.Equal((7.5f, 270), (Near(once.Position.X), Near(round.Rotation)));
        Advance(.5f);
        Assert.Equal((10, 90), (Near(once.Position.X), Near(round.Rotation)));
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_tween_ends_silently_when_killed_or_with_its_node_and_stands_still_in_a_pause()
    {
        Node killed = New(), gone = New(), paused = New();
        int ends = 0, applied = 0;
        killed.MoveLocalTo(new(10, 0), 1, Ease.Linear).Then(() => ends++);
        stage.Tweens.Start(gone, 1, _ => applied++).Then(() => ends++);
        Advance(.5f);
        stage.Tweens.Kill(killed);
        gone.Destroy();
        int before = applied;
        paused.MoveLocalTo(new(10, 0), 1, Ease.Linear);
        Advance(.25f);
        stage.TimeScale = 0;
        Advance(5);
        Assert.Equal((5, 2.5f), (Near(killed.Position.X), Near(paused.Position.X)));
        stage.TimeScale = 1;
        Advance(1);
        Assert.Equal((0, before, 10), (ends, applied, paused.Position.X));
        New().MoveLocalTo(new(3, 0), 0).Then(() => ends++);      // over at once
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_route_passes_its_points_at_an_even_pace()
    {
        var node = New();
        node.MoveAlong([new(4, 4), new(8, 0), new(12, 4)], 1, Ease.Linear);
        var places = new List<Vector2>();
        for (int i = 0; i < 100; i++)
        {
            stage.Advance(.01f);
            places.Add(node.Position);
        }
        Assert.InRange(places.Min(p => Vector2.Distance(p, new(4, 4))), 0, .1f);
        Assert.InRange(places.Min(p => Vector2.Distance(p, new(8, 0))), 0, .1f);
        Assert.InRange(Vector2.Distance(places[^1], new(12, 4)), 0, .001f);
        var steps = places.Zip(places.Skip(1), Vector2.Distance).ToArray();
        Assert.InRange(steps.Max() / steps.Average(), 1, 1.1f);
    }

    [Fact]
    public void A_fast_thing_leaves_ghosts_that_fade()
    {
        var harvester = New();
        harvester.Add(new SpriteView());
        var tail = harvester.Add(new SpriteGhostTail { SpawnDuration = .1f, FadeDuration = .25f });
        harvester.MoveTo(new(10, 0), 1, Ease.Linear);
        Advance(1);
        var ghosts = stage.Root.Children.Where(node => node.Name == "ghost").ToArray();
        Assert.InRange(ghosts.Length, 2, 3);
        Assert.All(ghosts, ghost => Assert.InRange(ghost.Position.X, 7, 10));
        tail.Enabled = false;
        Advance(.5f);
        Assert.All(ghosts, ghost => Assert.True(ghost.IsDestroyed));
    }
}
