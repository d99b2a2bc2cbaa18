namespace Varnholt.Engine;

/// <summary>
/// A shape in the farm that others touch, that queries find and that can be pressed. It moves, turns and grows with its node.
/// Who looks out for a kind of thing is told when one begins and ends to touch it, also when either of them is switched
/// on or off, hidden or destroyed.
/// </summary>
public abstract class Collider : Component, IPressShape
{
    Affine seen;
    Shape shape;
    Vector2 offset;
    int kinds, notices;
    bool known;

    /// <summary>What it is: one bit for each kind, which the game gives a meaning.</summary>
    public int Kinds { get => kinds; set => Concern(ref kinds, value); }
    /// <summary>The kinds of things whose touch it is told of.</summary>
    public int Notices { get => notices; set => Concern(ref notices, value); }
    /// <summary>Bodies cannot pass it.</summary>
    public bool Solid { get; set; }

    /// <summary>Its middle, in the node's own units.</summary>
    public Vector2 Offset { get => offset; set { offset = value; Reshape(); } }

    public event Action<Collider>? Touched, Left;

    /// <summary>The upright rectangle round it in the farm; empty while it is switched off or hidden.</summary>
    public Area Bounds => Running ? Shape.Bounds : default;
    public bool Contains(Vector2 farm) => Running && Shape.Contains(farm);

    /// <summary>Places in the lists of <see cref="Physics"/> and <see cref="Contacts"/>; none while it is not shown.</summary>
    internal int Place = -1, Slot = -1;
    internal Mover? Mover;
    /// <summary>Grows whenever it lies elsewhere or has another form.</summary>
    internal int Version { get; private set; }

    internal Shape Shape
    {
        get
        {
            var world = Node.World;
            if (known && world == seen) return shape;
            (seen, known) = (world, true);
            Version++;
            return shape = ShapeIn(world);
        }
    }

    private protected abstract Shape ShapeIn(in Affine world);
    private protected void Reshape() => known = false;

    void Concern(ref int own, int value)
    {
        if (own == value) return;
        if (Running) Stage.Physics.Remove(this);
        own = value;
        if (Running) Stage.Physics.Add(this);
    }

    internal void Tell(Collider other, bool begins)
    {
        try { (begins ? Touched : Left)?.Invoke(other); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    protected internal override void OnEnable() => Stage.Physics.Add(this);
    protected internal override void OnDisable() => Stage.Physics.Remove(this);
}

public sealed class CircleCollider : Collider
{
    float radius = .5f;

    public float Radius { get => radius; set { radius = value; Reshape(); } }

    private protected override Shape ShapeIn(in Affine world)
    {
        var scale = world.Scale;
        return new(world.Map(Offset), Vector2.UnitX, Vector2.Zero, radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Y)));
    }
}

public sealed class BoxCollider : Collider
{
    Vector2 size = Vector2.One;

    public Vector2 Size { get => size; set { size = value; Reshape(); } }

    private protected override Shape ShapeIn(in Affine world)
    {
        var scale = world.Scale;
        var axis = scale.X > 0 ? new Vector2(world.A, world.B) / scale.X : Vector2.UnitX;
        return new(world.Map(Offset), axis, size / 2 * new Vector2(scale.X, MathF.Abs(scale.Y)), 0);
    }
}
