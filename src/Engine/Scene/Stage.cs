namespace Varnholt.Engine;

/// <summary>
/// The running scene and everything that moves in it, driven by a frame time that is handed in. It neither knows a window
/// nor needs one: a test steps it by hand, the desktop program once a picture.
/// </summary>
public sealed partial class Stage
{
    /// <summary>Bodies push each other in steps of equal length, whatever the frame rate.</summary>
    public const float StepSeconds = 1 / 60f;
    /// <summary>A slow frame must not make the farm leap.</summary>
    public const float LongestFrame = .3f;

    readonly FrameList<IUpdate> updates = new();
    readonly FrameList<ILateUpdate> lateUpdates = new();
    readonly FrameList<IFixedStep> steps = new();
    readonly List<LayoutGroup> layouts = [];
    int nodes;
    float stepDebt;

    public Stage(AssetStore assets)
    {
        Assets = assets;
        Pointer = new Pointer(this);
        Painter = new Painter(this);
        Covered = new Covered(this);
        Sounds = new Sounds(assets);
        Root = new Node("Root", this);
        Root.ShowAsRoot();
    }

    public Node Root { get; }
    public AssetStore Assets { get; }

    /// <summary>How fast everything runs: 0 while an advertisement shows, else 1.</summary>
    public float TimeScale { get; set; } = 1;
    /// <summary>Seconds of the current frame, scaled.</summary>
    public float FrameSeconds { get; private set; }
    /// <summary>Seconds of the current frame as the clock on the wall counts them.</summary>
    public float RealFrameSeconds { get; private set; }
    /// <summary>
    /// A long frame is being made up for in several steps: nobody has asked since the one before whether the finger is
    /// still down.
    /// </summary>
    public bool CatchesUp { get; set; }
    /// <summary>Scaled seconds since the start.</summary>
    public double Seconds { get; private set; }
    public long Frame { get; private set; }

    /// <summary>Everything has moved in this frame, the camera too. Whoever follows something takes his place now.</summary>
    public event Action? Settled;

    /// <summary>One frame of everything but drawing.</summary>
    public void Advance(float seconds)
    {
        Frame++;
        RealFrameSeconds = Math.Clamp(seconds, 0, LongestFrame);
        FrameSeconds = RealFrameSeconds * TimeScale;
        Seconds += FrameSeconds;
        Pointer.Dispatch();
        Keyboard.Dispatch();
        updates.Run(static (u, s) => u.Update(s), FrameSeconds);
        Tweens.Advance(FrameSeconds);
        Sounds.Advance(RealFrameSeconds);
        for (stepDebt += FrameSeconds; stepDebt >= StepSeconds; stepDebt -= StepSeconds)
        {
            steps.Run(static (f, s) => f.FixedStep(s), StepSeconds);
            Physics.Step(StepSeconds);
        }
        Physics.TellContacts();
        lateUpdates.Run(static (u, s) => u.LateUpdate(s), FrameSeconds);
        Settled?.Invoke();
        ArrangeLayouts();
    }

    internal int NextNodeId() => ++nodes;
    internal void LayoutLater(LayoutGroup group) => layouts.Add(group);

    void ArrangeLayouts()
    {
        while (layouts.Count > 0)      // the newest first: inner groups tell outer ones their size
        {
            var group = layouts[^1];
            layouts.RemoveAt(layouts.Count - 1);
            if (group.Node.IsDestroyed) continue;
            try { group.ArrangeNow(); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }

    internal void Enlist(Component component)
    {
        if (component is IUpdate update) updates.Add(update);
        if (component is ILateUpdate late) lateUpdates.Add(late);
        if (component is IFixedStep step) steps.Add(step);
        if (component is Touchable touchable) Pointer.Enlist(touchable);
        if (component is ISorted sorted) Painter.Enlist(sorted);
    }

    internal void Dismiss(Component component)
    {
        if (component is IUpdate update) updates.Remove(update);
        if (component is ILateUpdate late) lateUpdates.Remove(late);
        if (component is IFixedStep step) steps.Remove(step);
        if (component is Touchable touchable) Pointer.Dismiss(touchable);
        if (component is ISorted sorted) Painter.Dismiss(sorted);
    }
}
