/*
 * Renders one score outside the build, writes it as a sound and prints its levels. Each instrument
 * gets a mix of its own for its line, and the mix of all that went into the file gives the last
 * line.
 */
using System.Globalization;

namespace Varnholt.Content;

static class SoundPreview
{
    /// <summary>Writes a sound to listen to, and how loud each instrument is in it, in dB for every four bars.</summary>
    public static int Run(string key, string file)
    {
        string folder = Path.Combine(Sources.Folder, "audio");
        var score = new Score(Path.Combine(folder, key + ".txt"), Instrument.Read(Path.Combine(folder, "instruments.txt")));
        float[][] sound = Mixer.Play(score);
        File.WriteAllBytes(file, SoundBuild.Wave(sound));
        foreach (string name in score.Notes.Select(n => n.Instrument.Name).Distinct().Order(StringComparer.Ordinal))
            Levels(name, Mixer.Play(score, name));
        Levels("together", sound);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{score.Length:0.##} s, highest peak {sound.Max(c => c.Max(MathF.Abs)):0.00}"));
        return 0;

        void Levels(string name, float[][] channels)
        {
            // Four bars of four beats, counted in windows of .4 s: at tempo 70 they take 13.7 s,
            // so 34 windows share a column, which shows the loudest.
            int count = Math.Max(1, (int)(16 * 60 / score.Tempo / .4f));
            var loudest = Loudness.Windows(channels).Chunk(count)
                .Select(w => w.Max() is > -90 and var level ? level.ToString("0", CultureInfo.InvariantCulture) : "");
            Console.WriteLine($"{name,-10}{string.Concat(loudest.Select(l => $"{l,5}"))}");
        }
    }
}
