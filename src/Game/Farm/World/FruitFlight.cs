namespace Varnholt;

/// <summary>Picked fruits leave a plant for whoever takes them. Who shows the flight lets them arrive, so publishers wait.</summary>
struct FruitFlyEvent { public Entity from; public Entity? to; public int count; public string sprite; }

/// <summary>Something on the farm has just earned money.</summary>
struct FarmIncomeEvent { public Entity from; public double money; }

/// <summary>A view of something on the farm that fruits fly from or to.</summary>
interface IFruitPlace { Node FruitPlace { get; } }

static class FruitFlight
{
    /// <summary>Of a giant crop beside usual fruits.</summary>
    const float GiantSize = 2.6f;
    /// <summary>How far an amount begins above a bed of full size: above the plant, and the harvester in the player's hand.</summary>
    const float OverPlant = 1.55f;
    /// <summary>On the road, beside the place where the cart sells; from afar a sum is wider, and what it takes near by.</summary>
    static readonly Vector2 besideCart = new(-3.5f, -.7f), afar = new(-4f, -.7f), room = new(2, 1);

    internal static Node? PlaceOf(Entity? thing) => thing?.Components.Values.OfType<IFruitPlace>().FirstOrDefault()?.FruitPlace;

    [Event] public static Task FruitFlyEventShow(EntityScene scene, FruitFlyEvent a) => FarmEffects.FlyFruit(scene, PlaceOf(a.from), PlaceOf(a.to), a.count, a.sprite, a.from is BigFruit ? GiantSize : 1);

    [Event]
    public static void FarmIncomeEventShow(EntityScene scene, FarmIncomeEvent a)
    {
        if (PlaceOf(a.from) is not { } place) return;
        if (SumPlace(scene, place.Stage.View) is { } sum) FarmAmounts.Show(scene, a.money, sum, AmountOf.Sweep).Forget();
        else FarmAmounts.Show(scene, a.money, place.WorldPosition + new Vector2(0, OverPlant * place.Parent!.World.Scale.Y)).Forget();
    }

    /// <summary>
    /// What the arms pick is told in one place, where it covers neither crops nor people. Only what the player picks himself rises from the
    /// plants, if they are large enough, or whatever is picked where that place is out of sight.
    /// </summary>
    static Vector2? SumPlace(EntityScene scene, View view)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<CashierCounterComponent>().GetComponent<CashierCounterComponentView>() is not { } carts) return null;
        var cart = carts.finalPoint.WorldPosition;
        if (Calm.IsWanted(view)) return cart + afar;
        var (sight, taken) = (view.FarmInSight, Area.Around(cart + besideCart, room));
        return sight.Cut(taken) == taken && !FarmEffects.IsByHand(scene) ? cart + besideCart : null;
    }

    internal static Vector2 Hub(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()!.templateTransform.WorldPosition;
}
