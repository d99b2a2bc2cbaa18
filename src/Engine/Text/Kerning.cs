using static StbTrueTypeSharp.StbTrueType;

namespace Varnholt.Engine;

/// <summary>Reads from a font's positioning table how close two glyphs stand: "To" would gape without it.</summary>
static unsafe class Kerning
{
    const int Pairs = 2, Extension = 9;

    /// <summary>In the font's own units; below 0 is closer.</summary>
    public static int Between(byte* gpos, int left, int right)
    {
        byte* lookups = gpos + ttUSHORT(gpos + 8);
        for (int i = 0; i < ttUSHORT(lookups); i++)
        {
            byte* lookup = lookups + ttUSHORT(lookups + 2 + 2 * i);
            for (int j = 0; j < ttUSHORT(lookup + 4); j++)
            {
                byte* table = lookup + ttUSHORT(lookup + 6 + 2 * j);
                int kind = ttUSHORT(lookup);
                if (kind == Extension)      // the table itself lies farther away than the usual offsets reach
                {
                    kind = ttUSHORT(table + 2);
                    table += ttULONG(table + 4);
                }
                if (kind == Pairs && Find(table, left, right) is { } kern) return kern;
            }
        }
        return 0;
    }

    /// <summary>Null if the table says nothing about the two. It lists either pairs or classes of glyphs that behave alike.</summary>
    static int? Find(byte* table, int left, int right)
    {
        const int advance = 4;
        int first = stbtt__GetCoverageIndex(table + ttUSHORT(table + 2), left);
        int values = ttUSHORT(table + 4), others = ttUSHORT(table + 6);      // which numbers stand with each pair
        if (first < 0 || (values & advance) == 0) return null;
        int before = 2 * int.PopCount(values & (advance - 1)), size = 2 * (int.PopCount(values) + int.PopCount(others));
        if (ttUSHORT(table) == 2)
        {
            int row = stbtt__GetGlyphClass(table + ttUSHORT(table + 8), left), column = stbtt__GetGlyphClass(table + ttUSHORT(table + 10),
                right);
            return ttSHORT(table + 16 + (row * ttUSHORT(table + 14) + column) * size + before);
        }
        byte* pairs = table + ttUSHORT(table + 10 + 2 * first);
        for (int i = 0; i < ttUSHORT(pairs); i++)
        {
            byte* pair = pairs + 2 + i * (2 + size);
            if (ttUSHORT(pair) == right) return ttSHORT(pair + 2 + before);
        }
        return null;
    }
}
