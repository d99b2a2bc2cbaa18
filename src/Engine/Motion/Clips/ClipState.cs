namespace Varnholt.Engine;

/// <summary>
/// What a line of a clip changes. Places, turns and scales come on top of how the node lies; the others replace what it
/// has.
/// </summary>
public enum Channel { Move, Turn, Scale, Alpha, Show, Sprite }

/// <summary>One state of a clip file, such as "Fly 0.5 loop": what each part does in that time.</summary>
public sealed record ClipState(string Name, float Seconds)
{
    public bool Loops { get; init; }
    /// <summary>Nothing that it moves can be pressed meanwhile.</summary>
    public bool IsBusy { get; init; }
    public List<ClipLine> Lines { get; } = [];
}

/// <summary>
/// How one channel of one part runs through its keys. Before the first key and after the last one it stays as it is
/// there.
/// </summary>
public sealed class ClipLine(string part, Channel channel, string where)
{
    readonly List<Key> keys = [];

    readonly record struct Key(float Time, Vector2 Value, string Word, Ease Ease);

    /// <summary>The part's name or its path below the animator; "." is the animator's own node.</summary>
    public string Part => part;
    public Channel Channel => channel;
    /// <summary>Starts over after so many seconds, faster than its state.</summary>
    public float Every { get; internal set; } = float.PositiveInfinity;
    public string Where => where;

    /// <param name="ease">How it comes here from the key before.</param>
    internal void Add(float time, Vector2 value, string word, Ease ease) => keys.Add(new(time, value, word, ease));

    internal int Keys => keys.Count;
    internal float LastTime => keys.Count == 0 ? 0 : keys[^1].Time;
    internal string WordOf(int key) => keys[key].Word;
    internal Vector2 ValueOf(int key) => keys[key].Value;

    /// <summary>The last key that has passed.</summary>
    public int KeyAt(float time)
    {
        time = Within(time);
        int at = 0;
        while (at + 1 < keys.Count && keys[at + 1].Time <= time) at++;
        return at;
    }

    float Within(float time) => time < Every ? time : time % Every;

    public Vector2 At(float time)
    {
        time = Within(time);
        int at = KeyAt(time);
        var key = keys[at];
        if (at + 1 == keys.Count || time <= key.Time) return key.Value;
        var next = keys[at + 1];
        return Vector2.Lerp(key.Value, next.Value, Easing.Of(next.Ease, (time - key.Time) / (next.Time - key.Time)));
    }
}
