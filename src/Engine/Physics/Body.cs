namespace Varnholt.Engine;

/// <summary>
/// Moves its node by steps of equal length and, with a solid circle beside it, pushes others and is pushed.
/// There is no weight that pulls it down: the farm is seen from above.
/// </summary>
public sealed class Body : Component
{
    /// <summary>False: nothing but the game moves it, and others cannot push it away.</summary>
    public bool Pushable { get; set; } = true;
    /// <summary>Units of the farm in a second.</summary>
    public Vector2 Velocity { get; set; }
    /// <summary>The part of its velocity that it loses in a second, about; 5 stops it within half a second.</summary>
    public float Drag { get; set; }
    /// <summary>The heavier one gives way less.</summary>
    public float Mass { get; set; } = 1;

    internal Vector2? Goal;

    /// <summary>Goes there in the next step, as far as others let it.</summary>
    public void MoveTo(Vector2 farm) => Goal = farm;

    protected internal override void OnEnable() => Stage.Physics.Add(this);
    protected internal override void OnDisable() { Stage.Physics.Remove(this); Goal = null; }
}
