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

    /// <summary>From the hub to the field of the dice.</summary>
    const float DiceField = 15;
    const float Beside = 1.6f;

    /// <summary>
    /// From a plant to where its worker stands: the wheel of beds is within reach from its rim, everything else from one side.
    /// </summary>
    public static Vector2 Aside(Entity? target)
    {
        if (target is not (Producer or BigFruit) || FruitFlight.PlaceOf(target) is not { } plant) return default;
        var fromHub = plant.WorldPosition - FarmPlan.Hub;
        float far = fromHub.Length();
        return fromHub / far * (WorkerWays.InWheel(plant.WorldPosition) ? WorkerWays.Rim - far : far < DiceField ? Beside : -Beside);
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
