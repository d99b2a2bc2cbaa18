namespace Varnholt.Engine;

/// <summary>
/// Something to press: it gives way under the finger and springs back, is lighter under the mouse and pale when it is
/// switched off. What would do nothing shakes its head.
/// </summary>
public abstract class Control : Touchable
{
    /// <summary>How far it gives way: a part of its size, and units downwards.</summary>
    const float Squeeze = .09f, Sink = 8;
    const float Stiffness = 1300, Damping = 24;
    const float HoverLight = .2f, PressLight = -.12f, OffAlpha = .5f;

    /// <summary>How long it shakes its head, how far at first, and how often.</summary>
    const float ShakeSeconds = .4f, ShakeWay = 30, Shakes = 3;

    float depth, speed, light, presence = 1, shaking;

    /// <summary>
    /// What gives way with it: the things of the farm that it lies over without a picture of its own, each by its path from a node above.
    /// </summary>
    public List<string>? Sinks { get; set; }
    List<Node>? sinking;

    /// <summary>It is lighter under the mouse. A lock is not: pale as it is, it would turn white and look open.</summary>
    public bool Shines { get; set; } = true;

    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }

    /// <summary>What is left of the alpha of all that it is made of.</summary>
    internal float Presence => presence;

    protected internal override bool IsControl => true;

    /// <summary>A press does something.</summary>
    protected internal virtual bool IsAlive => true;

    protected override void OnPress()
    {
        IsPressed = true;
        Stage.Pointer.SetMoving(this);
        if (!IsAlive) Refuse();
    }

    /// <summary>It shakes its head, and whoever knows why can say it.</summary>
    public void Refuse()
    {
        shaking = ShakeSeconds;
        Stage.Pointer.SetMoving(this);
        Stage.Pointer.Refuse(this);
    }

    protected override void OnRelease()
    {
        IsPressed = false;
        Stage.Pointer.SetMoving(this);
    }

    /// <summary>It comes up under a finger that is still down.</summary>
    internal void Rise() => OnRelease();

    protected internal override void OnHover(bool over)
    {
        IsHovered = over;
        Stage.Pointer.SetMoving(this);
    }

    protected internal override void OnInteractable()
    {
        if (Node is { Shown: true }) Stage.Pointer.SetMoving(this);
        else presence = PresenceGoal;
    }

    float PresenceGoal => Interactable ? 1 : OffAlpha;

    protected internal override bool OnMotion(float seconds)
    {
        if (!Running) return false;
        bool lively = (IsPressed || IsHovered) && IsAlive && Responds;
        bool rests = Spring(lively && IsPressed ? 1 : 0, MathF.Min(seconds, .1f));
        rests &= Ease(ref light, !lively ? 0 : IsPressed ? PressLight : Shines ? HoverLight : 0, seconds);
        rests &= Ease(ref presence, PresenceGoal, seconds);
        rests &= shaking == 0;
        shaking = Math.Max(0, shaking - seconds);
        if (depth != 0 || shaking != 0 || Node.Nudge != Affine.Identity && rests) Nudge();
        Shine(light);
        return !rests;
    }

    /// <summary>One that only lies behind its pictures, and is not seen itself, lights these.</summary>
    void Shine(float light)
    {
        if (Node.Get<Image>() is not { } own) return;
        own.Light = light;
        if (own.Color.A > 0) return;
        foreach (var part in Node.ChildList)
            if (part.Get<Control>() == null && part.Get<Image>() is { } picture) picture.Light = light;
    }

    bool Spring(float goal, float seconds)
    {
        for (float left = seconds; left > 0; left -= .01f)      // small steps, or the spring would explode
        {
            float step = MathF.Min(left, .01f);
            speed += ((goal - depth) * Stiffness - speed * Damping) * step;
            depth += speed * step;
        }
        bool rests = MathF.Abs(goal - depth) < .002f && MathF.Abs(speed) < .05f;
        if (rests) (depth, speed) = (goal, 0);
        return rests;
    }

    static bool Ease(ref float value, float goal, float seconds)
    {
        value = goal + (value - goal) * MathF.Exp(-18 * seconds);
        if (MathF.Abs(value - goal) > .003f) return false;
        value = goal;
        return true;
    }

    void Nudge()
    {
        var middle = Node.Box?.Local.Centre ?? Vector2.Zero;
        float size = 1 - Squeeze * depth;
        float aside = ShakeWay * shaking / ShakeSeconds * MathF.Sin(Shakes * MathF.Tau * shaking / ShakeSeconds);
        Node.Nudge = depth == 0 && shaking == 0
            ? Affine.Identity
            : new Affine(size, 0, 0, size, middle.X * (1 - size) + aside, middle.Y * (1 - size) - Sink * depth);
        if (Sinks == null) return;
        sinking ??= Sinks.ConvertAll(path => Node.FindAbove(path)!);
        StandUp();
        if (depth == 0 || sinking.Count == 0) return;
        var foot = sinking[0].WorldPosition;
        foreach (var thing in sinking)
            thing.Nudge = thing.World.Inverse() * new Affine(size, 0, 0, size, foot.X * (1 - size), foot.Y * (1 - size)) * thing.World;
    }

    void StandUp()
    {
        if (sinking == null) return;
        sinking.RemoveAll(static thing => thing.IsDestroyed);
        foreach (var thing in sinking) thing.Nudge = Affine.Identity;
    }

    protected internal override void OnDisable()
    {
        (IsHovered, IsPressed, depth, speed, light, presence, shaking) = (false, false, 0, 0, 0, PresenceGoal, 0);
        Node.Nudge = Affine.Identity;
        StandUp();
        Shine(0);
    }
}
