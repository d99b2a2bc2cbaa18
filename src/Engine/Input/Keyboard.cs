namespace Varnholt.Engine;

/// <summary>Keys and typed text as they come. Hardly anything listens: the game is played with the mouse.</summary>
public sealed class Keyboard
{
    /// <summary>A key went down; by the name printed on it, such as "F1", "Escape" or "Backspace".</summary>
    public event Action<string>? Pressed;
    /// <summary>Text was typed, as the computer's keyboard layout has it.</summary>
    public event Action<string>? Typed;

    public void Press(string key) => Pressed?.Invoke(key);
    public void Type(string text) => Typed?.Invoke(text);
}
