namespace Varnholt.Engine;

/// <summary>Carries along every body that stands on the collider beside it. That collider notices the kinds of things it carries.</summary>
public sealed class Conveyor2D : Component, IFixedStep
{
    readonly List<Body> carried = [];

    /// <summary>What a body of mass 1 gains in a second, in units of the farm a second.</summary>
    public float Speed { get; set; } = 2;
    public Vector2 Direction { get; set; } = Vector2.UnitY;

    protected internal override void OnAwake()
    {
        var belt = Node.Get<Collider>() ?? throw new InvalidOperationException($"{Node.Path} is to carry things and has no collider");
        belt.Touched += other => { if (other.Node.Get<Body>() is { } body) carried.Add(body); };
        belt.Left += other => carried.RemoveAll(body => body.Node == other.Node);
    }

    void IFixedStep.FixedStep(float seconds)
    {
        if (Direction == Vector2.Zero) return;
        var push = Vector2.Normalize(Direction) * (Speed * seconds);
        foreach (var body in carried) body.Velocity += push / body.Mass;
    }
}
