namespace Varnholt;

/// <summary>Walks a body towards a place and round what stands in the way: it tries one side, and goes on that way for a moment.</summary>
sealed class Simple2DAvoidanceMover(Body body, float speed)
{
    const string Obstacles = "Obstacle";
    const float Sight = 1.1f, HalfWidth = .5f, Step = 15, Widest = 120, Held = .8f;
    /// <summary>
    /// Who has walked so many seconds and is still so near where he began goes straight through whatever holds him up, wherever he wants to
    /// go by then.
    /// </summary>
    const float Patience = 4, Near = 3;

    Vector2 target, held, began;
    float heldFor, walked;
    bool clockwise;

    Vector2 At => body.Node.WorldPosition;

    /// <summary>Walks on for a frame. Returns the way that it goes.</summary>
    public Vector2 Move(Vector2 to, float seconds)
    {
        if (to != target) (target, clockwise, heldFor) = (to, At.Y > to.Y, 0);
        if (Vector2.Distance(At, began) > Near) (began, walked) = (At, 0);
        walked += seconds;
        heldFor -= seconds;
        body.Pushable = walked < Patience;
        var way = Way();
        body.Velocity = way * MathF.Min(speed, Vector2.Distance(At, to) / seconds);      // in a long frame he would run past it
        return way;
    }

    public void Stop() => (body.Velocity, walked) = (default, 0);

    Vector2 Way()
    {
        var straight = Vector2.Normalize(target - At);
        if (!body.Pushable) return straight;
        var wanted = heldFor > 0 ? held : straight;
        float sight = MathF.Min(Sight, Vector2.Distance(target, At));      // what stands behind the place is not in the way
        for (float angle = 0; angle <= Widest; angle += Step)
        {
            var way = Turned(wanted, clockwise ? -angle : angle);
            if (IsBlocked(At + way * sight)) continue;
            if (angle > 0) (held, heldFor) = (way, Held);
            return way;
        }
        clockwise = !clockwise;
        return -wanted / 2;
    }

    static Vector2 Turned(Vector2 way, float degrees)
    {
        var (sine, cosine) = MathF.SinCos(MathHelper.ToRadians(degrees));
        return new(way.X * cosine - way.Y * sine, way.X * sine + way.Y * cosine);
    }

    bool IsBlocked(Vector2 place)
    {
        Collider? found = null;
        return body.Stage.Physics.Overlap(place, HalfWidth, Obstacles, new Span<Collider>(ref found!)) > 0;
    }
}
