namespace Varnholt.Engine;

/// <summary>
/// Makes its node the root of things drawn in tree order. On the screen it fills the window and lies over the farm;
/// in the farm it is seen by the camera, at <see cref="FarmScale"/> units of the farm for each unit of the canvas.
/// </summary>
public sealed class Canvas : Component, ISorted
{
    /// <summary>All canvases in the farm have this scale, so that what moves from one to another keeps its size.</summary>
    public const float FarmScale = .01f;

    readonly Depth depth;

    public Canvas() => depth = new Depth(this, SortLayers.AtCanvas);

    public bool OnScreen { get; init; }
    /// <summary>Larger lies further in front, among canvases of the same kind.</summary>
    public int Order { get => depth.Order; set => depth.Order = value; }
    /// <summary>A canvas in the farm may also lie among its things.</summary>
    public string SortLayer { get => SortLayers.Name(depth.Layer); set => depth.Layer = SortLayers.Place(value); }

    /// <summary>From the units of the stage to the window's pixels, for everything below this canvas.</summary>
    public Affine ToWindow => OnScreen ? Stage.View.CanvasToWindow : Stage.View.FarmToWindow;

    Depth ISorted.Depth => depth;
    void ISorted.Draw(DrawList list, in Affine toWindow) => Stage.Painter.DrawCanvas(this, list, toWindow);

    /// <summary>Not only when it is first shown: what lies on a hidden canvas has its place in the farm, too.</summary>
    protected internal override void OnAdded()
    {
        var box = Node.MakeBox();
        if (!OnScreen) Node.Scale = new(FarmScale);
        else FillWindow(box);
    }

    protected internal override void OnEnable()
    {
        Stage.Painter.Resettle(Node);
        if (!OnScreen) return;
        Stage.View.Resized += Resize;
        Resize();
    }

    protected internal override void OnDisable()
    {
        Stage.Painter.Resettle(Node);
        Stage.View.Resized -= Resize;
    }

    void Resize() => FillWindow(Node.Box!);

    void FillWindow(Box box) => box.SetExtent(Stage.View.CanvasSize);
}

/// <summary>Fades everything below its node together. Below half a percent presses go through it to what it covers.</summary>
public sealed class Fade : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>False lets nothing below be clicked, whatever its alpha.</summary>
    public bool Interactable { get; set; } = true;
}
