namespace Varnholt;

/// <summary>The arrow at a price lies beside it, and on its corner where the window ends there or the interface lies.</summary>
sealed class PriceMark : Component, ILateUpdate
{
    /// <summary>From its place beside the sign.</summary>
    static readonly Vector2 corner = new(-84, 92);

    Vector2? beside;

    public void LateUpdate(float seconds)
    {
        var box = Node.Box!;
        beside ??= box.Offset;
        box.Offset = beside.Value;
        var place = box.Local.Through(Node.World);
        if (place.Right > Stage.View.FarmInSight.Right || Stage.Covered.Touches(place)) box.Offset += corner;
    }
}
