namespace Varnholt.Engine;

/// <summary>
/// Something that a node does. Life: <see cref="OnAwake"/> when the node is first shown, <see cref="OnEnable"/> and
/// <see cref="OnDisable"/> as node and component come and go, <see cref="OnDestroy"/> at the end.
/// Who wants frames implements <see cref="IUpdate"/>, <see cref="ILateUpdate"/> or <see cref="IFixedStep"/>.
/// </summary>
public abstract class Component
{
    bool enabled = true;
    bool awake;

    public Node Node { get; internal set; } = null!;
    public Stage Stage => Node.Stage;

    /// <summary>The component's own switch; it runs only while its node is shown, too.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Switched on, and so are the node and all above it.</summary>
    public bool Running { get; private set; }

    internal void Refresh()
    {
        bool run = enabled && Node.Shown;
        if (run == Running) return;
        if (run && !awake)
        {
            awake = true;
            OnAwake();
            if (!enabled || !Node.Shown || Running) return;
        }
        Running = run;
        if (run) { Stage.Enlist(this); OnEnable(); }
        else { Stage.Dismiss(this); OnDisable(); }
    }

    internal void End()
    {
        if (Running) { Running = false; Stage.Dismiss(this); OnDisable(); }
        OnDestroy();
    }

    /// <summary>It has just got its node, which may still be hidden: the place to make parts that others look for.</summary>
    protected internal virtual void OnAdded() { }
    protected internal virtual void OnAwake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }
}

/// <summary>Wants a call each frame, with the scaled seconds since the last one.</summary>
public interface IUpdate { void Update(float seconds); }

/// <summary>Wants a call each frame after all updates.</summary>
public interface ILateUpdate { void LateUpdate(float seconds); }

/// <summary>Wants a call for each step of the physics, <see cref="Stage.StepSeconds"/> apart.</summary>
public interface IFixedStep { void FixedStep(float seconds); }
