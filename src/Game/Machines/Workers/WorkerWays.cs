namespace Varnholt;

/// <summary>
/// The ways of workers over the farm. People stand up from where they walk, so the shortest way would lead them before rails, wagons, signs and
/// fruits. Each step costs the more the more of these it hides, and everybody takes the cheapest way there is: mostly along the railway, on the side where the train is not.
/// </summary>
sealed class WorkerWays
{
    /// <summary>The map reaches from the lane of the carts to the last arch of beds over the wheel, and as far to the sides as people are seen on a phone.</summary>
    static readonly Area ground = new(-15.25f, -6.4f, 15.25f, 28);
    const float Cell = .5f, Across = Cell * 1.4142f;
    static readonly int wide = (int)(ground.Width / Cell) + 1, high = (int)(ground.Height / Cell) + 1;

    static readonly Vector2 hub = FarmPlan.Hub;
    /// <summary>From the hub to the edges of the railway.</summary>
    const float RailsInner = 8.1f, RailsOuter = 9.7f;
    /// <summary>The spring behind the tower.</summary>
    static readonly Area water = new(-1.7f, 19.6f, 1.7f, 21.7f);
    /// <summary>
    /// As they are drawn from afar: the halt of the train, the cart with its coins, the cutting wheel, the seed monster with its wish, the cart that waits, the tower and its
    /// spring, the silos behind the sheds.
    /// </summary>
    static readonly Area[] signs =
    [
        new(-8.7f, -5.7f, -5.6f, -3.3f), new(-1.4f, -7, 6.8f, -4.6f), new(-1.1f, -1.7f, 1.1f, .5f),
        new(6.7f, -4.8f, 11.3f, -2), new(8, -7, 10.6f, -5), new(-1.3f, 14.3f, 1.3f, 20.5f), water, new(-13.9f, -3.6f, -12, -1.1f), new(12, -3.6f, 13.9f, -1.1f),
    ];
    /// <summary>From the hub to the fence round the grown farm, beside which one walks, not on it. With the field of the dice it stands a little further out.</summary>
    const float Fence = 14.2f, FenceRoom = 1;
    /// <summary>The hedge below the beds outside: the ends of its right half. Its left half is the same.</summary>
    static readonly Vector2 hedgeStart = new(9.2f, -3.1f), hedgeEnd = new(12.5f, -1.7f);
    const float Hedge = .5f;
    /// <summary>The field of the dice lies over the wheel, as high as wide: once something grows there the hedge goes round it too.</summary>
    static readonly Area diceField = new(-12.5f, 15, 12.5f, 27);
    /// <summary>How wide and high people are from afar, and crops, cars of the train and a bare bed about their middle.</summary>
    static readonly Vector2 person = new(1.4f, 2.3f), crop = new(2.4f, 2.4f), car = new(2.2f, 2), bed = new(2.2f, 1.8f);
    /// <summary>Nobody treads on what grows, so near to its middle.</summary>
    const float Soil = 1.2f;

    /// <summary>What it costs to go a unit further, over the unit itself, when all of a person lies over such a thing.</summary>
    const float OverRails = .3f, OverCrops = 24, OverTrain = 10, OverNext = 60, OverSign = 12, OnSoil = 30, OnHedge = 8, OnFence = 1, OnTrack = .3f, InWall = 60;
    /// <summary>Beyond the hedge they would seem to have left the farm, and on a phone the edge of the picture cuts them.</summary>
    const float Outside = 12, OnDiceField = 2.5f;
    /// <summary>The wheel of beds is to be calm: who has no work in it goes round it.</summary>
    const float InWheel = 1;
    /// <summary>Ways keep so much further from walls than he has to: he does not walk them to a hair.</summary>
    const float Clear = .15f;

    readonly Physics things;
    /// <summary>What always lies and stands there. Reckoned when the first one walks: before the farm is shown there are no walls.</summary>
    float[] Ground => field ??= [.. Enumerable.Range(0, wide * high).Select(cell => CostAt(PlaceOf(cell)))];
    float[]? costs;
    /// <summary>With what grows and drives there just now.</summary>
    float[] Costs => costs ??= Reckon();
    Vector2[] plants = [], crops = [], cars = [];
    Vector2? next;
    /// <summary>To a place from anywhere.</summary>
    readonly Dictionary<int, Ways> ways = [];
    Queue<int> outdated = [];

    public WorkerWays(Physics things) => this.things = things;

    /// <summary>Other ways are the best ones as soon as something new grows there or the train has driven on.</summary>
    /// <param name="plants">Where nobody treads. Little sprinklers beside the field are such places, too.</param>
    /// <param name="crops">What is not to be hidden.</param>
    /// <param name="next">The bed to buy next. It is the one place that the player is to see, and whoever stands on bare earth is seen there first.</param>
    public void Look(Vector2[] plants, Vector2[] crops, Vector2[] cars, Vector2? next = null)
    {
        if (next == this.next && plants.AsSpan().SequenceEqual(this.plants) && crops.AsSpan().SequenceEqual(this.crops) && cars.AsSpan().SequenceEqual(this.cars)) return;
        (this.plants, this.crops, this.cars, this.next, costs) = (plants, crops, cars, next, null);
        outdated = new(ways.Keys);
    }

    /// <summary>To be called in each frame: one way at a time is sought anew, for all at once would be a long frame.</summary>
    public void Forget()
    {
        if (outdated.TryDequeue(out int goal)) ways.Remove(goal);
    }

    float[] Reckon()
    {
        float[] sum = [.. Ground];
        foreach (var plant in plants)
            foreach (int cell in Cells(Area.Around(plant, new(2 * Soil))))
                if (Vector2.Distance(plant, PlaceOf(cell)) < Soil) sum[cell] += OnSoil;
        foreach (var plant in crops) Hide(CropAt(plant), OverCrops, plant.Y - WorkerPlaces.OnSoil);
        foreach (var place in cars) Hide(Area.Around(place, car), OverTrain, float.MaxValue);
        if (next is { } bare) Hide(Area.Around(bare, bed), OverNext, float.MaxValue);
        if (crops.Any(WorkerPlaces.IsOnDiceField))
            foreach (int cell in Cells(diceField))
                if (IsOutside(PlaceOf(cell))) sum[cell] -= Outside - OnDiceField;
        return sum;

        void Hide(Area thing, float cost, float foot)
        {
            foreach (int cell in Cells(new(thing.Left - person.X / 2, thing.Bottom - person.Y, thing.Right + person.X / 2, thing.Top)))
                if (PlaceOf(cell) is var feet && feet.Y < foot) sum[cell] += cost * Part(BodyAt(feet), thing);
        }
    }

    /// <summary>Who stands there hides something that grows.</summary>
    public bool HidesCrop(Vector2 feet)
    {
        var body = BodyAt(feet);
        foreach (var plant in crops) if (feet.Y < plant.Y && Part(body, CropAt(plant)) > Noticed) return true;
        return false;
    }

    /// <summary>So much of a person over something is noticed.</summary>
    const float Noticed = .15f;

    static Area CropAt(Vector2 plant) => Area.Around(plant + new Vector2(0, crop.Y / 4), crop);

    static IEnumerable<int> Cells(Area area)
    {
        for (int row = Row(area.Bottom); row <= Row(area.Top); row++)
            for (int column = Column(area.Left); column <= Column(area.Right); column++) yield return row * wide + column;
    }

    static bool IsOutside(Vector2 feet) => feet.Y > hedgeStart.Y && Vector2.Distance(feet, hub) > Fence;

    static Area BodyAt(Vector2 feet) => new(feet.X - person.X / 2, feet.Y, feet.X + person.X / 2, feet.Y + person.Y);

    float CostAt(Vector2 feet)
    {
        var body = BodyAt(feet);
        float sum = 1 + OverRails * OnRails(body);
        float far = Vector2.Distance(feet, hub);
        if (far < RailsOuter) sum += far < RailsInner ? InWheel : OnTrack;
        if (MathF.Abs(far - Fence) < FenceRoom) sum += OnFence;
        if (IsOutside(feet)) sum += Outside;
        if (Simple2DAvoidanceMover.IsBlocked(things, feet, Clear) || water.Contains(feet)) sum += InWall;
        var (along, from) = (hedgeEnd - hedgeStart, new Vector2(MathF.Abs(feet.X), feet.Y) - hedgeStart);
        if (Vector2.Distance(from, along * Math.Clamp(Vector2.Dot(from, along) / along.LengthSquared(), 0, 1)) < Hedge) sum += OnHedge;
        return sum + OverSign * OverSigns(body);
    }

    /// <summary>How much of him lies over signs and machines.</summary>
    public static float OverSigns(in Area body)
    {
        float sum = 0;
        foreach (var sign in signs) sum += Part(body, sign);
        return sum;
    }

    static float Part(in Area body, in Area thing)
    {
        var both = body.Cut(thing);
        return both.IsEmpty ? 0 : both.Width * both.Height / (person.X * person.Y);
    }

    /// <summary>How much of him lies over the railway.</summary>
    public static float OnRails(in Area body)
    {
        const int Points = 6;
        int on = 0;
        for (int i = 0; i < Points * Points; i++)
            if (Vector2.Distance(hub, body.At(new Vector2(i % Points + .5f, i / Points + .5f) / Points)) is > RailsInner and < RailsOuter) on++;
        return on / (float)(Points * Points);
    }

    // ---------- the map

    static int Column(float x) => Math.Clamp((int)MathF.Round((x - ground.Left) / Cell), 0, wide - 1);
    static int Row(float y) => Math.Clamp((int)MathF.Round((y - ground.Bottom) / Cell), 0, high - 1);
    static int CellOf(Vector2 place) => Row(place.Y) * wide + Column(place.X);
    static Vector2 PlaceOf(int cell) => new(ground.Left + cell % wide * Cell, ground.Bottom + cell / wide * Cell);

    Ways To(int goal, int from)
    {
        if (!ways.TryGetValue(goal, out var known)) ways[goal] = known = new(goal, Costs);
        known.Reach(from);
        return known;
    }

    /// <summary>To one place. They are sought from there outwards, and no further than somebody stands.</summary>
    sealed class Ways
    {
        /// <summary>What the way costs from each cell, and the next step on it.</summary>
        public readonly float[] Cost;
        public readonly int[] Next;
        readonly float[] costs;
        readonly PriorityQueue<int, float> open = new();
        /// <summary>All ways that cost no more are known.</summary>
        float reached = -1;

        public Ways(int goal, float[] costs)
        {
            (this.costs, Cost, Next) = (costs, new float[costs.Length], new int[costs.Length]);
            Array.Fill(Cost, float.MaxValue);
            Cost[goal] = 0;
            open.Enqueue(goal, 0);
        }

        public void Reach(int from)
        {
            while (Cost[from] > reached && open.TryDequeue(out int at, out reached))
            {
                if (reached > Cost[at]) continue;
                int column = at % wide, row = at / wide;      // many times a second: without garbage
                for (int y = Math.Max(0, row - 1); y <= Math.Min(high - 1, row + 1); y++)
                    for (int x = Math.Max(0, column - 1); x <= Math.Min(wide - 1, column + 1); x++)
                    {
                        int cell = y * wide + x;
                        float there = reached + (x != column && y != row ? Across : Cell) * (costs[at] + costs[cell]) / 2;
                        if (there >= Cost[cell]) continue;
                        (Cost[cell], Next[cell]) = (there, at);
                        open.Enqueue(cell, there);
                    }
            }
        }
    }

    // ---------- walking

    /// <summary>
    /// The lane of the carts, and where one crosses it: left of the cart, whose coin lies on the other side, and between shed and halt for
    /// those of the power yard. Anywhere else the way leads over signs and roofs.
    /// </summary>
    const float Lane = -6.45f, Yard = -8.6f;
    /// <summary>Who comes and who goes cross on their own side. There is just room for both between the shed's wall and the halt.</summary>
    static readonly (float Up, float Down) atCart = (-2.85f, -1.85f), atYard = (-10, -9.3f);
    /// <summary>So near to it is on one's side.</summary>
    const float OnSide = .3f;

    /// <summary>Where a way leads first: round the wheel of beds, and over the lane where one crosses it.</summary>
    public Vector2 First(Vector2 from, Vector2 to)
    {
        if (from.Y >= Lane && to.Y >= Lane) return Round(from, to);
        if (from.Y < Lane && to.Y < Lane) return to;
        var (plaza, up) = from.Y < to.Y ? (from, 1) : (to, -1);
        var sides = plaza.X < Yard ? atYard : atCart;
        float gate = up > 0 ? sides.Up : sides.Down;
        if (up > 0) return new(gate, MathF.Abs(from.X - gate) > OnSide ? Lane - 1 : Lane + 1);
        var before = new Vector2(gate, Lane + OnSide);
        return MathF.Abs(from.X - gate) > OnSide || from.Y > before.Y + OnSide ? Round(from, before) : new(gate, Lane - 1);
    }

    /// <summary>So many steps ahead he looks for the next place that he can walk to straight.</summary>
    const int Sight = 12;
    /// <summary>Who meet keep so far to their right of the way.</summary>
    const float Side = .5f;
    /// <summary>Where he has to turn sooner than this there is no room for it.</summary>
    const float Bend = 1;
    /// <summary>So much dearer than the way itself the one beside it may be.</summary>
    const float Detour = 1.4f;

    Vector2 Round(Vector2 from, Vector2 to)
    {
        int goal = CellOf(to), at = CellOf(from), start = at;
        var ways = To(goal, start);
        var first = to;
        for (int steps = 0; steps < Sight && at != goal; steps++)
        {
            int ahead = ways.Next[at];
            var place = ahead == goal ? to : PlaceOf(ahead);
            if (steps > 0 && Straight(from, place) > ways.Cost[start] - ways.Cost[ahead] + Cell / 2) break;
            (at, first) = (ahead, place);
        }
        if (first == to || Vector2.Distance(from, first) < Bend) return first;
        var on = Vector2.Normalize(first - from);
        var beside = first + Side * new Vector2(on.Y, -on.X);
        return !ground.Contains(beside) || Straight(from, beside) > Straight(from, first) * Detour ? first : beside;
    }

    /// <summary>What the straight way costs.</summary>
    float Straight(Vector2 from, Vector2 to)
    {
        float far = Vector2.Distance(from, to);
        int pieces = (int)(far / Cell) + 1;
        float sum = 0;
        for (int i = 0; i < pieces; i++) sum += Costs[CellOf(Vector2.Lerp(from, to, (i + .5f) / pieces))];
        return sum * far / pieces;
    }
}
