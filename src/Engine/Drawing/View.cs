namespace Varnholt.Engine;

/// <summary>
/// What the farm's camera sees, and how farm and canvases come to lie in the window. In the window y points down, in
/// pixels.
/// </summary>
public sealed class View
{
    /// <summary>The size that screen canvases are laid out for. A wider or taller window gives them more room, never less.</summary>
    public static readonly Vector2 Reference = new(1080, 1920);

    Point window = new(1080, 1920);

    public Point Window
    {
        get => window;
        set
        {
            if (window == value) return;
            window = value;
            Resized?.Invoke();
        }
    }

    internal event Action? Resized;

    /// <summary>Middle of the picture, in the farm.</summary>
    public Vector2 Position { get; set; }
    /// <summary>Half the picture's height, in units of the farm.</summary>
    public float Size { get; set; } = 10;

    /// <summary>Pixels to one unit of a screen canvas.</summary>
    public float CanvasScale => MathF.Min(Window.X / Reference.X, Window.Y / Reference.Y);
    /// <summary>Width and height of screen canvases, in their own units.</summary>
    public Vector2 CanvasSize => new Vector2(Window.X, Window.Y) / CanvasScale;

    /// <summary>From the farm to the window's pixels.</summary>
    public Affine FarmToWindow
    {
        get
        {
            float scale = Window.Y / (2 * Size);
            return new(scale, 0, 0, -scale, Window.X / 2f - Position.X * scale, Window.Y / 2f + Position.Y * scale);
        }
    }

    /// <summary>From a screen canvas, whose origin is the middle of the window, to the window's pixels.</summary>
    public Affine CanvasToWindow => new(CanvasScale, 0, 0, -CanvasScale, Window.X / 2f, Window.Y / 2f);

    /// <summary>Where a place in the farm lies on screen canvases.</summary>
    public Vector2 FarmToCanvas(Vector2 farm) => CanvasToWindow.Inverse().Map(FarmToWindow.Map(farm));
    public Vector2 WindowToFarm(Vector2 pixel) => FarmToWindow.Inverse().Map(pixel);
    public Area FarmInSight => Area.Around(Position, new Vector2((float)Window.X / Window.Y, 1) * (2 * Size));
}
