namespace Varnholt.Engine;

/// <summary>
/// Flattens the stage into quads. The farm's things are kept in drawing order as they come and go; canvases are drawn in
/// tree order. <see cref="Ground"/> holds what lies still and is only made anew when it or the camera changed.
/// </summary>
public sealed class Painter
{
    /// <summary>The picture of the shadows is so many times smaller than the window. Stretched over that, they get soft edges.</summary>
    public const int Softness = 4;

    readonly Stage stage;
    readonly DepthList farm = new(), screen = new();
    Affine groundSeen;
    Point groundWindow;
    bool groundChanged = true;

    internal Painter(Stage stage)
    {
        this.stage = stage;
        Glyphs = new GlyphPages();
    }

    public DrawList Ground { get; } = new();
    /// <summary>A number that grows whenever <see cref="Ground"/> is another picture.</summary>
    public int GroundVersion { get; private set; }
    /// <summary>
    /// The shapes that the sun casts, of what belongs to the ground and of the rest. Together they are one picture, so
    /// that two in one place are no darker than one.
    /// </summary>
    public DrawList StillShadows { get; } = new() { Blur = Softness };
    public DrawList Shadows { get; } = new() { Blur = Softness };
    /// <summary>All that is drawn over the ground, anew each frame.</summary>
    public DrawList Front { get; } = new();
    public GlyphPages Glyphs { get; }

    /// <summary>Pixels to a unit of the canvas that is being drawn.</summary>
    internal float CanvasScale { get; private set; }

    /// <summary>Tells whether a page of sprites is there, and fetches it if not. Where nobody draws, nothing is missing.</summary>
    public Func<int, bool> HasPage { get; set; } = static _ => true;

    /// <summary>
    /// Whether everything at the node and below it could be drawn now, also if it is hidden still; what is missing comes.
    /// </summary>
    public bool HasPictures(Node node)
    {
        bool all = true;
        foreach (var component in node.ComponentList)
            if (component is Drawable { Enabled: true, Picture: { } picture }) all &= HasPage(picture.Page);
        foreach (var child in node.ChildList) if (child.Active) all &= HasPictures(child);
        return all;
    }

    /// <summary>One frame, as the stage stands now.</summary>
    public void Paint()
    {
        var view = stage.View;
        Glyphs.MakeRoom();
        farm.Sort();
        screen.Sort();
        var toWindow = view.FarmToWindow;
        int first = PaintGround(toWindow, view.Window);
        Front.Begin(view.Window);
        Cast(first, Shadows, toWindow);
        Front.AddWhere(Shadows, DrawList.Shade, Sun.Shade);
        for (int item = first; item < farm.Count; item++) Draw(farm[item], Front, toWindow);
        toWindow = view.CanvasToWindow;
        for (int item = 0; item < screen.Count; item++) Draw(screen[item], Front, toWindow);
        Front.End();
    }

    internal static void Draw(Depth item, DrawList list, in Affine toWindow)
    {
        try { item.Sorted.Draw(list, toWindow); }
        catch (Exception e) { LeaveOut(item.Owner, e); }
    }

    /// <summary>One broken text must not cost the player the whole picture, nor fill the log with every frame.</summary>
    static void LeaveOut(Component broken, Exception why)
    {
        LogPrinter.Error($"{broken.Node} cannot be drawn and is left out from now on: {why}");
        broken.Enabled = false;
    }

    /// <summary>Lays down all that the sun shines on, of the ground or of the rest.</summary>
    void Cast(int first, DrawList shadows, in Affine toWindow)
    {
        bool still = shadows == StillShadows;
        shadows.Begin(stage.View.Window);
        for (int item = first; item < farm.Count && farm[item].Layer == SortLayers.Still == still; item++)
            if (Sun.Lights(farm[item])) Cast(farm[item], shadows, toWindow * Sun.Lay(farm[item]));
        shadows.End();
        farm.Sort();      // without what could not be drawn
    }

    internal static void Cast(Depth item, DrawList shadows, in Affine toWindow)
    {
        try { item.Sorted.Cast(shadows, toWindow); }
        catch (Exception e) { LeaveOut(item.Owner, e); }
    }

    /// <summary>Returns the first item that does not belong to the ground.</summary>
    int PaintGround(in Affine toWindow, Point window)
    {
        bool anew = groundChanged || toWindow != groundSeen || window != groundWindow, shaded = false;
        if (anew)
        {
            Ground.Begin(window);
            Cast(0, StillShadows, toWindow);
        }
        int item = 0;
        for (; item < farm.Count && farm[item].Layer == SortLayers.Still; item++)
        {
            if (!anew) continue;
            if (!shaded && Sun.Lights(farm[item]))
            {
                Ground.AddWhere(StillShadows, DrawList.StillShade, Sun.Shade);      // under the first thing that stands there
                shaded = true;
            }
            Draw(farm[item], Ground, toWindow);
        }
        if (!anew) return item;
        Ground.End();
        (groundSeen, groundWindow, groundChanged) = (toWindow, window, false);
        GroundVersion++;
        return item;
    }

    /// <summary>Something in the ground looks different, or lies on another page.</summary>
    public void GroundChanged() => groundChanged = true;

    // ---------- canvases

    internal void DrawCanvas(Canvas canvas, DrawList list, in Affine toWindow)
    {
        CanvasScale = MathF.Abs((toWindow * canvas.Node.World).D);
        DrawTree(canvas.Node, list, toWindow, 1);
    }

    static void DrawTree(Node node, DrawList list, in Affine toWindow, float alpha)
    {
        Clip? clip = null;
        foreach (var component in node.ComponentList)
        {
            if (!component.Running) continue;
            if (component is Fade fade) alpha *= fade.Alpha;
            else if (component is Control control) alpha *= control.Presence;
            else if (component is Clip) clip = (Clip)component;
        }
        if (alpha < 1 / 512f) return;
        foreach (var component in node.ComponentList)
        {
            if (component is not Drawable { Running: true } drawable) continue;
            try { drawable.Draw(list, toWindow, alpha); }
            catch (Exception e) { LeaveOut(drawable, e); }
        }
        if (node.ChildList.Count == 0) return;
        if (clip != null && !list.PushClip(InWindow(node, toWindow))) { list.PopClip(); return; }
        foreach (var child in node.ChildList) if (child.Shown) DrawTree(child, list, toWindow, alpha);
        if (clip != null) list.PopClip();
    }

    static Rectangle InWindow(Node node, in Affine toWindow)
    {
        var area = node.Box!.Local.Through(toWindow * node.World);
        int left = (int)MathF.Round(area.Left), top = (int)MathF.Round(area.Bottom);
        return new Rectangle(left, top, (int)MathF.Round(area.Right) - left, (int)MathF.Round(area.Top) - top);
    }

    // ---------- who comes and goes

    internal void Enlist(ISorted item) => Settle(item.Depth, HomeOf(item));
    internal void Dismiss(ISorted item) => Settle(item.Depth, null);

    void Settle(Depth item, DepthList? home)
    {
        if (home == item.Home) return;
        if (item.Home != null)
        {
            Touch(item);
            item.Home.Remove(item);
        }
        if (home == null) return;
        home.Add(item);
        Touch(item);
    }

    /// <summary>Something about its place changes, which matters if it is part of the ground.</summary>
    internal void Touch(Depth item)
    {
        while (item.Home?.Group is { } group) item = group;
        if (item.Home == farm && item.Layer == SortLayers.Still) groundChanged = true;
    }

    DepthList? HomeOf(ISorted item)
    {
        bool isCanvas = item is Canvas;
        for (var at = item is Drawable ? item.Depth.Owner.Node : item.Depth.Owner.Node.Parent; at != null; at = at.Parent)
        {
            if (at.Get<Canvas>() is { Running: true }) return null;      // drawn with the tree that it is in
            if (!isCanvas && at.Get<SortingGroup>() is { Running: true } group) return group.Members;
        }
        return item is Canvas { OnScreen: true } ? screen : farm;
    }

    /// <summary>A node has another parent, or a group or canvas came or went: all below may have a new place.</summary>
    internal void Resettle(Node node)
    {
        foreach (var component in node.ComponentList) if (component is ISorted item && component.Running) Settle(item.Depth, HomeOf(item));
        foreach (var child in node.ChildList) if (child.Shown) Resettle(child);
    }
}
