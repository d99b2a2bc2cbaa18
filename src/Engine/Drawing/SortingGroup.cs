namespace Varnholt.Engine;

/// <summary>
/// All sprites of its node and below it lie in the farm as one: among themselves they are sorted by their own layers and
/// orders.
/// </summary>
public sealed class SortingGroup : Component, ISorted
{
    readonly Depth depth;

    public SortingGroup()
    {
        depth = new Depth(this, SortLayers.AtObjects);
        Members = new DepthList(depth);
    }

    internal DepthList Members { get; }

    public string SortLayer { get => SortLayers.Name(depth.Layer); set => depth.Layer = SortLayers.Place(value); }
    public int Order { get => depth.Order; set => depth.Order = value; }

    Depth ISorted.Depth => depth;

    void ISorted.Draw(DrawList list, in Affine toWindow)
    {
        Members.Sort();
        for (int i = 0; i < Members.Count; i++) Painter.Draw(Members[i], list, toWindow);
    }

    void ISorted.Cast(DrawList shadows, in Affine toWindow)
    {
        Members.Sort();
        for (int i = 0; i < Members.Count; i++) Painter.Cast(Members[i], shadows, toWindow);
    }

    protected internal override void OnEnable() => Stage.Painter.Resettle(Node);
    protected internal override void OnDisable() => Stage.Painter.Resettle(Node);
}
