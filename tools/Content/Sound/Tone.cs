namespace Varnholt.Content;

/// <summary>A few sine waves: struck ones ring out each in its own time, held ones last as long as the note.</summary>
static class Tone
{
    public static float[] Render(Note note, Random random)
    {
        var settings = note.Instrument;
        float[] partials = settings.List("partials") is { Length: > 0 } list ? list : [1, 1, 1];
        if (partials.Length % 3 != 0) throw new ContentError("instruments.txt", settings.Line, "partials are threes of tone, loudness and ring, such as 1,1,.8,4,.2,.3");
        bool hold = settings["hold"] > 0;
        float release = settings["release", .08f], longest = partials.Where((_, i) => i % 3 == 2).Max();
        float[] samples = new float[(int)((hold ? note.Length + release : longest) * Voices.Rate)], pitch = Melody(note, samples.Length);
        for (int p = 0; p < partials.Length; p += 3)
        {
            float ratio = partials[p], loudness = partials[p + 1] * note.Loudness, phase = 0;
            if (Pitch.Frequency(note.Pitch) * ratio > 15000) continue;
            float now = loudness, keep = hold ? 1 : Voices.Decay(1f / Voices.Rate, partials[p + 2]);
            for (int i = 0; i < samples.Length; i++)
            {
                phase += pitch[i] * ratio / Voices.Rate;
                phase -= MathF.Floor(phase);
                samples[i] += now * MathF.Sin(phase * MathF.Tau);
                now *= keep;
            }
        }
        if (settings["breath"] > 0) Breathe(samples, pitch, settings["breath"] * note.Loudness, random);
        Voices.Soften(samples, settings["attack", .002f], hold ? release : .01f);
        return samples;
    }

    /// <summary>The frequency at each sample: it comes from the note before, bends up into the first one, and trembles when held.</summary>
    static float[] Melody(Note note, int length)
    {
        var settings = note.Instrument;
        float[] vibrato = settings.List("vibrato"), scoop = settings.List("scoop"), glide = settings.List("glide"), melody = new float[length];
        bool tied = note.From != note.Pitch && settings["hold"] > 0;
        float bend = 0;
        for (int i = 0; i < length; i++)
        {
            if (i % 16 == 0)
            {
                float time = (float)i / Voices.Rate;
                bend = 0;
                if (glide is [var by, var during]) bend += by * MathF.Min(1, time / during);
                if (tied) bend += (note.From - note.Pitch) * MathF.Exp(-time * 45);
                else if (scoop is [var from, var seconds]) bend += from * MathF.Exp(-3 * time / seconds);
                if (vibrato is [var speed, var depth, ..]) bend += depth * MathF.Sin(MathF.Tau * speed * time) * (vibrato.Length > 2 ? 1 : Math.Clamp((time - .18f) / .3f, 0, 1));
                bend = Pitch.Frequency(note.Pitch + bend);
            }
            melody[i] = bend;
        }
        return melody;
    }

    static void Breathe(float[] samples, float[] pitch, float loudness, Random random)
    {
        var band = new Band(pitch[0], 6);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 64 == 0) band.Tune(pitch[i]);
            samples[i] += loudness * 3 * band.Next(random.NextSingle() * 2 - 1);
        }
    }
}
