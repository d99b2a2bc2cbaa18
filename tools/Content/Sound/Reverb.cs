/*
 * Adds the echoes of a room to a mono sound, one sample per call of Next; the lines carry state
 * between calls, so samples must come in order to one instance.
 */
namespace Varnholt.Content;

/// <summary>A small light room: eight echoes of uneven length that feed each other.</summary>
sealed class Reverb(float seconds)
{
    static readonly int[] Lengths = [1153, 1327, 1559, 1801, 2053, 2311, 2617, 2903];

    readonly float[][] lines = [.. Lengths.Select(l => new float[l])];
    readonly float[] keep = [.. Lengths.Select(l => MathF.Pow(.001f, l / (seconds * Voices.Rate)))];
    readonly float[] smooth = new float[Lengths.Length];
    int at;

    public (float Left, float Right) Next(float sample)
    {
        float sum = 0, left = 0, right = 0;
        for (int i = 0; i < lines.Length; i++)
        {
            float echo = lines[i][at % lines[i].Length];
            smooth[i] += (echo - smooth[i]) * .45f;                      // walls swallow the high tones first
            sum += smooth[i] * keep[i];
            if (i % 2 == 0) left += echo; else right += echo;
        }
        // A second loop, since sum needs every line read first; taking a quarter of it from each
        // line mixes them without adding energy.
        for (int i = 0; i < lines.Length; i++) lines[i][at % lines[i].Length] = sample + smooth[i] * keep[i] - sum * 2 / lines.Length;
        at++;
        return (left * .35f, right * .35f);
    }
}
