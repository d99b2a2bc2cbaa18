namespace Varnholt.Engine;

/// <summary>A handful of bodies among a few solid things.</summary>
sealed class Bodies(List<Collider> colliders)
{
    /// <summary>Two that appear in one place part calmly.</summary>
    const float FastestPush = 3;

    readonly List<Body> bodies = [];

    public void Add(Body body) => bodies.Add(body);
    public void Remove(Body body) => bodies.Remove(body);

    public void Step(float seconds)
    {
        foreach (var body in bodies) Move(body, seconds);
        for (int i = 0; i < bodies.Count; i++)
        {
            if (!bodies[i].Pushable || bodies[i].Node.Get<CircleCollider>() is not { Solid: true, Running: true } circle) continue;
            foreach (var other in colliders) if (other.Solid && other != circle) Part(bodies[i], circle, other, seconds);
        }
    }

    static void Move(Body body, float seconds)
    {
        var at = body.Node.WorldPosition;
        if (body.Goal is { } goal) (at, body.Goal) = (goal, null);
        if (body.Velocity != Vector2.Zero)
        {
            at += body.Velocity * seconds;
            body.Velocity /= 1 + body.Drag * seconds;
            if (body.Velocity.LengthSquared() < 1e-6f) body.Velocity = Vector2.Zero;
        }
        if (at != body.Node.WorldPosition) body.Node.WorldPosition = at;
    }

    /// <summary>Moves two solid things out of each other, the lighter one further.</summary>
    static void Part(Body body, CircleCollider circle, Collider other, float seconds)
    {
        var shape = circle.Shape;
        var way = other.Shape.WayOut(shape.Centre, shape.Radius);
        if (way == Vector2.Zero) return;
        if (other.Node.Get<Body>() is not { Pushable: true, Running: true } neighbour) { Push(body, way, 0); return; }
        float share = neighbour.Mass / (body.Mass + neighbour.Mass), speed = MathF.Min(way.Length() / seconds, FastestPush);
        Push(body, way * share, speed * share);
        Push(neighbour, way * (share - 1), speed * (1 - share));
    }

    /// <summary>Moves it out of the way; it glides on at that speed at least.</summary>
    static void Push(Body body, Vector2 way, float speed)
    {
        body.Node.WorldPosition += way;
        var normal = Vector2.Normalize(way);
        float own = Vector2.Dot(body.Velocity, normal);
        if (own < speed) body.Velocity += normal * (speed - own);
    }
}
