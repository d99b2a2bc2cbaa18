namespace Varnholt.Engine;

/// <summary>
/// Keys and typed text, handed out at the start of the next frame. Hardly anything listens: the game is played with the
/// mouse.
/// </summary>
public sealed class Keyboard
{
    readonly Queue<(bool Typed, string What)> happenings = [];
    readonly HashSet<string> held = [];

    /// <summary>A key went down; by the name printed on it, such as "F1", "Escape" or "Backspace".</summary>
    public event Action<string>? Pressed;
    /// <summary>Text was typed, as the computer's keyboard layout has it.</summary>
    public event Action<string>? Typed;

    public void Press(string key)
    {
        happenings.Enqueue((false, key));
        held.Add(key);
    }

    public void Release(string key) => held.Remove(key);
    /// <summary>The window lost the focus: nobody would tell of a release.</summary>
    public void ReleaseAll() => held.Clear();
    /// <summary>One of these keys is down.</summary>
    public bool Holds(params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys) if (held.Contains(key)) return true;
        return false;
    }

    public void Type(string text) => happenings.Enqueue((true, text));

    internal void Dispatch()
    {
        for (int left = happenings.Count; left > 0; left--)
        {
            var (typed, what) = happenings.Dequeue();
            foreach (var listener in Delegate.EnumerateInvocationList(typed ? Typed : Pressed))
            {
                try { listener(what); }
                catch (Exception e) { LogPrinter.Error(e); }
            }
        }
    }
}
