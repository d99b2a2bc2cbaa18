/*
 * Reads the text of a score line by line and turns it into notes with times in seconds. Read
 * stores settings, chords and sections as it meets them, and Play has Part write the named
 * sections, so a line can use only what stands above it. Length grows with each play line and is
 * where the next one starts. A score that has no notes at its end plays the section opened last.
 */
using System.Globalization;

namespace Varnholt.Content;

/// <summary>
/// One breath or stroke; times in seconds, pitch in semitones (69 is the A of 440 Hz). Held notes that follow each other
/// without a rest are one.
/// </summary>
sealed class Note(Instrument instrument, float start)
{
    public readonly record struct Step(float At, float Pitch, float Loudness);

    public Instrument Instrument => instrument;
    public float Start => start;
    public float Length { get; private set; }
    /// <summary>Times count from the note's start.</summary>
    public List<Step> Steps { get; } = [];
    public float Pitch => Steps[0].Pitch;
    public float Loudness => Steps[0].Loudness;

    /// <summary>
    /// The new step starts where the note has ended so far, so the first lies at 0 and the others
    /// follow in order of time. Pitch and Loudness read the first step, so a note needs one before
    /// they are asked.
    /// </summary>
    public void Add(float pitch, float loudness, float length)
    {
        Steps.Add(new(Length, pitch, loudness));
        Length += length;
    }
}

/// <summary>A piece of music or an effect as its text tells it; assets/audio/README.md explains the language.</summary>
sealed class Score
{
    public float Tempo { get; private set; } = 60;
    /// <summary>Where the offbeat lies between two beats.</summary>
    public float Swing { get; private set; } = .5f;
    /// <summary>By how many seconds a hand may be early or late.</summary>
    public float Loose { get; private set; }
    public float Loudness { get; private set; } = -20;
    public float Reverb { get; private set; }
    public bool Loops { get; private set; }
    public bool Stereo { get; private set; }
    /// <summary>Of the finished sound, in seconds.</summary>
    public float Length { get; private set; }
    public List<Note> Notes { get; } = [];

    readonly Dictionary<string, Chord> chords = [];
    readonly Dictionary<string, Section> sections = [];
    readonly Dictionary<string, Instrument> instruments;
    readonly string file;
    Section? open;
    float fixedLength;

    public Score(string file, Dictionary<string, Instrument> instruments)
    {
        (this.file, this.instruments) = (file, instruments);
        int line = 0;
        foreach (string text in File.ReadLines(file))
        {
            line++;
            // A remark starts at a '#' with a blank before it; a '#' inside a word stays, so 'a#b'
            // is read whole.
            string[] words = text.Split(" #")[0].Split((char[])[' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && !words[0].StartsWith('#')) Read(words, line);
        }
        if (Notes.Count == 0 && open != null) Play([open.Name], line);
        // Set only at the end, so that 'seconds' changes the length of the finished sound but not
        // where its sections start, wherever the line stands.
        if (fixedLength > 0) Length = fixedLength;
        Notes.Sort((a, b) => a.Start.CompareTo(b.Start));
    }

    void Read(string[] words, int line)
    {
        switch (words[0])
        {
            case "tempo": Tempo = Number(words, line); break;
            case "swing": Swing = Number(words, line); break;
            case "loose": Loose = Number(words, line); break;
            case "loudness": Loudness = Number(words, line); break;
            case "reverb": Reverb = Number(words, line); break;
            case "seconds": fixedLength = Number(words, line); break;
            case "loop": Loops = Stereo = true; break;
            case "chord": chords[words[1]] = Chord.Read(words, file, line); break;
            case "section": sections[words[1]] = open = new Section(words[1]); break;
            case "chords": Open(line).Chords = [.. Bars(words)
                .Select(bar => bar.Select(name => chords.TryGetValue(name, out var chord)
                ? chord
                : throw Wrong(line, $"there is no chord '{name}'")).ToArray())]; break;
            case "play": Play(words[1..], line); break;
            default:
                if (!instruments.TryGetValue(words[0], out var instrument))
                    throw Wrong(line, $"'{words[0]}' is neither a word of scores nor an instrument");
                Open(line).Parts.Add((instrument, Bars(words), line));
                break;
        }
    }

    void Play(string[] names, int line)
    {
        // Goes back from seconds to beats at the tempo that holds now. After 8 beats at tempo 60,
        // 8 s have passed; if the tempo is then 120, the next section starts at beat 16, which is
        // again 8 s.
        float beat = Length * Tempo / 60;
        foreach (string name in names)
        {
            if (!sections.TryGetValue(name, out var section)) throw Wrong(line, $"there is no section '{name}'");
            float longest = 0;
            foreach (var (instrument, bars, at) in section.Parts) longest = MathF.Max(longest,
                new Part(this, section, instrument, at).Write(bars, beat));
            // Where there are chords, their bars alone decide when the next section starts, even
            // if a part wrote more; without them the longest part decides.
            beat += section.Chords.Length > 0 ? section.Chords.Length * Part.Bar : longest;
        }
        Length = beat * 60 / Tempo;
    }

    /// <summary>The time of a beat; offbeats wait for the swing.</summary>
    public float Time(float beat)
    {
        // Stretches the first half of a beat to Swing and squeezes the second into the rest, so
        // whole beats stay put. With Swing .6 at tempo 60, beat 2.5 falls at 2.6 s and beat 2.75
        // at 2.8 s; .5 leaves all beats even.
        float whole = MathF.Floor(beat), part = beat - whole;
        return (whole + (part < .5f ? part * 2 * Swing : Swing + (part - .5f) * 2 * (1 - Swing))) * 60 / Tempo;
    }

    Section Open(int line) => open ?? throw Wrong(line, "a part belongs to a section; write 'section name' above it");

    /// <summary>
    /// Leaves out the first word and cuts the rest at '|': 'x a b | c' gives [a, b] and [c].
    /// Nothing between two strokes, or after the last, still counts as a bar, an empty one.
    /// </summary>
    static string[][] Bars(string[] words) =>
        [.. string.Join(' ', words[1..]).Split('|').Select(b => b.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    float Number(string[] words, int line) =>
        words.Length == 2 && float.TryParse(words[1], CultureInfo.InvariantCulture, out float number)
        ? number
        : throw Wrong(line, $"'{words[0]}' needs a number");

    public ContentError Wrong(int line, string what) => new(file, line, what);
}

/// <summary>Some bars that are played together, once or more often.</summary>
sealed class Section(string name)
{
    public string Name => name;
    public Chord[][] Chords { get; set; } = [];
    public List<(Instrument Instrument, string[][] Bars, int Line)> Parts { get; } = [];
}
