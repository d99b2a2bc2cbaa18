namespace Varnholt.Engine;

/// <summary>
/// Makes its node the root of things drawn in tree order. On the screen it fills the window and lies over the farm;
/// in the farm it is seen by the camera, at <see cref="FarmScale"/> units of the farm for each unit of the canvas.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>All canvases in the farm have this scale, so that what moves from one to another keeps its size.</summary>
    public const float FarmScale = .01f;

    public bool OnScreen { get; init; }
    /// <summary>Larger lies further in front, among canvases of the same kind.</summary>
    public int Order { get; set; }

    /// <summary>From the units of the stage to the window's pixels, for everything below this canvas.</summary>
    public Affine ToWindow => OnScreen ? Stage.View.CanvasToWindow : Stage.View.FarmToWindow;

    protected internal override void OnAwake()
    {
        var box = Node.MakeBox();
        if (OnScreen) FillWindow(box);
        else Node.Scale = new(FarmScale);
    }

    internal void FillWindow(Box box) => box.SetExtent(Stage.View.CanvasSize);
}

/// <summary>Fades everything below its node together; below half a percent it takes no clicks either.</summary>
public sealed class Fade : Component
{
    public float Alpha { get; set; } = 1;
    /// <summary>False lets nothing below be clicked, whatever its alpha.</summary>
    public bool Interactable { get; set; } = true;
}
