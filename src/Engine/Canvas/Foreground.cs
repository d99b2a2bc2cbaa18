namespace Varnholt.Engine;

/// <summary>Its rectangle covers part of the farm for good. Signs that come under it fade away: half a price is a wrong one.</summary>
public sealed class Foreground : Component
{
    protected internal override void OnEnable() => Stage.Covered.Parts.Add(this);
    protected internal override void OnDisable() => Stage.Covered.Parts.Remove(this);
}
