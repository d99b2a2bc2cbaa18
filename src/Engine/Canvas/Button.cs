namespace Varnholt.Engine;

/// <summary>A control that gives way under the finger and springs back.</summary>
public abstract class Control : Touchable
{
    /// <summary>How far it gives way: a part of its size, and units downwards.</summary>
    const float Squeeze = .05f, Sink = 5;
    const float Stiffness = 900, Damping = 32;

    float depth, speed;

    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }

    protected internal override bool IsControl => true;

    protected override void OnPress() => Set(pressed: true);
    protected override void OnRelease() => Set(pressed: false);
    protected internal override void OnHover(bool over) => IsHovered = over;

    void Set(bool pressed)
    {
        IsPressed = pressed;
        Stage.Pointer.SetMoving(this);
    }

    protected internal override bool OnMotion(float seconds)
    {
        float goal = IsPressed ? 1 : 0;
        for (float left = MathF.Min(seconds, .1f); left > 0; left -= .01f)      // small steps, or the spring would explode
        {
            float step = MathF.Min(left, .01f);
            speed += ((goal - depth) * Stiffness - speed * Damping) * step;
            depth += speed * step;
        }
        bool rests = MathF.Abs(goal - depth) < .002f && MathF.Abs(speed) < .05f;
        if (rests) (depth, speed) = (goal, 0);
        Nudge();
        return !rests;
    }

    void Nudge()
    {
        var middle = Node.Box?.Local.Centre ?? Vector2.Zero;
        float size = 1 - Squeeze * depth;
        Node.Nudge = depth == 0 ? Affine.Identity : new Affine(size, 0, 0, size, middle.X * (1 - size), middle.Y * (1 - size) - Sink * depth);
    }

    protected internal override void OnDisable()
    {
        (IsHovered, IsPressed, depth, speed) = (false, false, 0, 0);
        Node.Nudge = Affine.Identity;
    }
}

public sealed class Button : Control
{
    readonly List<Action> listeners = [];

    public void AddListener(Action listener) => listeners.Add(listener);

    /// <summary>Replaces all listeners by this one.</summary>
    public void SetListener(Action listener)
    {
        listeners.Clear();
        listeners.Add(listener);
    }

    public void ClearListeners() => listeners.Clear();

    protected internal override void OnClick() => Click();

    /// <summary>What a click does, without a finger.</summary>
    public void Click()
    {
        int count = listeners.Count;      // a listener may replace them all
        for (int i = 0; i < count && i < listeners.Count; i++)
        {
            try { listeners[i](); }
            catch (Exception e) { Log.Error(e); }
        }
    }
}
