namespace Varnholt.Content;

/// <summary>The three ways to make a sound that all instruments share. Each renders one note, mono.</summary>
static class Voices
{
    public const int Rate = 44100;

    /// <summary>Settings that each voice knows.</summary>
    public static readonly Dictionary<string, string[]> Settings = new()
    {
        ["string"] = ["bright", "ring", "pick", "body", "strings"],
        ["tone"] = ["partials", "attack", "release", "hold", "vibrato", "scoop", "glide", "breath", "tongue", "lowest"],
        ["noise"] = ["band", "narrow", "attack", "ring", "follow"],
    };

    /// <summary>Settings of the place in the room; every voice has them.</summary>
    public static readonly string[] Common = ["volume", "pan", "room"];

    public static float[] Render(Note note, Random random) => note.Instrument.Voice switch
    {
        "string" => PluckedString.Render(note, random),
        "tone" => Tone.Render(note, random),
        _ => NoiseBurst.Render(note, random),
    };

    /// <summary>What is left after so many seconds of a sound that rings for <paramref name="ring"/> seconds (to a thousandth).</summary>
    public static float Decay(float seconds, float ring) => MathF.Exp(-6.9f * seconds / ring);

    /// <summary>No sound begins or ends with a step.</summary>
    public static void Soften(float[] samples, float attack, float release)
    {
        int first = Math.Min(samples.Length, 1 + (int)(attack * Rate)), last = Math.Min(samples.Length, 1 + (int)(release * Rate));
        for (int i = 0; i < first; i++) samples[i] *= .5f - .5f * MathF.Cos(MathF.PI * i / first);
        for (int i = 0; i < last; i++) samples[^(i + 1)] *= .5f - .5f * MathF.Cos(MathF.PI * i / last);
    }
}
