namespace Varnholt;

/// <summary>The ways of workers over the farm: to a road round the beds, along it, and on from there.</summary>
static class WorkerWays
{
    /// <summary>
    /// From the hub to the road round the wheel of beds, and to that beside the hedge. Below, the lane of the carts leaves less room.
    /// </summary>
    public const float Rim = 8;
    const float Wide = 12.5f, Below = 10.7f, Rails = 9;
    /// <summary>Who comes and who goes keep so far to their right.</summary>
    const float Side = .2f;
    /// <summary>
    /// So near to the road is on it; it is straight for so many radians, and who has so little of that before him aims at the next piece.
    /// </summary>
    const float Near = .5f, Piece = MathF.Tau / 18, Corner = .2f;

    /// <summary>
    /// The lane of the carts, and where one crosses it: left of the cart, whose coin lies on the other side, or between shed and halt for
    /// those of the power yard.
    /// </summary>
    const float Lane = -6.45f, AtCart = -2.3f, AtYard = -9.65f, Yard = -8.6f;
    /// <summary>From the middle of the lane to its edges.</summary>
    const float Edge = .5f;

    public static bool InWheel(Vector2 place) => Vector2.Distance(place, FarmPlan.Hub) < Rails;

    /// <summary>Where a way leads first.</summary>
    /// <param name="rings">So many rings of beds are open.</param>
    public static Vector2 First(Vector2 from, Vector2 to, int rings)
    {
        bool below = from.Y < Lane;
        if (below == to.Y < Lane) return below ? to : Round(from, to, rings);
        float gate = (below ? from : to).X < Yard ? AtYard : AtCart, side = below ? -Edge : Edge;
        if (MathF.Abs(from.X - gate) < Edge && MathF.Abs(from.Y - Lane) < 2 * Edge) return new(gate, Lane - 2 * side);
        var before = new Vector2(gate, Lane + side);
        return below ? before : Round(from, before, rings);
    }

    static Vector2 Round(Vector2 from, Vector2 to, int rings)
    {
        float at = Angle(from), way = MathF.IEEERemainder(Angle(to) - at, MathF.Tau);
        if (MathF.Abs(way) < Piece / 2) return to;
        bool narrow = rings <= 3 || InWheel(from) || InWheel(to);
        int turn = MathF.Sign(way);
        var beside = OnRoad(at);
        return Vector2.Distance(from, beside) > Near ? beside : OnRoad((MathF.Floor(at * turn / Piece + Corner) + 1) * turn * Piece);

        Vector2 OnRoad(float angle)
        {
            var (up, right) = MathF.SinCos(angle);
            float far = narrow ? Rim : MathHelper.Lerp(Wide, Below, Math.Max(0, -up));
            return FarmPlan.Hub + (far + turn * Side) * new Vector2(right, up);
        }
    }

    static float Angle(Vector2 place) => MathF.Atan2(place.Y - FarmPlan.Hub.Y, place.X - FarmPlan.Hub.X);
}
