namespace Varnholt.Engine;

/// <summary>
/// The rectangle of a node on a canvas. Anchors are parts of the parent's rectangle (0 left or bottom, 1 right or top).
/// Where the two anchors differ the rectangle stretches with its parent, and <see cref="Size"/> is what it has beyond them.
/// </summary>
public sealed class Box
{
    Vector2 anchorMin = new(.5f), anchorMax = new(.5f), pivot = new(.5f), offset, size = new(100);
    bool placing;

    internal Box(Node node)
    {
        Node = node;
        offset = node.Position;
        Place();
    }

    public Node Node { get; }

    public Vector2 AnchorMin { get => anchorMin; set { anchorMin = value; Changed(); } }
    public Vector2 AnchorMax { get => anchorMax; set { anchorMax = value; Changed(); } }
    public Vector2 Pivot { get => pivot; set { pivot = value; Changed(); } }
    /// <summary>From the anchors' point to the pivot.</summary>
    public Vector2 Offset { get => offset; set { offset = value; Changed(); } }
    public Vector2 Size { get => size; set { if (size != value) { size = value; Changed(); } } }

    /// <summary>Width and height as they came out.</summary>
    public Vector2 Extent { get; private set; }

    /// <summary>The rectangle in the node's own units, round its pivot.</summary>
    public Area Local => new(-pivot.X * Extent.X, -pivot.Y * Extent.Y, (1 - pivot.X) * Extent.X, (1 - pivot.Y) * Extent.Y);

    /// <summary>The rectangle's middle in the units of the stage.</summary>
    public Vector2 Middle => Node.World.Map(Local.Centre);

    /// <summary>The rectangle's middle in pixels of the window: where a player would press it.</summary>
    public Vector2 MiddleInWindow => Node.GetAbove<Canvas>() is { } canvas
        ? canvas.ToWindow.Map(Middle)
        : throw new InvalidOperationException($"{Node} lies on no canvas, so it is nowhere in the window");

    /// <summary>Sets the rectangle's width and height, whatever the anchors are.</summary>
    public void SetExtent(Vector2 extent) => Size = extent - ParentArea.Size * (anchorMax - anchorMin);

    Area ParentArea => Node.Parent?.Box?.Local ?? default;

    void Changed()
    {
        Place();
        if (!placing) ParentLayoutChanged();
    }

    /// <summary>Works out size and position from the parent's rectangle, then those of all boxes below if the size changed.</summary>
    internal void Place()
    {
        var parent = ParentArea;
        var before = Extent;
        Extent = Vector2.Max(Vector2.Zero, size + parent.Size * (anchorMax - anchorMin));
        placing = true;
        Node.Position = parent.At(anchorMin + (anchorMax - anchorMin) * pivot) + offset;
        placing = false;
        foreach (var child in Node.Children) child.Box?.Place();
        if (before != Extent) LayoutChanged();
    }

    /// <summary>The node was moved by hand: from now on it keeps that place.</summary>
    internal void Follow()
    {
        if (placing) return;
        offset = Node.Position - ParentArea.At(anchorMin + (anchorMax - anchorMin) * pivot);
    }

    /// <summary>All at once, as when it is made.</summary>
    internal void Set(Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 offset, Vector2 size)
    {
        (this.anchorMin, this.anchorMax, this.pivot, this.offset, this.size) = (anchorMin, anchorMax, pivot, offset, size);
        Changed();
    }

    // ---------- layout groups

    /// <summary>Where a layout group has put it; where that was before it slid there, and when it did, as the pointer counts.</summary>
    internal (Vector2? Place, Vector2 Before, double Since) Slid = (null, default, double.NegativeInfinity);

    internal void Slide(Vector2 place)
    {
        if (Slid.Place is { } before && before != place)
            Slid = (place, Slid.Since == Node.Stage.Pointer.Now ? Slid.Before : before, Node.Stage.Pointer.Now);
        else Slid.Place = place;
        Node.Position = place;
    }

    /// <summary>Keeps its own place among children that a layout group arranges.</summary>
    public bool Floats { get; set; }

    /// <summary>Two groups that want different sizes of one box would take turns for ever; no honest layout takes so many.</summary>
    const int MostTurns = 8;

    LayoutGroup? sizedBy;
    (long Frame, int Turns) quarrel;

    /// <summary>Sets width and height for a layout group.</summary>
    internal void SetExtent(Vector2 extent, LayoutGroup by)
    {
        if (Vector2.DistanceSquared(extent, Extent) > .01f)
        {
            if (sizedBy != null && sizedBy != by) CountTurn(sizedBy, by);
            sizedBy = by;
        }
        SetExtent(extent);
    }

    void CountTurn(LayoutGroup one, LayoutGroup other)
    {
        long frame = Node.Stage.Frame;
        quarrel = (frame, quarrel.Frame == frame ? quarrel.Turns + 1 : 1);
        if (quarrel.Turns > MostTurns)
            throw new InvalidOperationException($"{Node} is given one size by {one.Node} ({one.GetType().Name}) and another by "
                + $"{other.Node} ({other.GetType().Name}): only one of them may fit or place it");
    }

    internal void ChildrenChanged() => LayoutChanged();
    internal void ParentLayoutChanged() => Node.Parent?.Box?.LayoutChanged();

    void LayoutChanged()
    {
        if (Node.Get<LayoutGroup>() is { } group) group.Touch();
    }

    /// <summary>Arranges this box' children, and theirs, at once instead of at the end of the frame.</summary>
    public void LayoutNow()
    {
        foreach (var child in Node.Children) child.Box?.LayoutNow();
        Node.Get<LayoutGroup>()?.ArrangeNow();
    }
}
