namespace Varnholt;

/// <summary>
/// The sheds at both ends of the lane, where carts turn round unseen. The young farm has them close by; as it grows they
/// move away.
/// </summary>
sealed class Sheds : Component
{
    /// <summary>With a number of rings of beds: how far to the right each stands, and how large it is.</summary>
    /// <param name="Takings">Where the coin hangs, seen from the cart: over it where there is no room between cart and shed.</param>
    readonly record struct Place(Vector2 West, Vector2 East, Vector2 Takings);

    const float MovesFor = 1;
    static readonly string[] names = ["WestShed", "EastShed"];

    readonly List<Place> places = [];
    Place goal;
    public Vector2 Takings => goal.Takings;

    protected override void OnAdded()
    {
        foreach (var row in FarmPlan.Rows(Stage.Assets, "rings"))
            places.Add(new(FarmPlan.Point(row, 2), FarmPlan.Point(row, 4), FarmPlan.Point(row, 6)));
        Put(goal = places[0]);
    }

    /// <summary>They go where they belong with so many rings of beds: at once, unless somebody sees it.</summary>
    public void Stand(int rings)
    {
        var (from, to) = (goal, places[Math.Min(rings, places.Count) - 1]);
        if (from == to) return;
        goal = to;
        Stage.Tweens.Start(Node, Node.Shown ? MovesFor : 0,
            t => Put(to with { West = Vector2.Lerp(from.West, to.West, t), East = Vector2.Lerp(from.East, to.East, t) }), Ease.InOutQuad);
    }

    void Put(in Place place)
    {
        Put(names[0], "point/LeftPoint", place.West);
        Put(names[1], "point/RightPoint", place.East);
    }

    /// <param name="end">Where carts come from or leave to.</param>
    void Put(string shed, string end, Vector2 place)
    {
        var building = Node.Child(shed);
        building.Scale = new(MathF.CopySign(place.Y, building.Scale.X), place.Y);
        foreach (var thing in (Node[])[building, Node.Child(end)]) thing.Position = new(place.X, thing.Position.Y);
    }
}
