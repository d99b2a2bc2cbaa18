namespace Varnholt.Engine;

/// <summary>Where the farm lies under the interface: looked up by all signs in each frame, worked out once.</summary>
public sealed class Covered(Stage stage)
{
    readonly List<Area> taken = [];
    long frame = -1;

    internal List<Foreground> Parts { get; } = [];

    /// <param name="place">In units of the farm.</param>
    public bool Touches(in Area place)
    {
        if (frame != stage.Frame) Measure();
        foreach (var area in taken) if (area.Overlaps(place)) return true;
        return false;
    }

    void Measure()
    {
        frame = stage.Frame;
        taken.Clear();
        var toFarm = stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow;
        foreach (var part in Parts)
            if (IsSeen(part.Node) && part.Node.Box!.Local.Through(toFarm * part.Node.World) is { IsEmpty: false } area) taken.Add(area);
    }

    /// <summary>It is not cut off by the end of its column.</summary>
    static bool IsSeen(Node part) =>
        part.GetAbove<Clip>() is not { Running: true, Node: var column }
        || column.Box!.Local.Contains(column.World.Inverse().Map(part.World.Map(part.Box!.Local.Centre)));
}
