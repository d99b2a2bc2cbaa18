namespace Varnholt;

/// <summary>The arrow at a price lies beside it, on one of its corners, on its other side or below it where the window ends there, the interface lies, another price or the bed itself.</summary>
sealed class PriceMark : Component, ILateUpdate
{
    /// <summary>From its place beside the sign, the best first. Right below it would be the last choice: there it may seem to mean what stands next on the farm.</summary>
    static readonly Vector2[] places = [Vector2.Zero, new(-300, 0), new(-98, 94), new(-76, 94), new(-206, 94), new(14, -50), new(-300, -100), new(-152, -150)];

    /// <summary>What the price is for: the eye is to find that, too.</summary>
    public required Area Bed { get; init; }

    Vector2? beside;

    public void LateUpdate(float seconds)
    {
        var box = Node.Box!;
        beside ??= box.Offset;
        if (!Choose(sparesCrops: true)) Choose(sparesCrops: false);      // rather than on a price it lies on a crop

        bool Choose(bool sparesCrops)
        {
            foreach (var place in places)
            {
                box.Offset = beside.Value + place;
                var area = box.Local.Through(Node.World);
                if (IsFree(area) && !(sparesCrops && Stage.Covered.TouchesThing(area))) return true;
            }
            return false;
        }
    }

    bool IsFree(Area place) => Stage.View.FarmInSight.With(place) == Stage.View.FarmInSight && !place.Overlaps(Bed) && !Stage.Covered.Touches(place) && !Stage.Covered.TouchesOther(Node.Parent!.Get<Legible>()!, place);
}
