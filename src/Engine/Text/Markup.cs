using System.Text;

namespace Varnholt.Engine;

/// <summary>One thing in a text: a letter, a line break or a picture.</summary>
readonly record struct Sign(int Letter, Sprite? Picture, Color? Color)
{
    public bool IsBreak => Letter == '\n';
    public bool IsBlank => Letter == ' ';
}

/// <summary>
/// Reads texts with <c>&lt;sprite name=X&gt;</c> and <c>&lt;color=#RRGGBB&gt; … &lt;/color&gt;</c>. Anything else between
/// angle brackets is text like any other.
/// </summary>
static class Markup
{
    /// <param name="plain">Brackets and all are letters.</param>
    public static void Read(string text, AssetStore assets, List<Sign> signs, bool plain = false)
    {
        signs.Clear();
        Color? color = null;
        for (int at = 0; at < text.Length;)
        {
            if (!plain && text[at] == '<' && text.IndexOf('>', at) is > 0 and var end
                && ReadTag(text.AsSpan(at + 1, end - at - 1), text, assets, signs, ref color))
            {
                at = end + 1;
                continue;
            }
            if (!Rune.TryGetRuneAt(text, at, out var letter)) letter = Rune.ReplacementChar;
            at += letter.Utf16SequenceLength;
            if (letter.Value != '\r') signs.Add(new(letter.Value, null, color));
        }
    }

    static bool ReadTag(ReadOnlySpan<char> tag, string text, AssetStore assets, List<Sign> signs, ref Color? color)
    {
        if (tag.StartsWith("sprite name="))
        {
            signs.Add(new(0, assets.Sprite(tag[12..].Trim().Trim('"').ToString(), $"the text '{text}'"), null));
            return true;
        }
        if (tag is "/color") { color = null; return true; }
        if (tag is not ['c', 'o', 'l', 'o', 'r', '=', .. { Length: 7 } code] || HexColour.Read(code) is not { } read) return false;
        color = read;
        return true;
    }
}
