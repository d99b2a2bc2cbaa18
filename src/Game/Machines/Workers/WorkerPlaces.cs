namespace Varnholt;

/// <summary>Where on the farm workers find what their jobs name, and what they carry.</summary>
static class WorkerPlaces
{
    public static Node? Of(Entity? target) => target switch
    {
        CashierCounterComponent carts => carts.GetComponent<CashierCounterComponentView>()?.carrierTransform,
        RotaryStickComponent hub => hub.GetComponent<RotaryStickComponentView>()?.getWaterPoint,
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
