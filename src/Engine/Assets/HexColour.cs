using System.Globalization;

namespace Varnholt.Engine;

static class HexColour
{
    /// <summary>#RRGGBB or #RRGGBBAA; null for anything else.</summary>
    public static Color? Read(ReadOnlySpan<char> text)
    {
        if (text.Length is not (7 or 9) || text[0] != '#' || !uint.TryParse(text[1..], NumberStyles.HexNumber, null, out uint value))
            return null;
        if (text.Length == 7) value = value << 8 | 255;
        return new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }
}
