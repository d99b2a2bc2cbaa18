namespace Varnholt.Content;

/// <summary>Lets a band of tones pass: a larger narrow makes it more of a tone and less of a noise.</summary>
sealed class Band(float frequency, float narrow)
{
    float low, band, step = Step(frequency);

    public void Tune(float frequency) => step = Step(frequency);

    public float Next(float sample)
    {
        // Two small steps for one sample keep it calm up to the highest tones.
        for (int i = 0; i < 2; i++)
        {
            low += step * band;
            band += step * (sample - low - band / narrow);
        }
        return band / narrow;
    }

    static float Step(float frequency) => 2 * MathF.Sin(MathF.PI * MathF.Min(frequency, 14000) / (2 * Voices.Rate));
}
