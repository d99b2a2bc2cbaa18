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
    public bool Touches(in Area sign)
    {
        if (frame != stage.Frame) Measure();
        for (int i = 0; i < Parts.Count; i++) if (!areas[i].IsEmpty && areas[i].Overlaps(sign)) return true;      // a button without a place is squeezed to nothing
        return false;
    }

    void Measure()
    {
        frame = stage.Frame;
        if (areas.Length < Parts.Count) areas = new Area[Parts.Count * 2];
        var toFarm = stage.View.FarmToWindow.Inverse() * stage.View.CanvasToWindow;
        for (int i = 0; i < Parts.Count; i++) areas[i] = Parts[i].Node.Box!.Local.Through(toFarm * Parts[i].Node.World);
    }
}
