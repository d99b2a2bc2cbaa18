using System.Globalization;

namespace Varnholt.Engine;

/// <summary>A line to type in, on a node with a text. It hears the keys while it is the control that was pressed last.</summary>
public sealed class TextField : Control, IUpdate
{
    string text = "";
    bool caret;

    /// <summary>The player has typed to the end and pressed Return.</summary>
    public event Action<string>? Entered;

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            Show();
        }
    }

    public bool IsSelected
    {
        get => Running && Stage.Pointer.Selected == Node;
        set => Stage.Pointer.Selected = value ? Node : null;
    }

    protected internal override void OnEnable()
    {
        Stage.Keyboard.Typed += Type;
        Stage.Keyboard.Pressed += Press;
        Show();
    }

    protected internal override void OnDisable()
    {
        Stage.Keyboard.Typed -= Type;
        Stage.Keyboard.Pressed -= Press;
        base.OnDisable();
    }

    void Type(string typed)
    {
        if (IsSelected) Text += typed;
    }

    void Press(string key)
    {
        if (!IsSelected) return;
        if (key == "Backspace" && text.Length > 0)
            Text = new StringInfo(text) is { LengthInTextElements: > 1 } letters
                ? letters.SubstringByTextElements(0, letters.LengthInTextElements - 1)
                : "";
        if (key is "Return" or "Keypad Enter") Entered?.Invoke(text);
    }

    /// <summary>A caret that blinks once a second says that keys are heard.</summary>
    public void Update(float seconds)
    {
        bool shown = IsSelected && Stage.Pointer.Now % 1 < .5;
        if (shown == caret) return;
        caret = shown;
        Show();
    }

    void Show()
    {
        if (Node.Get<Label>() is { } label) (label.Plain, label.Text) = (true, caret ? $"{text}|" : text);
    }
}
