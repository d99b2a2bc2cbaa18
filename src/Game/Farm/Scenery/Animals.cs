namespace Varnholt;

/// <summary>A hen that pecks, and now and then goes a few steps, but never far from home.</summary>
sealed class Hen : Component, IUpdate
{
    const float Pace = .55f;
    static readonly Vector2 roam = new(1.1f, .35f);

    readonly Animator animator = new() { Clips = ClipKey.Hen };
    Random dice = null!;
    Vector2 home, goal;
    float rest;

    protected override void OnAdded()
    {
        dice = new Random(Node.Id);
        home = goal = Node.Position;
        rest = dice.NextSingle() * 5;
        Node.Add(animator);
    }

    public void Update(float seconds)
    {
        var way = goal - Node.Position;
        if (way.Length() > Pace * seconds) Walk(way, seconds);
        else if ((rest -= seconds) > 0) { if (!animator.Playing) animator.Play(StateKey.Peck); }
        else
        {
            goal = home + new Vector2(dice.NextSingle() * 2 - 1, dice.NextSingle() * 2 - 1) * roam;
            rest = 3 + dice.NextSingle() * 6;
            animator.Stop();
        }
    }

    void Walk(Vector2 way, float seconds)
    {
        Node.Position += Vector2.Normalize(way) * (Pace * seconds);
        Node.Scale = new(way.X < 0 ? Node.Scale.Y : -Node.Scale.Y, Node.Scale.Y);      // it is drawn looking left
        Node.Nudge = Affine.Of(new(0, MathF.Abs(MathF.Sin(rest + way.Length() * 14)) * .05f), MathF.Sin(way.Length() * 14) * 4,
            Vector2.One);
        Node.Get<SpriteView>()!.Order = DepthOrder.Of(Node.WorldPosition.Y);
    }
}

/// <summary>A butterfly on its rounds over a few flowers.</summary>
sealed class Butterfly : Component, IUpdate
{
    Vector2 home;
    float phase, size;

    protected override void OnAdded()
    {
        (home, phase, size) = (Node.Position, Node.Id % 100, Node.Scale.Y);
        Node.Add(new Animator { Clips = ClipKey.Butterfly, First = StateKey.Flutter });
        Node.Get<SpriteView>()!.SortLayer = SortLayers.Effects;
    }

    public void Update(float seconds)
    {
        float time = (float)(Stage.Seconds % 3600) + phase;
        Node.Position = home
            + new Vector2(MathF.Sin(time * .43f) * 1.7f + MathF.Sin(time * 1.9f) * .22f,
            .5f + MathF.Sin(time * .71f) * .6f + MathF.Sin(time * 2.7f) * .16f);
        Node.Rotation = MathF.Cos(time * .43f) * -28;
        Node.Scale = new(size);
    }
}
