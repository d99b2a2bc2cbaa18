namespace Varnholt;

/// <summary>
/// The low hedge that fences the field, and the lawn and flowers within it. It stands close round the rings of beds that
/// are open, and widens with a new one.
/// </summary>
sealed class Fence : Component
{
    /// <summary>How wide it stands with one ring, with two and so on, as a part of its full width.</summary>
    readonly List<float> widths = [];
    /// <summary>The fence itself, and what else widens with it.</summary>
    readonly List<Node> parts = [];
    /// <summary>All in these that is sorted by its foot.</summary>
    readonly List<SpriteView> standing = [];
    float width = 1;

    public static void Build(AssetStore assets, Node hedge, Node within)
    {
        var fence = new Fence { parts = { hedge, within } };
        foreach (var row in FarmPlan.Rows(assets, "rings")) fence.widths.Add(row.Number(1));
        foreach (var row in FarmPlan.Rows(assets, "fence"))
        {
            var piece = new Node(row[2], hedge) { Position = FarmPlan.Point(row, 0) };
            piece.Add(new SpriteView { Sprite = assets.Sprite(row[2], row.Where), FlipX = row.Count > 3, SortLayer = SortLayers.Plants,
                Casts = false });
        }
        foreach (var part in fence.parts) fence.Find(part);
        hedge.Add(fence);
    }

    void Find(Node group)
    {
        foreach (var thing in group.Children)
            if (thing.Get<SpriteView>() is not { } view) Find(thing);
            else if (view.SortLayer == SortLayers.Plants) standing.Add(view);
    }

    /// <param name="seconds">The time that it takes to get there.</param>
    public void Enclose(int rings, float seconds = 0)
    {
        var (from, to) = (width, widths[Math.Min(rings, widths.Count) - 1]);
        if (seconds == 0) Stand(to);
        else Stage.Tweens.Start(Node, seconds, t => Stand(MathHelper.Lerp(from, to, t)), Ease.OutBack);
    }

    void Stand(float wide)
    {
        width = wide;
        foreach (var part in parts) (part.Position, part.Scale) = (FarmPlan.Hub * (1 - wide), new(wide));
        foreach (var view in standing) view.Order = DepthOrder.Of(view.Node.WorldPosition.Y);
    }
}
