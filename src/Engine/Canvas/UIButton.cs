namespace Varnholt.Engine;

/// <summary>
/// Lets a button act as soon as it is pressed and, if that is switched on, again and again while the finger stays on it. It
/// counts the clock's own seconds: a paused game does not hold it up.
/// </summary>
public sealed class UIButton : Component, IUpdate
{
    public bool enableLongPress;
    /// <summary>Milliseconds until the first repeat, and from that one to the next.</summary>
    public int longPressTime = 300, longPressActionTime = 100;
    /// <summary>
    /// A frame counts for no more seconds than these, however long it took: the finger may have been lifted meanwhile, and only
    /// one that several frames have found on the button holds it. What is caught up after a long frame counts for nothing.
    /// </summary>
    const float Sure = .075f;

    /// <summary>The press and each repeat.</summary>
    public event Action? pointDownAction;
    /// <summary>The finger was lifted from the button; one that slid off tells nothing.</summary>
    public event Action? pointUpAction;

    float wait;
    bool held;

    /// <summary>The button repeats itself.</summary>
    public bool IsLongPress { get; private set; }

    protected internal override void OnAwake()
    {
        var button = Node.Get<Button>() ?? throw new InvalidOperationException($"{Node} is to be held and is no button");
        button.Pressed += Down;
        button.Exited += LetGo;
        button.Released += Up;
    }

    float Passed => Stage.CatchesUp ? 0 : MathF.Min(Stage.RealFrameSeconds, Sure);

    void Down()
    {
        if (!Running) return;
        (held, IsLongPress) = (true, false);
        wait = longPressTime / 1000f + Passed;      // this frame's part of it has passed already
        pointDownAction?.Invoke();
    }

    void Up()
    {
        if (!held) return;
        LetGo();
        pointUpAction?.Invoke();
    }

    void LetGo() => held = IsLongPress = false;

    /// <summary>Ends the repeats under a finger that stays. The button rises: one sees that it goes on no more.</summary>
    public void Finish()
    {
        LetGo();
        Node.Get<Button>()!.Rise();
    }

    public void Update(float seconds)
    {
        if (!held || !enableLongPress || (wait -= Passed) > 0) return;
        IsLongPress = true;
        wait += longPressActionTime / 1000f;      // what this frame went too far counts for the next one
        if (!Stage.Pointer.IsHeld(Node.Get<Button>()!)) return;      // it offers something else by now
        pointDownAction?.Invoke();
    }

    protected internal override void OnDisable() => LetGo();
}
