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

    internal static Node? PlaceOf(Entity? thing) => thing?.Components.Values.OfType<IFruitPlace>().FirstOrDefault()?.FruitPlace;

    [Event]
    public static Task FruitFlyEventShow(EntityScene scene, FruitFlyEvent a) =>
        FarmEffects.FlyFruit(scene, PlaceOf(a.from), PlaceOf(a.to), a.count, a.sprite, a.from is BigFruit ? GiantSize : 1);

    [Event(1)]
    public static void FarmIncomeEventShow(EntityScene scene, FarmIncomeEvent a)
    {
        if (PlaceOf(a.from) is { } place && !Calm.IsWanted(place.Stage.View))      // from afar the cart alone counts
            FarmAmounts.Show(scene, a.money, place.WorldPosition + new Vector2(0, OverPlant * place.Parent!.World.Scale.Y)).Forget();
    }
}
