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

    /// <summary>As many fruits as there is room for.</summary>
    public static void ShowLoad(Node arms, Carrier carrier)
    {
        arms.Active = carrier.itemCount > 0;
        if (carrier.itemCount == 0) return;
        var fruit = arms.Stage.Assets.Sprite(carrier.load.Sprite, carrier);
        for (int i = 0; i < arms.Children.Count; i++) arms.Children[i].Get<SpriteView>()!.Sprite = i < carrier.itemCount ? fruit : null;
    }
}
