namespace Varnholt.Engine;

/// <summary>Its rectangle covers part of the farm for good. Signs that come under it fade away: half a price is a wrong one.</summary>
public sealed class Foreground : Component
{
    protected internal override void OnEnable() => Stage.Covered.Parts.Add(this);
    protected internal override void OnDisable() => Stage.Covered.Parts.Remove(this);
}

/// <summary>Where the farm lies under the interface: looked up by all signs in each frame, worked out once.</summary>
public sealed class Covered(Stage stage)
{
    Area[] areas = new Area[32];
    long frame = -1;

    internal List<Foreground> Parts { get; } = [];

    /// <param name="sign">In units of the farm.</param>
    public bool Touches(in Area sign) => Under(sign) != null;

    Area? Under(in Area sign)
    {
        if (frame != stage.Frame) Measure();
        for (int i = 0; i < Parts.Count; i++) if (!areas[i].IsEmpty && areas[i].Overlaps(sign)) return areas[i];      // a button without a place is squeezed to nothing
        return null;
    }

    /// <summary>How far a sign has to move to lie free, sideways if that is enough; null if it is further than it may.</summary>
    public Vector2? WayOut(in Area sign, float most)
    {
        var inwards = stage.View.Position - sign.Centre;
        foreach (var axis in (ReadOnlySpan<Vector2>)[new(inwards.X < 0 ? -1 : 1, 0), new(0, inwards.Y < 0 ? -1 : 1)])
        {
            float way = 0;
            while (way <= most && Under(Area.Around(sign.Centre + axis * way, sign.Size)) is { } above)
                way = Vector2.Dot(above.Centre - sign.Centre, axis) + (axis.X != 0 ? above.Width + sign.Width : above.Height + sign.Height) / 2 + Gap;
            if (way <= most) return axis * way;
        }
        return null;
    }

    /// <summary>Units of the farm between a sign and what it has given way to.</summary>
    const float Gap = .05f;

    void Measure()
    {
        frame = stage.Frame;
        if (areas.Length < Parts.Count) areas = new Area[Parts.Count * 2];
        var toFarm = stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow;
        for (int i = 0; i < Parts.Count; i++) areas[i] = Parts[i].Node.Box!.Local.Through(toFarm * Parts[i].Node.World);
    }
}
