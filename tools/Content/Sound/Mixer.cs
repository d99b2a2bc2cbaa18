namespace Varnholt.Content;

/// <summary>Plays a score into left and right ear, and sees to its loudness.</summary>
static class Mixer
{
    /// <summary>Enough for the last note and the room to ring out.</summary>
    const float Tail = 4;

    /// <summary>All instruments, or one alone at the volume it has among the others.</summary>
    public static float[][] Play(Score score, string? alone = null)
    {
        int length = (int)MathF.Round(score.Length * Voices.Rate), whole = length + (int)(Tail * Voices.Rate);
        float[] left = new float[whole], right = new float[whole], room = new float[whole];
        // A fixed start makes the same sound each time.
        var notes = score.Notes.Where(n => alone == null || n.Instrument.Name == alone).ToArray();
        var rendered = notes.AsParallel().AsOrdered().Select((note, i) => Voices.Render(note, new Random(i * 7919 + 17)));
        var hand = new Random(1);
        foreach (var (samples, note) in rendered.Zip(notes))
        {
            float late = score.Loose * (2 * hand.NextSingle() - 1), touch = score.Loose > 0 ? .88f + .2f * hand.NextSingle() : 1;
            Add(note.Instrument, MathF.Max(0, note.Start + late), touch, samples, left, right, room);
        }
        if (score.Reverb > 0) AddRoom(new Reverb(score.Reverb), left, right, room);
        if (score.Loops) Fold(length, left, right);
        Array.Resize(ref left, length);
        Array.Resize(ref right, length);
        if (alone == null) Master(score, left, right);
        return score.Stereo ? [left, right] : [left];
    }

    static void Add(Instrument settings, float seconds, float touch, float[] samples, float[] left, float[] right, float[] room)
    {
        float volume = touch * MathF.Pow(10, settings["volume"] / 20), pan = settings["pan"], send = settings["room"] * volume;
        float toLeft = volume * MathF.Cos((pan + 1) * MathF.PI / 4) * 1.414f, toRight = volume * MathF.Sin((pan + 1) * MathF.PI / 4)
            * 1.414f;
        int start = (int)(seconds * Voices.Rate), count = Math.Min(samples.Length, left.Length - start);
        for (int i = 0; i < count; i++)
        {
            left[start + i] += samples[i] * toLeft;
            right[start + i] += samples[i] * toRight;
            room[start + i] += samples[i] * send;
        }
    }

    static void AddRoom(Reverb reverb, float[] left, float[] right, float[] room)
    {
        for (int i = 0; i < room.Length; i++)
        {
            var (l, r) = reverb.Next(room[i]);
            left[i] += l;
            right[i] += r;
        }
    }

    /// <summary>What rings on after the end is heard at the beginning: the seam is inaudible because there is none.</summary>
    static void Fold(int length, params float[][] channels)
    {
        foreach (float[] channel in channels)
            for (int i = length; i < channel.Length; i++) channel[i - length] += channel[i];
    }

    /// <summary>Brings the sound to its loudness and bends the highest peaks, so that nothing is ever cut off.</summary>
    static void Master(Score score, float[] left, float[] right)
    {
        const float knee = .6f, ceiling = .9f;
        float gain = MathF.Pow(10, (score.Loudness - Loudness.Loudest(left, right)) / 20);
        foreach (float[] channel in (float[][])[left, right])
            for (int i = 0; i < channel.Length; i++)
            {
                float sample = channel[i] * gain, size = MathF.Abs(sample);
                channel[i] = size <= knee
                    ? sample
                    : MathF.Sign(sample) * (knee + (ceiling - knee) * MathF.Tanh((size - knee) / (ceiling - knee)));
            }
        if (!score.Loops) foreach (float[] channel in (float[][])[left, right]) Voices.Soften(channel, 0, .01f);
    }
}
