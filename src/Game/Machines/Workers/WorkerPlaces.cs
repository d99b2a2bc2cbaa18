namespace Varnholt;

/// <summary>Where on the farm workers find what their jobs name, and what they carry.</summary>
static class WorkerPlaces
{
    /// <param name="index">The worker's own number: they do not all crowd on one spot.</param>
    public static Node? Of(Entity? target, int index = 0) => target switch
    {
        CashierCounterComponent carts => Own(carts.GetComponent<CashierCounterComponentView>()?.carrierTransform, index),
        RotaryStickComponent hub => Own(hub.GetComponent<RotaryStickComponentView>()?.waterPlaces, index),
        _ => FruitFlight.PlaceOf(target),
    };

    static Node? Own(Node? places, int index) => places?.Children[index % places.Children.Count];

    /// <summary>
    /// The lane of the carts, and where one crosses it: left of the cart, whose coin lies on the other side, and between shed and halt for
    /// those of the power yard. Anywhere else the way leads over signs and roofs.
    /// </summary>
    const float Lane = -6.4f, Yard = -8.6f;
    /// <summary>Who comes and who goes cross on their own side. There is just room for both between the shed's wall and the halt.</summary>
    static readonly (float Up, float Down) atCart = (-2.85f, -1.85f), atYard = (-10, -9.3f);
    /// <summary>So near to it is on one's side.</summary>
    const float OnSide = .3f;

    /// <summary>Where a way leads first: before the crossing, then straight over it.</summary>
    public static Vector2 First(Vector2 from, Vector2 to)
    {
        if (from.Y < Lane == to.Y < Lane) return AlongPath(from, to);
        var (plaza, up) = from.Y < to.Y ? (from, 1) : (to, -1);
        var sides = plaza.X < Yard ? atYard : atCart;
        float gate = up > 0 ? sides.Up : sides.Down;
        return AlongPath(from, new(gate, MathF.Abs(from.X - gate) > OnSide ? Lane - up : Lane + up));
    }

    /// <summary>The free end of the path that leads from the hub to the cart, and how far to both sides it is the way into the rows and to the cart.</summary>
    static readonly Vector2 path = new(-1.1f, -3.6f);
    const float Rows = 7, Front = 4;

    static Vector2 AlongPath(Vector2 from, Vector2 to)
    {
        var (rows, front, up) = from.Y < to.Y ? (to, from, 1) : (from, to, -1);
        bool leads = rows.Y > path.Y && front.Y < path.Y && front.Y > Lane - 1 && MathF.Abs(rows.X) < Rows && MathF.Abs(front.X) < Front;
        return leads ? path + new Vector2(0, .3f * up) : to;
    }

    /// <summary>The way from one row of beds to the next, in parts of the way to the hub; outside, where they lie further apart, so many units.</summary>
    const float BetweenRows = .31f, Outside = 1.9f;

    /// <summary>From a plant to where its worker stands: beside it, in the gap between two rows, and rather behind it than before it.</summary>
    public static Vector2 Aside(Entity? target)
    {
        if (target is not (Producer or BigFruit) || FruitFlight.PlaceOf(target) is not { } plant) return default;
        var fromHub = plant.WorldPosition - FruitFlight.Hub(target.DomainScene());
        var way = Vector2.Normalize(new(-fromHub.Y, fromHub.X)) * MathF.Min(BetweenRows * fromHub.Length(), Outside);
        return way.Y < 0 ? -way : way;
    }

    /// <summary>As many fruits as there is room for.</summary>
    public static void ShowLoad(Node arms, Carrier carrier)
    {
        arms.Active = carrier.itemCount > 0;
        if (carrier.itemCount == 0) return;
        var fruit = arms.Stage.Assets.Sprite(carrier.load.Sprite, carrier);
        for (int i = 0; i < arms.Children.Count; i++) arms.Children[i].Get<SpriteView>()!.Sprite = i < carrier.itemCount ? fruit : null;
    }
}
