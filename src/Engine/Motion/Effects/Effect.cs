namespace Varnholt.Engine;

/// <summary>
/// Particles that come from its node: drops, sparks, leaves, flying coins. They live only as far as they are seen, so
/// that a farm without a window has no work with them; only those that fly to a <see cref="Target"/> arrive in any case.
/// </summary>
public sealed class Effect : Drawable, ISorted, IUpdate
{
    /// <summary>Longer steps would show as jumps where particles turn.</summary>
    const float Step = .05f;
    /// <summary>Units of the farm round the window in which it goes on.</summary>
    const float Margin = 10;

    readonly Depth depth;
    Swarm[] swarms = [];
    string kind = "";
    float width, speed = 1, longest;
    bool playing = true, sent;
    double seen;
    Chance chance;

    public Effect() => depth = new Depth(this, SortLayers.Place(SortLayers.Effects));

    /// <summary>The key of its file.</summary>
    public string Kind { get => kind; set { kind = value; if (Node != null) Make(); } }

    /// <summary>Particles come. Set to false, the living ones finish their lives.</summary>
    public bool Playing
    {
        get => playing;
        set
        {
            if (value && !playing) Play();
            else CatchUp();
            playing = value;
        }
    }

    /// <summary>How fast its time runs.</summary>
    public float Speed { get => speed; set { CatchUp(); speed = value; } }

    /// <summary>
    /// How wide the line or box is that they come from, 100 for a unit of the farm; 0 is as described. A wider one has
    /// more of them.
    /// </summary>
    public float Width { get => width; set { width = value; Widen(); } }

    /// <summary>They fly there, wherever it goes.</summary>
    public Node? Target { get; set; }
    /// <summary>One has come to its target.</summary>
    public event Action? Arrived;
    /// <summary>The last one has come to its target.</summary>
    public event Action? AllArrived;

    public string SortLayer { get => SortLayers.Name(depth.Layer); set => depth.Layer = SortLayers.Place(value); }
    public int Order { get => depth.Order; set => depth.Order = value; }

    /// <summary>Seconds until the last particle is gone; without end for what never stops.</summary>
    public float Length => swarms.Length == 0 ? 0 : swarms.Max(swarm => swarm.Length) / speed;

    /// <summary>One sort of its particles, to be changed as the game needs it.</summary>
    public Emitter this[string particles] =>
        swarms.FirstOrDefault(swarm => swarm.Emitter.Name == particles)?.Emitter
        ?? throw new KeyNotFoundException($"the effect '{kind}' has no particles '{particles}'");

    /// <summary>Shows an effect once, at a place in the world of its parent, and clears it away.</summary>
    public static Effect Burst(string kind, Node parent, Vector2 world)
    {
        var node = new Node(kind, parent) { WorldPosition = world };
        var effect = node.Add(new Effect { Kind = kind });
        node.Stage.Tweens.Start(node, effect.Length, static _ => { }).Then(node.Destroy);
        return effect;
    }

    /// <summary>Begins anew; what is in the air goes on.</summary>
    public void Play()
    {
        CatchUp();
        playing = true;
        foreach (var swarm in swarms) swarm.Restart();
    }

    /// <summary>Sends so many pictures to a target. They arrive after the shortest to the longest life.</summary>
    public void Fly(Node target, int count, Sprite? picture = null, Span? life = null)
    {
        foreach (var swarm in swarms)
        {
            swarm.Emitter.Count = new(count, count);
            if (picture != null) swarm.Emitter.Pictures = [picture];
            if (life is { } seconds) swarm.Emitter.Life = seconds;
        }
        (Target, sent) = (target, true);
        Measure();
        Play();
    }

    // ---------- life

    protected internal override void OnAdded()
    {
        chance = new Chance(Node.Id);
        if (kind != "") Make();
    }

    protected internal override void OnEnable()
    {
        seen = Stage.Seconds;
        if (playing) Play();
    }

    protected internal override void OnDisable()
    {
        foreach (var swarm in swarms) swarm.Clear();
        playing &= !sent;      // what was sent somewhere does not set out again when its node is used for something else
    }

    void Make()
    {
        swarms = [.. Stage.Assets.Effects.Get(kind).Make(Stage.Assets).Select(emitter => new Swarm(emitter))];
        foreach (var swarm in swarms) swarm.Next = [.. swarms.Where(next => next.Emitter.After == swarm.Emitter.Name)];
        Widen();
        Measure();
        if (Running && playing) Play();
    }

    void Measure() => longest = swarms.Length == 0 ? 0 : swarms.Max(swarm => swarm.Longest);

    void Widen()
    {
        if (Node == null || kind == "") return;
        var described = Stage.Assets.Effects.Get(kind).Emitters;
        for (int i = 0; i < swarms.Length; i++)
        {
            var (emitter, before) = (swarms[i].Emitter, described[i]);
            bool line = emitter.From == Birthplace.Line;
            if (!line && emitter.From != Birthplace.Box) continue;
            float own = line ? before.Extent.Y : before.Extent.X, now = width > 0 ? width : own;
            emitter.Extent = line ? new(before.Extent.X, now) : new(now, before.Extent.Y);
            float more = line ? (now - before.Extent.X) / (own - before.Extent.X) : now / own;
            (emitter.Rate, emitter.Most) = (before.Rate * more, (int)MathF.Ceiling(before.Most * more));
        }
    }

    // ---------- time

    void IUpdate.Update(float seconds)
    {
        if (Target != null) CatchUp();
    }

    /// <summary>From the units of its description to those of the stage.</summary>
    Affine Frame
    {
        get
        {
            float unit = Node.GetAbove<Canvas>() == null ? .01f : 1;
            return Node.World * new Affine(unit, 0, 0, unit, 0, 0);
        }
    }

    /// <summary>Lives through the time since it was last looked at, as far as any particle could tell of it.</summary>
    void CatchUp()
    {
        if (Node == null || !Running) return;
        float passed = (float)(Stage.Seconds - seen) * speed;
        if (passed <= 0) return;
        seen = Stage.Seconds;
        var frame = Frame;
        if (Target is { IsDestroyed: true }) Target = null;
        Vector2? target = Target?.WorldPosition;
        int arrived = 0, left = 0;
        float lived = MathF.Min(passed, longest + Step);
        foreach (var swarm in swarms) swarm.Skip(passed - lived);
        for (; lived > 0; lived -= Step)
        {
            float step = MathF.Min(lived, Step);
            foreach (var swarm in swarms)      // side by side: some come where others end
            {
                arrived += swarm.Move(step, target, frame, ref chance);
                if (playing) swarm.Emit(step, swarm.Emitter.Held ? Affine.Identity : frame, ref chance);
            }
        }
        foreach (var swarm in swarms) left += swarm.Count;
        if (target != null && arrived > 0) Tell(arrived, left);
    }

    void Tell(int arrived, int left)
    {
        for (int i = 0; i < arrived; i++) Arrived?.Invoke();
        if (left > 0) return;
        Target = null;
        AllArrived?.Invoke();
    }

    // ---------- looks

    Depth ISorted.Depth => depth;

    void ISorted.Draw(DrawList list, in Affine toWindow)
    {
        var sight = Stage.View.FarmInSight;
        var at = Node.WorldPosition;
        if (at.X > sight.Left - Margin && at.X < sight.Right + Margin && at.Y > sight.Bottom - Margin && at.Y < sight.Top + Margin)
            Draw(list, toWindow, 1);
    }

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        CatchUp();
        var frame = Frame;
        foreach (var swarm in swarms)
            if (swarm.Emitter.Held) swarm.Draw(list, toWindow * frame, UpIn(frame), Color, alpha * Strength);
            else swarm.Draw(list, toWindow, Vector2.UnitY, Color, alpha * Strength);
    }

    /// <summary>The way to the sky for what turns along with its node.</summary>
    static Vector2 UpIn(in Affine frame)
    {
        float size = MathF.Sqrt(MathF.Abs(frame.Determinant));
        return size == 0 ? default : frame.Inverse().MapDirection(new(0, size));
    }
}
