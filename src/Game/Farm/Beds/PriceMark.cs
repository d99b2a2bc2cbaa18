namespace Varnholt;

/// <summary>The arrow at a price lies beside it, and on one of its corners where the window ends there or the interface lies.</summary>
sealed class PriceMark : Component, ILateUpdate
{
    /// <summary>From its place beside the sign, the best first.</summary>
    static readonly Vector2[] places = [Vector2.Zero, new(-84, 92), new(-192, 92)];

    Vector2? beside;

    public void LateUpdate(float seconds)
    {
        var box = Node.Box!;
        beside ??= box.Offset;
        foreach (var place in places)
        {
            box.Offset = beside.Value + place;
            if (IsFree(box.Local.Through(Node.World))) return;
        }
    }

    bool IsFree(Area place) => place.Right <= Stage.View.FarmInSight.Right && !Stage.Covered.Touches(place);
}
