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

    static readonly Vector2 hub = FarmPlan.Hub;
    /// <summary>People stand up from it: seen from here they keep off the rails above the wheel and below it.</summary>
    static readonly Vector2 middle = hub - new Vector2(0, .4f);
    const float OutsideRails = 9.75f;
    /// <summary>A car is as deep as its middle, and reaches nearer. Who walks before the train, below the last bed, is not hidden by it.</summary>
    const int OverTrain = 51;
    const float LastBed = -1;
    /// <summary>Who stands on the soil, so near before a plant, is drawn behind it, or he would hide its fruit.</summary>
    public const float OnSoil = .9f;
    const float Fence = 13.2f;

    public static int Depth(Vector2 at)
    {
        int depth = DepthOrder.Of(Vector2.Distance(at, hub) < Fence ? at.Y + OnSoil : at.Y);
        return at.Y < LastBed && Vector2.Distance(at, hub) > Rails ? Math.Max(depth, OverTrain) : depth;
    }

    /// <summary>The way from one row of beds to the next, in parts of the way to the hub. Further in than this there is no room, but what grows there is within reach.</summary>
    const float BetweenRows = .31f, Innermost = 4;
    const float Rails = 9;

    /// <summary>From a plant to where its worker stands: in the gap between two rows, and rather behind it than before it.</summary>
    public static Vector2 Aside(Entity? target)
    {
        if (target is not (Producer or BigFruit) || FruitFlight.PlaceOf(target) is not { } plant) return default;
        var fromHub = plant.WorldPosition - hub;
        float far = fromHub.Length(), reach = MathF.Max(far, Innermost);
        if (far > Rails) return Beside(target, plant.WorldPosition);
        var outwards = fromHub / far;
        var way = new Vector2(-outwards.Y, outwards.X) * BetweenRows * reach;
        return (way.Y < 0 ? -way : way) + outwards * (reach - far);
    }

    const int Sides = 24;
    const float Step = 2.2f;
    /// <summary>As large as they are drawn from afar, and a little room round a worker.</summary>
    static readonly Vector2 worker = new(1.25f, 2.6f), crop = new(2.1f, 2.4f);
    /// <summary>How much of a crop a step towards the hub, from where he comes, is worth; and how much all of him over the railway, where the train would pass behind him.</summary>
    const float Nearer = .01f, OverRails = .2f;
    /// <summary>Where the train would run over his feet is no place to stand, and in the hedge he would seem to have left the farm.</summary>
    const float NoPlace = 100, InsideHedge = 13.8f;
    /// <summary>The beds of the dice lie further than this from the hub, within a hedge of their own.</summary>
    const float DiceField = 15;
    public static bool IsOnDiceField(Vector2 plant) => Vector2.Distance(plant, hub) > DiceField;

    /// <summary>Outside the railway the beds lie as there was room: there he stands where he hides least of what grows.</summary>
    static Vector2 Beside(Entity target, Vector2 plant)
    {
        Span<float> hidden = stackalloc float[Sides];
        foreach (var bed in WorldHelper.GetCurrentWorld(target.DomainScene()).GetComponent<ProductionLineComponent>().producerDic.Values)
        {
            if (!bed.IsInLap()) continue;
            var giant = bed.GetProductionLine.GetComponent<BigFruit>();
            Hide(FruitFlight.PlaceOf(giant.IsUnlock() ? giant : bed)!.WorldPosition, hidden, plant);
        }
        int best = 0;
        for (int i = 0; i < Sides; i++)
        {
            var stand = plant + Side(i);
            float far = Vector2.Distance(stand, middle);
            hidden[i] += Nearer * far + OverRails * WorkerWays.OnRails(Body(stand)) + WorkerWays.OverSigns(Body(stand));
            if (far < OutsideRails || !IsOnDiceField(plant) && Vector2.Distance(stand, hub) > InsideHedge) hidden[i] += NoPlace;
            if (hidden[i] < hidden[best]) best = i;
        }
        return Side(best);

        static Vector2 Side(int i) => Step * new Vector2(MathF.Cos(i * MathF.Tau / Sides), MathF.Sin(i * MathF.Tau / Sides));

        static Area Body(Vector2 stand) => Area.Around(stand + new Vector2(0, worker.Y / 2), worker);

        static void Hide(Vector2 other, Span<float> hidden, Vector2 plant)
        {
            var leaves = Area.Around(other + new Vector2(0, crop.Y * .3f), crop);
            for (int i = 0; i < Sides; i++)
            {
                var both = leaves.Cut(Body(plant + Side(i)));
                if (!both.IsEmpty) hidden[i] += both.Width * both.Height;
            }
        }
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
