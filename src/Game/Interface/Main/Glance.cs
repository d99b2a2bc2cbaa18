namespace Varnholt;

/// <summary>On what says something else from time to time when the mouse rests on it.</summary>
sealed class Says : Component { public Func<string> Words; }

/// <summary>
/// Looks at a point of the window: what lies there and has words in the texts "about", under the key of its picture or of its
/// kind of figure, where other words are to be read, which no label may cover, and where other things are that have words, which it
/// spares if it can. All in units of the screen.
/// </summary>
sealed class Glance
{
    readonly Vector2 point;
    readonly Affine ofFarm;
    bool saysItself;
    /// <summary>The part of the main screen that lies there before the farm, also if it takes no presses.</summary>
    Node? before;

    /// <summary>What lies there; of what stands in something larger the smaller one.</summary>
    public (Node Node, string Words, Area Area)? Thing { get; private set; }
    public List<Area> Taken { get; } = [];
    public List<Area> Others { get; } = [];

    public Glance(Stage stage, Vector2 pixel)
    {
        var toScreen = stage.View.CanvasToWindow.Inverse();
        (point, ofFarm) = (toScreen.Map(pixel), toScreen * stage.View.FarmToWindow);
        Look(stage.Root, onScreen: false);
        var front = stage.Pointer.NodeAt(pixel);
        bool covered = stage.Pointer.IsCovered(pixel);
        if (covered) before = front!.GetAbove<Foreground>() == null ? null : front;
        if (before != null) Thing = (before.GetAbove<Says>()?.Words() ?? OnButton(before)) is { } words ? (before, words, AreaOf(before, ofFarm)) : null;
        else if (covered || saysItself) Thing = null;
    }

    void Look(Node node, bool onScreen)
    {
        if (!node.Shown || node.Get<Fade>() is { Running: true, Alpha: < .05f }) return;
        onScreen |= node.Get<Canvas>() is { OnScreen: true };
        bool isBefore = onScreen && node.Get<Foreground>() != null;
        if (isBefore || node.Get<Label>() is { Text: not "" })
        {
            var area = AreaOf(node, ofFarm);
            Taken.Add(area);
            saysItself |= !onScreen && area.Contains(point);
            if (isBefore && area.Contains(point)) before = node;
        }
        else if (!onScreen && About(node) is { } words) Offer(node, words);
        foreach (var child in node.Children) Look(child, onScreen);
    }

    void Offer(Node node, string words)
    {
        var area = AreaOf(node, ofFarm);
        Others.Add(area);
        if (area.Contains(point) && (Thing is not { } other || area.Width * area.Height < other.Area.Width * other.Area.Height)) Thing = (node, words, area);
    }

    /// <summary>Whatever of a button is pointed at: the first known picture on it says what it is for.</summary>
    static string? OnButton(Node part) => About(part, "button/") ?? part.Children.Where(static child => child.Shown).Select(OnButton).FirstOrDefault(static words => words != null);

    static readonly char[] number = [.. "0123456789_"];

    static string? About(Node part, string kind = "")
    {
        string? key = part.Get<Figure>()?.Kind ?? part.Get<SpriteView>()?.Sprite?.Key ?? (part.Get<Image>() is { } image ? (image.Override ?? image.Sprite)?.Key : null);
        return key == null ? null : L10NHelper.Find($"about/{kind}{key.TrimEnd(number)}");      // what gets better has one picture after the other
    }

    public static Area AreaOf(Node node)
    {
        var view = node.Stage.View;
        return AreaOf(node, view.CanvasToWindow.Inverse() * view.FarmToWindow);
    }

    static Area AreaOf(Node node, in Affine ofFarm) => Extent(node, node.GetAbove<Canvas>() is { OnScreen: true } ? Affine.Identity : ofFarm);

    static Area Extent(Node node, in Affine toScreen)
    {
        var area = node.Box?.Local ?? node.Get<SpriteView>()?.Extent ?? default;
        if (!area.IsEmpty) return area.Through(toScreen * node.World);
        foreach (var part in node.Children)      // a figure is what its parts are
            if (part.Shown && Extent(part, toScreen) is { IsEmpty: false } more) area = area.IsEmpty ? more : area.With(more);
        return area;
    }
}
