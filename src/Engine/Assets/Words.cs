using System.Globalization;

namespace Varnholt.Engine;

/// <summary>Something is wrong in a file of clips or effects; the message begins with file and line.</summary>
public sealed class ClipError(string where, string what) : Exception($"{where}: {what}");

/// <summary>One line of a text file, cut at its spaces. Lines that begin with # are comments.</summary>
public sealed class Words
{
    readonly string[] words;

    Words(string where, string[] words) => (Where, this.words) = (where, words);

    public string Where { get; }
    public int Count => words.Length;
    public string this[int index] => index < words.Length ? words[index] : throw Error("the line ends too early");

    public IEnumerable<string> After(int index) => words.Skip(index);

    public static IEnumerable<Words> Lines(string file, string text)
    {
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            var words = line.Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && words[0][0] != '#') yield return new Words($"{file}({number})", words);
        }
    }

    public ClipError Error(string what) => new(Where, what);
    public float Number(int index) => Number(this[index]);
    public float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
        ? number
        : throw Error($"'{word}' is no number");
    public bool IsNumber(int index) =>
        index < words.Length && float.TryParse(words[index], NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    /// <summary>#RRGGBB or #RRGGBBAA.</summary>
    public Color Colour(string word) => HexColour.Read(word) ?? throw Error($"'{word}' is no colour such as #FFBE2E or #FFBE2E80");
}
