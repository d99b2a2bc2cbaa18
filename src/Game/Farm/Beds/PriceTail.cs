namespace Varnholt;

/// <summary>The tail of a price. Wherever the sign hangs, it comes out of the tag, or out of the gain below that, towards the bed or the post that it is for.</summary>
sealed class PriceTail : Component, ILateUpdate
{
    /// <summary>Half the length of the middle lines of tag and gain, and how far one lies below the other.</summary>
    const float Half = 60, GainBelow = 52;
    /// <summary>Of a short sign so much at each end is round, and holds no tail.</summary>
    const float Round = 32;

    /// <summary>From its root to its tip, unless it is drawn out to reach its bed.</summary>
    const float Long = 59;

    /// <summary>Of what grows on the bed, in units of the farm above its root.</summary>
    const float Head = 1.6f;

    public Vector2 Bed { get; set; }
    /// <summary>Half of the bed's height.</summary>
    public required float Edge { get; init; }
    /// <summary>What may grow on the bed: seen from above it points to its head and not into its face.</summary>
    public Node[] Growth { get; init; } = [];
    public Node? Gain { get; init; }

    public void LateUpdate(float seconds)
    {
        var (tail, sign) = (Node.Box!, Node.Parent!);
        var (goal, edge) = (Bed, Edge);
        foreach (var plant in Growth)
            if (plant.Shown && sign.WorldPosition.Y > Bed.Y) (goal.Y, edge) = (Bed.Y + Head * plant.World.Scale.Y, 0);
        var way = sign.World.Inverse().Map(goal) - sign.Box!.Local.Centre;
        float half = MathF.Min(Half, sign.Box.Extent.X / 2 - Round);
        tail.Offset = new(Math.Clamp(way.X, -half, half), way.Y < 0 && Gain?.Get<Legible>() is { IsSeen: true } ? -GainBelow : 0);
        way -= tail.Offset;
        float drawn = MathF.Max(1, (way.Length() - edge / sign.World.Scale.Y) / Long);
        Node.Scale = new(1 / drawn, drawn);      // a long one is no white spike
        Node.Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + 90;
    }
}
