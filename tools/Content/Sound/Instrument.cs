using System.Globalization;

namespace Varnholt.Content;

/// <summary>One line of audio/instruments.txt: a name, the kind of voice, and its settings.</summary>
sealed class Instrument
{
    readonly Dictionary<string, float[]> settings = [];
    readonly string file;

    Instrument(string file, int line, string[] words)
    {
        (this.file, Line, Name, Voice) = (file, line, words[0], words[1]);
        foreach (string word in words[2..])
        {
            if (word.Split('=') is not [var name, var value])
                throw Wrong($"'{word}' is no setting; one reads name=number or name=number,number");
            try { settings[name] = [.. value.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture))]; }
            catch (FormatException) { throw Wrong($"'{word}' has no number"); }
        }
        if (!Voices.Settings.TryGetValue(Voice, out string[]? known))
            throw Wrong($"there is no voice '{Voice}'; known are {string.Join(", ", Voices.Settings.Keys)}");
        if (settings.Keys.Except(known).Except(Voices.Common).FirstOrDefault() is { } unknown)
            throw Wrong($"a {Voice} has no '{unknown}'; known are {string.Join(", ", known.Concat(Voices.Common))}");
    }

    public string Name { get; }
    public string Voice { get; }
    public int Line { get; }

    public static Dictionary<string, Instrument> Read(string file)
    {
        var all = new Dictionary<string, Instrument>();
        int line = 0;
        foreach (string text in File.ReadLines(file))
        {
            line++;
            string[] words = text.Split('#')[0].Split((char[])[' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (words.Length == 1) throw new ContentError(file, line, "a line has a name, a voice and settings");
            if (!all.TryAdd(words[0], new Instrument(file, line, words)))
                throw new ContentError(file, line, $"there are two instruments called '{words[0]}'");
        }
        return all;
    }

    public float this[string name, float otherwise = 0] => settings.TryGetValue(name, out float[]? values) ? values[0] : otherwise;
    public float[] List(string name) => settings.GetValueOrDefault(name, []);
    public bool Has(string name) => settings.ContainsKey(name);

    ContentError Wrong(string what) => new(file, Line, $"{Name}: {what}");
}
