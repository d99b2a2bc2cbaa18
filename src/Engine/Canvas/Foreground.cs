namespace Varnholt.Engine;

/// <summary>Its rectangle covers part of the farm for good. Signs that come under it fade away: half a price is a wrong one.</summary>
public sealed class Foreground : Component
{
    /// <summary>It soon goes again, and may lie over the rim of a sign: if that made way for it, it would slip from under a hand that is about to press it.</summary>
    public bool Passes { get; set; }

    protected internal override void OnEnable() => Stage.Covered.Parts.Add(this);
    protected internal override void OnDisable() => Stage.Covered.Parts.Remove(this);
}

/// <summary>Stands on the farm where it has to, to be seen or pressed there: signs that give way lie beside it.</summary>
public sealed class Standing : Component
{
    /// <summary>Of its box a sign may cover the edge, where there is nothing to see.</summary>
    const float Filled = .75f;

    /// <summary>What it takes, in its own units, and the middle of that; without a size it is the inner part of its box.</summary>
    public Vector2 Size { get; set; }
    public Vector2 Middle { get; set; }
    /// <summary>A sign may hang over its edge where it was put, but none moves there.</summary>
    public bool Bears { get; set; }

    internal Area Area => (Size == default && Node.Box is { } box ? Area.Around(box.Local.Centre, box.Local.Size * Filled) : Area.Around(Middle, Size)).Through(Node.World);

    protected internal override void OnEnable() => Stage.Covered.Standing.Add(this);
    protected internal override void OnDisable() => Stage.Covered.Standing.Remove(this);
}
