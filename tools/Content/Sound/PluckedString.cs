namespace Varnholt.Content;

/// <summary>A nylon string: a burst of noise runs round a delay as long as its wave and loses its edge at every turn.</summary>
static class PluckedString
{
    public static float[] Render(Note note, Random random)
    {
        var settings = note.Instrument;
        float frequency = Pitch.Frequency(note.Pitch), ring = settings["ring", 2], bright = settings["bright", .5f];
        float damped = note.Length + .12f;
        float[] samples = new float[(int)(MathF.Min(ring, damped + .1f) * Voices.Rate)];

        // The loop's filter takes a part of a sample by itself.
        float blend = .55f + .4f * bright, wave = Voices.Rate / frequency - (1 - blend);
        int whole = (int)wave;
        float part = wave - whole;
        float[] loop = Pluck(whole + 1, bright, settings["pick", .2f], random);
        float keep = MathF.Pow(.001f, 1 / (frequency * ring)), last = 0;
        int at = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float now = loop[at], next = loop[(at + 1) % loop.Length];
            float read = now + (next - now) * (1 - part);
            if (i == (int)(damped * Voices.Rate)) keep *= .93f;                                          // the finger stops it
            loop[at] = keep * (blend * read + (1 - blend) * last);
            last = read;
            samples[i] = read * note.Loudness;
            at = (at + 1) % loop.Length;
        }
        Body(samples, settings["body", 0]);
        Voices.Soften(samples, .0008f, .05f);
        return samples;
    }

    /// <summary>Plucking at a part of the string leaves out the tones that have a knot there.</summary>
    static float[] Pluck(int length, float bright, float pick, Random random)
    {
        float[] noise = new float[length], burst = new float[length];
        float smooth = 0;
        for (int i = 0; i < 2 * length; i++)
        {
            if (i < length) noise[i] = random.NextSingle() * 2 - 1;
            smooth += (noise[i % length] - smooth) * (.12f + .6f * bright);
            burst[i % length] = smooth;
        }
        int knot = Math.Max(1, (int)(length * pick));
        float[] plucked = new float[length];
        for (int i = 0; i < length; i++) plucked[i] = burst[i] - burst[(i + length - knot) % length];
        float mean = plucked.Average(), power = MathF.Sqrt(plucked.Sum(p => (p - mean) * (p - mean)) / length);
        for (int i = 0; i < length; i++) plucked[i] = (plucked[i] - mean) / power * .3f;
        return plucked;
    }

    /// <summary>The small wooden box swells two low tones and swallows what is shrill.</summary>
    static void Body(float[] samples, float strength)
    {
        if (strength <= 0) return;
        var air = new Band(270, 4);
        var top = new Band(560, 5);
        float smooth = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float dry = samples[i];
            smooth += (dry - smooth) * .45f;
            samples[i] = smooth + strength * (air.Next(dry) + .7f * top.Next(dry));
        }
    }
}
