namespace Varnholt;

/// <summary>The tail of a price. Wherever the sign hangs, it comes out of the tag, or out of the gain below that, towards the bed that it is for.</summary>
sealed class PriceTail : Component, ILateUpdate
{
    /// <summary>Half the length of the middle lines of tag and gain, and how far one lies below the other.</summary>
    const float Half = 60, GainBelow = 52;

    /// <summary>From its root to its tip, and how many times that it may be drawn out to reach its bed.</summary>
    const float Long = 59, Longest = 2.6f;

    public required Vector2 Bed { get; init; }
    /// <summary>Half of the bed's height.</summary>
    public required float Edge { get; init; }
    public required Node Gain { get; init; }

    public void LateUpdate(float seconds)
    {
        var (tail, sign) = (Node.Box!, Node.Parent!);
        var way = sign.World.Inverse().Map(Bed) - sign.Box!.Local.Centre;
        tail.Offset = new(Math.Clamp(way.X, -Half, Half), way.Y < 0 && Gain.Active ? -GainBelow : 0);
        way -= tail.Offset;
        Node.Scale = new(1, Math.Clamp((way.Length() - Edge / sign.World.Scale.Y) / Long, 1, Longest));
        Node.Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + 90;
    }
}
