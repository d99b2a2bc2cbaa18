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
    /// <summary>From the hub to the track, where no crop grows; and how far an amount begins below what it is to cover.</summary>
    const float Clearing = 8.9f, Rise = 1;

    internal static Node? PlaceOf(Entity? thing) => thing?.Components.Values.OfType<IFruitPlace>().FirstOrDefault()?.FruitPlace;

    [Event] public static Task FruitFlyEventShow(EntityScene scene, FruitFlyEvent a) => FarmEffects.FlyFruit(scene, PlaceOf(a.from), PlaceOf(a.to), a.count, a.sprite, a.from is BigFruit ? GiantSize : 1);

    [Event]
    public static void FarmIncomeEventShow(EntityScene scene, FarmIncomeEvent a)
    {
        if (PlaceOf(a.from) is not { } place) return;
        bool afar = Calm.IsWanted(place.Stage.View);
        var at = afar ? BesideCrops(scene, place.WorldPosition) : place.WorldPosition + new Vector2(0, OverPlant * place.Parent!.World.Scale.Y);
        FarmAmounts.Show(scene, a.money, at, afar ? AmountOf.Sweep : AmountOf.Place).Forget();
    }

    internal static Vector2 Hub(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()!.templateTransform.WorldPosition;

    /// <summary>So far an amount keeps from wagons and from the cart; and by so many degrees it goes aside until it does.</summary>
    const float Apart = 3, Step = 15;

    /// <summary>On the way outwards from the hub, or back to it from the wreath of beds outside, or as close to that as no wagon is.</summary>
    static Vector2 BesideCrops(EntityScene scene, Vector2 bed)
    {
        var hub = Hub(scene);
        var way = Vector2.Normalize(bed - hub) * Clearing;
        List<Vector2> taken = [.. TrainComponentViewSystem.Places(scene)];
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<CashierCounterComponent>().GetComponent<CashierCounterComponentView>() is { } carts) taken.Add(carts.finalPoint.WorldPosition);
        for (float aside = 0; aside < 180; aside += Step)
            foreach (float turn in (float[])[aside, -aside])
            {
                var at = hub + Affine.Of(default, turn, Vector2.One).Map(way);
                if (taken.All(thing => Vector2.Distance(thing, at) > Apart)) return at - new Vector2(0, Rise);
            }
        return hub + way - new Vector2(0, Rise);
    }
}
