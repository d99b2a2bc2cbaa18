namespace Varnholt.Engine;

/// <summary>
/// An object of the scene: a name, a place under its parent, children in order, and components that make it do something.
/// y points up, angles are degrees counter-clockwise, positions count from the parent's pivot.
/// </summary>
public sealed class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    Vector2 position, scale = Vector2.One;
    Affine nudge = Affine.Identity;
    float rotation;
    bool active = true, worldKnown;
    Affine world;

    public Node(string name, Node parent) : this(name, parent.Stage) => SetParent(parent);

    internal Node(string name, Stage stage)
    {
        Name = name;
        Stage = stage;
        Id = stage.NextNodeId();
    }

    public string Name { get; set; }
    public Stage Stage { get; }
    /// <summary>A number that no other node of this run has.</summary>
    public int Id { get; }
    /// <summary>The layer that queries and clicks ask for, such as "UI" or "Trigger2D".</summary>
    public string Layer { get; set; } = "Default";
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;
    /// <summary>The same lists for those who go through them each frame: an interface's enumerator would be garbage.</summary>
    internal List<Node> ChildList => children;
    internal List<Component> ComponentList => components;
    /// <summary>Is part of the picture of the ground, which has to be painted anew when the node moves.</summary>
    internal bool IsGround;
    public bool IsDestroyed { get; private set; }
    /// <summary>The rectangle that a node on a canvas has; null in the farm.</summary>
    public Box? Box { get; private set; }

    // ---------- visibility

    /// <summary>The node's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Box?.ParentLayoutChanged();
            if (Parent == null || Parent.Shown) ShowSubtree();
        }
    }

    /// <summary>The node's own switch and those of all above it are on, and it belongs to the stage.</summary>
    public bool Shown { get; private set; }

    void ShowSubtree()
    {
        bool shown = active && !IsDestroyed && (Parent?.Shown ?? Stage.Root == this);
        if (shown == Shown) return;
        Shown = shown;
        for (int i = 0; i < components.Count; i++) components[i].Refresh();
        for (int i = 0; i < children.Count; i++) children[i].ShowSubtree();
    }

    internal void ShowAsRoot() => ShowSubtree();

    // ---------- placement

    public Vector2 Position
    {
        get => position;
        set
        {
            if (position == value) return;
            position = value;
            Box?.Follow();
            Moved();
        }
    }

    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;
            rotation = value;
            Moved();
        }
    }

    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            Moved();
        }
    }

    /// <summary>A passing shift or squeeze on top of the placement, as of a button that gives way under a finger.</summary>
    public Affine Nudge
    {
        get => nudge;
        set
        {
            nudge = value;
            Moved();
        }
    }

    /// <summary>From the node's own units to the stage's.</summary>
    public Affine World
    {
        get
        {
            if (worldKnown) return world;
            var local = Affine.Of(position, rotation, scale);
            if (nudge != Affine.Identity) local *= nudge;
            world = Parent == null ? local : Parent.World * local;
            worldKnown = true;
            return world;
        }
    }

    /// <summary>The same as if nothing gave way under a finger.</summary>
    public Affine Unpressed =>
        Parent == null ? Affine.Of(position, rotation, scale) : Parent.Unpressed * Affine.Of(position, rotation, scale);

    public Vector2 WorldPosition
    {
        get => World.Origin;
        set => Position = Parent == null ? value : Parent.World.Inverse().Map(value);
    }

    public float WorldRotation
    {
        get => World.Degrees;
        set => Rotation = Parent == null ? value : value - Parent.World.Degrees;
    }

    void Moved()
    {
        if (!worldKnown) return;      // then nothing below has used it either
        worldKnown = false;
        if (IsGround) Stage.Painter.GroundChanged();
        for (int i = 0; i < children.Count; i++) children[i].Moved();
    }

    // ---------- tree

    /// <summary>Moves the node under another one, as its last child. It keeps its placement there, or its place in the world.</summary>
    public void SetParent(Node parent, bool keepWorld = false)
    {
        if (parent.IsDestroyed) throw new InvalidOperationException($"{Path} cannot go under {parent.Path}: that is destroyed");
        for (var p = parent; p != null; p = p.Parent) if (p == this) throw new InvalidOperationException($"{Path} cannot go under itself");
        var before = Unpressed;
        Parent?.children.Remove(this);
        Parent?.Box?.ChildrenChanged();
        Parent = parent;
        parent.children.Add(this);
        if (keepWorld)
        {
            var local = parent.Unpressed.Inverse() * before;
            (position, rotation, scale) = (local.Origin, local.Degrees, local.Scale);
            Box?.Follow();
        }
        worldKnown = true;
        Moved();
        Box?.Place();
        parent.Box?.ChildrenChanged();
        if (Shown && parent.Shown) Stage.Painter.Resettle(this);
        ShowSubtree();
    }

    /// <summary>The node's place among its parent's children; later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.Box?.ChildrenChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    /// <summary>The node below this one at a path such as "Panel/Title", hidden ones included; null if there is none.</summary>
    public Node? Find(string path)
    {
        var at = this;
        foreach (var name in path.AsSpan().Split('/'))
        {
            Node? next = null;
            foreach (var child in at.children)
                if (path.AsSpan(name).SequenceEqual(child.Name)) { next = child; break; }
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>The same for those who cannot go on without it.</summary>
    public Node Child(string path) => Find(path) ?? throw new KeyNotFoundException($"{this} has no '{path}'");

    /// <summary>From the nearest node above this one that has something there.</summary>
    public Node? FindAbove(string path)
    {
        for (var at = Parent; at != null; at = at.Parent) if (at.Find(path) is { } found) return found;
        return null;
    }

    /// <summary>The node at the path below this one, else below the first descendant that has it, depth first.</summary>
    public Node? FindDeep(string path)
    {
        if (Find(path) is { } found) return found;
        foreach (var child in children) if (child.FindDeep(path) is { } deeper) return deeper;
        return null;
    }

    /// <summary>Ends the node and all below it at once. Doing it twice does no harm.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        active = false;
        ShowSubtree();
        DestroySubtree();
        Parent?.children.Remove(this);
        Parent?.Box?.ChildrenChanged();
    }

    void DestroySubtree()
    {
        IsDestroyed = true;
        while (children.Count > 0)
        {
            var last = children[^1];
            last.DestroySubtree();
            children.Remove(last);
        }
        for (int i = components.Count - 1; i >= 0; i--) components[i].End();
    }

    // ---------- components

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Node = this;
        components.Add(component);
        component.OnAdded();
        component.Refresh();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components) if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a kind on this node or below it, depth first, hidden ones included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children) if (child.GetBelow<T>() is { } found) return found;
        return null;
    }

    /// <summary>The nearest component of a kind on this node or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent) if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>It is that one, or lies somewhere below it.</summary>
    public bool IsIn(Node above)
    {
        for (var at = this; at != null; at = at.Parent) if (at == above) return true;
        return false;
    }

    /// <summary>Gives the node a rectangle, so that it takes part in a canvas' layout.</summary>
    public Box MakeBox() => Box ??= new Box(this);

    /// <summary>The names from the root down, for messages.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";
    public override string ToString() => Path;
}

public static class NodeReference
{
    /// <summary>False for nothing and for what was destroyed: both read as gone.</summary>
    public static bool IsLive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };
}
