namespace Varnholt.Content;

/// <summary>How loud a sound is to the ear, which hears little of the deepest tones and much above 1,500 Hz.</summary>
static class Loudness
{
    const int Window = Voices.Rate * 2 / 5;

    /// <summary>Of the loudest .4 seconds, in dB; full scale is 0. A shorter sound counts for less, as it does to the ear.</summary>
    public static float Loudest(params float[][] channels) => Windows(channels).Max();

    /// <summary>Of each .4 seconds.</summary>
    public static IEnumerable<float> Windows(params float[][] channels)
    {
        float[][] heard = [.. channels.Select(Heard)];
        for (int start = 0; start < heard[0].Length; start += Window)
        {
            double power = 0;
            int end = Math.Min(start + Window, heard[0].Length);
            foreach (float[] channel in heard) for (int i = start; i < end; i++) power += channel[i] * channel[i];
            yield return (float)(10 * Math.Log10(power / Window / heard.Length + 1e-12));
        }
    }

    static float[] Heard(float[] samples)
    {
        // The usual two filters of loudness meters: a shelf for the head, a slope for the deep tones.
        float[] heard = Filter(samples, 1.5308f, -2.6510f, 1.1691f, -1.6636f, .7125f);
        return Filter(heard, 1, -2, 1, -1.9891f, .9892f);
    }

    static float[] Filter(float[] samples, float b0, float b1, float b2, float a1, float a2)
    {
        float[] filtered = new float[samples.Length];
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double x = samples[i], y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            filtered[i] = (float)y;
        }
        return filtered;
    }
}
