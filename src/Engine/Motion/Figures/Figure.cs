namespace Varnholt.Engine;

/// <summary>
/// Somebody or something built of parts that moves in named ways: a worker, a crow, a cart. The parts are nodes of their own below
/// this one, so that anything can be hung on them; the whole lies in the farm as one thing.
/// </summary>
public sealed class Figure : Component
{
    const float Unit = .01f;

    readonly Dictionary<string, (Node Node, SpriteView View)> parts = [];
    readonly Animator animator = new();
    readonly SortingGroup group = new();
    string kind = "", skin = "";
    bool flipped;

    /// <summary>The key of the clip file that describes it.</summary>
    public string Kind { get => kind; set { kind = value; if (Node != null) Build(); } }

    /// <summary>What it does as soon as it is shown.</summary>
    public string? First { get => animator.First; set => animator.First = value; }

    /// <summary>A new node with a figure, under another one.</summary>
    public static Figure Make(string kind, Node parent) => new Node(kind, parent).Add(new Figure { Kind = kind });

    // ---------- moving

    public void Play(string state, bool? loop = null) => animator.Play(state, loop);
    public void Stop() => animator.Stop();
    /// <summary>Seconds of a state at a speed of 1.</summary>
    public float Length(string state) => animator.Length(state);
    public float Speed { get => animator.Speed; set => animator.Speed = value; }
    public Animator Animator => animator;

    // ---------- looks

    public bool FlipX
    {
        get => flipped;
        set
        {
            flipped = value;
            if (Node != null) Node.Scale = new(MathF.Abs(Node.Scale.X) * (value ? -1 : 1), Node.Scale.Y);
        }
    }

    public string SortLayer { get => group.SortLayer; set => group.SortLayer = value; }
    public int Order { get => group.Order; set => group.Order = value; }

    /// <summary>Dresses it and puts every part back to where it belongs; "" is what it wears without a skin.</summary>
    public string Skin
    {
        get => skin;
        set
        {
            skin = value;
            if (Node != null) Dress();
        }
    }

    /// <summary>Puts a picture into a part; null leaves it empty.</summary>
    public void Put(string part, Sprite? sprite) => Find(part).View.Sprite = sprite;

    public Node Part(string name) => Find(name).Node;

    (Node Node, SpriteView View) Find(string part) =>
        parts.TryGetValue(part, out var found) ? found : throw new KeyNotFoundException($"the figure '{kind}' has no part '{part}'");

    // ---------- building

    protected internal override void OnAdded()
    {
        Node.Add(group);
        if (kind != "") Build();
        Node.Add(animator);
        if (flipped) FlipX = true;
    }

    FigurePlan Whole =>
        Stage.Assets.Clips.Get(kind).Figure ?? throw new InvalidOperationException($"the clips of '{kind}' describe no figure");

    FigurePlan.Part Plan(string part)
    {
        var plan = Whole;
        if (skin != "" && plan.Skins[skin].TryGetValue(part, out var dressed)) return dressed;
        return plan.Parts.First(p => p.Name == part);
    }

    void Build()
    {
        foreach (var (node, _) in parts.Values) node.Destroy();
        parts.Clear();
        int order = 0;
        foreach (var part in Whole.Parts) parts.Add(part.Name, MakePart(part.Name, order++));
        foreach (var part in Whole.Parts)
            if (part.Parent != null)
                parts[part.Name].Node.SetParent(parts.TryGetValue(part.Parent, out var above)
                    ? above.Node
                    : throw new ClipError(part.Where, $"there is no part '{part.Parent}'"));
        Dress();
        animator.Clips = kind;
    }

    (Node, SpriteView) MakePart(string name, int order)
    {
        var node = new Node(name, Node) { Layer = Node.Layer };
        return (node, node.Add(new SpriteView { Order = order }));
    }

    void Dress()
    {
        if (skin != "" && !Whole.Skins.ContainsKey(skin)) throw new KeyNotFoundException($"the figure '{kind}' has no skin '{skin}'");
        foreach (var (name, (node, view)) in parts)
        {
            var plan = Plan(name);
            (node.Position, node.Rotation, node.Scale, node.Active) = (plan.Place * Unit, plan.Turn, plan.Scale, !plan.Hidden);
            (view.Sprite, view.Color) = (plan.Sprite == null ? null : Stage.Assets.Sprite(plan.Sprite, plan.Where), plan.Color);
        }
    }
}
