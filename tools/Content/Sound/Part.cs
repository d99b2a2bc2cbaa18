using System.Globalization;

namespace Varnholt.Content;

/// <summary>Writes what one instrument plays in a section: bars of notes, or patterns over the section's chords.</summary>
sealed class Part(Score score, Section section, Instrument instrument, int line)
{
    public const int Bar = 4;

    Note? last;
    float lastEnd = -1;

    /// <summary>Returns how many beats it took.</summary>
    public float Write(string[][] bars, float start)
    {
        float beat = start;
        // A few bars are repeated until the section ends.
        int count = section.Chords.Length > 0 ? section.Chords.Length : bars.Length;
        for (int i = 0; i < count; i++)
        {
            string[] bar = bars[i % bars.Length];
            float length = bar is [var only] && Pitch.Read(only.Split(':')[0]) == null && !only.StartsWith('_')
                ? Pattern(only, beat, i)
                : Notes(bar, beat);
            if (section.Chords.Length > 0 && MathF.Abs(length - Bar) > .01f)
                throw score.Wrong(line,
                    string.Create(CultureInfo.InvariantCulture, $"bar {i % bars.Length + 1} of {instrument.Name} has {length} beats"));
            beat += length;
        }
        return beat - start;
    }

    /// <summary>"E5:1.5" is a note of one and a half beats, "_:2" a rest; "*.5" behind it halves its loudness.</summary>
    float Notes(string[] words, float start)
    {
        float beat = start;
        foreach (string word in words)
        {
            string[] parts = word.Split(':', '*');
            float Number(char sign) => !word.Contains(sign) ? 1
                : float.TryParse(word.Split(sign)[1].Split('*')[0], CultureInfo.InvariantCulture, out float number)
                ? number
                : throw score.Wrong(line, $"'{word}' has no number after {sign}");
            float length = Number(':');
            if (parts[0] != "_")
                Add(beat, length, Pitch.Read(parts[0]) ?? throw score.Wrong(line, $"'{word}' is no note; one reads E5:1.5"), Number('*'));
            beat += length;
        }
        return beat - start;
    }

    /// <summary>
    /// A bar cut into as many steps as there are signs. D and U strum down and up, x damps the strings, a digit plucks a string or
    /// plays that note of the chord, a dot lets ring, a dash rests.
    /// </summary>
    float Pattern(string steps, float start, int bar)
    {
        if (section.Chords.Length == 0) throw score.Wrong(line, $"the pattern {steps} needs the section's chords");
        float step = (float)Bar / steps.Length;
        var chords = section.Chords[bar];
        for (int i = 0; i < steps.Length; i++)
        {
            if (steps[i] is '.' or '-') continue;
            var chord = chords[i * chords.Length / steps.Length];
            int next = i + 1;
            while (next < steps.Length && steps[next] == '.') next++;
            float beat = start + i * step, length = (next - i) * step, accent = i % (steps.Length / 2f) == 0 ? 1 : .82f;
            if (steps[i] is 'D' or 'U' or 'x') Strum(chord, steps[i], beat, length, accent);
            else if (steps[i] is >= '1' and <= '9') Add(beat, length, Tone(chord, steps[i] - '1'), accent);
            else throw score.Wrong(line, $"'{steps[i]}' in {steps} is no step; known are D U x 1–9 . and -");
        }
        return Bar;
    }

    void Strum(Chord chord, char way, float beat, float length, float accent)
    {
        for (int i = 0; i < 4; i++)
        {
            int place = way == 'U' ? 3 - i : i;
            // Upward strokes hardly reach the far strings.
            float loudness = accent * (way == 'U' ? .8f - .15f * i : .85f + .05f * i) * (way == 'x' ? .5f : 1);
            Add(beat, way == 'x' ? .06f : length, chord.Strings[place], loudness * .6f, i * (way == 'U' ? .009f : .013f));
        }
    }

    int Tone(Chord chord, int index)
    {
        if (instrument.Has("strings")) return chord.Strings[index % 4];
        // The root goes as low as the instrument does, so that lines move in small steps.
        int lowest = (int)instrument["lowest", 60], root = lowest + (chord.Tones[0] - lowest % 12 + 12) % 12;
        return root + chord.Tones[index % chord.Tones.Length] - chord.Tones[0] + 12 * (index / chord.Tones.Length);
    }

    void Add(float beat, float beats, float pitch, float loudness, float late = 0)
    {
        float start = score.Time(beat) + late, length = score.Time(beat + beats) - start;
        if (last == null || instrument["hold"] == 0 || MathF.Abs(lastEnd - beat) > .01f)
            score.Notes.Add(last = new Note(instrument, start));
        last.Add(pitch, loudness, length);
        lastEnd = beat + beats;
    }
}
