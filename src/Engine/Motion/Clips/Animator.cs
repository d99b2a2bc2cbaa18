namespace Varnholt.Engine;

/// <summary>
/// Plays the states of a clip file on its node and the parts below it. Where the game has put a part stays as it is:
/// movements come on top. Whoever is hidden and shown again starts anew if its state is a loop; what should happen once has
/// happened, and everything lies as it was before.
/// </summary>
public sealed class Animator : Component, IUpdate
{
    readonly Dictionary<string, Bound> states = [];
    string clips = "";
    Bound? current;
    float time;
    bool loops, held, due;

    /// <summary>The key of the clip file.</summary>
    public string Clips
    {
        get => clips;
        set
        {
            if (clips == value) return;
            Stop();
            clips = value;
            states.Clear();
            if (Running && First != null) Play(First);
        }
    }

    /// <summary>The state that it starts with whenever it is shown.</summary>
    public string? First { get; set; }
    public float Speed { get; set; } = 1;
    /// <summary>Goes on while the game is paused.</summary>
    public bool RealTime { get; set; }
    /// <summary>What it plays, or has played or holds.</summary>
    public string? State => current?.State.Name;
    public bool Playing { get; private set; }
    internal bool IsBusy => Playing && current!.State.IsBusy;

    ClipFile File => Stage.Assets.Clips.Get(clips);

    public bool Has(string state) => File.Has(state);
    /// <summary>Seconds of a state at a speed of 1.</summary>
    public float Length(string state) => File.State(state).Seconds;

    /// <summary>Plays a state from its start, whatever was going on.</summary>
    public void Play(string state, bool? loop = null)
    {
        Take(state);
        (time, loops, held, Playing, due) = (0, loop ?? current!.State.Loops, false, true, !Running);
        current!.Show(0);
    }

    /// <summary>Shows one moment of a state, from 0 to 1, and stays there.</summary>
    public void Hold(string state, float part)
    {
        Take(state);
        (held, Playing, due) = (true, false, false);
        current!.Show(part * current.State.Seconds);
    }

    /// <summary>Back to the start of the state, and waits there.</summary>
    public void Rewind() { if (current != null) Hold(current.State.Name, 0); }

    /// <summary>Everything lies as it does without any clip.</summary>
    public void Stop()
    {
        current?.Rest();
        (current, Playing, held, due) = (null, false, false, false);
    }

    void Take(string state)
    {
        if (!states.TryGetValue(state, out var next)) states[state] = next = new Bound(File.State(state), Node);
        if (next == current) return;
        current?.Rest();
        current = next;
        next.Remember();
    }

    public void Update(float seconds)
    {
        if (RealTime) seconds = Stage.RealFrameSeconds;
        if (!Playing || seconds <= 0) return;
        float length = current!.State.Seconds;
        time += seconds * Speed;
        if (time >= length)
        {
            if (loops) time %= length;
            else (time, Playing) = (length, false);
        }
        current.Show(time);
    }

    protected internal override void OnEnable()
    {
        if (held || current != null && due) { due = false; return; }
        if (current != null && loops) { Play(current.State.Name, true); return; }
        Stop();
        if (First != null) Play(First);
    }

    /// <summary>A state together with the nodes that it moves.</summary>
    sealed class Bound
    {
        public readonly ClipState State;
        readonly Joint[] joints;
        readonly (ClipLine Line, Joint Joint)[] lines;

        public Bound(ClipState state, Node root)
        {
            State = state;
            var found = new Dictionary<string, Joint>();
            lines = new (ClipLine, Joint)[state.Lines.Count];
            for (int i = 0; i < lines.Length; i++)
            {
                var line = state.Lines[i];
                if (!found.TryGetValue(line.Part, out var joint))
                {
                    var node = line.Part == "."
                        ? root
                        : root.FindDeep(line.Part) ?? throw new ClipError(line.Where, $"{root} has no part '{line.Part}'");
                    found[line.Part] = joint = new Joint(node);
                }
                joint.Uses(line);
                lines[i] = (line, joint);
            }
            joints = [.. found.Values];
        }

        public void Show(float time)
        {
            foreach (var joint in joints) joint.Begin();
            foreach (var (line, joint) in lines) joint.Set(line, time);
            foreach (var joint in joints) joint.End();
        }

        public void Remember() { foreach (var joint in joints) joint.Remember(); }
        public void Rest() { foreach (var joint in joints) joint.Rest(); }
    }
}
