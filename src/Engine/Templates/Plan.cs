namespace Varnholt.Engine;

/// <summary>A template read to the end: nothing is looked up or parsed when a node is made from it.</summary>
sealed class Plan
{
    public readonly record struct Part(Func<Component> Make, Action<Component>[] Set);

    public required string Name { get; init; }
    public required Placement? Box { get; init; }
    public required Vector2 Position { get; init; }
    public required Vector2 Scale { get; init; }
    public required float Turn { get; init; }
    public required bool Hidden { get; init; }
    public required bool Floats { get; init; }
    /// <summary>Null takes over the parent's.</summary>
    public required string? Layer { get; init; }
    public required Part[] Parts { get; init; }
    public required Plan[] Inner { get; init; }

    /// <summary>Its components wake when the whole tree stands.</summary>
    public Node Make(Node parent)
    {
        var node = Build(parent, asleep: true);
        node.Active = !Hidden;
        return node;
    }

    Node Build(Node parent, bool asleep)
    {
        var node = new Node(Name, parent) { Position = Position, Scale = Scale, Rotation = Turn, Layer = Layer ?? parent.Layer };
        if (asleep || Hidden) node.Active = false;
        if (Box is { } place)
        {
            var box = node.MakeBox();
            box.Floats = Floats;
            box.Set(place.AnchorMin, place.AnchorMax, place.Pivot, place.At, place.Size);
        }
        foreach (var part in Parts)
        {
            var component = part.Make();
            foreach (var set in part.Set) set(component);
            node.Add(component);
        }
        foreach (var inner in Inner) inner.Build(node, asleep: false);
        return node;
    }
}
