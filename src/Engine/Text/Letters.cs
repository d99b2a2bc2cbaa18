namespace Varnholt.Engine;

/// <summary>A letter as a part of a size: which font has it, and how far it moves the pen.</summary>
readonly record struct Letter(Face Face, int Glyph, float Advance);

/// <summary>The game's letters, from two fonts in a row: what the first lacks comes from the second.</summary>
sealed class Letters
{
    /// <summary>Height of a capital letter and distance of two lines, as parts of the size.</summary>
    public const float Capital = .607f, Line = 1.2f;
    /// <summary>Width of the outline, and how much lower it lies once more; parts of the size.</summary>
    public const float Outline = .1f, Lowered = .07f;

    readonly Face first = new("Baloo2-ExtraBold.ttf");
    readonly Lazy<Face> second = new(() => new Face("ChineseRound.ttf"));
    readonly Dictionary<int, Letter> known = [];
    readonly Dictionary<long, float> kerns = [];

    public Letter this[int letter] => known.TryGetValue(letter, out var found) ? found : known[letter] = Find(letter);

    /// <summary>How much closer two neighbours stand than their widths say.</summary>
    public float Kern(int left, int right)
    {
        long pair = (long)left << 32 | (uint)right;
        if (kerns.TryGetValue(pair, out float kern)) return kern;
        Letter a = this[left], b = this[right];
        return kerns[pair] = a.Face == b.Face ? a.Face.Kern(a.Glyph, b.Glyph) : 0;
    }

    Letter Find(int letter)
    {
        var face = first;
        int glyph = first.Find(letter);
        if (glyph == 0 && second.Value.Find(letter) is not 0 and var other) (face, glyph) = (second.Value, other);
        return new(face, glyph, face.Advance(glyph));
    }
}
