namespace Varnholt.Engine;

/// <summary>All that can be pressed just now, and the way to find what lies in front at a point.</summary>
sealed class TouchMap(Stage stage)
{
    /// <summary>
    /// In units of a screen canvas. From afar a sign is as small as this, a part of its picture may lie beside what can be pressed,
    /// and some drive on: whoever presses bare ground so close to a control of the farm means the control.
    /// </summary>
    const float Reach = 28;

    readonly List<Touchable> shown = [];

    public void Add(Touchable item)
    {
        item.Place = shown.Count;
        shown.Add(item);
    }

    public void Remove(Touchable item)
    {
        var last = shown[^1];
        shown[item.Place] = last;
        last.Place = item.Place;
        shown.RemoveAt(shown.Count - 1);
        item.Place = -1;
    }

    public IEnumerable<Corners> InFarm()
    {
        foreach (var item in shown)
        {
            if (item.Node.Box is not { } box)
            {
                if (item.Node.Get<Collider>() is { Running: true } shape) yield return Corners.Of(shape.Bounds, Affine.Identity);
            }
            else if (item.Node.GetAbove<Canvas>() is { Running: true, OnScreen: false })
                yield return Corners.Of(box.Local, item.Node.World * item.Node.Nudge.Inverse());
        }
    }

    public Touchable? Front(Vector2 pixel)
    {
        var point = new Points(stage, pixel);
        Touchable? front = null;
        foreach (var item in shown)
            if (Lies(item, point) && (front == null || Compare(item, front, point.InFarm) > 0)) front = item;
        return front ?? Nearest(point.InFarm);
    }

    /// <summary>Whether a press there may mean this one, whatever else lies over it.</summary>
    public bool Lies(Touchable item, Vector2 pixel)
    {
        if (item.Place < 0) return false;
        var point = new Points(stage, pixel);
        return Lies(item, point) || item.IsControl && Beside(item, point.InFarm) < ReachInFarm;
    }

    float ReachInFarm => Reach * stage.View.CanvasScale * 2 * stage.View.Size / stage.View.Window.Y;

    Touchable? Nearest(Vector2 farm)
    {
        var (nearest, way) = ((Touchable?)null, ReachInFarm);
        foreach (var item in shown)
            if (item.IsControl && Beside(item, farm) is var beside && beside < way && item.Responds) (nearest, way) = (item, beside);
        return nearest;
    }

    /// <summary>How far a point is from a control's rectangle, in units of the farm; endless for what is not in the farm.</summary>
    static float Beside(Touchable item, Vector2 farm)
    {
        if (item.Node.Box is not { } box) return float.PositiveInfinity;
        var (world, area) = (box.Node.World, box.Local);
        if (MathF.Abs(world.Determinant) < 1e-9f) return float.PositiveInfinity;
        var edge = world.Map(Vector2.Clamp(world.Inverse().Map(farm), new(area.Left, area.Bottom), new(area.Right, area.Top)));
        return item.Node.GetAbove<Canvas>() is { Running: true, OnScreen: false } && Reachable(item.Node, edge)
            ? Vector2.Distance(farm, edge)
            : float.PositiveInfinity;
    }

    /// <summary>One pixel of the window as the screen canvases and as the farm see it.</summary>
    readonly struct Points(Stage stage, Vector2 pixel)
    {
        public readonly Vector2 OnScreen = stage.View.CanvasToWindow.Inverse().Map(pixel), InFarm = stage.View.FarmToWindow.Inverse()
            .Map(pixel);
    }

    static bool Lies(Touchable item, in Points points)
    {
        if (item.Node.Box is not { } box) return item.Node.Get<IPressShape>()?.Contains(points.InFarm) ?? false;
        bool onScreen = Inside(box, points.OnScreen), inFarm = Inside(box, points.InFarm);
        if (!onScreen && !inFarm) return false;      // most end here, before the search for their canvas
        return item.Node.GetAbove<Canvas>() is { Running: true } canvas
            && (canvas.OnScreen ? onScreen : inFarm) && Reachable(item.Node, canvas.OnScreen ? points.OnScreen : points.InFarm);
    }

    /// <summary>Not cut off by a scroll area and not faded away.</summary>
    static bool Reachable(Node node, Vector2 point)
    {
        float alpha = 1;
        for (var at = node; at != null; at = at.Parent)
        {
            if (at.Get<Fade>() is { Running: true } fade) alpha *= fade.Alpha;
            if (at != node && at.Get<Clip>() is { Running: true } && !Inside(at.Box!, point)) return false;
        }
        return alpha >= .005f;
    }

    static bool Inside(Box box, Vector2 point)
    {
        var world = box.Node.World;
        if (MathF.Abs(world.Determinant) < 1e-9f) return false;      // squeezed to nothing
        return box.Local.Contains(box.Node.Nudge.Map(world.Inverse().Map(point)));
    }

    // ---------- what lies in front

    /// <summary>
    /// More than 0 where <paramref name="a"/> is drawn over <paramref name="b"/>. Things of the farm that stand side by side reach
    /// over each other: there the one is meant whose middle is nearer.
    /// </summary>
    static int Compare(Touchable a, Touchable b, Vector2 farm)
    {
        Canvas? over = Outermost(a.Node), under = Outermost(b.Node);
        int kind = Kind(over) - Kind(under);
        if (kind != 0) return kind;
        if (a.Pays != b.Pays && over is { OnScreen: false }) return a.Pays ? 1 : -1;
        if (over == null || over == under) return CompareInTree(a.Node, b.Node);
        Depth one = ((ISorted)over).Depth, other = ((ISorted)under!).Depth;
        return over.OnScreen || (one.Layer, one.Order) != (other.Layer, other.Order) ? one.CompareTo(other)
            : OffMiddle(b, farm).CompareTo(OffMiddle(a, farm));
    }

    /// <summary>0 in the middle of its rectangle, and growing by its size.</summary>
    static float OffMiddle(Touchable item, Vector2 farm)
    {
        var box = item.Node.Box!;
        return ((item.Node.World.Inverse().Map(farm) - box.Local.Centre) / box.Extent).LengthSquared();
    }

    static int Kind(Canvas? canvas) => canvas == null ? 0 : canvas.OnScreen ? 2 : 1;

    /// <summary>A canvas in another one is drawn with that one's tree.</summary>
    static Canvas? Outermost(Node node)
    {
        Canvas? canvas = null;
        for (Node? at = node; at != null; at = at.Parent) if (at.Get<Canvas>() is { Running: true } found) canvas = found;
        return canvas;
    }

    static int CompareInTree(Node a, Node b)
    {
        if (a == b) return 0;
        int depthA = Depth(a), depthB = Depth(b);
        Node upA = a, upB = b;
        for (int i = depthA; i > depthB; i--) upA = upA.Parent!;
        for (int i = depthB; i > depthA; i--) upB = upB.Parent!;
        if (upA == upB) return depthA - depthB;      // one lies below the other in the tree, so it is drawn over it
        while (upA.Parent != upB.Parent) (upA, upB) = (upA.Parent!, upB.Parent!);
        return upA.SiblingIndex - upB.SiblingIndex;
    }

    static int Depth(Node node)
    {
        int depth = 0;
        for (var at = node.Parent; at != null; at = at.Parent) depth++;
        return depth;
    }
}
