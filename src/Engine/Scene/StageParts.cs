namespace Varnholt.Engine;

public sealed partial class Stage
{
    public Tweens Tweens { get; } = new();
    public Physics Physics { get; } = new();
    public View View { get; } = new();
    public Pointer Pointer { get; }
    public Painter Painter { get; }
    public Covered Covered { get; }
    public Sounds Sounds { get; }
    public Keyboard Keyboard { get; } = new();
}
