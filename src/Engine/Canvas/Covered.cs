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
            if (part.Node.Box!.Local.Through(toFarm * part.Node.World) is { IsEmpty: false } area) taken.Add(area);
    }
}
