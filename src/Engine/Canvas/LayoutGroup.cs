namespace Varnholt.Engine;

/// <summary>Places the shown children of its box; it does so once a frame, after all updates, if anything changed.</summary>
public abstract class LayoutGroup : Component
{
    bool touched;

    internal void Touch()
    {
        if (touched || Node == null) return;
        touched = true;
        Stage.LayoutLater(this);
    }

    internal void ArrangeNow()
    {
        touched = true;      // what follows from placing the children is no reason to place them again
        try { Arrange(); }
        finally { touched = false; }
    }

    protected internal override void OnEnable() => Touch();

    protected abstract void Arrange();

    /// <summary>Hidden children leave no gap, and marks such as a red dot may keep a place of their own.</summary>
    protected static bool TakesPart(Node child) => child.Active && child.Box is { Floats: false };
}
