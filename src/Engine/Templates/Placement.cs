using System.Globalization;

namespace Varnholt.Engine;

/// <summary>Where an object lies in its parent, read from "to", "at", "size" and "pivot".</summary>
readonly record struct Placement(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 At, Vector2 Size)
{
    /// <summary>The side or corner that it keeps to: anchor and pivot in one.</summary>
    static Vector2 Side(Tag.Value to)
    {
        var side = new Vector2(.5f);
        foreach (string word in to.Text.Split(' '))
            switch (word)
            {
                case "left": side.X = 0; break;
                case "right": side.X = 1; break;
                case "bottom": side.Y = 0; break;
                case "top": side.Y = 1; break;
                case "middle": break;
                default: throw Reading.Wrong(to, "made of left, right, top, bottom, middle");
            }
        return side;
    }

    /// <summary>"60" units, "100%" of the parent, "100%-40".</summary>
    static (float Part, float Units) Length(string text, Tag.Value size)
    {
        int percent = text.IndexOf('%');
        string part = percent < 0 ? "0" : text[..percent], units = text[(percent + 1)..];
        if (units == "") units = "0";
        if (float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out float share)
            && float.TryParse(units, NumberStyles.Float, CultureInfo.InvariantCulture, out float rest)) return (share / 100, rest);
        throw Reading.Wrong(size, "a size such as 300 60, 100% or 100%-40 60");
    }

    /// <param name="own">How large it is if nothing is said; null fills the parent.</param>
    public static Placement Read(Tag tag, Vector2? own)
    {
        var side = tag.Values.TryGetValue("to", out var to) ? Side(to) : new Vector2(.5f);
        Vector2 share = own == null ? Vector2.One : Vector2.Zero, units = own ?? Vector2.Zero;
        if (tag.Values.TryGetValue("size", out var size))
        {
            var words = size.Text.Split(' ');
            if (words.Length > 2) throw Reading.Wrong(size, "a width and a height");
            (share.X, units.X) = Length(words[0], size);
            (share.Y, units.Y) = Length(words[^1], size);
        }
        var min = side * (Vector2.One - share);
        var pivot = tag.Values.TryGetValue("pivot", out var own2) ? Reading.Pair(own2) : side;
        var at = tag.Values.TryGetValue("at", out var shift) ? Reading.Pair(shift) : Vector2.Zero;
        return new(min, min + share, pivot, at, units);
    }
}
