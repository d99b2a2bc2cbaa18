namespace Varnholt.Engine;

public sealed class Button : Control
{
    readonly List<Action> listeners = [];

    /// <summary>Somebody wants to know of clicks.</summary>
    public bool IsHeard => listeners.Count > 0;

    public void AddListener(Action listener) => listeners.Add(listener);

    /// <summary>Replaces all listeners by this one.</summary>
    public void SetListener(Action listener)
    {
        listeners.Clear();
        listeners.Add(listener);
    }

    /// <summary>The grey twin of a price that cannot be paid has nobody who listens.</summary>
    protected internal override bool IsAlive => listeners.Count > 0 || ActsWhenPressed;

    protected internal override void OnClick() => Click();

    /// <summary>What a click does, without a finger.</summary>
    public void Click()
    {
        int count = listeners.Count;      // a listener may replace them all
        for (int i = 0; i < count && i < listeners.Count; i++)
        {
            try { listeners[i](); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }
}
