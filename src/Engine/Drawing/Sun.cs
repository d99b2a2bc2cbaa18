namespace Varnholt.Engine;

/// <summary>
/// One sun from the upper left lets all that stands on the farm cast its own shape on the ground, from its foot to the
/// right.
/// </summary>
static class Sun
{
    /// <summary>Where the shadow of something one unit high ends, seen from its foot.</summary>
    static readonly Vector2 reach = new(.45f, .5f);
    /// <summary>It begins a little before the foot, which mostly is broad and would hide it.</summary>
    static readonly Vector2 start = new(.19f, -.22f);

    /// <summary>Enough for depth; the lawn stays fresh.</summary>
    public static readonly Color Shade = new(0, 9, 14, 84);

    /// <summary>Among the plants, what lies flat has orders far below those of all feet, and what flies far above.</summary>
    const int Farthest = 8000;

    public static bool Lights(Depth thing) =>
        (thing.Owner as SpriteView)?.Casts ?? thing.Layer == SortLayers.AtPlants && Math.Abs(thing.Order) < Farthest;

    /// <summary>Lays a thing down on the ground, as its shadow.</summary>
    public static Affine Lay(Depth thing)
    {
        float foot = thing.Owner.Node.World.Y;
        return new(1, 0, reach.X, reach.Y, start.X - reach.X * foot, start.Y + (1 - reach.Y) * foot);
    }
}
