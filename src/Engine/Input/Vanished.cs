namespace Varnholt.Engine;

/// <summary>What has just gone by itself: a press in its place was still meant for it, and does nothing or what it would have done.</summary>
sealed class Vanished(Stage stage, TouchMap map)
{
    double restsUntil;
    Area? restsAt, restsOnceAt;
    (Node Going, double Until, Area Where, Action Does)? missed;

    public void Rest(double until, Area? where) => (restsUntil, restsAt) = (until, where);
    public void RestOnce(Area where) => restsOnceAt = where;
    public void Miss(Node going, double until, Action does) => missed = (going, until, going.Box!.Local.Through(going.World), does);
    public void HasDone() => missed = null;

    Vector2 OnScreen(Vector2 pixel) => stage.View.CanvasToWindow.Inverse().Map(pixel);

    public bool Rests(Vector2 pixel, double now)
    {
        var at = OnScreen(pixel);
        bool once = restsOnceAt?.Contains(at) == true;
        restsOnceAt = null;      // whoever has pressed anything has seen that it is gone
        return once || now < restsUntil && restsAt?.Contains(at) != false;
    }

    public Action? MissedAt(Vector2 pixel, double now)
    {
        if (missed is not { } gone || now >= gone.Until || !gone.Where.Contains(OnScreen(pixel))) return null;
        var front = map.Front(pixel);
        return Pointer.Covers(front) && !front!.Node.IsIn(gone.Going) ? null : gone.Does;
    }
}
