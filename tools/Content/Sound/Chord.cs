namespace Varnholt.Content;

/// <summary>A grip on the ukulele, and the same notes for instruments that have no strings.</summary>
sealed record Chord(int[] Strings, int[] Tones)
{
    static readonly int[] Open = [67, 60, 64, 69];

    /// <summary>
    /// chord Am 2000 [bass]: the frets of the strings g, C, E and A. The root is the name's, or the bass if there is one.
    /// </summary>
    public static Chord Read(string[] words, string file, int line)
    {
        if (words.Length is < 3 or > 4 || words[2].Length != 4 || !words[2].All(char.IsAsciiDigit))
            throw new ContentError(file, line, "a chord reads 'chord Am 2000', with the fret of each string");
        string root = words.Length == 4 ? words[3] : words[1][..(words[1].Length > 1 && words[1][1] is '#' or 'b' ? 2 : 1)];
        int bass = Pitch.Tone(root) ?? throw new ContentError(file, line, $"'{root}' is no note");
        int[] strings = [.. Open.Select((open, i) => open + words[2][i] - '0')];
        int[] tones = [.. strings.Select(s => (s - bass + 120) % 12).Append(0).Distinct().Order().Select(t => bass + t)];
        return new Chord(strings, tones);
    }
}

static class Pitch
{
    /// <summary>C is 0, and so on.</summary>
    public static int? Tone(string name)
    {
        if (name.Length == 0 || "C D EF G A B".IndexOf(name[0]) is var tone && (tone < 0 || name[0] == ' ')) return null;
        return name.Length == 1 ? tone : name[1..] switch { "#" => tone + 1, "b" => tone - 1, _ => null };
    }

    /// <summary>"C5" or "F#4"; the A of 440 Hz is A4.</summary>
    public static int? Read(string name) =>
        name.Length > 1 && char.IsAsciiDigit(name[^1]) && Tone(name[..^1]) is { } tone ? tone + 12 * (name[^1] - '0' + 1) : null;

    public static float Frequency(float pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12);
}
