namespace Varnholt.Engine;

/// <summary>
/// The states that the parts of one thing can play and, if it is a figure, the parts themselves (assets/clips/README.md).
/// </summary>
public sealed class ClipFile
{
    readonly Dictionary<string, ClipState> states = [];

    public required string Key { get; init; }
    public IReadOnlyCollection<ClipState> States => states.Values;
    /// <summary>Null if the parts are those of a template.</summary>
    public FigurePlan? Figure { get; private set; }

    public ClipState State(string name) => states.TryGetValue(name, out var state)
        ? state
        : throw new KeyNotFoundException($"the clips of '{Key}' have no state '{name}', only {string.Join(", ", states.Keys)}");

    public bool Has(string name) => states.ContainsKey(name);

    public static ClipFile Read(string key, string file, string text)
    {
        var clips = new ClipFile { Key = key };
        ClipState? state = null;
        foreach (var line in Words.Lines(file, text))
        {
            if (line[0] is "figure" or "skin" && line.Count <= 2)
            {
                state = null;
                if (line[0] == "figure") clips.Figure = clips.Figure == null ? new FigurePlan() : throw line.Error("a file has one figure");
                else (clips.Figure ?? throw line.Error("a skin belongs below a figure")).BeginSkin(line);
            }
            else if (line.Count is 2 or 3 && line.IsNumber(1)) state = clips.Begin(line);
            else if (state != null) state.Lines.Add(ReadLine(line, state));
            else (clips.Figure ?? throw line.Error("first comes a state such as 'Fly 0.5 loop', or 'figure'")).Read(line);
        }
        return clips;
    }

    ClipState Begin(Words line)
    {
        string how = line.Count == 3 ? line[2] : "";
        if (how is not ("" or "loop" or "busy")) throw line.Error($"'{how}' is neither 'loop' nor 'busy'");
        var state = new ClipState(line[0], line.Number(1)) { Loops = how == "loop", IsBusy = how == "busy" };
        if (state.Seconds <= 0) throw line.Error("a state lasts longer than 0 seconds");
        return states.TryAdd(state.Name, state) ? state : throw line.Error($"the state '{state.Name}' is there twice");
    }

    static ClipLine ReadLine(Words words, ClipState state)
    {
        if (words.Count < 3 || !Enum.TryParse<Channel>(words[1], true, out var channel) || words.IsNumber(1))
            throw words.Error($"expected a part, what it does ({string.Join(", ", Enum.GetNames<Channel>()).ToLowerInvariant()}) and "
                + "keys such as 0:0 .25:40");
        var line = new ClipLine(words[0], channel, words.Where);
        var ease = Ease.InOutSine;
        for (int i = 2; i < words.Count; i++)
        {
            if (words[i] == "every") { line.Every = words.Number(++i); continue; }
            int colon = words[i].IndexOf(':');
            if (colon < 0)
            {
                if (words.IsNumber(i) || !Enum.TryParse(words[i], true, out ease))
                    throw words.Error($"'{words[i]}' is neither a key such as .25:40 nor one of "
                        + $"{string.Join(", ", Enum.GetNames<Ease>())}");
                continue;
            }
            float time = words.Number(words[i][..colon]);
            if (line.Keys > 0 && time <= line.LastTime || time < 0 || time > state.Seconds)
                throw words.Error($"the key '{words[i]}' lies outside the state or before its neighbour");
            string value = words[i][(colon + 1)..];
            line.Add(time, channel == Channel.Sprite ? default : Value(words, value, channel), value, ease);
        }
        return line.Keys > 0 ? line : throw words.Error("there are no keys");
    }

    static Vector2 Value(Words words, string text, Channel channel)
    {
        var parts = text.Split(',');
        if (channel == Channel.Move ? parts.Length != 2 : parts.Length > (channel == Channel.Scale ? 2 : 1))
            throw words.Error($"'{text}' is no {channel.ToString().ToLowerInvariant()}: "
                + $"{(channel == Channel.Move ? "it needs x,y" : "too many numbers")}");
        return new(words.Number(parts[0]), words.Number(parts[^1]));
    }
}
