/*
 * Checks effects written as text: how many particles there are, where they are, and when they have
 * arrived or are over. A test adds an effect to a node, lets time pass with Advance, with or
 * without painting in between, and then counts the quads in front or takes the place of the first.
 * Nothing else is drawn on these stages, so one quad stands for one particle.
 */
namespace Varnholt.Engine.Tests;

public class EffectTests
{
    readonly Stage stage = new(new AssetStore());

    public EffectTests()
    {
        stage.Assets.Add(new Sprite { Key = "drop", Page = 0, Uv = Area.Unit, Place = Area.Around(default, new(64)) });
        stage.Assets.Effects.Add("coins", "particles coins\npicture drop\ncount 3\nspeed 300\ntowards 90\nlife 1 2\nsize 20");
        stage.Assets.Effects.Add("rain",
            "particles drops\npicture drop\nrate 100\nfrom line 0 100\nlife 1\nsize 10\ncolours #FFFFFF #FFFFFF00");
    }

    Effect Add(string kind, Vector2 place = default) => new Node(kind, stage.Root) { Position = place }.Add(new Effect { Kind = kind });

    /// <summary>Where on the farm the first particle is seen.</summary>
    Vector2 Place() =>
        stage.View.WindowToFarm(stage.Painter.Front.Vertices[..4].ToArray()
        .Aggregate(Vector2.Zero, static (sum, corner) => sum + corner.Position / 4));

    /// <summary>
    /// Paints first, so the number is that of this moment and not of an earlier frame.
    /// </summary>
    int Seen()
    {
        stage.Painter.Paint();
        return stage.Painter.Front.Quads;
    }

    void Advance(float seconds, bool seen = false)
    {
        // Goes in steps of .05. The small remainder that rounding leaves must not add a step, so
        // the loop ends at .001 and not at 0.
        for (float left = seconds; left > .001f; left -= .05f)
        {
            stage.Advance(.05f);
            if (seen) Seen();
        }
    }

    [Fact]
    public void Coins_arrive_one_by_one_where_their_target_is_by_then_seen_or_not()
    {
        foreach (bool seen in new[] { true, false })
        {
            var purse = new Node("purse", stage.Root) { Position = new(8, 3) };
            var effect = Add("coins");
            int arrived = 0, all = 0;
            effect.Arrived += () => arrived++;
            effect.AllArrived += () => all++;
            effect.Fly(purse, 5, life: new(1, 2));
            Advance(.9f, seen);
            // The shortest life is 1, so nothing can have arrived after .9.
            Assert.Equal(0, arrived);
            // The target moves in mid-flight; the coins have to end where it is now, not where it
            // was when they set out.
            purse.Position = new(-4, 1);
            Advance(.7f, seen);
            Assert.InRange(arrived, 1, 4);
            if (seen)
            {
                // Only the five of Fly are in the air; the three that the text itself counts are
                // not added to them.
                Assert.Equal(5 - arrived, Seen());
                var at = stage.View.WindowToFarm(stage.Painter.Front.Vertices[0].Position);
                Assert.InRange(Vector2.Distance(at, purse.Position), 0, 3);
            }
            Advance(.6f, seen);
            Assert.Equal((5, 1), (arrived, all));
            effect.Node.Active = false;
            // A burst of the text's own would come again with its node, but a flight that Fly
            // started does not.
            effect.Node.Active = true;      // out of a pool
            Advance(.2f);
            Assert.Equal(0, Seen());
            effect.Node.Destroy();
        }
    }

    [Theory]
    [InlineData(0, ""), InlineData(90, ""), InlineData(200, ""), InlineData(0, "held"), InlineData(90, "held"), InlineData(200, "held"),
    InlineData(200, "held", 2)]
    public void A_jet_rises_to_the_sky_and_lands_where_its_pipe_points(float turn, string held, float above = 0)
    {
        stage.Assets.Effects.Add("jet",
            $"particles drops\npicture drop\ncount 1\nspeed 300\ntowards 0\narc 200 {100 * above}\nlife 1\nsize 20\n{held}");
        var pipe = Add("jet", new(2, 1)).Node;
        pipe.Rotation = turn;
        // The whole flight: 300 is 3 units a second, for a life of 1.
        var way = new Vector2(MathF.Cos(MathHelper.ToRadians(turn)), MathF.Sin(MathHelper.ToRadians(turn))) * 3;
        foreach (var (seconds, flown, high) in new[] { (.55f, .5f, 2f), (.4f, .9f, .72f) })      // it comes at the end of the first step
        {
            Advance(seconds, seen: true);
            Assert.Equal(1, Seen());
            // The arc adds height straight up, whatever the turn: 2 at half way and 4 * 2 * .9 *
            // .1 = .72 near the end. A start from above sinks evenly, so with 2 it still adds 1 at
            // half way.
            Assert.InRange(Vector2.Distance(Place(), pipe.Position + way * flown + new Vector2(0, high + above * (1 - flown))), 0, .05f);
        }
    }

    [Fact]
    public void Splashes_are_there_as_soon_as_somebody_looks()
    {
        stage.Assets.Effects.Add("drizzle",
            "particles drops\npicture drop\nrate 20\nlife .5\nsize 20\nparticles splash\nafter drops\npicture drop\nlife .5\nsize 20");
        Add("drizzle");
        Advance(5);
        // 20 drops a second that live for .5 make 10 in the air, and as many splashes follow them,
        // though nothing was painted for five seconds.
        Assert.InRange(Seen(), 17, 23);
    }

    [Theory]
    [InlineData("", "", 90)]
    [InlineData("held", "", 90)]
    [InlineData("", "held", 200)]
    [InlineData("held", "held", 200)]
    public void Where_a_drop_lands_it_splashes_and_the_splash_stays_there_or_goes_along(string held, string splashHeld, float seen)
    {
        stage.Assets.Effects.Add("shower",
            $"particles drops\npicture drop\ncount 1\nspeed 300\ntowards 0\nlife 1\nsize 20\n{held}\n"
                + $"particles splash\nafter drops\npicture drop\nlife 1\nsize 20\n{splashHeld}");
        var shower = Add("shower", new(2, 1));
        shower.Node.Rotation = 90;
        // The drop's life and that of the splash after it, 1 + 1.
        Assert.Equal(2, shower.Length);
        Advance(1.1f, seen: true);
        // The pipe turns after the drop has landed. Only a held splash goes along to 200; any
        // other stays at 90, where the drop fell.
        shower.Node.Rotation = 200;
        Advance(.5f, seen: true);
        Assert.Equal(1, Seen());
        var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(seen));
        Assert.InRange(Vector2.Distance(Place(), new Vector2(2, 1) + 3 * new Vector2(cos, sin)), 0, .2f);
        Advance(.6f, seen: true);
        Assert.Equal(0, Seen());
    }

    [Fact]
    public void Rain_keeps_its_density_stops_softly_and_makes_no_garbage()
    {
        var rain = Add("rain");
        // The text's line is 100 long, so three times the width brings three times the 100 drops a
        // second, each living for one second.
        rain.Width = 300;
        Advance(2, seen: true);
        Assert.InRange(Seen(), 280, 300);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int frame = 0; frame < 20; frame++)
            {
                stage.Advance(.01f);
                stage.Painter.Paint();
            }
        }));

        Advance(30);      // nobody looks: it has rained on all the same
        Assert.InRange(Seen(), 280, 300);
        rain.Playing = false;
        Advance(.5f);
        // No new drops come, but those in the air live out their second: after half of it about
        // 150 of 300 are left.
        Assert.InRange(Seen(), 100, 200);
        Advance(.6f);
        Assert.Equal(0, Seen());
        // While time stands still no drop can begin, even if the rain plays and is painted.
        stage.TimeScale = 0;
        rain.Playing = true;
        Advance(1, seen: true);
        Assert.Equal(0, Seen());
    }

    [Fact]
    public void It_still_rains_as_much_on_a_farm_that_has_run_for_a_week()
    {
        var rain = Add("rain");
        // .6 seconds at this speed are 600,000, about a week. Single-precision numbers of that
        // size lie .0625 apart, so a frame of 1/144 would vanish in them.
        rain.Speed = 1_000_000;
        Advance(.6f, seen: true);
        rain.Speed = 1;
        for (int frame = 0; frame < 288; frame++)      // two seconds on a fast screen
        {
            stage.Advance(1 / 144f);
            Seen();
        }
        Assert.InRange(Seen(), 95, 105);
    }

    [Fact]
    public void A_burst_is_over_for_who_looks_too_late_and_comes_again_with_its_node()
    {
        var coins = Add("coins");
        Advance(.1f, seen: true);
        Assert.Equal(3, Seen());
        coins.Node.Active = false;
        coins.Node.Active = true;
        Advance(.1f);
        Assert.Equal(3, Seen());
        Advance(3);
        Assert.Equal(0, Seen());
        // The burst runs on unseen: after 5 seconds its longest life of 2 has passed, and whoever
        // looks then finds nothing.
        coins.Play();
        Advance(5);
        Assert.Equal(0, Seen());
        Assert.Equal(2, coins.Length);
    }
}
