namespace Varnholt.Content;

/// <summary>Air, shakers, paper, feet on gravel: noise through a band that may wander.</summary>
static class NoiseBurst
{
    public static float[] Render(Note note, Random random)
    {
        var settings = note.Instrument;
        float[] way = settings.List("band") is { Length: > 0 } list ? list : [2000];
        // follow: the note's pitch moves the band; C5 leaves it where it is.
        float move = settings["follow"] > 0 ? Pitch.Frequency(note.Pitch) / Pitch.Frequency(72) : 1;
        float ring = settings["ring", .1f], keep = Voices.Decay(1f / Voices.Rate, ring), loudness = note.Loudness * 2;
        float[] samples = new float[(int)(ring * Voices.Rate)];
        // Twice through the same band: once would leave a hiss over every puff.
        Band band = new(way[0], settings["narrow", 1]), again = new(way[0], settings["narrow", 1]);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 32 == 0)
            {
                float middle = move * way[0] * MathF.Pow(way[^1] / way[0], (float)i / samples.Length);
                band.Tune(middle);
                again.Tune(middle);
            }
            samples[i] = loudness * again.Next(band.Next(random.NextSingle() * 2 - 1));
            loudness *= keep;
        }
        Voices.Soften(samples, settings["attack", .001f], .01f);
        return samples;
    }
}
