namespace Varnholt;

/// <summary>Where on the farm workers find what their jobs name, and what they carry.</summary>
static class WorkerPlaces
{
    /// <param name="index">The worker's own number: they do not all crowd on one spot.</param>
    public static Node? Of(Entity? target, int index = 0) => target switch
    {
        CashierCounterComponent carts => carts.GetComponent<CashierCounterComponentView>()?.carrierTransform,
        RotaryStickComponent hub => hub.GetComponent<RotaryStickComponentView>()?.waterPlaces is { } places ? places.Children[index % places.Children.Count] : null,
        _ => FruitFlight.PlaceOf(target),
    };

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
