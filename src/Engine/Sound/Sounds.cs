namespace Varnholt.Engine;

/// <summary>One sound that plays or rests, until it ends or is stopped.</summary>
public sealed class Voice
{
    internal Voice(string key, string file, float length, bool loops, float volume, float pitch) =>
        (Key, File, Length, Loops, Volume, Pitch) = (key, file, length, loops, volume, pitch);

    public string Key { get; }
    public string File { get; }
    /// <summary>How long it plays, in seconds; a loop starts over after it.</summary>
    public float Length { get; }
    public bool Loops { get; }
    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set; }
    /// <summary>Octaves above what was recorded, from -1 to 1. A higher sound is shorter.</summary>
    public float Pitch { get; }
    /// <summary>How far it has come, in seconds.</summary>
    public float Position { get; private set; }
    public bool Paused { get; private set; }
    /// <summary>It was stopped or came to its end, and will not sound again.</summary>
    public bool Ended { get; private set; }

    public void Pause() => Paused = true;
    /// <summary>Goes on where it was paused.</summary>
    public void Resume() => Paused = false;
    public void Stop() => Ended = true;

    internal void Advance(float seconds)
    {
        if (Paused) return;
        Position += seconds;
        if (Position < Length) return;
        if (Loops && Length > 0) Position %= Length;
        else Ended = true;
    }
}

/// <summary>All that sounds. Time runs here, with or without a loudspeaker; the window only plays along.</summary>
public sealed class Sounds
{
    readonly AssetStore assets;
    readonly List<Voice> voices = [];
    readonly Dictionary<string, float> lengths = [];

    internal Sounds(AssetStore assets) => this.assets = assets;

    /// <summary>What plays or is paused.</summary>
    public IReadOnlyList<Voice> Voices => voices;

    public Voice Play(string key, bool loops = false, float volume = 1, float pitch = 0)
    {
        var voice = new Voice(key, assets.FileOf("audio", key), Length(key) / MathF.Pow(2, pitch), loops, volume, pitch);
        voices.Add(voice);
        return voice;
    }

    /// <summary>Looks how long they all are. From now on one whose file has gone is not heard, but whoever plays it goes on.</summary>
    public void MeasureAll()
    {
        foreach (string key in assets.Keys("audio")) Length(key);
    }

    /// <summary>In seconds.</summary>
    public float Length(string key) =>
        lengths.TryGetValue(key, out float length) ? length : lengths[key] = Wave.Open(assets.FileOf("audio", key)).Length;

    /// <summary>Music does not stand still with the game, so this takes real seconds.</summary>
    internal void Advance(float seconds)
    {
        foreach (var voice in voices) voice.Advance(seconds);
        voices.RemoveAll(static voice => voice.Ended);
    }
}
