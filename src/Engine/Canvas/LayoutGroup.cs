namespace Varnholt.Engine;

/// <summary>Places the shown children of its box; it does so once a frame, after all updates, if anything changed.</summary>
public abstract class LayoutGroup : Component
{
    bool touched;

    internal void Touch()
    {
        if (touched) return;
        touched = true;
        Stage.LayoutLater(this);
    }

    internal void ArrangeNow()
    {
        Arrange();
        touched = false;
    }

    protected internal override void OnEnable() => Touch();

    protected abstract void Arrange();
}
