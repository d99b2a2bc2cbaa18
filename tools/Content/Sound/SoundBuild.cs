/*
 * Turns each score of the folder into a WAV file, but renders it only when needed. Run takes a
 * fingerprint of the code, the instruments and the score's text, and writes the sound if its file
 * is missing or the list from the run before lacks that fingerprint. Wave packs the mixed channels
 * into bytes.
 */
using System.Buffers.Binary;

namespace Varnholt.Content;

/// <summary>Renders every score to a sound of its name: 44.1 kHz, 16 bit.</summary>
sealed class SoundBuild(string folder)
{
    const string InstrumentFile = "instruments.txt";

    public void Run(string content, Mistakes mistakes)
    {
        string to = Path.Combine(content, "audio"), list = content + ".sounds", settings = Path.Combine(folder, InstrumentFile);
        Directory.CreateDirectory(to);
        var kept = new HashSet<string>();
        var fingerprints = new List<string>();
        string[] before = File.Exists(list) ? File.ReadAllLines(list) : [];
        string common = Cache.Code("Sound") + File.ReadAllText(settings);
        var instruments = Instrument.Read(settings);
        foreach (string file in Directory.EnumerateFiles(folder, "*.txt").Where(f => f != settings))
        {
            string sound = Path.Combine(to, Path.GetFileNameWithoutExtension(file) + ".wav"), fingerprint = Cache.Fingerprint(common,
                File.ReadAllText(file));
            mistakes.Collect(() =>
            {
                // Music is too large to be compared at each build.
                if (!File.Exists(sound) || !before.Contains(fingerprint))
                    Files.Write(sound, Cache.Get(fingerprint, () => Wave(Mixer.Play(new Score(file, instruments)))));
                // Reached only once the sound is in place, so a score that fails is missing from
                // the new list and is tried again at the next build.
                fingerprints.Add(fingerprint);
            });
            kept.Add(sound);
        }
        Files.Keep(to, kept);
        File.WriteAllLines(list, fingerprints);
    }

    /// <summary>
    /// Channels must be equally long, as the first gives the size, and stay within -1 to 1, where 1
    /// becomes 32767.
    /// </summary>
    public static byte[] Wave(float[][] channels)
    {
        int frame = channels.Length * 2, size = channels[0].Length * frame;
        byte[] wave = new byte[44 + size];
        void Text(int at, string text) => System.Text.Encoding.ASCII.GetBytes(text, wave.AsSpan(at));
        void Number(int at, int number) => BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(at), number);
        Text(0, "RIFF");
        Number(4, 36 + size);
        Text(8, "WAVEfmt ");
        Number(16, 16);
        // Two fields of 16 bits in one number, the lower first: format 1, which is plain PCM, then
        // the count of channels. Stereo gives 0x00020001. Bytes per frame and bits per sample are
        // packed alike.
        Number(20, 1 | channels.Length << 16);
        Number(24, Voices.Rate);
        Number(28, Voices.Rate * frame);
        Number(32, frame | 16 << 16);
        Text(36, "data");
        Number(40, size);
        for (int i = 0; i < channels[0].Length; i++)
            for (int c = 0; c < channels.Length; c++)
                BinaryPrimitives.WriteInt16LittleEndian(wave.AsSpan(44 + i * frame + c * 2), (short)MathF.Round(channels[c][i] * 32767));
        return wave;
    }
}
