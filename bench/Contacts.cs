using System.Diagnostics;
using nkast.Aether.Physics2D.Dynamics;
using LibraryBody = nkast.Aether.Physics2D.Dynamics.Body;

namespace Varnholt.Bench;

/// <summary>Sixty plots under twelve turning arms, as on a grown farm: what a frame of it costs beside a common physics library.</summary>
static class Contacts
{
    const int Frames = 6000;
    const float Turn = 360f / 12 / 60;      // degrees a frame: a lap takes 12 s

    public static Measurement OfArmsAndPlots()
    {
        Ours(600);
        Library(600);
        double ours = double.MaxValue, library = double.MaxValue;
        for (int round = 0; round < 3; round++)
        {
            ours = Math.Min(ours, Ours(Frames));
            library = Math.Min(library, Library(Frames));
        }
        return new("contacts of 60 plots and 12 arms, ratio to the bare library", ours / library, .5);
    }

    static IEnumerable<Vector2> Plots()
    {
        for (int i = 0; i < 60; i++)
        {
            (float sin, float cos) = MathF.SinCos(i % 10 * MathF.Tau / 10);
            yield return new Vector2(cos, sin) * (i < 10 ? 2.3f : i < 20 ? 4.25f : i < 30 ? 6.75f : i < 50 ? 12 : 21);
        }
    }

    static double Ours(int frames)
    {
        var stage = new Stage(new AssetStore());
        int touches = 0;
        foreach (var place in Plots())
        {
            var plot = new Node("plot", stage.Root) { Position = place }.Add(new CircleCollider { Radius = .95f, Notices = 1 });
            plot.Touched += _ => touches++;
        }
        var arms = new Node[12];
        for (int i = 0; i < arms.Length; i++)
        {
            arms[i] = new Node("arm", stage.Root) { Rotation = i * 30 };
            new Node("pipe", arms[i]).Add(new BoxCollider { Kinds = 1, Size = new(7, .5f), Offset = new(4.5f, 0) });
        }
        var clock = Stopwatch.StartNew();
        for (int frame = 0; frame < frames; frame++)
        {
            foreach (var arm in arms) arm.Rotation += Turn;
            stage.Advance(1 / 60f);
        }
        return touches == 0 ? double.NaN : clock.Elapsed.TotalSeconds;
    }

    static double Library(int frames)
    {
        var world = new nkast.Aether.Physics2D.Dynamics.World(Vector2.Zero);
        int touches = 0;
        foreach (var place in Plots())
        {
            // Only dynamic bodies are touched by kinematic ones, and only while they are awake.
            var plot = world.CreateBody(place, 0, BodyType.Dynamic);
            plot.SleepingAllowed = false;
            var fixture = plot.CreateCircle(.95f, 1);
            (fixture.IsSensor, fixture.CollisionCategories, fixture.CollidesWith) = (true, Category.Cat1, Category.Cat2);
            fixture.OnCollision += (_, _, _) => { touches++; return true; };
        }
        var arms = new LibraryBody[12];
        for (int i = 0; i < arms.Length; i++)
        {
            arms[i] = world.CreateBody(Vector2.Zero, MathHelper.ToRadians(i * 30), BodyType.Kinematic);
            var fixture = arms[i].CreateRectangle(7, .5f, 1, new(4.5f, 0));
            (fixture.IsSensor, fixture.CollisionCategories, fixture.CollidesWith) = (true, Category.Cat2, Category.Cat1);
        }
        var clock = Stopwatch.StartNew();
        for (int frame = 0; frame < frames; frame++)
        {
            foreach (var arm in arms) arm.Rotation += MathHelper.ToRadians(Turn);
            world.Step(1 / 60f);
        }
        return touches == 0 ? double.NaN : clock.Elapsed.TotalSeconds;
    }
}
