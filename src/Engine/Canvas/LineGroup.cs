namespace Varnholt.Engine;

/// <summary>Places the shown children one after the other.</summary>
public abstract class LineGroup : LayoutGroup
{
    float spacing, align = .5f, side = .5f;
    bool fits;
    Area padding;

    /// <summary>Between two children.</summary>
    public float Spacing { get => spacing; set { spacing = value; Touch(); } }
    /// <summary>Room at the left, bottom, right and top.</summary>
    public Area Padding { get => padding; set { padding = value; Touch(); } }
    /// <summary>Where the children lie if there is room left along the line: 0 at its start, 1 at its end.</summary>
    public float Align { get => align; set { align = value; Touch(); } }
    /// <summary>Where each lies across the line: 0 left or at the bottom, 1 right or at the top.</summary>
    public float Side { get => side; set { side = value; Touch(); } }
    /// <summary>The own rectangle becomes as long as its contents.</summary>
    public bool Fits { get => fits; set { fits = value; Touch(); } }

    /// <summary>Lays out along one axis: 0 from the left to the right, 1 from the top down.</summary>
    protected void Arrange(int axis)
    {
        var box = Node.Box!;
        float length = Length(axis);
        if (fits) box.SetExtent(axis == 0 ? new(length, box.Extent.Y) : new(box.Extent.X, length), this);
        var room = box.Local;
        room = new(room.Left + padding.Left, room.Bottom + padding.Bottom, room.Right - padding.Right, room.Top - padding.Top);
        float free = (axis == 0 ? box.Extent.X : box.Extent.Y) - length;
        float at = free * align;
        foreach (var child in Node.Children)
        {
            if (!TakesPart(child)) continue;
            var size = child.Box!.Extent * new Vector2(MathF.Abs(child.Scale.X), MathF.Abs(child.Scale.Y));
            var corner = axis == 0
                ? new Vector2(room.Left + at, room.Bottom + (room.Height - size.Y) * side)
                : new Vector2(room.Left + (room.Width - size.X) * side, room.Top - at - size.Y);
            child.Box.Slide(corner + size * child.Box.Pivot);
            at += (axis == 0 ? size.X : size.Y) + spacing;
        }
    }

    float Length(int axis)
    {
        float length = axis == 0 ? padding.Left + padding.Right : padding.Bottom + padding.Top;
        bool first = true;
        foreach (var child in Node.Children)
        {
            if (!TakesPart(child)) continue;
            if (!first) length += spacing;
            first = false;
            length += axis == 0 ? child.Box!.Extent.X * MathF.Abs(child.Scale.X) : child.Box!.Extent.Y * MathF.Abs(child.Scale.Y);
        }
        return length;
    }
}

/// <summary>Side by side, from the left to the right.</summary>
public sealed class Row : LineGroup
{
    protected override void Arrange() => Arrange(0);
}

/// <summary>One below the other, from the top down: rows of a list.</summary>
public sealed class Column : LineGroup
{
    protected override void Arrange() => Arrange(1);
}

/// <summary>The same for the parts of one panel.</summary>
public sealed class Pile : LineGroup
{
    protected override void Arrange() => Arrange(1);
}
