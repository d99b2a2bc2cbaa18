using System.Text;

namespace Varnholt.Engine;

/// <summary>
/// Who presses twice in a row means the same thing twice. If something else lies under the finger by then, or the button has
/// another caption, picture or price, the second press was meant for what is gone: it does nothing.
/// </summary>
sealed class SecondPress
{
    /// <summary>In seconds. That a window closes is noticed later than that a button changes.</summary>
    public const float Soon = .35f, SoonAfterClosing = .7f;
    /// <summary>In units of a screen canvas.</summary>
    public const float Near = 50;

    Touchable? clicked;
    Promise promise;
    Vector2 at;
    double when;

    public void Clicked(Touchable item, in Promise seen, Vector2 pixel, double now) => (clicked, promise, at, when) = (item, seen, pixel, now);

    /// <summary>Whether the player cannot have meant what lies there now.</summary>
    public bool Misses(Touchable item, in Promise seen, Vector2 pixel, double now)
    {
        if (item is Control { Rests: true } resting)
        {
            resting.PressTooSoon();
            return true;
        }
        if (clicked == null || now - when > (clicked.Running ? Soon : SoonAfterClosing) || Vector2.Distance(pixel, at) > Near * item.Stage.View.CanvasScale) return false;
        return item != clicked || (item is Control { Repeats: true } ? seen.Words != promise.Words : seen != promise);
    }
}

/// <summary>What a control says that it does: the words on it, and numbers and pictures, which may change by themselves.</summary>
readonly record struct Promise(string Words, string Details)
{
    public static Promise Of(Touchable item)
    {
        if (!item.IsControl) return default;
        StringBuilder words = new(), details = new();
        Read(item.Node, words, details);
        return new(words.ToString(), details.ToString());
    }

    static void Read(Node node, StringBuilder words, StringBuilder details)
    {
        foreach (var part in node.Components)
        {
            if (part is Label label) Read(label.Text, words, details);
            else if (part is Image image) details.Append((image.Override ?? image.Sprite)?.Key).Append(' ');
        }
        foreach (var child in node.Children) if (child.Active) Read(child, words, details);
    }

    /// <summary>A number ends with its unit, as in 48.5K.</summary>
    static void Read(string text, StringBuilder words, StringBuilder details)
    {
        bool number = false;
        foreach (char letter in text)
        {
            number = char.IsAsciiDigit(letter) || number && (char.IsAsciiLetter(letter) || letter is '.' or ',' or ':');
            (number ? details : words).Append(letter);
        }
        words.Append('\n');
        details.Append('\n');
    }
}
