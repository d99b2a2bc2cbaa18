/*
 * Renders a note as a sum of sine waves. Sing first fills two curves, the frequency and the
 * loudness at each sample; all partials and the noise of the breath then read them, so bends and
 * accents move the whole sound together. Soften comes last and rounds off both ends.
 */
namespace Varnholt.Content;

/// <summary>A few sine waves: struck ones ring out each in its own time, held ones last as long as the note.</summary>
static class Tone
{
    public static float[] Render(Note note, Random random)
    {
        var settings = note.Instrument;
        float[] partials = settings.List("partials") is { Length: > 0 } list ? list : [1, 1, 1];
        if (partials.Length % 3 != 0)
            throw new ContentError("instruments.txt", settings.Line,
                "partials are threes of tone, loudness and ring, such as 1,1,.8,4,.2,.3");
        bool hold = settings["hold"] > 0;
        float release = settings["release", .08f], longest = partials.Where((_, i) => i % 3 == 2).Max();
        float[] samples = new float[(int)((hold ? note.Length + release : longest)
            * Voices.Rate)], pitch = new float[samples.Length], breath = new float[samples.Length];
        Sing(note, pitch, breath);
        for (int p = 0; p < partials.Length; p += 3)
        {
            float ratio = partials[p], loudness = partials[p + 1], phase = 0, keep = hold
                ? 1
                : Voices.Decay(1f / Voices.Rate, partials[p + 2]);
            // Judged by the note's first pitch and left out whole: a sine above half the rate,
            // 22050 Hz, would fold back as a false tone.
            if (Pitch.Frequency(note.Pitch) * ratio > 15000) continue;
            for (int i = 0; i < samples.Length; i++)
            {
                // Summed from sample to sample instead of taken from the time, so that a changing
                // pitch makes no jump. It counts turns, and dropping the whole ones keeps it exact
                // in long notes.
                phase += pitch[i] * ratio / Voices.Rate;
                phase -= MathF.Floor(phase);
                samples[i] += loudness * breath[i] * MathF.Sin(phase * MathF.Tau);
                loudness *= keep;
            }
        }
        if (settings["breath"] > 0) Breathe(samples, pitch, breath, settings["breath"], random);
        Voices.Soften(samples, settings["attack", .002f], hold ? release : .01f);
        return samples;
    }

    /// <summary>
    /// Frequency and loudness at each sample: the first pitch is reached with a bend, the others from the one before, each with a
    /// touch of the tongue; what is held trembles after a while.
    /// </summary>
    static void Sing(Note note, float[] pitch, float[] breath)
    {
        const int Grain = 16;
        var settings = note.Instrument;
        float[] vibrato = settings.List("vibrato"), scoop = settings.List("scoop"), glide = settings.List("glide");
        // The part of the gap to the aim that closes every 16 samples: 1 - e^(-70 * 16 / 44100),
        // about .025.
        float tongue = settings["tongue", .4f], at = note.Pitch, loudness = note.Loudness, slide = 1
            - MathF.Exp(-70f * Grain / Voices.Rate);
        int step = 0;
        for (int i = 0; i < pitch.Length; i++)
        {
            if (i % Grain == 0)
            {
                float time = (float)i / Voices.Rate;
                while (step + 1 < note.Steps.Count && note.Steps[step + 1].At <= time) step++;
                float since = time - note.Steps[step].At;
                at += (note.Steps[step].Pitch - at) * slide;
                // From the second step on, the aim is lowered by the tongue for 25 ms, so that a
                // new pitch is heard as a new stroke within the same breath.
                loudness += (note.Steps[step].Loudness * (step > 0 && since < .025f ? 1 - tongue : 1) - loudness) * slide;
                float bend = 0;
                if (glide is [var by, var during]) bend += by * MathF.Min(1, time / during);
                // After the given seconds e^-3 is left of the scoop, about 5 %, while a glide
                // reaches its full bend and stays there. Either list counts only if it has exactly
                // two numbers.
                if (scoop is [var from, var seconds]) bend += from * MathF.Exp(-3 * time / seconds);
                if (vibrato is [var speed, var depth, ..])
                    bend += depth * MathF.Sin(MathF.Tau * speed * since) * (vibrato.Length > 2
                        ? 1
                        : Math.Clamp((since - .18f) / .3f, 0, 1));
                pitch[i] = Pitch.Frequency(at + bend);
            }
            else pitch[i] = pitch[i - 1];
            // Closes a sixteenth of the gap at every sample, which smooths the stairs that
            // loudness makes at each grain.
            breath[i] = i == 0 ? loudness : breath[i - 1] + (loudness - breath[i - 1]) / Grain;
        }
    }

    static void Breathe(float[] samples, float[] pitch, float[] breath, float loudness, Random random)
    {
        var band = new Band(pitch[0], 6);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 64 == 0) band.Tune(pitch[i]);
            samples[i] += loudness * 3 * breath[i] * band.Next(random.NextSingle() * 2 - 1);
        }
    }
}
